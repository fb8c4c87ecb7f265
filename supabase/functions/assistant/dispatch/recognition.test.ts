import { expect, test } from "vitest";
import { measure } from "../../../../bench/recognition.ts";

test.each(await measure())("$name: at most $atMost $unit", ({ value, atMost, note }) => {
  expect(value, note).toBeLessThanOrEqual(atMost);
});
