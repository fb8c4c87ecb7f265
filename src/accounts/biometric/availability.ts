import * as z from "zod/mini";
import { deviceStore } from "@/platform/deviceStore";
import { isInAppBrowser } from "@/platform/inAppBrowser";
import { isNative } from "@/platform/native/bridge";

// Apart from the service itself, so that a page can ask without loading it.

const ENABLED_KEY = "zumi-webauthn-enabled";
const ACCOUNTS_KEY = "zumi-webauthn-cred";

const boundAccount = z.object({
  credentialId: z.string(),
  rawId: z.optional(z.string()),
  userEmail: z.string(),
  userId: z.string(),
});
export type BoundAccount = z.infer<typeof boundAccount>;

export function isBiometricSupported(): boolean {
  return isNative() || (typeof window.PublicKeyCredential === "function" && !isInAppBrowser());
}

/** Whether any account is bound on this device. */
export function isBiometricLoginEnabled(): boolean {
  return deviceStore.get(ENABLED_KEY) === "true";
}

/** Those of everyone who uses this device, the newest first. */
export const boundAccounts = (): BoundAccount[] =>
  deviceStore.getJson(ACCOUNTS_KEY, z.array(boundAccount)) ?? [];

export const isBoundHere = (userId: string | null | undefined) =>
  boundAccounts().some((account) => account.userId === userId);

export function keepBoundAccounts(accounts: BoundAccount[]): void {
  if (accounts.length > 0) {
    deviceStore.setJson(ACCOUNTS_KEY, accounts);
    deviceStore.set(ENABLED_KEY, "true");
  } else {
    deviceStore.remove(ACCOUNTS_KEY);
    deviceStore.remove(ENABLED_KEY);
  }
}
