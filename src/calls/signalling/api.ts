import { delay } from "@/core/async/delay";
import { serverNow } from "@/core/async/serverClock";
import { supabase } from "@/core/backend/client";
import { failureCode } from "@/core/backend/failureCode";
import { deviceStore } from "@/platform/deviceStore";
import { CALL_TYPES, type CallMode, type CallRow, type CallVariant, callRoomName } from "./callRow";

export interface CallParty {
  userId: string;
  number: string;
}

const SETUP_TIMEOUT_MS = 15_000;

/** Until a call is placed or answered, further taps are ignored, which must not last for ever. */
const setupDeadline = () => AbortSignal.timeout(SETUP_TIMEOUT_MS);

export function isCalleeBusy(number: string) {
  return supabase.rpc("is_callee_busy", { p_number: number }).abortSignal(setupDeadline());
}

const RETRY_MS = 1000;
/** The user who has picked up is waiting too. */
const ANSWERING_PATIENCE_MS = 5000;

/** A gateway, too, says that the backend is away. */
const isAnswer = ({ error, status }: { error: unknown; status: number }) =>
  status < 500 && failureCode(error) !== "NETWORK_ERROR";

/** The backend may be away for a moment, during which the other side would ring on, or wait alone in the call. */
async function untilAnswered<Outcome extends { error: unknown; status: number }>(
  request: () => PromiseLike<Outcome>,
  patienceMs: number,
): Promise<Outcome> {
  const givesUpAt = Date.now() + patienceMs;
  for (;;) {
    const outcome = await request();
    if (isAnswer(outcome) || Date.now() >= givesUpAt) return outcome;
    await delay(RETRY_MS);
  }
}

/** The `id` is the caller's, who can then end a call whose row they never got to see. */
export function createCall(
  id: string,
  caller: CallParty,
  callee: string,
  { mode, variant }: { mode: CallMode; variant: CallVariant },
) {
  return supabase
    .from("active_calls")
    .insert({
      id,
      caller_id: caller.userId,
      caller_zumi_number: caller.number,
      callee_zumi_number: callee,
      channel_name: callRoomName(caller.number, callee),
      call_mode: mode,
      call_type: CALL_TYPES[variant],
      status: "ringing",
    })
    .select()
    .abortSignal(setupDeadline())
    .single();
}

export function readCall(callId: string) {
  return supabase.from("active_calls").select().eq("id", callId).maybeSingle();
}

/** All of a callee's devices ring, and one of them gets the call. */
const THIS_DEVICE = crypto.randomUUID();

export const isAnsweredHere = (row: CallRow) => row.status === "answered" && row.answered_on === THIS_DEVICE;

/** Gives the row as it then stands: it may have ended meanwhile, or another device may have been first. */
export function acceptCall(callId: string) {
  const accept = () =>
    supabase
      .from("active_calls")
      .update({ status: "answered", answered_on: THIS_DEVICE })
      .eq("id", callId)
      .select()
      .abortSignal(setupDeadline())
      .maybeSingle();
  return untilAnswered(accept, ANSWERING_PATIENCE_MS);
}

export const RINGS_FOR_MS = 60_000;

/** Begins the key of each call that was hung up on this device, until the backend knows of it. */
const HUNG_UP = "zumi.hung-up.";

/** Hangs up, or refuses a ringing call. What the backend does not hear of now, it is told when it can be reached again. */
export async function endCall(callId: string): Promise<void> {
  deviceStore.set(HUNG_UP + callId, "");
  const end = () => supabase.from("active_calls").update({ status: "ended" }).eq("id", callId);
  const outcome = await untilAnswered(end, RINGS_FOR_MS);
  if (isAnswer(outcome)) deviceStore.remove(HUNG_UP + callId);
  if (outcome.error) console.warn("[calls/signalling] the call was not updated:", outcome.error.message);
}

/** Call it when the backend can be reached: the page, or the connection, may have gone before a call was ended. */
export function endHungUpCalls() {
  for (const key of deviceStore.keys()) {
    if (key.startsWith(HUNG_UP)) void endCall(key.slice(HUNG_UP.length));
  }
}

/** Both sides do so while they talk, or the callee no longer counts as busy. */
export const showInCall = (callId: string) => supabase.rpc("show_in_call", { p_call_id: callId });

/** A device that has slept may hear of a ring hours late. */
export const stillRings = (row: CallRow) =>
  row.status === "ringing" && Date.parse(row.created_at) >= serverNow() - RINGS_FOR_MS;

/**
 * The newest call that began to ring the user within the last minute. The address holds no time: this is polled,
 * and the browser asks the backend's leave for each address that is new.
 */
export async function readRingingCall(userId: string) {
  const { data, error } = await supabase
    .from("active_calls")
    .select()
    .eq("callee_id", userId)
    .eq("status", "ringing")
    .order("created_at", { ascending: false })
    .limit(1)
    .maybeSingle();
  return { data: data && stillRings(data) ? data : null, error };
}
