import { useState } from "react";
import { AmountInput, type AmountInputProps } from "./AmountInput";
import { isFit } from "./useLengthLimit";

interface Edited<Value> {
  value: Value;
  /** Null for a field that holds no number, which one that is `required` never gives: it keeps what it had. */
  onValueChange(value: Value): void;
}

type NumberInputProps = Omit<AmountInputProps, "value" | "onValueChange" | "required"> &
  ((Edited<number> & { required: true }) | (Edited<number | null> & { required?: false }));

/** An `AmountInput` whose value is a number. */
export function NumberInput(props: NumberInputProps) {
  const { value, onValueChange: _, required, ...input } = props;
  // While it has the focus the field keeps its text: "0.0" and "" are on the way to a number.
  const [typed, setTyped] = useState<{ text: string; before: number | null } | null>(null);

  function take(text: string) {
    const number = text === "" ? null : Number(text);
    setTyped({ text, before: typed ? typed.before : value });
    if (props.required) props.onValueChange(number ?? typed?.before ?? props.value);
    else props.onValueChange(number);
  }

  return (
    <AmountInput
      value={typed?.text ?? String(value ?? "")}
      onValueChange={take}
      // What cannot be read stays, or a press on the button would send the number before it.
      onBlur={({ target }) => isFit(target) && setTyped(null)}
      {...input}
    />
  );
}
