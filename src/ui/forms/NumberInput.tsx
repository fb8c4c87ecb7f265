import { useState } from "react";
import { Input, type InputProps } from "./Input";

interface NumberInputProps extends Omit<InputProps, "value" | "onChange" | "type"> {
  value: number | null;
  /** Null for a field that holds no number. */
  onValueChange(value: number | null): void;
}

export function NumberInput({ value, onValueChange, ...props }: NumberInputProps) {
  // While it has the focus the field keeps its text: "0.0" and "" are on the way to a number.
  const [typed, setTyped] = useState<string | null>(null);
  return (
    <Input
      type="number"
      inputMode="decimal"
      step="any"
      value={typed ?? value ?? ""}
      onChange={({ target }) => {
        setTyped(target.value);
        onValueChange(Number.isFinite(target.valueAsNumber) ? target.valueAsNumber : null);
      }}
      onBlur={() => setTyped(null)}
      {...props}
    />
  );
}
