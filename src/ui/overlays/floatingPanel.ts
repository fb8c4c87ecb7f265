/** The look shared by everything that floats beside its trigger. */
export const floatingPanel =
  "z-popover origin-(--radix-popper-transform-origin) animate-pop-in rounded-card border bg-raised text-fg shadow-float outline-none data-[state=closed]:animate-fade-out";
