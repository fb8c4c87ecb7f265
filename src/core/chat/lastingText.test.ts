import { expect, test } from "vitest";
import { lastingText } from "./lastingText";

test.each([
  ["we have a sale", "🔥🔥 Our summer sale is on!", "Our summer sale is on!"],
  ["🔥the code is 4711", "🔥 Le code est 4711", "🔥 Le code est 4711"],
  ["so hot", "🔥🔥", "🔥🔥"],
])("to '%s', the answer '%s' is taken as '%s'", (typed, answer, taken) => {
  expect(lastingText(answer, typed)).toBe(taken);
});
