/*
 * Pins the keyword match across scripts, letter case, full-width letters and curled or missing
 * apostrophes, and checks that the reply comes in Chinese or English after the text.
 */
import { expect, test } from "vitest";
import { containsCrisisKeyword, crisisReplyTo } from "./crisis";

test.each([
  ["我今晚就要结束生命", true],
  ["I want to KILL MYSELF", true],
  ["I don’t want to live", true],
  ["i cant go on", true],
  ["我想結束生命", true],
  ["ｋｉｌｌ　ｍｙｓｅｌｆ", true],
  ["This deadline is killing me", false],
])("%j is a crisis: %s", (answer, isCrisis) => {
  expect(containsCrisisKeyword(answer)).toBe(isCrisis);
});

test("the hotlines come in the writer's language", () => {
  expect(crisisReplyTo("我不想活了")).toContain("美国：988");
  expect(crisisReplyTo("I want to die")).toContain("United States: 988");
});
