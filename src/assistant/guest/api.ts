/*
 * Sends a guest's chat requests to the backend without a login: reading the stored history, asking
 * a question and deleting the history. Each request carries the same device fields, built afresh
 * per call by one helper.
 */
import { getCachedFingerprintHash } from "@/accounts/device/fingerprint";
import { guestKey } from "@/accounts/device/guestKey";
import { callApi } from "@/core/backend/callApi";
import type { ReplyOf } from "@/core/backend/serverFunctions";
import { deviceClock } from "../voiceChat/deviceClock";

export type StoredTurn = ReplyOf<"guest-history-fetch">["messages"][number];

async function device() {
  // A fingerprint that cannot be had becomes undefined, so the request still goes out with the
  // guest key alone.
  return { guest_key: guestKey(), fingerprint: await getCachedFingerprintHash().catch(() => undefined) };
}

export async function fetchGuestHistory() {
  return callApi("guest-history-fetch", await device(), { allowAnonymous: true });
}

export async function askAsGuest(request: { message: string; history: StoredTurn[]; guest_turn: number }) {
  return callApi(
    "chat-completion",
    { ...request, ...deviceClock(), ...(await device()) },
    { allowAnonymous: true },
  );
}

export async function deleteGuestHistory() {
  return callApi("guest-history-delete", { ...(await device()), all: true }, { allowAnonymous: true });
}
