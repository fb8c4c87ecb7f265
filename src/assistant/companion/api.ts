import { findByNumber } from "@/core/identity/findByNumber";

/** The inviter's display name, which may be empty; null when the code is nobody's or cannot be looked up. */
export async function findInviterName(code: string): Promise<string | null> {
  const inviter = await findByNumber(code).catch(() => null);
  return inviter && (inviter.display_name?.trim() ?? "");
}
