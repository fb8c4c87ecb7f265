import { deviceStore } from "@/platform/deviceStore";
import { randomHex } from "@/platform/text/hex";

const STORE_KEY = "zumi_signup_key";

/** Marks a sign-up as this device's, which lets its password stand once the address is proved here. */
export function newSignupKey(): string {
  const key = randomHex(16);
  deviceStore.set(STORE_KEY, key);
  return key;
}

export const storedSignupKey = () => deviceStore.get(STORE_KEY) ?? undefined;

export const forgetSignupKey = () => deviceStore.remove(STORE_KEY);
