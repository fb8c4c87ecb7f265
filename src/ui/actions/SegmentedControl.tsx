/*
 * Shows a few options side by side as a radio group, so arrow keys and screen readers treat them
 * as one choice. The parent holds the value: a press reports the new one and nothing changes until
 * it comes back as a prop.
 */
import { clsx } from "clsx";
import type { LucideIcon } from "lucide-react";
import { RadioGroup } from "radix-ui";
import type { ReactNode } from "react";

interface SegmentedControlProps<Value extends string | number> {
  label: string;
  value: Value;
  /**
   * `NoInfer` makes the type follow from the value and the options, so a handler can't widen it.
   */
  onValueChange: (value: NoInfer<Value>) => void;
  options: readonly { value: Value; label: ReactNode; icon?: LucideIcon; disabled?: boolean }[];
  disabled?: boolean;
  className?: string;
}

/** One choice out of two to four, all in view. */
export function SegmentedControl<Value extends string | number>({
  label,
  value,
  onValueChange,
  options,
  disabled,
  className,
}: SegmentedControlProps<Value>) {
  return (
    <RadioGroup.Root
      aria-label={label}
      disabled={disabled}
      value={String(value)}
      onValueChange={(key) => {
        // Radix knows strings only, so a numeric 10 goes in as "10" and is looked up here to come
        // out as the number again. Options must therefore differ as strings: 10 and "10" would be
        // taken for the same one.
        const chosen = options.find((option) => String(option.value) === key);
        if (chosen) onValueChange(chosen.value);
      }}
      className={clsx("flex shrink-0 flex-wrap rounded-control bg-fill p-1", className)}
    >
      {options.map(({ icon: Icon, ...option }) => (
        <RadioGroup.Item
          key={option.value}
          value={String(option.value)}
          disabled={option.disabled}
          className="touch-target relative flex min-h-9 flex-1 items-center justify-center gap-1.5 whitespace-nowrap rounded-lg px-3 font-medium text-muted text-sm transition hover:text-fg disabled:opacity-45 aria-checked:bg-fill-strong aria-checked:text-fg aria-checked:shadow-sm light:aria-checked:bg-surface"
        >
          {Icon && <Icon aria-hidden className="size-4 shrink-0" />}
          {option.label}
        </RadioGroup.Item>
      ))}
    </RadioGroup.Root>
  );
}
