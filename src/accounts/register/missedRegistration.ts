import { deviceStore } from "@/platform/deviceStore";

const KEY = "zumi_missed_registration";

/** The id of a user whose registration did not end, as on a bad line or when the page was left at a fingerprint's prompt. */
export const missedRegistration = () => deviceStore.get(KEY);
export const noteMissedRegistration = (userId: string) => deviceStore.set(KEY, userId);
export const forgetMissedRegistration = () => deviceStore.remove(KEY);
