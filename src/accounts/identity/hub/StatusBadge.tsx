/*
 * Maps a step's status to a badge colour and a short mark, shared by both kinds of card in the
 * hub.
 */
import { Badge } from "@/ui/content/Badge";
import type { StepStatus } from "./progress";

/**
 * Has to cover every StepStatus, because StatusBadge destructures the entry it finds here without
 * a fallback.
 */
const looks = {
  loading: { variant: "secondary", mark: "..." },
  done: { variant: "default", mark: "✓" },
  todo: { variant: "warning", mark: "!" },
  review: { variant: "accent", mark: "⏳" },
} as const;

export function StatusBadge({ status }: { status: StepStatus }) {
  const { variant, mark } = looks[status];
  return (
    <Badge variant={variant} className="h-5 min-w-5 justify-center px-1 py-0">
      {mark}
    </Badge>
  );
}
