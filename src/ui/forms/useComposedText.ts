import { type ComponentProps, useState } from "react";

type Control = Pick<ComponentProps<"input">, "value" | "onChange" | "onCompositionEnd">;

/**
 * Whoever changes a text that is still being composed gets it twice: a field that keeps only plain digits would make
 * "1112" of a Japanese "１２". So the field shows what an input method has in hand as it is, until that is finished.
 */
export function useComposedText({ value, onChange, onCompositionEnd }: Control): Control {
  const [composed, setComposed] = useState<{ text: string; kept?: Control["value"] } | null>(null);
  // What the screen keeps of it comes with the same drawing. Any other text is the screen's own, such as an added emoji.
  if (composed && !("kept" in composed)) setComposed({ ...composed, kept: value });
  const isShown = composed && value !== undefined && composed.kept === value;
  return {
    value: isShown ? composed.text : value,
    onChange(event) {
      const { nativeEvent } = event;
      const isComposing = nativeEvent instanceof InputEvent && nativeEvent.isComposing;
      setComposed(isComposing ? { text: event.target.value } : null);
      onChange?.(event);
    },
    onCompositionEnd(event) {
      setComposed(null);
      onCompositionEnd?.(event);
    },
  };
}
