/*
 * Draws an on/off switch with its label and description, the row reversed so that the control
 * comes after its text. One id, the caller's or a generated one, ties `ChoiceLabel` to the Radix
 * switch, whose `aria-checked` and `data-state` drive the colour and the thumb.
 */
import { clsx } from "clsx";
import { Switch as RadixSwitch } from "radix-ui";
import { useId } from "react";
import { ChoiceLabel, type ChoiceText } from "./ChoiceLabel";

export function Switch({
  id,
  label,
  description,
  className,
  ...props
}: RadixSwitch.SwitchProps & ChoiceText) {
  const ownId = useId();
  return (
    <ChoiceLabel
      controlId={id ?? ownId}
      label={label}
      description={description}
      className={clsx("flex-row-reverse", className)}
    >
      <RadixSwitch.Root
        id={id ?? ownId}
        className="touch-target relative h-7 w-12 shrink-0 rounded-full bg-line-strong p-0.5 transition-colors disabled:opacity-45 aria-checked:bg-accent"
        {...props}
      >
        <RadixSwitch.Thumb className="block size-6 rounded-full bg-white shadow-sm transition-transform duration-200 ease-glide data-[state=checked]:translate-x-5" />
      </RadixSwitch.Root>
    </ChoiceLabel>
  );
}
