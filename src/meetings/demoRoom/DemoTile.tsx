/*
 * Draws one participant of the demo room as a list item for the video grid. No video is played: a
 * camera that is on is represented by a large flag over a tinted background, and one that is off
 * by an avatar and a crossed-out camera. Everything shown derives from the participant's fields
 * and the raised hand passed in.
 */
import { clsx } from "clsx";
import { MicOff, VideoOff } from "lucide-react";
import { Avatar } from "@/ui/content/Avatar";
import { type DemoParticipant, nameOf } from "./demoData";

/**
 * The heights and staggered delays make the three bars pulse out of step. Each string is also its
 * bar's React key, so they must stay distinct.
 */
const LEVEL_BARS = ["h-1.5", "h-2.5 [animation-delay:150ms]", "h-2 [animation-delay:300ms]"];

export function DemoTile({ participant, handRaised }: { participant: DemoParticipant; handRaised: boolean }) {
  // The avatar gets the raw name, while the caption goes through nameOf and so shows "我" for the
  // user's own tile.
  const { name, flag, langLabel, isSpeaking, micOn, camOn, subtitle } = participant;
  return (
    <li
      className={clsx(
        "relative flex flex-col overflow-hidden rounded-card border bg-surface",
        camOn && "bg-linear-to-br from-accent/20",
        isSpeaking && "border-2 border-success",
      )}
    >
      <div
        aria-hidden
        className="flex flex-1 flex-col items-center justify-center gap-1 text-3xl sm:text-6xl"
      >
        {camOn ? (
          flag
        ) : (
          <>
            <Avatar name={name} size="sm" />
            <VideoOff className="size-3.5 text-subtle" />
          </>
        )}
      </div>
      {handRaised && <span className="absolute top-3 right-2 animate-bounce text-xl">✋</span>}
      <div className="flex flex-col gap-0.5 bg-canvas/60 px-1.5 py-1 text-2xs sm:px-3 sm:py-2 sm:text-xs">
        <div className="flex flex-wrap items-center gap-x-1.5">
          <span className="truncate font-medium">{nameOf(participant)}</span>
          {!micOn && <MicOff role="img" aria-label="麦克风已关" className="size-3 text-danger" />}
          {isSpeaking && (
            <span aria-hidden className="flex items-end gap-px">
              {LEVEL_BARS.map((bar) => (
                <span key={bar} className={clsx("w-0.5 animate-pulse rounded-full bg-success", bar)} />
              ))}
            </span>
          )}
          <span className="truncate text-muted max-sm:w-full sm:ml-auto">
            {flag} {langLabel}
          </span>
        </div>
        {subtitle && <p className="truncate text-muted italic">{subtitle}</p>}
      </div>
    </li>
  );
}
