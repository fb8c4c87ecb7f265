import * as z from "zod/mini";
import { getCachedFingerprintHash } from "@/accounts/device/fingerprint";
import { guestKey } from "@/accounts/device/guestKey";
import { callApi } from "@/core/backend/callApi";

const turn = z.object({ role: z.enum(["user", "assistant"]), content: z.string() });

export type StoredTurn = z.infer<typeof turn>;

async function device() {
  return { guest_key: guestKey(), fingerprint: await getCachedFingerprintHash().catch(() => undefined) };
}

export async function fetchGuestHistory() {
  const schema = z.object({ messages: z.array(turn) });
  return callApi("guest-history-fetch", await device(), { schema, allowAnonymous: true });
}

export async function askAsGuest(request: { message: string; history: StoredTurn[]; guest_turn: number }) {
  const schema = z.object({ response: z.nullish(z.string()), intent: z.nullish(z.string()) });
  return callApi("chat-completion", { ...request, ...(await device()) }, { schema, allowAnonymous: true });
}

export async function deleteGuestHistory() {
  return callApi("guest-history-delete", { ...(await device()), all: true }, { allowAnonymous: true });
}
