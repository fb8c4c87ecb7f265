import { Popover } from "radix-ui";
import type { ReactNode, RefObject } from "react";
import { floatingPanel } from "@/ui/overlays/floatingPanel";

interface ResultsPanelProps {
  label: string;
  /** The search field, which keeps the focus. */
  field: RefObject<HTMLElement | null>;
  onClose: () => void;
  children: ReactNode;
}

/** Not in a portal, so that Tab goes on from the field into the list. */
export default function ResultsPanel({ label, field, onClose, children }: ResultsPanelProps) {
  return (
    <Popover.Root open onOpenChange={onClose}>
      <Popover.Anchor virtualRef={field} />
      <Popover.Content
        aria-label={label}
        sideOffset={8}
        onOpenAutoFocus={(event) => event.preventDefault()}
        // A search field empties itself on Escape unless told otherwise.
        onEscapeKeyDown={(event) => {
          event.preventDefault();
          onClose();
        }}
        onInteractOutside={(event) => {
          if (event.target instanceof Node && field.current?.contains(event.target)) event.preventDefault();
        }}
        className={`${floatingPanel} max-h-96 w-(--radix-popover-trigger-width) overflow-y-auto p-1.5`}
      >
        {children}
      </Popover.Content>
    </Popover.Root>
  );
}
