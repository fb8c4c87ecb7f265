import { lazy, Suspense, useEffect, useEffectEvent, useRef } from "react";
import { useObservable } from "@/core/async/useObservable";
import { useAuth } from "@/core/auth/AuthProvider";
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
  const { incomingCall: ring, dismiss, rejectCall } = useCallSignaling(useAuth().profile?.zumi_number);
  // Whoever calls back at the same moment has answered already, and may hear of it late.
  const incomingCall = useObservable(runningCall)?.params.callId === ring?.id ? null : ring;
  const { activeCall, callScreen, open } = useOpenCall(true);
  const answering = useRef(false);

  async function act({ action, ...link }: IncomingCallAction) {
    stopNativeRingtone();
    if (action === "reject") return rejectCall(link.callId);
    // A second tap, or the notice's button after the overlay's, would hang up on the first.
    if (answering.current || link.callId === activeCall?.params.callId) return;
    answering.current = true;
    try {
      const call = await (await import("./answerCall")).answerCall(link);
      if (!call) return;
      dismiss(link.callId);
      open(call);
    } finally {
      answering.current = false;
    }
  }

  const onNoticeAction = useEffectEvent(act);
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
          onAccept={() => act({ action: "accept", callId: incomingCall.id })}
          onReject={() => act({ action: "reject", callId: incomingCall.id })}
        />
      )}
    </Suspense>
  );
}
