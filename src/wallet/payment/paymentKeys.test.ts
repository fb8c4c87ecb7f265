import { expect, test } from "vitest";
import { createPaymentKeys } from "./paymentKeys";

/** Each try is an amount and the code that it fails with, or null when it pays. */
test.each<[string, [number, string | null][], number]>([
  [
    "a lost reply",
    [
      [5, "NETWORK_ERROR"],
      [5, "INTERNAL_ERROR"],
      [5, null],
    ],
    1,
  ],
  [
    "a rate limit after a lost reply",
    [
      [5, "NETWORK_ERROR"],
      [5, "RATE_LIMITED"],
      [5, null],
    ],
    1,
  ],
  [
    "a refusal after a lost reply",
    [
      [5, "NETWORK_ERROR"],
      [5, "wallet_frozen"],
      [5, null],
    ],
    2,
  ],
  [
    "a changed order",
    [
      [5, "NETWORK_ERROR"],
      [6, null],
    ],
    2,
  ],
  [
    "the same order after it was paid",
    [
      [5, null],
      [5, null],
    ],
    2,
  ],
])("%s", async (_name, tries, keyCount) => {
  const withKey = createPaymentKeys();
  const keys = new Set<string>();
  for (const [amount, code] of tries) {
    await withKey({ amount }, async (key) => {
      keys.add(key);
      if (code) throw { code };
    }).catch(() => {});
  }
  expect(keys.size).toBe(keyCount);
});
