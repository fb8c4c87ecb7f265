/*
 * Shows one figure in a small card, with its icon and label above the value.
 */
import { clsx } from "clsx";
import type { LucideIcon } from "lucide-react";
import { Card } from "@/ui/content/Card";

interface StatTileProps {
  icon: LucideIcon;
  label: string;
  value: string;
  /** For three in a row. */
  compact?: boolean;
}

/**
 * The icon is renamed because JSX reads a lower-case tag as an HTML element. Compact stacks the
 * icon over the label and uses a smaller text style for the value.
 */
export function StatTile({ icon: Icon, label, value, compact }: StatTileProps) {
  return (
    <Card
      padding="sm"
      role="group"
      aria-label={label}
      className="flex min-w-0 flex-col justify-between gap-1"
    >
      <p className={clsx("flex gap-1.5 text-muted text-xs", compact ? "flex-col" : "items-center")}>
        <Icon aria-hidden className="size-4 shrink-0 text-accent" />
        {label}
      </p>
      <p className={clsx("wrap-anywhere tabular-nums", compact ? "text-title" : "text-headline")}>{value}</p>
    </Card>
  );
}
