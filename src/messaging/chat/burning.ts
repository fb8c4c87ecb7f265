import { supabase } from "@/core/backend/client";
import { failureCode } from "@/core/backend/failureCode";

/** What this page has opened, each under the key by which the backend knows a repeated request. */
const openings = new Map<string, string>();

export const isOpenedHere = (id: string) => openings.has(id);

/** Burns a message for this user, on every device. False when another of them was faster. */
export async function openBurnMessage(id: string) {
  const opening = openings.get(id) ?? crypto.randomUUID();
  openings.set(id, opening);
  const open = () => supabase.rpc("open_burn_message", { p_id: id, p_opening: opening });
  const outcome = await open();
  // Perhaps only the reply was lost. Once this page is left, nobody could read the message any more.
  return failureCode(outcome.error) === "NETWORK_ERROR" ? open() : outcome;
}
