import { lazy, useEffect, useRef, useState } from "react";
import { useIsLeaving } from "@/core/navigation/useIsLeaving";
import { OnDemand } from "@/core/shell/OnDemand";
import type { Call } from "./Call";

const CallScreen = lazy(() => import("./screen/CallScreen"));

/**
 * Holds a running call and draws it. A call never outlives its holder, however that goes away. A page's ends as soon as
 * the user leaves for another; what holds calls above the pages `outlivesPages`.
 */
export function useOpenCall(outlivesPages = false) {
  const [activeCall, setActiveCall] = useState<Call | null>(null);
  const held = useRef<Call | null>(null);
  const gone = useRef(false);

  const isLeaving = useIsLeaving() && !outlivesPages;
  useEffect(() => {
    gone.current = isLeaving;
    return () => {
      gone.current = true;
      held.current?.end();
    };
  }, [isLeaving]);

  function open(call: Call) {
    if (gone.current) return call.end();
    held.current?.end();
    held.current = call;
    setActiveCall(call);
    call.start(() => {
      held.current = null;
      setActiveCall(null);
    });
  }

  const callScreen = activeCall && (
    <OnDemand
      fallback={<div className="dark fixed inset-0 z-modal bg-canvas" />}
      onFail={() => activeCall.end()}
    >
      <CallScreen key={activeCall.params.callId} call={activeCall} />
    </OnDemand>
  );
  return { activeCall, callScreen, open };
}
