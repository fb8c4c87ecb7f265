import { Children, type ReactNode } from "react";
import { VideoView } from "@/calls/screen/VideoView";
import type { VideoTrack } from "@/platform/rtc/port";

const GAP_REM = 0.5;

function roomGridColumns(tiles: number): number {
  if (tiles <= 1) return 1;
  if (tiles <= 4) return 2;
  return tiles <= 9 ? 3 : 4;
}

/** The height at which the tiles are half as tall again as they are wide: beyond it they would become slivers. */
function greatestHeight(tiles: number, columns: number): string | undefined {
  if (tiles < 2) return undefined;
  const rows = Math.ceil(tiles / columns);
  const tileWidth = `(100cqw - ${(columns - 1) * GAP_REM}rem) / ${columns}`;
  return `calc(${rows} * 1.5 * ${tileWidth} + ${(rows - 1) * GAP_REM}rem)`;
}

/** Shares its room evenly among its tiles, and scrolls once they would get too small. */
export function VideoGrid({ children }: { children: ReactNode }) {
  const tiles = Children.toArray(children).length;
  const columns = roomGridColumns(tiles);
  return (
    <div className="@container flex min-h-0 min-w-0 flex-1 flex-col px-3">
      <ul
        // biome-ignore lint/a11y/noNoninteractiveTabindex: a full room must scroll by keyboard too
        tabIndex={0}
        className="my-auto grid min-h-0 flex-1 auto-rows-[minmax(6.5rem,1fr)] gap-2 overflow-y-auto -outline-offset-2"
        style={{
          gridTemplateColumns: `repeat(${columns}, minmax(0, 1fr))`,
          maxHeight: greatestHeight(tiles, columns),
        }}
      >
        {children}
      </ul>
    </div>
  );
}

interface VideoTileProps {
  video: VideoTrack | null;
  /** The whole picture can be pressed. */
  button?: { label: string; onPress(): void } | undefined;
  children?: ReactNode;
}

/** Its children are its label. */
export function VideoTile({ video, button, children }: VideoTileProps) {
  return (
    <li className="relative overflow-hidden rounded-card border bg-surface">
      <VideoView track={video} className="absolute inset-0" />
      {children && (
        <p className="absolute bottom-1 left-1 flex max-w-[calc(100%-0.5rem)] items-center gap-1 rounded-control bg-canvas/80 px-2 py-1 font-medium text-xs backdrop-blur-sm">
          {children}
        </p>
      )}
      {button && (
        <button
          type="button"
          aria-label={button.label}
          className="absolute inset-0 rounded-card -outline-offset-2"
          onClick={button.onPress}
        />
      )}
    </li>
  );
}
