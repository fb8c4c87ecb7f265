import { expect, test } from "vitest";
import { forgotten } from "./understood.ts";

/** It reads some eleven thousand sentences. */
const timeout = 120_000;

test("no lesson costs another request", { timeout }, () => {
  expect(forgotten()).toEqual([]);
});
