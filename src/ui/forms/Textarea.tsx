/*
 * Draws a multi-line text field that takes its wiring from the surrounding field and its length
 * check from `useLengthLimit`.
 */
import { clsx } from "clsx";
import type { ComponentProps } from "react";
import { controlStyle } from "./controlStyle";
import { useFieldControl } from "./Field";
import { useLengthLimit } from "./useLengthLimit";

interface TextareaProps extends ComponentProps<"textarea"> {
  /** Starts at one line and grows with its text. */
  autoGrow?: boolean;
}

/**
 * The order of the spreads matters: the caller's props override the field's, and the length limit
 * comes last, so that its `aria-invalid` wins over both for a text that is too long.
 */
export function Textarea({ autoGrow, maxLength, className, ...props }: TextareaProps) {
  return (
    <textarea
      rows={autoGrow ? 1 : 4}
      className={clsx(
        controlStyle,
        "block resize-none weak:px-3.5 weak:py-2.5",
        autoGrow && "field-sizing-content weak:max-h-40",
        className,
      )}
      {...useFieldControl()}
      {...props}
      {...useLengthLimit(props.value, maxLength)}
    />
  );
}
