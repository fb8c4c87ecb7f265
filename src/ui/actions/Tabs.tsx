/*
 * Dresses the Radix tabs in the kit's style while Radix keeps the state, the keyboard handling and
 * the link between a tab and its panel. Each part passes its remaining props on, so values and
 * handlers are set as in Radix itself.
 */
import { clsx } from "clsx";
import { Tabs as RadixTabs } from "radix-ui";
import type { ComponentProps } from "react";

export function Tabs({ className, ...props }: RadixTabs.TabsProps) {
  return <RadixTabs.Root className={clsx("flex min-w-0 flex-col weak:gap-4", className)} {...props} />;
}

/**
 * The line under the tabs is a background that repeats every 2.75rem, the height of a trigger.
 * Change one and the other has to follow, or wrapped rows lose their line.
 */
export function TabsList({ className, ...props }: RadixTabs.TabsListProps) {
  return (
    <RadixTabs.List
      className={clsx(
        // Where the tabs wrap, each row has the line.
        "scrollbar-none flex shrink-0 overflow-x-auto bg-[linear-gradient(to_top,var(--line)_1px,transparent_1px)] bg-size-[100%_2.75rem]",
        className,
      )}
      {...props}
    />
  );
}

/**
 * The accent bar hangs on the inner span, so it is as wide as the label without the padding. A
 * caller's own `onMouseDown` replaces the one here and brings the focus ring back.
 */
export function TabsTrigger({ className, children, ...props }: ComponentProps<typeof RadixTabs.Trigger>) {
  return (
    <RadixTabs.Trigger
      // Radix focuses a pressed tab by script, for which the browser would draw the keyboard's ring.
      onMouseDown={(event) => event.button === 0 && event.currentTarget.focus({ focusVisible: false })}
      className={clsx(
        "flex h-11 shrink-0 items-center justify-center gap-1.5 whitespace-nowrap rounded-lg px-3.5 font-medium text-muted -outline-offset-2 transition-colors hover:text-fg disabled:opacity-45 max-md:grow aria-selected:text-fg",
        className,
      )}
      {...props}
    >
      <span
        className={clsx(
          "relative flex h-full items-center gap-[inherit] [&>svg]:size-4",
          "after:absolute after:inset-x-0 after:bottom-0 after:h-0.5 after:scale-x-0 after:rounded-full after:bg-accent after:transition-transform in-aria-selected:after:scale-x-100",
        )}
      >
        {children}
      </span>
    </RadixTabs.Trigger>
  );
}

/**
 * Its `value` must equal that of a trigger, or no tab can open it.
 */
export function TabsContent({ className, ...props }: ComponentProps<typeof RadixTabs.Content>) {
  return <RadixTabs.Content className={clsx("weak:flex weak:flex-col weak:gap-4", className)} {...props} />;
}
