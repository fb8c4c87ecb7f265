/*
 * Builds the class names that give buttons, and links dressed as buttons, one look. A variant
 * supplies the colours, a size supplies text and box, and a shared base supplies the layout and
 * the reaction to a press.
 */
import { clsx } from "clsx";

/**
 * Colours and hover effects only. The keys are also the allowed variant names, so a new entry here
 * is at once accepted wherever a variant is.
 */
export const buttonVariants = {
  primary: "weak:bg-accent weak:text-white weak:shadow-glow hover:brightness-95",
  brand: "bg-brand text-white shadow-glow hover:brightness-95",
  secondary:
    "weak:bg-fill-strong weak:text-fg light:weak:bg-surface light:inset-ring light:inset-ring-line-strong hover:inset-ring hover:inset-ring-line-strong light:hover:bg-fill",
  soft: "weak:bg-accent-soft weak:text-accent hover:inset-ring hover:inset-ring-accent/40",
  outline: "border weak:border-line-strong weak:text-fg weak:hover:bg-fill",
  ghost: "weak:text-muted weak:hover:bg-fill weak:hover:text-fg",
  link: "weak:text-accent underline-offset-4 hover:underline",
  success: "bg-success text-white hover:brightness-95",
  danger: "bg-danger text-white hover:brightness-95",
  "danger-soft": "bg-danger-soft text-danger hover:inset-ring hover:inset-ring-danger/40",
};

export type ButtonVariant = keyof typeof buttonVariants;

/**
 * A disabled control is dimmed unless it is also `aria-busy`, so one that is loading keeps its
 * full colour and its spinner stays easy to see.
 */
export const pressable = clsx(
  "touch-target weak:relative weak:inline-flex select-none items-center weak:justify-center transition",
  "active:scale-[0.97] disabled:pointer-events-none disabled:shadow-none disabled:not-aria-busy:opacity-45",
  "[&_svg]:shrink-0",
);

/**
 * Text and box are kept apart because a link takes the first without the second.
 */
const sizes = {
  sm: { text: "gap-1.5 text-sm [&>svg]:size-4", box: "weak:min-h-9 weak:px-3.5 weak:py-1" },
  md: { text: "gap-2 text-body [&>svg]:size-4.5", box: "weak:min-h-11 weak:px-4.5 weak:py-1.5" },
  lg: { text: "gap-2 text-base [&>svg]:size-5", box: "weak:min-h-13 weak:px-6 weak:py-2" },
};

export interface ButtonLook {
  variant?: ButtonVariant;
  size?: keyof typeof sizes;
  /** Takes the full width of its parent. */
  block?: boolean;
}

/**
 * A small link, for example, gets `text-sm` and its gap but no minimum height or padding, so it
 * can stand within a line of text.
 */
export function buttonStyle({ variant = "primary", size = "md", block }: ButtonLook) {
  return clsx(
    pressable,
    "weak:rounded-control text-center font-semibold leading-tight",
    buttonVariants[variant],
    sizes[size].text,
    variant !== "link" && sizes[size].box,
    // Its ground is dropped there.
    variant !== "link" && variant !== "ghost" && "forced-colors:border",
    block ? "w-full" : "weak:shrink-0",
  );
}
