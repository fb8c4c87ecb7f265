/*
 * Draws a button that shows an icon alone, sharing its colours and press behaviour with the text
 * buttons but using its own square sizes. While loading, a spinner replaces the icon and presses
 * are refused.
 */
import { clsx } from "clsx";
import { LoaderCircle, type LucideIcon } from "lucide-react";
import type { ComponentProps } from "react";
import { type ButtonVariant, buttonVariants, pressable } from "./buttonStyle";

const sizes = {
  sm: "weak:size-8 [&>svg]:size-4",
  md: "weak:size-11 [&>svg]:size-5",
  lg: "weak:size-14 [&>svg]:size-6",
  xl: "weak:size-18 [&>svg]:size-7",
};

interface IconButtonProps extends ComponentProps<"button"> {
  /** The button's name, read aloud and shown on hover. */
  label: string;
  icon: LucideIcon;
  variant?: ButtonVariant;
  size?: keyof typeof sizes;
  loading?: boolean;
}

/**
 * The label is required because an icon has no text to read aloud. `children` are drawn after the
 * icon, but `aria-label` overrides their text as the button's name, so anything they tell must
 * also be in `label`.
 */
export function IconButton({
  label,
  icon: Icon,
  variant = "ghost",
  size = "md",
  loading,
  disabled,
  className,
  children,
  ...props
}: IconButtonProps) {
  return (
    <button
      type="button"
      aria-label={label}
      title={label}
      disabled={disabled || loading}
      aria-busy={loading || undefined}
      className={clsx(
        pressable,
        "shrink-0 weak:rounded-full",
        buttonVariants[variant],
        sizes[size],
        className,
      )}
      {...props}
    >
      {loading ? <LoaderCircle aria-hidden className="animate-spin" /> : <Icon aria-hidden />}
      {children}
    </button>
  );
}
