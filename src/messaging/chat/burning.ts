import { supabase } from "@/core/backend/client";

/** What this page has opened, each under the key by which the backend knows a repeated request. */
const openings = new Map<string, string>();

export const isOpenedHere = (id: string) => openings.has(id);

/** Burns a message for this user, on every device. False when another of them was faster. */
export function openBurnMessage(id: string) {
  const opening = openings.get(id) ?? crypto.randomUUID();
  openings.set(id, opening);
  return supabase.rpc("open_burn_message", { p_id: id, p_opening: opening });
}
