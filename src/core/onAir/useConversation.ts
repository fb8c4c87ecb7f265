import { useEffect, useEffectEvent, useRef } from "react";
import { onLongSleep } from "@/platform/longSleep";
import { useAuthReady } from "../auth/session";
import { beginConversation } from "./conversation";

/**
 * A conversation that a press has begun, for as long as the component is shown and `isOn`. It gives way to another, to its
 * user's signing out in whichever window, and to the night: whoever opens the laptop in the morning must not be heard.
 */
export function useConversation(isOn: boolean, onGiveWay: () => void) {
  const giveWay = useEffectEvent(onGiveWay);
  // It comes back by itself after a call has hidden the page.
  const hasBegun = useRef(false);
  useEffect(() => {
    if (!isOn) return;
    const { end } = beginConversation({ byPress: !hasBegun.current, onGiveWay: () => giveWay() });
    hasBegun.current = true;
    const stopWatching = onLongSleep(() => giveWay());
    return () => {
      stopWatching();
      end();
    };
  }, [isOn]);

  const { accountId } = useAuthReady();
  const speaker = useRef(accountId);
  useEffect(() => {
    if (speaker.current && speaker.current !== accountId) giveWay();
    speaker.current = accountId;
  }, [accountId]);
}
