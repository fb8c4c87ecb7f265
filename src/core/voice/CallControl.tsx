import type { LucideIcon } from "lucide-react";
import { IconButton } from "@/ui/IconButton";

const LOOKS = {
  plain: { variant: "secondary" },
  lit: { variant: "secondary", className: "bg-fg text-canvas" },
  danger: { variant: "danger" },
} as const;

interface CallControlProps {
  icon: LucideIcon;
  caption: string;
  /** What is read aloud, when that is not the caption. */
  label?: string;
  look?: keyof typeof LOOKS;
  onClick: () => void;
}

/** A round button with a caption, for the bottom row of a call screen. */
export function CallControl({ icon, caption, label = caption, look = "plain", onClick }: CallControlProps) {
  return (
    <div className="flex w-24 flex-col items-center gap-2.5">
      <IconButton label={label} icon={icon} size="xl" onClick={onClick} {...LOOKS[look]} />
      <span aria-hidden className="text-muted text-sm">
        {caption}
      </span>
    </div>
  );
}
