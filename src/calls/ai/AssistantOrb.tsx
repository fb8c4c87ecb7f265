/*
 * Draws the picture of the assistant with a glow and two rippling rings that show whose turn it
 * is. The activity picks one colour, set on the outer element, and the glow and rings inherit it
 * as their current colour. Until the call is connected the glow is transparent and the rings are
 * absent. The whole is hidden from screen readers, so the state has to be put into words
 * elsewhere.
 */
import { clsx } from "clsx";
import { LogoMark } from "@/core/brand/Logo";
import type { AICallActivity } from "./AICall";

/** The glow and the rings draw in the current colour. */
const ACTIVITY_COLOURS: Record<AICallActivity, string> = {
  ai_speaking: "rgba(34,197,94,0.55)",
  user_speaking: "rgba(59,130,246,0.55)",
  thinking: "rgba(234,179,8,0.55)",
  idle: "rgba(139,92,246,0.35)",
};

interface AssistantOrbProps {
  activity: AICallActivity;
  connected: boolean;
  avatarUrl?: string;
}

export function AssistantOrb({ activity, connected, avatarUrl }: AssistantOrbProps) {
  // Seconds for one ripple. The second ring gets a negative delay of half that, -1.25 s when idle
  // and -0.6 s otherwise, so it is already midway when it appears.
  const pulseSeconds = activity === "idle" ? 2.5 : 1.2;
  return (
    <div
      aria-hidden
      className="relative grid low:hidden size-40 shrink-0 place-items-center transition-colors duration-500"
      style={{ color: ACTIVITY_COLOURS[activity] }}
    >
      <div
        className={clsx(
          "pointer-events-none absolute -inset-40 bg-radial-[closest-side] from-current to-transparent transition-opacity duration-700",
          connected ? "opacity-70" : "opacity-0",
        )}
      />
      {connected &&
        [0, 0.5].map((phase) => (
          <div
            key={phase}
            className="absolute inset-0 animate-ripple rounded-full border-2 border-current"
            style={{ animationDuration: `${pulseSeconds}s`, animationDelay: `${-phase * pulseSeconds}s` }}
          />
        ))}
      <div className="relative grid size-36 place-items-center overflow-hidden rounded-full border border-line-strong bg-canvas/70 shadow-float">
        {avatarUrl ? (
          <img src={avatarUrl} alt="" className="size-full object-cover" />
        ) : (
          <LogoMark size={120} />
        )}
      </div>
    </div>
  );
}
