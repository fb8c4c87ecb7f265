/*
 * Draws one numbered step as a clickable card with its icon, status badge, title and description.
 * It decides nothing itself: the hub page passes the translated wording, the status and the
 * navigation.
 */
import { ChevronRight, type LucideIcon } from "lucide-react";
import { CardButton } from "@/ui/content/Card";
import { IconTile } from "@/ui/content/IconTile";
import type { StepStatus } from "./progress";
import { StatusBadge } from "./StatusBadge";

interface KycStepCardProps {
  step: number;
  /**
   * The component itself, not a rendered element, since IconTile takes it as a prop and renders
   * it.
   */
  icon: LucideIcon;
  title: string;
  desc: string;
  /**
   * Changes the badge alone. A done step can still be opened; only disabled blocks the click.
   */
  status: StepStatus;
  onClick: () => void;
  disabled?: boolean;
}

export function KycStepCard({ step, icon, title, desc, status, onClick, disabled }: KycStepCardProps) {
  return (
    <CardButton className="flex items-center gap-3" onClick={onClick} disabled={disabled}>
      <IconTile icon={icon} />
      <span className="min-w-0 flex-1">
        <span className="mb-0.5 flex items-center gap-2 font-semibold text-subtle text-xs tracking-wide">
          STEP {step} <StatusBadge status={status} />
        </span>
        <span className="block font-medium">{title}</span>
        <span className="block text-muted text-sm">{desc}</span>
      </span>
      <ChevronRight aria-hidden className="size-4 shrink-0 text-subtle" />
    </CardButton>
  );
}
