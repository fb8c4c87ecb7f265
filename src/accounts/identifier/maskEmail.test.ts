import { expect, test } from "vitest";
import { maskEmail } from "./maskEmail";

test.each([
  ["a@x.io", "a*@x.io"],
  ["ab@x.io", "ab*@x.io"],
  ["alice@x.io@y", "al***@x.io"],
  ["@x.io", "@x.io"],
  ["alice", "alice"],
])("%s is masked as %s", (address, masked) => {
  expect(maskEmail(address)).toBe(masked);
});
