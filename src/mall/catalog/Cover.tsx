import { clsx } from "clsx";
import { useState } from "react";
import { ownMedia } from "@/core/backend/ownMedia";

interface CoverProps {
  url: string | null | undefined;
  /** The kind of work, which tells what the address leads to. */
  kind: string | null | undefined;
  placeholder?: string;
  /** Shows all of the picture, rather than filling the frame with it. */
  whole?: boolean;
  className?: string;
}

/** The ways to draw an address, to be tried in turn. A film's cover may be the film or a still of it. */
function waysToDraw(kind: CoverProps["kind"]): ("video" | "picture")[] {
  if (kind === "audio") return [];
  return kind === "video" || kind === "micro_film" ? ["video", "picture"] : ["picture"];
}

/** A work's picture, a frame of its video, or a placeholder: never a broken image. */
export function Cover({ url, kind, placeholder = "🛍️", whole, className }: CoverProps) {
  const [failures, setFailures] = useState({ url, count: 0 });
  const failed = failures.url === url ? failures.count : 0;
  const way = ownMedia(url) ? waysToDraw(kind)[failed] : undefined;
  const media = {
    className: clsx("absolute inset-0 size-full", whole ? "object-contain" : "object-cover"),
    onError: () => setFailures({ url, count: failed + 1 }),
  };

  return (
    <div
      aria-hidden
      className={clsx(
        "@container relative flex weak:aspect-square shrink-0 items-center justify-center overflow-hidden bg-fill",
        className,
      )}
    >
      {way === "picture" && <img src={url ?? undefined} alt="" loading="lazy" {...media} />}
      {/* Safari draws no frame until it is asked for a time. */}
      {way === "video" && <video src={`${url}#t=0.1`} preload="metadata" muted playsInline {...media} />}
      {!way && <span className="text-[clamp(1.5rem,28cqw,4rem)]">{placeholder}</span>}
    </div>
  );
}
