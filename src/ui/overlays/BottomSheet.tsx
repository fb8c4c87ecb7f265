import { clsx } from "clsx";
import { Modal, type ModalProps } from "./Modal";

/** Rises from the bottom on a phone; in a wide window it is a centred dialog. */
export function BottomSheet({ className, ...props }: ModalProps) {
  return (
    <Modal
      className={clsx(
        "max-h-[calc(90dvh-var(--keyboard,0px))] w-full",
        "max-md:bottom-(--keyboard,0px) max-md:left-0 max-md:animate-slide-in max-md:rounded-t-sheet max-md:border-t max-md:pb-safe max-md:data-[state=closed]:animate-slide-out [--slide-from:0,100%]",
        "md:top-[calc(50%-var(--keyboard,0px)/2)] md:left-1/2 weak:md:max-w-narrow md:-translate-1/2 md:animate-pop-in md:rounded-sheet md:border md:data-[state=closed]:animate-fade-out",
        className,
      )}
      {...props}
    />
  );
}
