import { clsx } from "clsx";
import type { ReactNode } from "react";

const variants = {
  ai: "self-start rounded-card rounded-tl-md bg-fill-strong px-3.5 py-2",
  user: "self-end rounded-card rounded-tr-md border border-accent/50 bg-accent-soft px-3.5 py-2 text-accent",
  system: "self-center text-center text-muted",
};

export interface CompanionBubbleLook {
  variant?: keyof typeof variants;
  bold?: boolean;
}

/** One line of a scripted screen, for a flex column. */
export function CompanionBubble({
  variant = "ai",
  bold,
  children,
}: CompanionBubbleLook & { children: ReactNode }) {
  const size = variant === "system" ? "text-xs" : bold ? "font-semibold text-body" : "text-sm";
  return (
    <div className={clsx("wrap-anywhere max-w-[90%] animate-rise", variants[variant], size)}>{children}</div>
  );
}
