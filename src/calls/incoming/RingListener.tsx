import { lazy, Suspense, useEffect, useEffectEvent, useRef } from "react";
import { useObservable } from "@/core/async/useObservable";
import { useAuthReady } from "@/core/auth/session";
import type { IncomingCallAction } from "@/platform/appEvents";
import { stopNativeRingtone } from "@/platform/native/callServices";
import { onIncomingCallAction } from "@/platform/native/incomingCallActions";
import { runningCall } from "../runningCall";
import { useOpenCall } from "../useOpenCall";
import { RingBoundary } from "./RingBoundary";
import { useCallSignaling } from "./useCallSignaling";

const IncomingCallOverlay = lazy(() => import("./IncomingCallOverlay"));

interface RingListenerProps {
  onInCall: (inCall: boolean) => void;
}

/** Runs for every signed-in user, so it only listens: all else is fetched when a call comes. */
export default function RingListener(props: RingListenerProps) {
  return (
    <RingBoundary>
      <Rings {...props} />
    </RingBoundary>
  );
}

function Rings({ onInCall }: RingListenerProps) {
  const { incomingCall: ring, dismiss, rejectCall } = useCallSignaling(useAuthReady().accountId);
  // Whoever calls back at the same moment has answered already, and may hear of it late.
  const incomingCall = useObservable(runningCall)?.params.callId === ring?.id ? null : ring;
  const { activeCall, callScreen, open } = useOpenCall(true);
  const answering = useRef(false);

  async function accept(callId: string) {
    stopNativeRingtone();
    // A second tap would hang up on the first.
    if (answering.current || callId === activeCall?.params.callId) return;
    answering.current = true;
    try {
      const call = await (await import("./answerCall")).answerCall(callId);
      if (!call) return;
      dismiss(callId);
      open(call);
    } finally {
      answering.current = false;
    }
  }

  function reject(callId: string) {
    stopNativeRingtone();
    return rejectCall(callId);
  }

  const onNoticeAction = useEffectEvent(async ({ action, callId }: IncomingCallAction) => {
    if (action === "reject") return reject(callId);
    stopNativeRingtone();
    await (await import("./answerCall")).lookForRing(callId);
  });
  useEffect(() => onIncomingCallAction((action) => void onNoticeAction(action)), []);
  useEffect(() => {
    if (!incomingCall) stopNativeRingtone();
  }, [incomingCall]);

  useEffect(() => {
    if (!activeCall) return;
    onInCall(true);
    return () => onInCall(false);
  }, [activeCall, onInCall]);

  if (callScreen) return callScreen;
  return (
    <Suspense>
      {incomingCall && (
        <IncomingCallOverlay
          key={incomingCall.id}
          call={incomingCall}
          onAccept={() => accept(incomingCall.id)}
          onReject={() => reject(incomingCall.id)}
        />
      )}
    </Suspense>
  );
}
