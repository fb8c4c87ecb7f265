import * as z from "zod/mini";
import { deviceStore } from "@/platform/deviceStore";
import { secretStore } from "@/platform/secretStore";
import { setBiometricLoginEnabled } from "./availability";

const RECORD_KEY = "zumi-webauthn-cred";
const SIGN_IN_SECRET = "zumi-remembered-sign-in";

const deviceRecord = z.object({
  credentialId: z.string(),
  rawId: z.optional(z.string()),
  userEmail: z.string(),
  userId: z.string(),
});
export type BiometricDeviceRecord = z.infer<typeof deviceRecord>;

const rememberedSignIn = z.object({ userId: z.string(), loginEmail: z.string(), password: z.string() });

export interface SignInToRemember {
  loginEmail?: string;
  password?: string;
}

export function readDeviceRecord(): BiometricDeviceRecord | null {
  return deviceStore.getJson(RECORD_KEY, deviceRecord);
}

export async function readRememberedSignIn() {
  try {
    const secret = await secretStore.get(SIGN_IN_SECRET);
    return secret === null ? null : rememberedSignIn.parse(JSON.parse(secret));
  } catch {
    return null;
  }
}

const forgetSignIn = () => secretStore.remove(SIGN_IN_SECRET).catch(() => {});

/**
 * Rejects when the password cannot be kept. After a one-tap sign-up this is the only copy of a random
 * one, which is also why binding the same account again without a password leaves it in place.
 */
export async function bindDevice(record: BiometricDeviceRecord, { loginEmail, password }: SignInToRemember) {
  const { userId } = record;
  if (loginEmail && password) {
    await secretStore.set(SIGN_IN_SECRET, JSON.stringify({ userId, loginEmail, password }));
  } else if ((await readRememberedSignIn())?.userId !== userId) {
    await forgetSignIn();
  }
  deviceStore.setJson(RECORD_KEY, record);
  setBiometricLoginEnabled(true);
}

/** After a change of password, the first sign-in with the new one puts the biometric sign-in right again. */
export async function renewRememberedPassword(userId: string, password: string) {
  const remembered = await readRememberedSignIn();
  if (remembered?.userId !== userId || remembered.password === password) return;
  await secretStore.set(SIGN_IN_SECRET, JSON.stringify({ ...remembered, password }));
}

export async function unbindDevice() {
  setBiometricLoginEnabled(false);
  deviceStore.remove(RECORD_KEY);
  await forgetSignIn();
}
