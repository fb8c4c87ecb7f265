/*
 * Shows a message in a coloured box with an icon, and an optional action at its end. The variant
 * sets the colours and the usual icon, and the title and description parts are meant as its
 * children.
 */
import { clsx } from "clsx";
import { CircleAlert, CircleCheck, Info, type LucideIcon, TriangleAlert } from "lucide-react";
import type { ComponentProps, ReactNode } from "react";
import { softTone } from "../tone";

/**
 * Variant names differ from tone names in one place: `destructive` takes the `danger` tone. The
 * colours may be a string or a list, as `clsx` flattens both.
 */
const variants = {
  default: { icon: Info, colours: "bg-fill text-fg" },
  accent: { icon: Info, colours: [softTone.accent, "border-accent/20"] },
  success: { icon: CircleCheck, colours: [softTone.success, "border-success/20"] },
  warning: { icon: TriangleAlert, colours: [softTone.warning, "border-warning/20"] },
  destructive: { icon: CircleAlert, colours: [softTone.danger, "border-danger/20"] },
};

interface AlertProps extends ComponentProps<"div"> {
  variant?: keyof typeof variants;
  icon?: LucideIcon;
  action?: ReactNode;
}

/**
 * An icon that is passed in replaces the variant's, but the colours stay. The role makes screen
 * readers announce a message that appears, so a text that is there from the start may want another
 * `role`, which the spread props can give.
 */
export function Alert({ variant = "default", icon, action, className, children, ...props }: AlertProps) {
  const Icon = icon ?? variants[variant].icon;
  return (
    <div
      role="alert"
      className={clsx(
        "flex gap-3 weak:rounded-control border px-3.5 py-3 text-sm",
        variants[variant].colours,
        className,
      )}
      {...props}
    >
      <Icon aria-hidden className="mt-px size-4.5 shrink-0" />
      <div className="wrap-anywhere min-w-0 flex-1 space-y-0.5">{children}</div>
      {action && <div className="shrink-0 self-center">{action}</div>}
    </div>
  );
}

export function AlertTitle({ className, ...props }: ComponentProps<"p">) {
  return <p className={clsx("font-semibold", className)} {...props} />;
}

export function AlertDescription({ className, ...props }: ComponentProps<"div">) {
  return <div className={clsx("weak:text-muted", className)} {...props} />;
}
