/*
 * Previews a shared file or address in a frame of fixed proportions. It tries a video player
 * first, then a picture, and falls back to a card with the address or a general text.
 */
import { Link } from "lucide-react";
import { useState } from "react";
import { useText } from "@/core/language/useText";
import type { SharedPayload } from "@/platform/native/sharedPayload";
import { webAddress } from "@/platform/text/webAddress";
import { useLocalAddress } from "@/ui/content/useLocalAddress";
import { AdaptiveVideoPlayer } from "../media/AdaptiveVideoPlayer";
import { isVideoAddress, isVideoFile } from "../media/mediaAddress";
import { textRule, texts } from "./texts";

/**
 * The ending must be followed by a query, a fragment or the end: "a.jpg?w=200" matches,
 * "a.jpg.html" does not.
 */
const PICTURE_ENDING = /\.(png|jpe?g|gif|webp|avif)([?#]|$)/i;

/** The first shared file, or else the shared address. */
export function SharePreview({
  payload: {
    url,
    files: [file],
  },
}: {
  payload: SharedPayload;
}) {
  const t = useText(textRule);
  const fileAddress = useLocalAddress(file);
  // Keeps the address that failed instead of a flag, so a different source gets its own attempt.
  const [broken, setBroken] = useState<string | null>(null);
  if (!file && !url) return null;

  function content() {
    // A file wins over the address. Without a usable source, both media branches are skipped.
    const source = file ? fileAddress : webAddress(url)?.href;
    if (source && (file ? isVideoFile(file) : isVideoAddress(url))) {
      return <AdaptiveVideoPlayer src={source} controls className="size-full bg-black" />;
    }
    // A file is judged by its MIME type, an address by its ending.
    if (source && source !== broken && (file ? file.type.startsWith("image/") : PICTURE_ENDING.test(url))) {
      return <img src={source} alt="" className="size-full object-cover" onError={() => setBroken(source)} />;
    }
    return (
      <p className="flex flex-col items-center gap-3 px-6 text-center text-muted text-sm">
        <Link aria-hidden className="size-8 text-accent" />
        <span className="line-clamp-2 break-all">{url || t(texts.sharedContent)}</span>
      </p>
    );
  }

  return (
    <div className="flex aspect-video shrink-0 items-center justify-center overflow-hidden rounded-card border bg-surface">
      {content()}
    </div>
  );
}
