/*
 * Draws the kit's standard button, taking its look from the shared button style and adding an
 * optional icon.
 */
import { clsx } from "clsx";
import { LoaderCircle, type LucideIcon } from "lucide-react";
import type { ComponentProps } from "react";
import { type ButtonLook, buttonStyle } from "./buttonStyle";

interface ButtonProps extends ComponentProps<"button">, ButtonLook {
  icon?: LucideIcon;
  /** Shows a spinner in the icon's place and refuses further presses. */
  loading?: boolean;
}

/**
 * While loading, the button is disabled as well as marked busy, which keeps it from being dimmed.
 * Props are spread last, so a form's button has to pass `type="submit"` to submit.
 */
export function Button({
  variant,
  size,
  block,
  icon: Icon,
  loading,
  disabled,
  className,
  children,
  ...props
}: ButtonProps) {
  return (
    <button
      type="button"
      disabled={disabled || loading}
      aria-busy={loading || undefined}
      className={clsx(buttonStyle({ variant, size, block }), className)}
      {...props}
    >
      {loading ? <LoaderCircle aria-hidden className="animate-spin" /> : Icon && <Icon aria-hidden />}
      {children}
    </button>
  );
}
