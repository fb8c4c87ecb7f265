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

/** The one number that a screen is about. */
export function NumberHeadline({ number }: { number: string }) {
  return (
    <p className="whitespace-nowrap text-headline tabular-nums max-[22rem]:text-title">
      {formatZumiNumber(number)}
    </p>
  );
}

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
