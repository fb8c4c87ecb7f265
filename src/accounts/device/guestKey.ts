import { deviceStore } from "@/platform/deviceStore";
import { randomHex } from "@/platform/text/hex";

const STORE_KEY = "zumi_guest_key";
const KEY_BYTES = 24;

/** Null on a device where no guest has chatted. */
export function storedGuestKey(): string | null {
  const key = deviceStore.get(STORE_KEY);
  return key?.length === KEY_BYTES * 2 ? key : null;
}

/** The secret that opens a guest's history. The fingerprint cannot: devices of one make share it. */
export function guestKey(): string {
  const stored = storedGuestKey();
  if (stored) return stored;
  const key = randomHex(KEY_BYTES);
  deviceStore.set(STORE_KEY, key);
  return key;
}
