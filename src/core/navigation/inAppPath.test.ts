/*
 * Pins down that isInAppPath accepts only strings that begin with a single slash: a tab between
 * two slashes, or an array holding a path, is refused.
 */
import { expect, test } from "vitest";
import { isInAppPath } from "./inAppPath";

test.each([
  ["/", true],
  ["/home/messages?next=//a#b", true],
  ["home", false],
  ["//evil.example", false],
  ["/\\evil.example", false],
  ["/\t/evil.example", false],
  [" /home", false],
  ["https://evil.example/home", false],
  ["javascript:alert(1)", false],
  [["/home"], false],
])("%j is an in-app path: %s", (value, expected) => {
  expect(isInAppPath(value)).toBe(expected);
});
