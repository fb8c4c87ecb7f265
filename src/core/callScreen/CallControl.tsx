import { clsx } from "clsx";
import type { LucideIcon } from "lucide-react";
import { IconButton } from "@/ui/actions/IconButton";

const LOOKS = {
  plain: { variant: "secondary", className: "" },
  lit: { variant: "secondary", className: "bg-fg text-canvas" },
  off: { variant: "danger-soft", className: "" },
  success: { variant: "success", className: "" },
  danger: { variant: "danger", className: "" },
} as const;

interface CallControlProps {
  icon: LucideIcon;
  caption: string;
  /** What is read aloud, when that is not the caption. */
  label?: string;
  look?: keyof typeof LOOKS;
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
  const { variant, className } = LOOKS[look];
  return (
    <div
      className={clsx("flex flex-col items-center gap-2.5", compact ? "w-[min(4rem,19vw)] sm:w-24" : "w-24")}
    >
      <IconButton
        label={label}
        icon={icon}
        size={compact ? "lg" : "xl"}
        aria-pressed={pressed}
        onClick={onClick}
        variant={variant}
        // Four stand beside each other, however large the text is.
        className={clsx(className, compact && "max-h-[19vw] max-w-full")}
      />
      <span
        aria-hidden
        className={clsx(
          "text-muted",
          compact ? "w-max max-w-[23vw] truncate text-xs" : "whitespace-nowrap text-sm",
        )}
      >
        {caption}
      </span>
    </div>
  );
}
