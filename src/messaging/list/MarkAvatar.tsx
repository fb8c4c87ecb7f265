import type { ReactNode } from "react";

/** An icon or an initial on a disc of a given colour. */
export function MarkAvatar({ color, children }: { color: string; children: ReactNode }) {
  return (
    <span
      aria-hidden
      style={{ backgroundColor: color }}
      className="flex size-13 shrink-0 select-none items-center justify-center rounded-full bg-linear-to-br from-transparent to-black/25 font-semibold text-white text-xl [&>svg]:size-6"
    >
      {children}
    </span>
  );
}
