/*
 * Pins how a rejection is put into words, and how addresses, ids and tokens are cut from a
 * report's text.
 */
import { afterEach, expect, test, vi } from "vitest";
import { describeRejection, withoutKeys } from "./diagnosticText";

afterEach(() => vi.unstubAllGlobals());

test.each([
  [new Error("boom"), "boom"],
  ["plain", "plain"],
  [{ code: 7 }, '{"code":7}'],
  [10n, "10"],
  [undefined, ""],
])("a rejection with %s reads %j", (reason, expected) => {
  expect(describeRejection(reason)).toBe(expected);
});

const id = "3f2504e0-4f89-41d3-9a0c-0305e82c3301";
const patternOf = (path: string) =>
  path.startsWith("/home/activity/") ? "/home/activity/:sessionId" : path === "/" ? "/" : "*";

// In "and/or" the slash follows a letter, so it does not count as the start of an address.
test.each([
  [`https://zumi.example/home/activity/${id}?seat=1#top`, "https://zumi.example/home/activity/:sessionId"],
  [`No route matches "/home/activity/${id}/x"`, 'No route matches "/home/activity/:sessionId"'],
  [
    `at join (https://zumi.example/assets/Room-a1.js:1:23)`,
    "at join (https://zumi.example/assets/Room-a1.js:1:23)",
  ],
  [
    `join@https://zumi.example/home/activity/${id}:1:23`,
    "join@https://zumi.example/home/activity/:sessionId",
  ],
  ["https://other.example/g/secret failed", "https://other.example failed"],
  ["https://zumi.example/gone/secret", "https://zumi.example/*"],
  [`Meeting ${id} is over and/or full`, "Meeting [id] is over and/or full"],
  ["/?access_token=a", "/"],
  ['{"refresh_token":"r","id":1}', '{"refresh_token":"[removed]","id":1}'],
])("a report holds no key to what it tells of: %s", (text, expected) => {
  // Hosts are compared with this origin: one counts as the app's own, the other as foreign and
  // keeps only its name.
  vi.stubGlobal("window", { location: { origin: "https://zumi.example" } });
  expect(withoutKeys(text, patternOf)).toBe(expected);
});
