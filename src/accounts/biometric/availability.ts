import { deviceStore } from "@/platform/deviceStore";
import { isNative } from "@/platform/native/bridge";

// Apart from the service itself, so that a page can ask without loading it.

const ENABLED_KEY = "zumi-webauthn-enabled";

export function isBiometricSupported(): boolean {
  return isNative() || typeof window.PublicKeyCredential === "function";
}

/** Whether an account is bound on this device. */
export function isBiometricLoginEnabled(): boolean {
  return deviceStore.get(ENABLED_KEY) === "true";
}

export function setBiometricLoginEnabled(enabled: boolean): void {
  if (enabled) deviceStore.set(ENABLED_KEY, "true");
  else deviceStore.remove(ENABLED_KEY);
}
