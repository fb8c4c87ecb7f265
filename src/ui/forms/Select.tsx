/*
 * Draws a native select from a list of options, with headings for those that have a group. The
 * groups are derived from the options on each drawing, and a choice is looked up in the same list
 * before the caller hears of it. The chevron is mere decoration that lets presses through to the
 * select.
 */
import { clsx } from "clsx";
import { ChevronDown } from "lucide-react";
import type { ComponentProps } from "react";
import { controlStyle } from "./controlStyle";
import { useFieldControl } from "./Field";

interface Option<Value> {
  value: Value;
  label: string;
  disabled?: boolean;
  /** The heading that it stands under. Options without one come first. */
  group?: string;
}

interface SelectProps<Value extends string>
  extends Omit<ComponentProps<"select">, "value" | "onChange" | "children"> {
  value: Value | "";
  /**
   * `NoInfer` keeps the handler from widening `Value`, which follows from `value` and `options`
   * alone.
   */
  onValueChange: (value: NoInfer<Value>) => void;
  options: readonly Option<Value>[];
  /** Shown while `value` is empty. */
  placeholder?: string;
}

/** The platform's own picker: on a phone nothing beats it for a long list. */
export function Select<Value extends string>({
  value,
  onValueChange,
  options,
  placeholder,
  className,
  ...props
}: SelectProps<Value>) {
  // Groups stand in the order in which they first appear. Options of the groups "B", none, "A",
  // "B" give ["B", "A"]: the empty array makes `flatMap` drop the one without, and the set drops
  // the repeat.
  const groups = [...new Set(options.flatMap(({ group }) => group ?? []))];
  const optionsIn = (group: string | undefined) =>
    options
      .filter((option) => option.group === group)
      .map((option) => (
        <option key={option.value} value={option.value} disabled={option.disabled}>
          {option.label}
        </option>
      ));
  return (
    <div className={clsx("relative min-w-0", className)}>
      <select
        value={value}
        onChange={(event) => {
          // The event carries a bare string. Looking it up gives the caller a value of type
          // `Value` without a cast, and a string that no option has is ignored.
          const chosen = options.find((option) => option.value === event.target.value);
          if (chosen) onValueChange(chosen.value);
        }}
        className={clsx(
          controlStyle,
          "h-11.5 cursor-pointer appearance-none truncate pr-10 pl-3.5 *:text-fg",
          placeholder && !value && "text-subtle",
        )}
        {...useFieldControl()}
        {...props}
      >
        {placeholder && (
          <option value="" disabled hidden>
            {placeholder}
          </option>
        )}
        {optionsIn(undefined)}
        {groups.map((group) => (
          <optgroup key={group} label={group}>
            {optionsIn(group)}
          </optgroup>
        ))}
      </select>
      <ChevronDown
        aria-hidden
        className="pointer-events-none absolute inset-y-0 right-3.5 my-auto size-4 text-subtle"
      />
    </div>
  );
}
