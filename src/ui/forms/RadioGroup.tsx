/*
 * Wraps Radix's radio group so that each choice comes with its label and description. The group
 * holds the selection and does the keyboard handling through Radix, so an item works only inside a
 * `RadioGroup`. The look of a chosen item follows `aria-checked`, which Radix sets, and no state
 * is kept here.
 */
import { clsx } from "clsx";
import { RadioGroup as RadixRadioGroup } from "radix-ui";
import { useId } from "react";
import { ChoiceLabel, type ChoiceText } from "./ChoiceLabel";

export function RadioGroup({ className, ...props }: RadixRadioGroup.RadioGroupProps) {
  return <RadixRadioGroup.Root className={clsx("weak:grid weak:gap-2", className)} {...props} />;
}

interface RadioGroupItemProps extends Omit<RadixRadioGroup.RadioGroupItemProps, "children">, ChoiceText {
  /** Draws the choice as a card that is outlined while chosen. */
  card?: boolean;
}

export function RadioGroupItem({ id, label, description, card, className, ...props }: RadioGroupItemProps) {
  // The label and the radio must get the same id, or a press on the text would not reach the
  // control. The hook runs even when the caller gives an id, since hooks may not be conditional.
  const ownId = useId();
  return (
    <ChoiceLabel
      controlId={id ?? ownId}
      label={label}
      description={description}
      className={clsx(
        card &&
          "rounded-control border bg-surface px-4 py-3 transition-colors has-aria-checked:border-accent has-aria-checked:bg-accent-soft",
        className,
      )}
    >
      <RadixRadioGroup.Item
        id={id ?? ownId}
        className="touch-target relative flex size-4 shrink-0 items-center justify-center rounded-full ring-[1.5px] ring-subtle/70 transition disabled:cursor-not-allowed disabled:opacity-45 aria-checked:ring-accent"
        {...props}
      >
        <RadixRadioGroup.Indicator className="size-2.5 animate-pop-in rounded-full bg-accent" />
      </RadixRadioGroup.Item>
    </ChoiceLabel>
  );
}
