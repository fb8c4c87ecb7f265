import { expect, test } from "vitest";
import { classifyLoginIdentifier, maskEmail } from "./loginIdentifier";

test.each([
  ["211@example.com", "email"],
  ["21150000001", "phone"],
  ["211-5000-0001", "zumi_number"],
  ["2115000000", "zumi_number"],
  ["+61412345678", "email"],
])("%s is classed as %s", (text, kind) => {
  expect(classifyLoginIdentifier(text)).toBe(kind);
});

test.each([
  ["a@x.io", "a*@x.io"],
  ["ab@x.io", "ab*@x.io"],
  ["alice@x.io@y", "al***@x.io"],
  ["@x.io", "@x.io"],
  ["alice", "alice"],
])("%s is masked as %s", (address, masked) => {
  expect(maskEmail(address)).toBe(masked);
});
