/*
 * Checks the standing helpers through their English words, so a changed wording in the texts fails
 * here too.
 */
import { expect, test } from "vitest";
import { signupMethodOf, vipSummary } from "./standing";
import { SIGNUP_METHODS } from "./texts";

// Row two has 100 - 130 = -30 missing, which must read as reached and not as a negative count.
test.each([
  ["none", { level: "qualified", members: 30, needed: 100 }, "Standard · 70 more for Associate"],
  ["none", { level: "qualified", members: 130, needed: 100 }, "Standard · Associate reached"],
  ["pseudo_v1", { level: "v1", members: 3, needed: 15 }, "Pseudo V1 · 12 more for V1"],
  ["v3", null, "V3 · Top tier"],
])("the level %s with the next step %j reads %j", (level, next, expected) => {
  expect(
    vipSummary({ level, next })
      .map(({ en }) => en)
      .join(" · "),
  ).toBe(expected);
});

test.each([
  [{ signup_method: "biometric", recovery_contact_type: "phone" }, "Phone + Passkey"],
  [{ signup_method: "biometric", recovery_contact_type: "email" }, "Email + Passkey"],
  [{}, "Email & Password"],
])("a sign-up that stored %j is named %j", (user_metadata, expected) => {
  // The provider decides in the last row alone, where no method is stored.
  const method = signupMethodOf({ user_metadata, app_metadata: { provider: "email" } });
  expect(SIGNUP_METHODS.get(method)?.en).toBe(expected);
});
