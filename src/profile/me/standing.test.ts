import { expect, test } from "vitest";
import { signupMethodOf, vipSummary } from "./standing";
import { SIGNUP_METHODS } from "./texts";

test.each([
  ["none", 30, "Associate · 70 more for CV"],
  ["qualified", 130, "Associate · 0 more for CV"],
  ["cv", 130, "CV · 15 valid referrals for V"],
  ["v2", 0, "V2 · Top tier"],
  ["pseudo_v1", 0, "Pseudo V1"],
])("the level %s with %i active members reads %j", (level, members, expected) => {
  const summary = vipSummary(level, { first_circle_active: members, valid_referrals: members });
  expect(summary.map(({ en }) => en).join(" · ")).toBe(expected);
});

test.each([
  [{ signup_method: "biometric", recovery_contact_type: "phone" }, "Phone + Passkey"],
  [{ signup_method: "biometric", recovery_contact_type: "email" }, "Email + Passkey"],
  [{}, "Email & Password"],
])("a sign-up that stored %j is named %j", (user_metadata, expected) => {
  const method = signupMethodOf({ user_metadata, app_metadata: { provider: "email" } });
  expect(SIGNUP_METHODS.get(method)?.en).toBe(expected);
});
