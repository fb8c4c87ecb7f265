import { type RefObject, useEffect, useEffectEvent } from "react";
import { type Location, useLocation, useNavigationType } from "react-router";

/** How far the pages of the session's history entries were scrolled. */
const places = new Map<string, number>();

/** The arrival after which the reader has scrolled. A later step of the same page begins at its top. */
let scrolledSince: Location | null = null;

const READER_ACTS = ["wheel", "touchstart", "pointerdown", "keydown"];

/**
 * A page to which the reader comes back stands where they left it, as soon as it is long enough again.
 * The frame scrolls either as a whole or in its second part, the body.
 */
export function useKeptScroll(frame: RefObject<HTMLElement | null>): void {
  const location = useLocation();
  const cameBack = useNavigationType() === "POP";
  const placeToReturnTo = useEffectEvent(() =>
    cameBack && scrolledSince !== location ? places.get(location.key) : undefined,
  );
  const remember = useEffectEvent((top: number) => {
    places.set(location.key, top);
    scrolledSince = location;
  });

  useEffect(() => {
    const panes = [frame.current, frame.current?.children[1]].filter((pane) => pane instanceof Element);
    const content = panes[1]?.firstElementChild;
    let goal = placeToReturnTo();

    const growth = new ResizeObserver(() => {
      const top = goal;
      if (top === undefined) return;
      for (const pane of panes) pane.scrollTo({ top, behavior: "instant" });
      if (panes.some((pane) => Math.abs(pane.scrollTop - top) < 1)) goal = undefined;
    });
    if (goal && content) growth.observe(content);

    const listening = new AbortController();
    const options = { signal: listening.signal, passive: true };
    const giveUp = () => {
      goal = undefined;
    };
    for (const type of READER_ACTS) frame.current?.addEventListener(type, giveUp, options);
    for (const pane of panes) {
      pane.addEventListener(
        "scroll",
        ({ target }) => {
          if (target === pane && goal === undefined) remember(pane.scrollTop);
        },
        options,
      );
    }
    return () => {
      growth.disconnect();
      listening.abort();
    };
  }, [frame]);
}
