import { useEffect, useEffectEvent, useRef } from "react";
import { beginConversation } from "./conversation";

/** A conversation that a press has begun, for as long as the component is shown and `isOn`. */
export function useConversation(isOn: boolean, onGiveWay: () => void) {
  const giveWay = useEffectEvent(onGiveWay);
  // It comes back by itself after a call has hidden the page.
  const hasBegun = useRef(false);
  useEffect(() => {
    if (!isOn) return;
    const { end } = beginConversation({ byPress: !hasBegun.current, onGiveWay: () => giveWay() });
    hasBegun.current = true;
    return end;
  }, [isOn]);
}
