import { clsx } from "clsx";
import type { ComponentProps } from "react";
import { Modal } from "./Modal";

const sizes = { sm: "max-w-sm", md: "max-w-md", lg: "max-w-2xl" };

interface DialogProps extends ComponentProps<typeof Modal> {
  size?: keyof typeof sizes;
}

export function Dialog({ size = "md", className, ...props }: DialogProps) {
  return (
    <Modal
      className={clsx(
        "top-[calc(50%-var(--toast-room)/2)] left-1/2 max-h-[calc(88dvh-var(--toast-room))] w-[calc(100%-2rem)] -translate-1/2 animate-pop-in rounded-sheet border data-[state=closed]:animate-fade-out",
        sizes[size],
        className,
      )}
      {...props}
    />
  );
}
