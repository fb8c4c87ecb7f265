/*
 * Checks that only a plain Enter submits, with Shift and input methods as the exceptions.
 */
import { expect, test } from "vitest";
import { isSubmitKey } from "./isSubmitKey";

/**
 * Each case overrides only what it is about, so `{}` is this key press itself.
 */
const enter = { key: "Enter", keyCode: 13, shiftKey: false, isComposing: false };

test.each([
  ["a plain Enter", {}, true],
  ["another key", { key: "a", keyCode: 65 }, false],
  ["Shift+Enter", { shiftKey: true }, false],
  ["Enter while composing", { isComposing: true }, false],
  ["Safari's Enter that ends a composition", { keyCode: 229 }, false],
])("%s", (_name, change, submits) => {
  expect(isSubmitKey({ nativeEvent: { ...enter, ...change } })).toBe(submits);
});
