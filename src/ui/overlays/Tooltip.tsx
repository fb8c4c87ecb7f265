/*
 * Shows a small hint beside the element it wraps, after the pointer has rested there for 300 ms.
 */
import { Tooltip as RadixTooltip } from "radix-ui";
import type { ReactElement, ReactNode } from "react";

interface TooltipProps {
  content: ReactNode;
  side?: RadixTooltip.TooltipContentProps["side"];
  /**
   * Must be one element that takes a ref and passes props on, because `asChild` merges the trigger
   * into it.
   */
  children: ReactElement;
}

/** Brings its own provider: one at the root would put the positioning library into the first load. */
export function Tooltip({ content, side, children }: TooltipProps) {
  // With a provider each, tooltips share no timing: moving to a neighbour waits the full delay
  // again.
  return (
    <RadixTooltip.Provider delayDuration={300}>
      <RadixTooltip.Root>
        <RadixTooltip.Trigger asChild>{children}</RadixTooltip.Trigger>
        <RadixTooltip.Portal>
          <RadixTooltip.Content
            side={side}
            sideOffset={6}
            collisionPadding={12}
            className="z-popover max-w-64 animate-fade-in rounded-lg bg-fg px-2.5 py-1.5 font-medium text-canvas text-xs"
          >
            {content}
          </RadixTooltip.Content>
        </RadixTooltip.Portal>
      </RadixTooltip.Root>
    </RadixTooltip.Provider>
  );
}
