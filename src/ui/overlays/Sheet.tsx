/*
 * Fixes a `Modal` to one edge of the window; its state, focus and closing are all left to `Modal`.
 */
import { clsx } from "clsx";
import { Modal, type ModalProps } from "./Modal";

/**
 * `--slide-from` is a horizontal and a vertical offset that must point off the entry's own edge:
 * `right` has 100%,0 and `bottom` has 0,100%.
 */
const sides = {
  top: "inset-x-0 top-0 max-h-[90dvh] rounded-b-sheet border-b pt-safe [--slide-from:0,-100%]",
  bottom: "inset-x-0 bottom-0 max-h-[90dvh] rounded-t-sheet border-t pb-safe [--slide-from:0,100%]",
  left: "inset-y-0 left-0 weak:w-[min(88vw,24rem)] border-r pt-safe pb-safe [--slide-from:-100%,0]",
  right: "inset-y-0 right-0 weak:w-[min(88vw,24rem)] border-l pt-safe pb-safe [--slide-from:100%,0]",
};

/** A drawer that slides in from an edge of the window. */
export function Sheet({ side = "right", className, ...props }: ModalProps & { side?: keyof typeof sides }) {
  return (
    <Modal
      className={clsx("animate-slide-in data-[state=closed]:animate-slide-out", sides[side], className)}
      {...props}
    />
  );
}
