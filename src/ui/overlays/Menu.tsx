/*
 * Draws a dropdown menu that opens from a caller's element, and the rows that go in it. `Menu`
 * supplies the trigger, the portal and the floating panel; items, labels and separators are passed
 * as its children and rely on the Radix context it sets up, so they cannot stand outside it.
 * Choosing an item runs its `onSelect` and then closes the menu, unless that handler prevents the
 * default.
 */
import { clsx } from "clsx";
import { Check, type LucideIcon } from "lucide-react";
import { DropdownMenu } from "radix-ui";
import type { ComponentProps, ReactElement } from "react";
import { floatingPanel } from "./floatingPanel";

interface MenuProps
  extends Pick<DropdownMenu.DropdownMenuProps, "open" | "onOpenChange" | "modal">,
    Pick<DropdownMenu.DropdownMenuContentProps, "align" | "side" | "className" | "children"> {
  trigger: ReactElement;
}

/**
 * Without `open`, Radix keeps the state itself. `children` and `side` reach the panel through
 * `content`; `className` is taken out first, or the spread would replace the joined classes.
 */
export function Menu({
  trigger,
  open,
  onOpenChange,
  modal = false,
  align = "end",
  className,
  ...content
}: MenuProps) {
  return (
    // Not modal by default: an item may open a dialog, and two modal layers would fight over focus.
    <DropdownMenu.Root modal={modal} open={open} onOpenChange={onOpenChange}>
      <DropdownMenu.Trigger asChild>{trigger}</DropdownMenu.Trigger>
      <DropdownMenu.Portal>
        <DropdownMenu.Content
          align={align}
          sideOffset={6}
          collisionPadding={12}
          className={clsx(
            floatingPanel,
            "weak:max-h-(--radix-popper-available-height) weak:min-w-52 max-w-(--radix-popper-available-width) overflow-y-auto p-1.5",
            className,
          )}
          {...content}
        />
      </DropdownMenu.Portal>
    </DropdownMenu.Root>
  );
}

interface MenuItemProps extends Omit<ComponentProps<typeof DropdownMenu.Item>, "asChild"> {
  icon?: LucideIcon;
  danger?: boolean;
  /** Makes the item one of a set of choices, ticked when true. */
  checked?: boolean;
}

/**
 * `checked` has three states: left out, the row is a plain item; false makes it an unticked
 * `menuitemradio`; true adds the tick. Testing for truth instead of `undefined` would strip the
 * unticked choices of their role.
 */
export function MenuItem({ icon: Icon, danger, checked, className, children, ...props }: MenuItemProps) {
  return (
    <DropdownMenu.Item
      {...(checked !== undefined && { role: "menuitemradio", "aria-checked": checked })}
      className={clsx(
        "flex min-h-11 cursor-pointer select-none items-center gap-3 rounded-control px-3 py-1.5 text-body outline-none data-disabled:pointer-events-none data-disabled:opacity-45",
        danger ? "text-danger data-highlighted:bg-danger-soft" : "data-highlighted:bg-fill-strong",
        className,
      )}
      {...props}
    >
      {Icon && <Icon aria-hidden className={clsx("size-4.5 shrink-0", !danger && "text-muted")} />}
      {children}
      {checked && <Check aria-hidden className="ml-auto size-4 shrink-0 text-accent" />}
    </DropdownMenu.Item>
  );
}

export function MenuLabel({ className, ...props }: ComponentProps<"div">) {
  return (
    <DropdownMenu.Label className={clsx("px-3 py-2 font-medium text-subtle text-xs", className)} {...props} />
  );
}

/**
 * The negative side margin equals the panel's `p-1.5`, so the line runs from edge to edge.
 */
export function MenuSeparator() {
  return <DropdownMenu.Separator className="-mx-1.5 my-1.5 h-px bg-line" />;
}
