import type { ReactNode } from "react";

const RING_SECONDS = 3;

interface HaloProps {
  colour: string;
  /** Sends out slow rings, while a call waits to be answered. */
  ringing: boolean;
  children: ReactNode;
}

/** The glow around the figure in the middle of a call. A phone held sideways has room for the buttons alone. */
export function Halo({ colour, ringing, children }: HaloProps) {
  return (
    <div
      aria-hidden
      className="relative grid low:hidden size-40 shrink-0 place-items-center"
      style={{ color: colour }}
    >
      <div className="pointer-events-none absolute -inset-36 -z-10 bg-radial-[closest-side] from-current/30 to-transparent" />
      <div className="absolute -inset-4 rounded-full border border-current/20" />
      {ringing &&
        [0, 1, 2].map((ring) => (
          <div
            key={ring}
            className="absolute inset-0 animate-ripple rounded-full border-2 border-current/50"
            style={{
              animationDuration: `${RING_SECONDS}s`,
              animationDelay: `${(-ring * RING_SECONDS) / 3}s`,
            }}
          />
        ))}
      {children}
    </div>
  );
}
