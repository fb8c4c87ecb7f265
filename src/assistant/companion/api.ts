import { callApi } from "@/core/backend/callApi";

/** The inviter's display name, which may be empty; null when the code is nobody's or cannot be looked up. */
export async function findInviterName(code: string): Promise<string | null> {
  const { data } = await callApi("inviter-name", { zumi_number: code });
  return data?.inviter ? (data.inviter.display_name?.trim() ?? "") : null;
}
