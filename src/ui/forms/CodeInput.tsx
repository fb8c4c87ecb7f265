/*
 * Takes a code of fixed length through one transparent input laid over a row of drawn cells. What
 * is typed is reduced by `digitsOf`, cut to length and handed to the caller, whose `value` then
 * fills the cells. The component keeps no copy of the code itself.
 */
import { clsx } from "clsx";
import type { ComponentProps } from "react";
import { digitsOf } from "../../../supabase/functions/_shared/catalogues/plainDigits";
import { useFieldControl } from "./Field";
import { useComposedText } from "./useComposedText";

interface CodeInputProps extends Omit<ComponentProps<"input">, "value" | "onChange"> {
  value: string;
  onValueChange: (code: string) => void;
  onComplete?: (code: string) => void;
  length?: number;
}

/** The drawn caret follows the last character, so the unseen real one must too. */
function keepCaretAtEnd(input: HTMLInputElement) {
  const end = input.value.length;
  // The check avoids setting a caret that is already in place, which could raise further select
  // events. A selection that reaches the end is left alone, so the whole code can still be
  // selected and replaced.
  if (input.selectionEnd !== end) input.setSelectionRange(end, end);
}

/** One real input under drawn cells, so that pasting, autofill and screen readers work as usual. */
export function CodeInput({
  value,
  onValueChange,
  onComplete,
  length = 6,
  className,
  ...props
}: CodeInputProps) {
  const places = Array.from({ length }, (_, place) => place);
  // The cell that is filled next, or the last one when the code is full: of six cells, three
  // digits mark index 3 and six mark index 5.
  const caret = Math.min(value.length, length - 1);

  function change(typed: string) {
    const accepted = digitsOf(typed);
    // A whole code that is pasted or filled in replaces what was there.
    const start = accepted.length >= value.length + length ? value.length : 0;
    const code = accepted.slice(start, start + length);
    // An unchanged code is not reported, so a surplus digit doesn't complete it a second time.
    if (code === value) return;
    onValueChange(code);
    // Comes after `onValueChange`, so the caller has been given the code before it is told that it
    // is complete.
    if (code.length === length) onComplete?.(code);
  }

  return (
    <div className={clsx("group relative flex w-full max-w-sm gap-2 has-disabled:opacity-50", className)}>
      {places.map((place) => (
        <span
          key={place}
          aria-hidden
          className={clsx(
            "flex h-14 min-w-0 flex-1 items-center justify-center rounded-control border border-line-strong bg-surface font-semibold text-2xl tabular-nums transition group-has-aria-invalid:border-danger",
            place === caret && "ring-accent/25 group-focus-within:border-accent group-focus-within:ring-3",
          )}
        >
          {value[place]}
        </span>
      ))}
      <input
        {...useComposedText({ value, onChange: (event) => change(event.target.value) })}
        onSelect={({ currentTarget }) => keepCaretAtEnd(currentTarget)}
        inputMode="numeric"
        autoComplete="one-time-code"
        spellCheck={false}
        className="absolute inset-0 size-full text-base opacity-0"
        {...useFieldControl()}
        {...props}
      />
    </div>
  );
}
