/** Safari ends a composition before the Enter that ended it arrives; only this key code gives it away. */
const INPUT_METHOD_KEY_CODE = 229;

interface KeyPress {
  nativeEvent: Pick<KeyboardEvent, "key" | "keyCode" | "shiftKey" | "isComposing">;
}

/** Whether a key press is a plain Enter: not a line break, and not an input method picking a word. */
export function isSubmitKey({ nativeEvent: { key, keyCode, shiftKey, isComposing } }: KeyPress) {
  return key === "Enter" && !shiftKey && !isComposing && keyCode !== INPUT_METHOD_KEY_CODE;
}
