/*
 * Runs `targetLanguage` for a Chinese speaker with an English peer and compares the result with
 * each row's last value.
 */
import { expect, test } from "vitest";
import { targetLanguage } from "./languages";

test.each([
  [null, null, "en"],
  [null, "zh", "en"],
  [null, "ja", "ja"],
  ["es", "ja", "es"],
])(
  "Chinese for an English peer, with the overrides %s and %s, becomes %s",
  (ownOverride, peerOverride, target) => {
    expect(targetLanguage({ own: "zh", peer: "en", ownOverride, peerOverride })).toBe(target);
  },
);
