import { type ChangeEvent, useState } from "react";
import { Input, type InputProps } from "./Input";

interface Edited<Value> {
  value: Value;
  /** Null for a field that holds no number, which one that is `required` never gives: it keeps what it had. */
  onValueChange(value: Value): void;
}

type NumberInputProps = Omit<InputProps, "value" | "onChange" | "type" | "required"> &
  ((Edited<number> & { required: true }) | (Edited<number | null> & { required?: false }));

export function NumberInput(props: NumberInputProps) {
  const { value, onValueChange: _, required, ...input } = props;
  // While it has the focus the field keeps its text: "0.0" and "" are on the way to a number.
  const [typed, setTyped] = useState<{ text: string; before: number | null } | null>(null);

  function take({ target }: ChangeEvent<HTMLInputElement>) {
    const number = Number.isFinite(target.valueAsNumber) ? target.valueAsNumber : null;
    setTyped({ text: target.value, before: typed ? typed.before : value });
    if (props.required) props.onValueChange(number ?? typed?.before ?? props.value);
    else props.onValueChange(number);
  }

  return (
    <Input
      type="number"
      inputMode="decimal"
      step="any"
      value={typed?.text ?? value ?? ""}
      onChange={take}
      onBlur={() => setTyped(null)}
      {...input}
    />
  );
}
