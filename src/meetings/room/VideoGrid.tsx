import { clsx } from "clsx";
import { Children, type ReactNode } from "react";
import { VideoView } from "@/calls/screen/VideoView";
import type { VideoTrack } from "@/platform/rtc/port";

function roomGridColumns(tiles: number): number {
  if (tiles <= 1) return 1;
  if (tiles <= 4) return 2;
  return tiles <= 9 ? 3 : 4;
}

/** Shares its room evenly among its tiles, and scrolls once they would get too small. */
export function VideoGrid({ children }: { children: ReactNode }) {
  const tiles = Children.toArray(children).length;
  return (
    <ul
      // biome-ignore lint/a11y/noNoninteractiveTabindex: a full room must scroll by keyboard too
      tabIndex={0}
      className={clsx(
        "grid min-h-0 min-w-0 flex-1 gap-2 overflow-y-auto px-3 -outline-offset-2",
        // Two pictures at an upright phone's full height would be slivers.
        tiles === 2 ? "auto-rows-[min(100%,70vw)] content-center" : "auto-rows-[minmax(6.5rem,1fr)]",
      )}
      style={{ gridTemplateColumns: `repeat(${roomGridColumns(tiles)}, minmax(0, 1fr))` }}
    >
      {children}
    </ul>
  );
}

/** Its children are its label. */
export function VideoTile({ video, children }: { video: VideoTrack | null; children?: ReactNode }) {
  return (
    <li className="relative overflow-hidden rounded-card border bg-surface">
      <VideoView track={video} className="absolute inset-0" />
      {children && (
        <p className="absolute bottom-2 left-2 flex max-w-[calc(100%-1rem)] items-center gap-1.5 rounded-full bg-canvas/80 px-2.5 py-1 font-medium text-xs backdrop-blur-sm">
          {children}
        </p>
      )}
    </li>
  );
}
