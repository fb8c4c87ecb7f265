/*
 * Draws a type's emoji on a tile tinted with its color, which must be six-digit hex because two
 * alpha digits are appended.
 */
import { clsx } from "clsx";
import type { QuickPublishType } from "./quickPublishTypes";

export function TypeIcon({
  type: { emoji, color },
  className,
}: {
  type: QuickPublishType;
  className: string;
}) {
  return (
    <span
      aria-hidden
      className={clsx("flex items-center justify-center rounded-control border", className)}
      style={{ backgroundColor: `${color}1f`, borderColor: `${color}55` }}
    >
      {emoji}
    </span>
  );
}
