/*
 * Lays out labelled values in equal columns on one card, in the order in which the caller lists
 * them.
 */
import { clsx } from "clsx";
import type { ReactNode } from "react";
import { Card } from "@/ui/content/Card";

interface Figure {
  label: string;
  value: ReactNode;
  className?: string;
}

/** A few counters side by side on one card. */
export function Figures({ figures }: { figures: Figure[] }) {
  // The markup names each label before its value, as a `dl` expects, and `flex-col-reverse` then
  // shows the value on top. Labels serve as keys, so they must differ.
  return (
    <Card variant="accent" className="px-0">
      <dl className="flex divide-x">
        {figures.map(({ label, value, className }) => (
          <div key={label} className="flex flex-1 flex-col-reverse items-center">
            <dt className="text-muted text-xs">{label}</dt>
            <dd className={clsx("flex items-center gap-1 text-headline tabular-nums", className)}>{value}</dd>
          </div>
        ))}
      </dl>
    </Card>
  );
}
