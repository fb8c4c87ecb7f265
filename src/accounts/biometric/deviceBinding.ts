import * as z from "zod/mini";
import { deviceStore } from "@/platform/deviceStore";
import { secretStore } from "@/platform/secretStore";
import { parseJson } from "@/platform/text/parseJson";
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
  loginEmail: string;
  password: string;
}

export function readDeviceRecord(): BiometricDeviceRecord | null {
  return deviceStore.getJson(RECORD_KEY, deviceRecord);
}

export async function readRememberedSignIn() {
  return parseJson(await secretStore.get(SIGN_IN_SECRET).catch(() => null), rememberedSignIn);
}

const forgetSignIn = () => secretStore.remove(SIGN_IN_SECRET).catch(() => {});

function rememberSignIn(userId: string, signIn: SignInToRemember) {
  return secretStore.set(SIGN_IN_SECRET, JSON.stringify({ userId, ...signIn }));
}

/** Rejects when the password cannot be kept: after a one-tap sign-up this is the only copy of a random one. */
export async function bindDevice(record: BiometricDeviceRecord, signIn: SignInToRemember | null) {
  const { userId } = record;
  await (signIn ? rememberSignIn(userId, signIn) : forgetSignIn());
  deviceStore.setJson(RECORD_KEY, record);
  setBiometricLoginEnabled(true);
}

/**
 * A binding made while signed in never sees the password, and a change of password outdates the one that is
 * kept. The next sign-in with it puts the biometric sign-in right.
 */
export async function learnPassword(userId: string, signIn: SignInToRemember) {
  if (readDeviceRecord()?.userId === userId) await rememberSignIn(userId, signIn);
}

export async function unbindDevice() {
  setBiometricLoginEnabled(false);
  deviceStore.remove(RECORD_KEY);
  await forgetSignIn();
}
