import { useCallback } from "react";
import { useObservable } from "@/core/async/useObservable";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Spinner } from "@/ui/frame/Spinner";
import { watchSight } from "@/ui/watchSight";
import type { PastReader } from "./pastReader";
import { texts } from "./texts";

/** Stands above the oldest message, and brings older ones once it is seen. */
export function OlderMessages({ past }: { past: PastReader }) {
  const t = useText();
  const state = useObservable(past.state);

  const watch = useCallback(
    (beginning: HTMLElement | null) => watchSight(beginning, (inSight) => inSight && past.readOn()),
    [past],
  );

  if (state === "complete") return null;
  return (
    // The browser keeps in place what it finds first, which must be a message.
    <div className="flex h-11 [overflow-anchor:none] shrink-0 items-center justify-center gap-1.5 text-muted text-sm">
      {state === "failed" ? (
        <>
          {t(texts.olderFailed)}
          <Button variant="link" size="sm" onClick={past.readOn}>
            {t(texts.tryAgain)}
          </Button>
        </>
      ) : (
        // Drawn anew after each page, and so watched afresh: the beginning may still be in view.
        <div key={state} ref={watch}>
          <Spinner label={t(texts.older)} />
        </div>
      )}
    </div>
  );
}
