/*
 * Turns each recognition figure into a test against its limit.
 */
import { expect, test } from "vitest";
import { measure } from "./recognition.ts";

test.each(await measure())("$name: at most $atMost", ({ value, atMost, note }) => {
  expect(value, note).toBeLessThanOrEqual(atMost);
});
