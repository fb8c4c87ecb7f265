import { clsx } from "clsx";
import type { LucideIcon } from "lucide-react";
import type { ComponentProps } from "react";
import { pressable } from "./buttonStyle";

interface ChipProps extends ComponentProps<"button"> {
  /** Makes the chip a toggle; without it the chip is a plain action, such as a suggestion. */
  selected?: boolean;
  icon?: LucideIcon;
}

export function Chip({ selected, icon: Icon, className, children, ...props }: ChipProps) {
  return (
    <button
      type="button"
      aria-pressed={selected}
      className={clsx(
        pressable,
        "min-h-9 max-w-full shrink-0 gap-1.5 rounded-full border px-3.5 py-1 font-medium text-sm [&>svg]:size-4",
        selected
          ? "border-accent/50 bg-accent-soft text-accent"
          : "bg-surface text-muted hover:border-line-strong hover:text-fg",
        className,
      )}
      {...props}
    >
      {Icon && <Icon aria-hidden />}
      {children}
    </button>
  );
}

/** Chips on one line that scrolls sideways, or on several with `wrap`. */
export function ChipRow({ wrap, className, ...props }: ComponentProps<"div"> & { wrap?: boolean }) {
  return (
    <div
      className={clsx(
        "flex shrink-0 gap-2",
        wrap ? "flex-wrap" : "scrollbar-none weak:-m-1 overflow-x-auto weak:p-1",
        className,
      )}
      {...props}
    />
  );
}
