import { clsx } from "clsx";
import type { LucideIcon } from "lucide-react";

interface CounterProps {
  icon: LucideIcon;
  label: string;
  count: number;
  className?: string;
}

export function Counter({ icon: Icon, label, count, className }: CounterProps) {
  return (
    <span className={clsx("flex shrink-0 items-center gap-1 tabular-nums", className)}>
      <Icon aria-hidden className="size-[1.15em]" />
      <span className="sr-only">{label} </span>
      {count.toLocaleString()}
    </span>
  );
}
