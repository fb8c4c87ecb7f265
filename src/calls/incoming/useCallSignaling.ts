import { useEffect, useState } from "react";
import { startPoll } from "@/core/async/poll";
import { onRows } from "@/core/realtime/feeds";
import { subscribe } from "@/core/realtime/subscribe";
import {
  endCall,
  endHungUpCalls,
  RINGS_FOR_MS,
  readCall,
  readRingingCall,
  stillRings,
} from "../signalling/api";
import { type CallRow, type IncomingCall, toIncomingCall } from "../signalling/callRow";

const POLL_MS = 3000;
/**
 * A live channel tells of a call at once. Every fifth round, or 15 s, is enough to make up for a lost event. So it is after
 * a failed read: with every device asking in each round, a backend that is overloaded would stay so.
 */
const REST_MS = 4.5 * POLL_MS;

/**
 * Reports the call that rings the user, and null when it has stopped. Returns the way to stop listening. It goes by their id:
 * they may take on another number on another device.
 */
export function watchIncomingCalls(userId: string, report: (call: IncomingCall | null) => void) {
  // The feed and the poll both deliver a row, and a slow poll may still call it ringing when it is over.
  const seen = new Set<string>();
  let ringingId: string | null = null;
  let endOfRing: ReturnType<typeof setTimeout> | undefined;
  let listening = true;
  let isLive = false;
  let hasFailed = false;
  let lastReadAt = 0;

  function handleRow(row: CallRow | null) {
    if (!row || !listening) return;
    const rings = stillRings(row);
    // A second caller waits, and does not come under a finger that answers the first.
    if (rings && ringingId && row.id !== ringingId) return;
    if (rings ? !seen.has(row.id) : row.id === ringingId) {
      ringingId = rings ? row.id : null;
      report(rings ? toIncomingCall(row) : null);
      clearTimeout(endOfRing);
      if (!rings) lastReadAt = 0;
      // Without a network, nobody says that the caller has given up.
      if (rings) endOfRing = setTimeout(() => handleRow({ ...row, status: "missed" }), RINGS_FOR_MS);
    }
    // By a device's clock that has just been changed, a new ring may seem old. The next reply puts that right.
    if (rings || row.status !== "ringing") seen.add(row.id);
  }

  async function read() {
    // A ring that is over must not go on for so long.
    if ((isLive || hasFailed) && !ringingId && Date.now() < lastReadAt + REST_MS) return;
    lastReadAt = Date.now();
    if (ringingId) handleRow((await readCall(ringingId)).data);
    const { data, error } = await readRingingCall(userId);
    hasFailed = error !== null;
    handleRow(data);
  }

  const incomingFilter = `callee_id=eq.${userId}` as const;
  const stopPoll = startPoll(read, POLL_MS, { immediate: true });
  const unsubscribe = subscribe(`incoming-calls-${userId}`, {
    onSync() {
      isLive = true;
      lastReadAt = 0;
      endHungUpCalls();
    },
    onLost() {
      isLive = false;
    },
    feeds: [
      onRows(
        { table: "active_calls", event: "*", filter: incomingFilter },
        (change) => change.eventType !== "DELETE" && handleRow(change.new),
      ),
    ],
  });
  return () => {
    listening = false;
    clearTimeout(endOfRing);
    stopPoll();
    unsubscribe();
    report(null);
  };
}

/** The call that rings the user. */
export function useCallSignaling(userId: string | null) {
  const [incomingCall, setIncomingCall] = useState<IncomingCall | null>(null);
  useEffect(() => {
    if (userId) return watchIncomingCalls(userId, setIncomingCall);
  }, [userId]);

  const dismiss = (callId: string) => setIncomingCall((call) => (call?.id === callId ? null : call));

  function rejectCall(callId: string) {
    dismiss(callId);
    return endCall(callId);
  }

  return { incomingCall, dismiss, rejectCall };
}
