import { expect, test } from "vitest";
import { describeRejection, withoutTokens } from "./diagnosticText";

test.each([
  [new Error("boom"), "boom"],
  ["plain", "plain"],
  [{ code: 7 }, '{"code":7}'],
  [10n, "10"],
  [undefined, ""],
])("a rejection with %s reads %j", (reason, expected) => {
  expect(describeRejection(reason)).toBe(expected);
});

test.each([
  ["/cb?access_token=a.b.c&refresh_token=r&x=1", "/cb?access_token=[removed]&refresh_token=[removed]&x=1"],
  ['{"refresh_token":"r","id":1}', '{"refresh_token":"[removed]","id":1}'],
])("tokens are removed from %s", (text, expected) => {
  expect(withoutTokens(text)).toBe(expected);
});
