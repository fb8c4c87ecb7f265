import { clsx } from "clsx";
import { Dialog } from "radix-ui";
import { type ReactNode, useRef } from "react";

/** Covers the app, dark in both themes, and holds the focus. Only its own buttons take it away. */
export function CallFrame({ className, children }: { className: string; children: ReactNode }) {
  const frame = useRef<HTMLDivElement>(null);
  return (
    <Dialog.Root open>
      <Dialog.Portal>
        <Dialog.Content
          ref={frame}
          aria-describedby={undefined}
          onOpenAutoFocus={(event) => {
            // Someone who is typing must not answer or hang up with their next key.
            event.preventDefault();
            frame.current?.focus();
          }}
          className={clsx(
            "dark pointer-events-auto fixed inset-0 isolate flex animate-fade-in flex-col items-center overflow-y-auto overflow-x-hidden bg-aurora bg-canvas px-4 outline-none",
            className,
          )}
        >
          {children}
        </Dialog.Content>
      </Dialog.Portal>
    </Dialog.Root>
  );
}

export const CallTitle = Dialog.Title;
