import { useSyncExternalStore } from "react";
import { deviceKeyChanges } from "@/platform/deviceKeyChanges";
import { deviceStore } from "@/platform/deviceStore";

const KEY = "zumi_guest_gen_count";
const changes = deviceKeyChanges(KEY, "zumi_gen_count_changed");

export const GUEST_TURN_LIMIT = 5;

export const isGuestLimitReached = (count: number) => count >= GUEST_TURN_LIMIT;

/** The turns answered on this device. It only spares requests: the server keeps the count that binds. */
export function readGuestGenCount(): number {
  return Number.parseInt(deviceStore.get(KEY) ?? "", 10) || 0;
}

export function bumpGuestGenCount(): void {
  deviceStore.set(KEY, String(readGuestGenCount() + 1));
  changes.announce();
}

export function useGuestGenCount(): number {
  return useSyncExternalStore(changes.subscribe, readGuestGenCount);
}
