/*
 * Checks that outer spaces are ignored and an emoji counts once.
 */
import { expect, test } from "vitest";
import { excessOf } from "./excessOf";

test("a text is as long as the backend finds it", () => {
  expect([excessOf(" 😀😀😀 ", 3), excessOf("😀😀😀", 2)]).toEqual([0, 1]);
});
