/*
 * Pins down which severity a description earns and what a ticket id looks like.
 */
import { expect, test } from "vitest";
import { feedbackSeverity, feedbackTicketId } from "./report";

test.each([
  ["bug", "My PAYMENT failed", "P0"],
  ["bug", "无法登录", "P0"],
  ["bug", "餘額不對", "P0"],
  ["bug", "无法打开", "P1"],
  ["bug", "A typo", "P2"],
  ["suggest", "My payment failed", "P3"],
] as const)("a %s that says %j is %s", (type, description, severity) => {
  expect(feedbackSeverity(type, description)).toBe(severity);
});

// JavaScript counts months from zero, so the 2 given for the month is March and appears as "03".
test("a ticket's id holds the local time in fourteen digits", () => {
  expect(feedbackTicketId("feature", new Date(2026, 2, 2, 9, 5, 3))).toBe("FEATURE#20260302090503");
});
