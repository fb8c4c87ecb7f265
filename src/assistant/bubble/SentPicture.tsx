import { lazy, type MouseEvent, useState } from "react";
import { useText } from "@/core/language/useText";
import { OnDemand } from "@/core/shell/OnDemand";
import { webAddress } from "@/platform/text/webAddress";
import { texts } from "./texts";

const PictureViewer = lazy(() => import("./PictureViewer"));

/** A bad connection loses pictures too. */
const RELOAD_AFTER_MS = [2000, 8000, 30_000];

const MAX_PICTURE_REM = { width: 15, height: 18 };

/** A strip of a picture stands in a frame that is still large enough to tap. */
export function pictureFrame(ratio = 1) {
  const aspectRatio = Math.min(Math.max(ratio, 0.4), 4);
  return {
    aspectRatio,
    width: `${Math.min(MAX_PICTURE_REM.width, MAX_PICTURE_REM.height * aspectRatio)}rem`,
  };
}

/** The frame has its size before the picture loads, so the list does not jump. A tap shows it at full size. */
export function SentPicture({ address, aspectRatio }: { address: string; aspectRatio?: number }) {
  const t = useText();
  const [open, setOpen] = useState(false);
  const [reloads, setReloads] = useState(0);
  const href = webAddress(address)?.href;

  function reloadLater() {
    const wait = RELOAD_AFTER_MS[reloads];
    if (wait) setTimeout(() => setReloads(reloads + 1), wait);
  }

  function show(event: MouseEvent) {
    // With Ctrl and the like, the browser opens the link as usual.
    if (event.ctrlKey || event.metaKey || event.shiftKey) return;
    event.preventDefault();
    setOpen(true);
  }

  return (
    <>
      <a
        href={href}
        target="_blank"
        rel="noreferrer"
        // The desktop's button help reads the label, and not the picture's.
        aria-label={t(texts.picture)}
        style={pictureFrame(aspectRatio)}
        onClick={href ? show : undefined}
        className="relative block max-w-full overflow-hidden rounded-card border bg-fill"
      >
        <img
          key={reloads}
          src={address}
          onError={reloadLater}
          alt={t(texts.picture)}
          loading="lazy"
          className="absolute size-full object-contain"
        />
      </a>
      <OnDemand onFail={() => setOpen(false)}>
        {open && <PictureViewer address={address} onClose={() => setOpen(false)} />}
      </OnDemand>
    </>
  );
}
