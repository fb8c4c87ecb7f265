export type Tone = "neutral" | "accent" | "success" | "warning" | "danger" | "info";

/** A tinted background with the text shade that is legible on it. */
export const softTone: Record<Tone, string> = {
  neutral: "weak:bg-fill-strong weak:text-muted",
  accent: "weak:bg-accent-soft weak:text-accent",
  success: "weak:bg-success-soft weak:text-success",
  warning: "weak:bg-warning-soft weak:text-warning",
  danger: "weak:bg-danger-soft weak:text-danger",
  info: "weak:bg-info-soft weak:text-info",
};
