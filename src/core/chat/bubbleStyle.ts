import { clsx } from "clsx";

/** The shape and colours of a bubble; its sharp corner points at the sender. */
export function bubbleStyle(mine: boolean): string {
  return clsx(
    "max-w-full rounded-card",
    mine ? "rounded-tr-md bg-accent text-white" : "rounded-tl-md border bg-raised",
  );
}
