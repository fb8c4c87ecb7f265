import type { ReactNode } from "react";
import { formatZumiNumber } from "@/core/identity/zumiNumber";
import { Badge } from "@/ui/content/Badge";
import { tierBadgeClass, tierLabel } from "./grades";

export function TierBadge({ tier }: { tier: number | null }) {
  return <Badge className={tierBadgeClass(tier)}>{tierLabel(tier)}</Badge>;
}

export function NumberText({ number }: { number: string }) {
  return <span className="whitespace-nowrap font-semibold tabular-nums">{formatZumiNumber(number)}</span>;
}

/** The one figure that a screen is about: whole and on one line, also on a small phone or with large text. */
export function Headline({ children }: { children: ReactNode }) {
  return (
    <p className="weak:text-headline whitespace-nowrap text-[min(1.5rem,5.9vw)] tabular-nums">{children}</p>
  );
}

export const NumberHeadline = ({ number }: { number: string }) => (
  <Headline>{formatZumiNumber(number)}</Headline>
);

export function Price({ children }: { children: ReactNode }) {
  return (
    <span className="whitespace-nowrap font-semibold text-accent text-body tabular-nums">{children}</span>
  );
}

/** The last line of a `DetailList`, under a rule. */
export function TotalLine({ label, children }: { label: string; children: ReactNode }) {
  return (
    <div className="flex items-baseline justify-between gap-4 border-t pt-2.5">
      <dt className="font-medium">{label}</dt>
      <dd className="text-accent text-title tabular-nums">{children}</dd>
    </div>
  );
}
