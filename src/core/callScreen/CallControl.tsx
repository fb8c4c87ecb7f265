import { clsx } from "clsx";
import type { LucideIcon } from "lucide-react";
import { IconButton } from "@/ui/actions/IconButton";

const VARIANTS = {
  plain: "secondary",
  lit: "secondary",
  off: "danger-soft",
  success: "success",
  danger: "danger",
} as const;

interface CallControlProps {
  icon: LucideIcon;
  caption: string;
  /** What is read aloud, when that is not the caption. */
  label?: string;
  look?: keyof typeof VARIANTS;
  /** For a row of more than three. */
  compact?: boolean;
  /** Makes it a switch. */
  pressed?: boolean;
  onClick: () => void;
}

/** A round button with a caption, for the bottom row of a call screen. */
export function CallControl({
  icon,
  caption,
  label = caption,
  look = "plain",
  compact,
  pressed,
  onClick,
}: CallControlProps) {
  return (
    // However large the text is, the row shrinks until it fits.
    <div
      className={clsx(
        "flex min-w-0 max-w-full flex-col items-center gap-2.5",
        compact ? "w-16 sm:w-24" : "w-24",
      )}
    >
      <IconButton
        label={label}
        icon={icon}
        size={compact ? "lg" : "xl"}
        aria-pressed={pressed}
        onClick={onClick}
        variant={VARIANTS[look]}
        className={clsx("aspect-square h-auto max-w-full", look === "lit" && "bg-fg text-canvas")}
      />
      <span
        aria-hidden
        className={clsx("w-max max-w-[120%] truncate text-muted", compact ? "text-xs" : "text-sm")}
      >
        {caption}
      </span>
    </div>
  );
}
