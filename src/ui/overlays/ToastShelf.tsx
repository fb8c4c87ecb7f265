import { clsx } from "clsx";

interface ToastShelfProps {
  /** Above what scrolls, where that rests at its foot, as a chat does. */
  atTop?: boolean;
  className?: string;
}

/**
 * Where a screen lets toasts stand: between what scrolls and the bars under it. The room is taken from the former, so
 * that a toast covers no control and moves no bar under the thumb.
 */
export const ToastShelf = ({ atTop, className }: ToastShelfProps) => (
  <div data-toast-shelf={atTop ? "top" : "bottom"} className={clsx("shrink-0", className)} />
);
