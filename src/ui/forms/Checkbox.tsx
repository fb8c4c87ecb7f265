/*
 * Joins a Radix tick box to a clickable label and reports its changes as a plain boolean. The
 * label and the box must carry the same id, so one is generated when the caller gives none.
 */
import { Check } from "lucide-react";
import { Checkbox as RadixCheckbox } from "radix-ui";
import { useId } from "react";
import { ChoiceLabel, type ChoiceText } from "./ChoiceLabel";

/**
 * Radix's own types for these two also allow "indeterminate"; here they are narrowed to booleans.
 */
interface CheckboxProps extends Omit<RadixCheckbox.CheckboxProps, "checked" | "onCheckedChange">, ChoiceText {
  checked?: boolean;
  onCheckedChange?: (checked: boolean) => void;
}

export function Checkbox({ id, label, description, className, onCheckedChange, ...props }: CheckboxProps) {
  const ownId = useId();
  return (
    <ChoiceLabel controlId={id ?? ownId} label={label} description={description} className={className}>
      <RadixCheckbox.Root
        id={id ?? ownId}
        onCheckedChange={(state) => onCheckedChange?.(state === true)}
        className="touch-target relative flex size-5 shrink-0 items-center justify-center rounded-md border-[1.5px] border-subtle/70 text-white transition-colors disabled:opacity-45 aria-checked:border-transparent aria-checked:bg-accent"
        {...props}
      >
        <RadixCheckbox.Indicator className="animate-pop-in">
          <Check aria-hidden className="size-3.5" strokeWidth={3} />
        </RadixCheckbox.Indicator>
      </RadixCheckbox.Root>
    </ChoiceLabel>
  );
}
