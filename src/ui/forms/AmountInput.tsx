import { useEffect, useRef, useState } from "react";
import { useKitTexts } from "../KitTextsContext";
import { Input, type InputProps } from "./Input";
import { asFigure, keepFigure, readSum } from "./readSum";
import { UNFIT } from "./useLengthLimit";

export interface AmountInputProps extends Omit<InputProps, "type" | "value" | "onChange"> {
  /** A number as a plain text, or empty. */
  value: string;
  onValueChange(value: string): void;
  /** What stands in the field at first is a suggestion: typing replaces it, or "5" behind "10" would be 105. */
  suggests?: boolean;
}

const numberIn = (text: string) => (text === "" ? null : Number(text));

/**
 * For every number that is not negative. The browser's own field for numbers drops a comma that its language does not know,
 * and so makes 125 of "12,5".
 */
export function AmountInput({ value, onValueChange, suggests, ...input }: AmountInputProps) {
  const texts = useKitTexts();
  const [typed, setTyped] = useState(() => asFigure(value));
  const shown = numberIn(readSum(typed)) === numberIn(value) ? typed : asFigure(value);
  const isUnreadable = shown !== "" && readSum(shown) === "";
  const field = useRef<HTMLInputElement>(null);
  const isSuggested = suggests && typed === "" && value !== "";

  // A suggestion that has to be worked out comes when the field already has the focus.
  useEffect(() => {
    if (isSuggested && document.activeElement === field.current) field.current?.select();
  }, [isSuggested]);

  return (
    <Input
      ref={field}
      inputMode="decimal"
      autoComplete="off"
      onFocus={({ target }) => suggests && target.select()}
      {...input}
      {...(isUnreadable && { "aria-invalid": true, [UNFIT]: texts.invalid })}
      value={shown}
      onChange={({ target }) => {
        const figure = keepFigure(target.value);
        setTyped(figure);
        onValueChange(readSum(figure));
      }}
    />
  );
}
