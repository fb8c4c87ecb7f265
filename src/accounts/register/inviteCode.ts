import { deviceStore } from "@/platform/deviceStore";

const KEY = "zumi_ref_code";

/** The inviter's Zumi number that waits on this device to be tied to a new account; empty when none does. */
export function pendingInviteCode(): string {
  return deviceStore.get(KEY)?.trim() ?? "";
}

/** An empty code leaves the waiting one in place. */
export function keepInviteCode(code: string): void {
  if (code.trim()) deviceStore.set(KEY, code);
}

export function forgetInviteCode(): void {
  deviceStore.remove(KEY);
}
