import { clsx } from "clsx";
import type { ReactNode } from "react";

/** The glow and the rings in which My AI's face stands. They take no room; the parent clips them. */
export function Halo({ className, children }: { className?: string; children: ReactNode }) {
  return (
    <div className={clsx("relative isolate w-fit", className)}>
      <div aria-hidden className="pointer-events-none absolute inset-0 -z-1 *:absolute *:rounded-full">
        <span className="-inset-3 bg-brand opacity-45 blur-2xl light:opacity-30" />
        <span className="-inset-3 border border-accent/35" />
        <span className="mask-b-from-30% mask-b-to-85% -inset-8 border border-accent/25" />
        <span className="mask-b-from-20% mask-b-to-70% -inset-15 border border-accent/15" />
      </div>
      {children}
    </div>
  );
}
