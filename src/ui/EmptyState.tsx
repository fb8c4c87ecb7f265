/*
 * Fills an area that has nothing to show with a centred icon, a title and, where given, a
 * description and actions. Remaining props go to the outer element.
 */
import { clsx } from "clsx";
import { Inbox, type LucideIcon } from "lucide-react";
import type { ComponentProps, ReactNode } from "react";
import { IconTile } from "./IconTile";
import type { Tone } from "./tone";

/**
 * The div's own `title` is a plain string for a tooltip, so it is left out to let the heading be
 * any node. `children` is left out because the parts have fixed places.
 */
interface EmptyStateProps extends Omit<ComponentProps<"div">, "title" | "children"> {
  icon?: LucideIcon;
  tone?: Tone;
  title: ReactNode;
  description?: ReactNode;
  action?: ReactNode;
}

export function EmptyState({
  icon = Inbox,
  tone = "accent",
  title,
  description,
  action,
  className,
  ...props
}: EmptyStateProps) {
  return (
    <div
      className={clsx(
        "flex flex-1 flex-col items-center justify-center weak:px-6 weak:py-12 text-center",
        className,
      )}
      {...props}
    >
      <IconTile icon={icon} tone={tone} size="lg" />
      <p className="wrap-anywhere mt-4 max-w-sm text-title">{title}</p>
      {description && <div className="wrap-anywhere mt-1.5 max-w-xs text-muted text-sm">{description}</div>}
      {action && <div className="mt-5 flex flex-wrap justify-center gap-2">{action}</div>}
    </div>
  );
}
