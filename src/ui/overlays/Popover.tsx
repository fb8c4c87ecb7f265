/*
 * Shows free content in a floating panel that a trigger opens and closes. The state is the
 * caller's when `open` is given, and otherwise Radix's own, beginning with `defaultOpen`.
 */
import { clsx } from "clsx";
import { Popover as RadixPopover } from "radix-ui";
import type { ReactElement, RefObject } from "react";
import { floatingPanel } from "./floatingPanel";

interface PopoverProps
  extends Pick<RadixPopover.PopoverProps, "open" | "defaultOpen" | "onOpenChange">,
    RadixPopover.PopoverContentProps {
  trigger: ReactElement;
  /**
   * Read out as the panel's name, since it has no title element that could give it one.
   */
  label: string;
  /** What it stands beside, when that is not the trigger. */
  anchorRef?: RefObject<HTMLElement | null>;
}

export function Popover({
  trigger,
  label,
  anchorRef,
  open,
  defaultOpen,
  onOpenChange,
  className,
  ...content
}: PopoverProps) {
  // The anchor is drawn only when `anchorRef` is given; without one, Radix places the panel beside
  // the trigger.
  return (
    <RadixPopover.Root open={open} defaultOpen={defaultOpen} onOpenChange={onOpenChange}>
      <RadixPopover.Trigger asChild>{trigger}</RadixPopover.Trigger>
      {anchorRef && <RadixPopover.Anchor virtualRef={anchorRef} />}
      <RadixPopover.Portal>
        <RadixPopover.Content
          aria-label={label}
          sideOffset={6}
          collisionPadding={12}
          className={clsx(
            floatingPanel,
            "weak:max-h-(--radix-popper-available-height) weak:w-72 max-w-(--radix-popper-available-width) overflow-y-auto weak:p-4",
            className,
          )}
          {...content}
        />
      </RadixPopover.Portal>
    </RadixPopover.Root>
  );
}
