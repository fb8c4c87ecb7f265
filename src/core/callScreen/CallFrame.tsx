import { clsx } from "clsx";
import { Dialog } from "radix-ui";
import { type ReactNode, useRef, useState } from "react";
import { useSeen } from "@/ui/actions/useSeen";
import { ToastShelf } from "@/ui/overlays/ToastShelf";
import { useCloseOnBack } from "@/ui/overlays/useCloseOnBack";

interface CallFrameProps {
  /** Gives the layer and the vertical padding. */
  className: string;
  /**
   * For Escape and the system's Back. Without it, only the screen's own buttons take it away: Back would leave the page
   * behind it, unseen, or hang up.
   */
  onEscape?: () => void;
  children: ReactNode;
}

/**
 * The frame of every call screen: it covers the app, is dark in both themes, and holds the focus. Its buttons take no press
 * that was meant for the screen before.
 */
export function CallFrame({ className, onEscape, children }: CallFrameProps) {
  const frame = useRef<HTMLDivElement>(null);
  const [focusedBefore] = useState(() => document.activeElement);
  // A ring comes while its user presses something else, and a call begins where "Accept" was pressed.
  const isSeen = useSeen("");
  useCloseOnBack(true, () => onEscape?.());
  return (
    <Dialog.Root open onOpenChange={onEscape}>
      <Dialog.Portal>
        <Dialog.Content
          ref={frame}
          aria-describedby={undefined}
          onOpenAutoFocus={(event) => {
            // Not its first button: the user's next key would press it.
            event.preventDefault();
            frame.current?.focus();
          }}
          onCloseAutoFocus={() => {
            // Whoever was writing as it rang goes on. A button could be pressed by the key that has just hung up.
            const wrote = focusedBefore instanceof HTMLElement && focusedBefore.matches("input, textarea");
            if (wrote && document.activeElement === document.body) focusedBefore.focus();
          }}
          onInteractOutside={(event) => event.preventDefault()}
          className={clsx(
            "dark fixed inset-0 flex animate-fade-in flex-col items-center overflow-y-auto overflow-x-hidden bg-aurora bg-canvas px-4 outline-none",
            // Not `inert`, which would keep from a screen reader who is calling.
            !isSeen && "*:pointer-events-none",
            className,
          )}
        >
          <ToastShelf atTop />
          {children}
        </Dialog.Content>
      </Dialog.Portal>
    </Dialog.Root>
  );
}

export const CallTitle = Dialog.Title;
