import { deviceStore } from "@/platform/deviceStore";
import { sha256Hex } from "@/platform/text/hex";

const HASH_KEY = "zumi_device_fp";

/** Describes the device without an account. Two devices of one make and setting share it. */
export function getDeviceFingerprint(): string {
  const { timeZone } = Intl.DateTimeFormat().resolvedOptions();
  return [navigator.userAgent, screen.width, screen.height, timeZone].join("|");
}

const getDeviceFingerprintHash = () => sha256Hex(getDeviceFingerprint());

/** The first hash taken here, so that a browser update changes nothing. Rejects outside a secure context. */
export async function getCachedFingerprintHash(): Promise<string> {
  const stored = deviceStore.get(HASH_KEY);
  if (stored?.length === 64) return stored;
  const hash = await getDeviceFingerprintHash();
  deviceStore.set(HASH_KEY, hash);
  return hash;
}
