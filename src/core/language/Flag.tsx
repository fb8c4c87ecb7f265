/*
 * Draws an emoji in a fixed-width slot, hidden from screen readers as mere decoration.
 */
import { AfterFirstScreen } from "../shell/AfterFirstScreen";

export function Flag({ emoji }: { emoji: string }) {
  return (
    <span aria-hidden className="w-6 shrink-0 text-center text-lg leading-none">
      <AfterFirstScreen>{emoji}</AfterFirstScreen>
    </span>
  );
}
