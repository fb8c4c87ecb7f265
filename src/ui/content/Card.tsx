/*
 * Builds a bordered surface as a plain panel, a button or a link, together with the parts that are
 * laid out inside it. The three surfaces take their look from one function, to which the pressable
 * two add hover and press effects. The inner parts share no state with the surface: each adds its
 * classes to a plain element and passes its other attributes on.
 */
import { clsx } from "clsx";
import type { ComponentProps } from "react";
import { Link } from "react-router";

const variants = {
  default: "weak:bg-surface weak:shadow-card",
  /** A quiet panel inside a card, a dialog or a sheet. */
  inset: "weak:border-transparent weak:bg-fill",
  accent: "weak:border-accent/25 bg-aurora weak:bg-surface weak:shadow-card",
  brand: "border-transparent bg-brand bg-origin-border text-white shadow-glow",
};

/**
 * Without padding, content reaches the edge, so it is clipped to keep it inside the rounded
 * corners.
 */
const paddings = { none: "overflow-hidden", sm: "weak:p-3", md: "weak:p-4", lg: "weak:p-6" };

interface CardLook {
  variant?: keyof typeof variants;
  padding?: keyof typeof paddings;
}

/**
 * The defaults apply here, so the components can hand on an undefined `variant` or `padding`: with
 * neither given, the result is the default surface with `weak:p-4`.
 */
function cardStyle({ variant = "default", padding = "md" }: CardLook) {
  return clsx("weak:rounded-card border", variants[variant], paddings[padding]);
}

export function Card({ variant, padding, className, ...props }: ComponentProps<"div"> & CardLook) {
  return <div className={clsx(cardStyle({ variant, padding }), className)} {...props} />;
}

/**
 * The effects depend on not being disabled, which a link also satisfies, so one set of classes
 * serves both elements.
 */
function pressableCardStyle(look: CardLook) {
  return clsx(
    cardStyle(look),
    "weak:block weak:w-full weak:text-left transition not-disabled:hover:border-accent/50 not-disabled:active:scale-[0.99]",
  );
}

/** A card that is pressed as a whole. With `aria-pressed` it is outlined as chosen. */
export function CardButton({ variant, padding, className, ...props }: ComponentProps<"button"> & CardLook) {
  return (
    <button
      type="button"
      className={clsx(
        pressableCardStyle({ variant, padding }),
        "disabled:opacity-50 aria-pressed:border-accent aria-pressed:bg-accent-soft",
        className,
      )}
      {...props}
    />
  );
}

/** A card that leads to another page. */
export function CardLink({ variant, padding, className, ...props }: ComponentProps<typeof Link> & CardLook) {
  return <Link className={clsx(pressableCardStyle({ variant, padding }), className)} {...props} />;
}

export function CardHeader({ className, ...props }: ComponentProps<"div">) {
  return <div className={clsx("flex weak:flex-col weak:gap-1 weak:not-last:mb-4", className)} {...props} />;
}

export function CardTitle({ className, ...props }: ComponentProps<"h2">) {
  return <h2 className={clsx("weak:font-semibold weak:text-base", className)} {...props} />;
}

export function CardDescription({ className, ...props }: ComponentProps<"p">) {
  return <p className={clsx("weak:text-muted weak:text-sm", className)} {...props} />;
}

export function CardContent({ className, ...props }: ComponentProps<"div">) {
  return <div className={clsx("weak:flex weak:flex-col weak:gap-3", className)} {...props} />;
}

export function CardFooter({ className, ...props }: ComponentProps<"div">) {
  return (
    <div className={clsx("weak:mt-4 flex items-center weak:justify-end weak:gap-2", className)} {...props} />
  );
}
