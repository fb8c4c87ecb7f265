/*
 * Draws one editable ratio with its percentage, and the badge that tells whether a set of ratios
 * adds up.
 */
import { CircleAlert, CircleCheck } from "lucide-react";
import type { ReactNode } from "react";
import { Badge } from "@/ui/content/Badge";
import { NumberInput } from "@/ui/forms/NumberInput";
import { formatPercent } from "../panelKit/display/figures";

interface RatioRowProps {
  /** The name of the number field. */
  label: string;
  /**
   * The value belongs to the parent: the number field and the percentage both show it, so neither
   * moves until the parent passes a new one.
   */
  value: number;
  onValueChange(ratio: number): void;
  /**
   * Sits at the end of the row, such as a delete button; left out, it takes no space.
   */
  action?: ReactNode;
  /** What the ratio is for. */
  children: ReactNode;
}

export function RatioRow({ label, value, onValueChange, action, children }: RatioRowProps) {
  return (
    <div className="flex items-center gap-2">
      <div className="min-w-0 flex-1 text-sm">{children}</div>
      <NumberInput
        required
        aria-label={label}
        className="w-22 shrink-0"
        value={value}
        onValueChange={onValueChange}
      />
      <span className="w-13 shrink-0 text-right text-muted text-xs tabular-nums">{formatPercent(value)}</span>
      {action}
    </div>
  );
}

/**
 * Only displays the verdict. The caller works out both the sum and whether it matches, because the
 * target differs between panels.
 */
export function SumBadge({ matches, children }: { matches: boolean; children: ReactNode }) {
  return (
    <Badge variant={matches ? "success" : "danger"} icon={matches ? CircleCheck : CircleAlert}>
      Σ = {children}
    </Badge>
  );
}
