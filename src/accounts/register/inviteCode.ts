import { deviceStore } from "@/platform/deviceStore";

const KEY = "zumi_ref_code";

/** Stands where an inviter's number would, but only says where the visitor came from. */
export const GUEST_MEETING_REF = "guest_meeting";

/** The inviter's Zumi number that waits on this device to be tied to a new account; empty when none does. */
export function pendingInviteCode(): string {
  return deviceStore.get(KEY)?.trim() ?? "";
}

/** A code that names nobody leaves the waiting one in place. */
export function keepInviteCode(code: string): void {
  if (code.trim() && code !== GUEST_MEETING_REF) deviceStore.set(KEY, code);
}

export function forgetInviteCode(): void {
  deviceStore.remove(KEY);
}
