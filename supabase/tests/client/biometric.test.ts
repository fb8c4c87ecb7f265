import "./device.ts";
import { beforeEach, expect, onTestFinished, test, vi } from "vitest";
import { isBiometricLoginEnabled } from "@/accounts/biometric/availability";
import { bindBiometric, signInWithBiometric, unbindBiometric } from "@/accounts/biometric/biometric";
import { renewRememberedPassword } from "@/accounts/biometric/deviceBinding";
import { signOutLocal } from "@/core/auth/signOutLocal";
import { supabase } from "@/core/backend/client";
import { signIn } from "./signIn.ts";

const secrets = vi.hoisted(() => new Map<string, string>());
vi.mock("@/platform/secretStore", () => ({
  secretStore: {
    get: async (name: string) => secrets.get(name) ?? null,
    set: async (name: string, secret: string) => secrets.set(name, secret),
    remove: async (name: string) => secrets.delete(name),
  },
}));
vi.mock("@/accounts/biometric/webAuthn", () => ({
  createCredential: async () => ({ credentialId: crypto.randomUUID() }),
  assertCredential: async () => {},
}));

async function signInAndBind() {
  const { email, id, password } = await signIn();
  expect(await bindBiometric(email, id, { loginEmail: email, password })).toBe(true);
  return { userEmail: email, userId: id };
}

beforeEach(() => secrets.clear());

test("binding without a password keeps the same account's remembered sign-in, and drops another's", async () => {
  const owner = await signInAndBind();
  await bindBiometric(owner.userEmail, owner.userId);
  await signOutLocal();
  expect(await signInWithBiometric()).toEqual(owner);

  const next = await signIn();
  await bindBiometric(next.email, next.id, { loginEmail: next.email });
  await signOutLocal();
  expect(await signInWithBiometric()).toBeNull();
});

test("a changed password replaces the remembered one, but another account's does not", async () => {
  const owner = await signInAndBind();
  await supabase.auth.updateUser({ password: "changed-1" });
  await signOutLocal();
  expect(await signInWithBiometric()).toBeNull();

  await renewRememberedPassword(owner.userId, "changed-1");
  await renewRememberedPassword(crypto.randomUUID(), "a stranger's");
  expect(await signInWithBiometric()).toEqual(owner);
});

test("a write that fails leaves the device bound as it was", async () => {
  const owner = await signInAndBind();
  const realFetch = fetch;
  const outage = vi
    .spyOn(globalThis, "fetch")
    .mockImplementation((url, init) =>
      String(url).includes("/user_profiles")
        ? Promise.reject(new TypeError("offline"))
        : realFetch(url, init),
    );
  onTestFinished(() => outage.mockRestore());

  expect(await unbindBiometric()).toBe(false);
  expect(await bindBiometric(owner.userEmail, owner.userId, { loginEmail: "x@y.z", password: "other" })).toBe(
    false,
  );
  outage.mockRestore();
  await signOutLocal();
  expect(await unbindBiometric()).toBe(false);
  expect(await signInWithBiometric()).toEqual(owner);

  expect(await unbindBiometric()).toBe(true);
  expect([isBiometricLoginEnabled(), secrets.size, await signInWithBiometric()]).toEqual([false, 0, null]);
});
