/*
 * Draws a small pill-shaped label whose colours come from a table of named looks, with an optional
 * icon before the text. The chosen look supplies its classes, and the caller's `className` joins
 * after them.
 */
import { clsx } from "clsx";
import type { LucideIcon } from "lucide-react";
import type { ComponentProps } from "react";
import { softTone } from "../tone";

/**
 * The spread comes last, so a `softTone` key that matches a name above it would replace those
 * classes.
 */
const variants = {
  default: "weak:bg-accent weak:text-white",
  secondary: softTone.neutral,
  destructive: "weak:bg-danger weak:text-white",
  outline: "weak:text-fg",
  ...softTone,
};

interface BadgeProps extends ComponentProps<"span"> {
  variant?: keyof typeof variants;
  icon?: LucideIcon;
}

export function Badge({ variant = "default", icon: Icon, className, children, ...props }: BadgeProps) {
  return (
    <span
      className={clsx(
        "weak:inline-flex w-fit shrink-0 items-center gap-1 weak:whitespace-nowrap rounded-full border weak:px-2 weak:py-0.5 weak:font-semibold weak:text-xs tabular-nums [&>svg]:size-3",
        variant === "outline" ? "weak:border-line-strong" : "weak:border-transparent",
        variants[variant],
        className,
      )}
      {...props}
    >
      {Icon && <Icon aria-hidden />}
      {children}
    </span>
  );
}
