import { useState } from "react";
import { Input, type InputProps } from "./Input";
import { keepFigure, readSum } from "./readSum";

interface AmountInputProps extends Omit<InputProps, "type" | "value" | "onChange"> {
  /** A number as a plain text, or empty. */
  value: string;
  onValueChange(value: string): void;
}

/**
 * For money. The browser's own field for numbers drops a comma that its language does not know, and so makes 125 of
 * "12,5".
 */
export function AmountInput({ value, onValueChange, ...input }: AmountInputProps) {
  const [typed, setTyped] = useState(value);
  return (
    <Input
      inputMode="decimal"
      autoComplete="off"
      {...input}
      value={Number(readSum(typed)) === Number(value) ? typed : value}
      onChange={({ target }) => {
        const figure = keepFigure(target.value);
        setTyped(figure);
        onValueChange(readSum(figure));
      }}
    />
  );
}
