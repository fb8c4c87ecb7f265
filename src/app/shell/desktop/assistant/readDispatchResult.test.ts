/*
 * Checks which answer the desktop draws from a dispatched intent, one table row per case.
 */
import { expect, test } from "vitest";
import { readDispatchResult } from "./readDispatchResult";

// An empty reply gives way to the summary, and text beats a route. Foreign and script routes give
// null, as does a route without "jump_to_ui".
test.each([
  ["jump_to_ui", { route: "/home/wallet" }, { kind: "route", path: "/home/wallet" }],
  ["jump_to_ui", { reply: "", summary: "3 Quon", route: "/home/wallet" }, { kind: "reply", text: "3 Quon" }],
  ["jump_to_ui", { route: "//elsewhere.example" }, null],
  ["jump_to_ui", { route: "javascript:alert(1)" }, null],
  ["card", { route: "/home/wallet", message: { nested: true } }, null],
])("%s with %j", (result_type, result, answer) => {
  // The intent is set in every row, as without one the result is null at once.
  expect(readDispatchResult({ intent: "wallet.open", result_type, result })).toEqual(answer);
});
