import { expect, test } from "vitest";
import { splitMistake } from "./splitEntries";

test.each([
  [["owner", "host"], 0.1, undefined],
  [["owner", " "], 0.1, "Key required"],
  [["owner", " owner "], 0.1, "Duplicate key: owner"],
  [[], 1.5, "ecosystem_ratio must be 0-1"],
])("the keys %j with an ecosystem ratio of %d", (keys, ecosystemRatio, mistake) => {
  expect(
    splitMistake(
      keys.map((key) => ({ key })),
      ecosystemRatio,
    )?.en,
  ).toBe(mistake);
});
