import { clsx } from "clsx";
import { Inbox, type LucideIcon } from "lucide-react";
import type { ComponentProps, ReactNode } from "react";
import { IconTile } from "../content/IconTile";
import type { Tone } from "../tone";

export interface StateMessageProps extends Omit<ComponentProps<"div">, "title" | "children"> {
  icon?: LucideIcon;
  tone?: Tone;
  title: ReactNode;
  /** "h1" where the message is all of a page, and names it. */
  titleAs?: "p" | "h1";
  description?: ReactNode;
  action?: ReactNode;
}

/** An icon and a few words that stand for a whole page or card. */
export function StateMessage({
  icon = Inbox,
  tone = "accent",
  title,
  titleAs: Title = "p",
  description,
  action,
  className,
  ...props
}: StateMessageProps) {
  return (
    <div
      data-state-message
      className={clsx(
        "flex flex-1 flex-col items-center justify-center weak:px-6 weak:py-12 text-center",
        className,
      )}
      {...props}
    >
      <IconTile icon={icon} tone={tone} size="lg" />
      <Title className="wrap-anywhere mt-4 max-w-sm text-balance text-title">{title}</Title>
      {description && (
        <div className="wrap-anywhere mt-1.5 max-w-xs text-balance text-muted text-sm">{description}</div>
      )}
      {action && <div className="mt-5 flex flex-wrap justify-center gap-2">{action}</div>}
    </div>
  );
}
