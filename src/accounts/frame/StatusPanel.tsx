import { clsx } from "clsx";
import type { ReactNode } from "react";
import { softTone, type Tone } from "@/ui/tone";

interface StatusPanelProps {
  /** An icon, an emoji or a spinner. */
  emblem: ReactNode;
  tone?: Tone;
  title: string;
  actions?: ReactNode;
  children: ReactNode;
}

/** A step in which the user waits, or learns how things ended. */
export function StatusPanel({ emblem, tone = "accent", title, actions, children }: StatusPanelProps) {
  return (
    <section className="flex animate-fade-in flex-col items-center py-6 text-center">
      <div
        className={clsx(
          "flex size-20 items-center justify-center rounded-full text-4xl ring-8 ring-fill",
          softTone[tone],
        )}
      >
        {emblem}
      </div>
      <div aria-live="polite" className="mt-7 flex max-w-full flex-col gap-2 text-balance text-muted">
        <h2 data-heading className="text-fg text-headline">
          {title}
        </h2>
        {children}
      </div>
      {actions && <div className="mt-8 flex w-full flex-col gap-2">{actions}</div>}
    </section>
  );
}
