import { useEffect, useRef } from "react";

type Action = () => unknown;

/**
 * `const onceShown = useOnceShown()`: runs an action at once or, while a call covers the screen, when that is over. To load
 * another page would cut the call off. Whoever has left the screen is spared it.
 */
export function useOnceShown() {
  const isShown = useRef(false);
  const waiting = useRef<Action>(undefined);

  useEffect(() => {
    isShown.current = true;
    const action = waiting.current;
    waiting.current = undefined;
    action?.();
    return () => {
      isShown.current = false;
    };
  }, []);

  return (action: Action) => {
    if (isShown.current) action();
    else waiting.current = action;
  };
}
