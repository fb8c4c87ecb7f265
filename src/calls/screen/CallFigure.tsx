/*
 * Shows the look's sign until the call is connected, and a row of moving bars in its place from
 * then on.
 */
import { Halo } from "../Halo";

/**
 * A negative delay starts a bar partway through its animation, so the bars are out of step at
 * once. The delays also serve as React keys and must differ, which the heights do not.
 */
const BARS = [
  { height: 26, delay: -0.2 },
  { height: 46, delay: -0.75 },
  { height: 64, delay: -0.45 },
  { height: 46, delay: -0.95 },
  { height: 26, delay: -0.6 },
];

interface CallFigureProps {
  look: { sign: string; colour: string };
  connected: boolean;
}

/** Stands for the other side where there is no picture of them. */
export function CallFigure({ look, connected }: CallFigureProps) {
  return (
    <Halo colour={look.colour} ringing={!connected}>
      <div className="relative flex size-40 items-center justify-center gap-2 rounded-full border border-current/40 bg-canvas/70 text-6xl shadow-float">
        {connected
          ? BARS.map(({ height, delay }) => (
              <span
                key={delay}
                className="w-2 animate-wave rounded-full bg-current"
                style={{ height, animationDelay: `${delay}s` }}
              />
            ))
          : look.sign}
      </div>
    </Halo>
  );
}
