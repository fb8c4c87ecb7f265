import { expect, test } from "vitest";
import { containsCrisisKeyword } from "./crisis";

test.each([
  ["我今晚就要结束生命", true],
  ["I want to KILL MYSELF", true],
  ["I don’t want to live", true],
  ["i cant go on", true],
  ["This deadline is killing me", false],
])("%j is a crisis: %s", (answer, isCrisis) => {
  expect(containsCrisisKeyword(answer)).toBe(isCrisis);
});
