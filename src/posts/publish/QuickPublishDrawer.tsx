import { useEffect, useEffectEvent, useState } from "react";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { BottomSheet } from "@/ui/overlays/BottomSheet";
import { ScrollStrip } from "../create/ScrollStrip";
import { PublishChooser } from "./PublishChooser";
import { QUICK_PUBLISH_TYPES, type QuickPublishType } from "./quickPublishTypes";
import { TypeIcon } from "./TypeIcon";
import { texts } from "./texts";

const AUTO_CLOSE_MS = 6000;

interface QuickPublishDrawerProps {
  open: boolean;
  onClose: () => void;
  initialPicked?: QuickPublishType;
}

export function QuickPublishDrawer({ open, onClose, initialPicked }: QuickPublishDrawerProps) {
  const t = useText("zhOnly");
  // Undefined until the user picks a type, or drops the one that the drawer opened with.
  const [ownPick, setPicked] = useState<QuickPublishType | null>();
  if (!open && ownPick !== undefined) setPicked(undefined);
  const givenPick = ownPick === undefined ? initialPicked : undefined;
  const picked = (open && (ownPick ?? givenPick)) || null;
  // A screen reader's swipes do not reach the page. Whoever was too slow once has all the time at the next opening.
  const [wasTooSlow, setTooSlow] = useState(false);
  const stayOpen = useIdleTimeout(open && !picked && !wasTooSlow, () => {
    setTooSlow(true);
    onClose();
  });

  return (
    <>
      <BottomSheet
        // Two panels that open at once would hide each other from a screen reader.
        open={open && !givenPick}
        onOpenChange={onClose}
        title={t(texts.publish)}
        bleed
        footer={
          <Button variant="secondary" block onClick={onClose}>
            {t(texts.cancel)}
          </Button>
        }
      >
        <ScrollStrip
          fadeClassName="from-raised"
          className="px-2"
          onScrollCapture={stayOpen}
          onPointerDown={stayOpen}
          onFocus={stayOpen}
        >
          {QUICK_PUBLISH_TYPES.map((type) => (
            <button
              key={type.key}
              type="button"
              onClick={() => setPicked(type)}
              className="flex w-15 shrink-0 grow flex-col items-center gap-1.5 rounded-control py-1.5 font-medium text-xs -outline-offset-2 transition active:scale-95"
            >
              <TypeIcon type={type} className="size-12 text-2xl" />
              {t(type.label)}
            </button>
          ))}
        </ScrollStrip>
      </BottomSheet>
      <PublishChooser rule="zhOnly" picked={picked} onDismiss={() => setPicked(null)} onChosen={onClose} />
    </>
  );
}

/** Calls `onIdle` when it has been `running` for a while; the returned function starts the wait afresh. */
function useIdleTimeout(running: boolean, onIdle: () => void) {
  const [restarts, setRestarts] = useState(0);
  const timeOut = useEffectEvent(onIdle);
  // biome-ignore lint/correctness/useExhaustiveDependencies: every restart sets a new timer
  useEffect(() => {
    if (!running) return;
    const timer = setTimeout(() => timeOut(), AUTO_CLOSE_MS);
    return () => clearTimeout(timer);
  }, [running, restarts]);
  return () => setRestarts((count) => count + 1);
}
