import { clsx } from "clsx";
import type { LucideIcon } from "lucide-react";
import type { ComponentProps, ReactNode } from "react";
import { useFieldControl } from "./Field";
import { useComposedText } from "./useComposedText";
import { useLengthLimit } from "./useLengthLimit";

export interface InputProps extends Omit<ComponentProps<"input">, "size" | "prefix" | "type"> {
  /** For a number there are `AmountInput` and `NumberInput`. */
  type?: "text" | "password" | "email" | "tel" | "url" | "search" | "date" | "datetime-local" | "time";
  icon?: LucideIcon;
  /** Inside the box, before the text: "Zumi:", a currency sign. */
  prefix?: ReactNode;
  /** Inside the box, after the text: a unit, a small button. */
  suffix?: ReactNode;
  /** "lg" is for the one figure that a screen is about, such as an amount. */
  size?: "md" | "lg";
}

/** `className` goes to the box, every other attribute to the input inside it. */
export function Input({
  icon: Icon,
  prefix,
  suffix,
  size = "md",
  maxLength,
  className,
  ...props
}: InputProps) {
  return (
    <div
      className={clsx(
        "flex weak:w-full min-w-0 items-center gap-2.5 weak:rounded-control border weak:border-line-strong weak:bg-surface px-3.5 transition",
        "has-[>input:focus]:border-accent has-[>input:focus]:ring-3 ring-accent/25 has-[>input:disabled]:opacity-50",
        "has-[>input[aria-invalid=true]]:border-danger has-[>input[aria-invalid=true]]:ring-danger/25",
        size === "lg"
          ? "flex-wrap weak:font-semibold weak:text-[min(1.5rem,9vw)] tabular-nums"
          : "weak:text-base",
        className,
      )}
    >
      {Icon && <Icon aria-hidden className="size-4.5 shrink-0 text-subtle" />}
      {prefix && <span className="flex shrink-0 items-center text-muted">{prefix}</span>}
      <input
        className={clsx(
          "w-full min-w-0 text-ellipsis text-fg outline-none [text-align:inherit] placeholder:font-normal placeholder:text-subtle [&::-webkit-search-cancel-button]:hidden",
          size === "lg" ? "h-14" : "h-11",
          // With large text the unit leaves the whole line to the figure, of which nothing may be hidden.
          size === "lg" && suffix ? "flex-[1_6em]" : "flex-1",
        )}
        {...useFieldControl()}
        {...props}
        {...useComposedText(props)}
        {...useLengthLimit(props.value, maxLength)}
      />
      {suffix && (
        <span className="flex shrink-0 items-center gap-1 font-normal text-muted text-sm has-[>button]:-mr-2">
          {suffix}
        </span>
      )}
    </div>
  );
}
