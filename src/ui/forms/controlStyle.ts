/** The look shared by typed-in controls. Their text is 16 px or more, since iOS zooms in on smaller. */
export const controlStyle = [
  "weak:w-full min-w-0 weak:rounded-control border weak:border-line-strong weak:bg-surface weak:text-base text-fg",
  "outline-none transition placeholder:text-subtle",
  "focus:border-accent focus:ring-3 focus:ring-accent/25",
  "aria-invalid:border-danger aria-invalid:ring-danger/25",
  "disabled:cursor-not-allowed disabled:opacity-50",
];
