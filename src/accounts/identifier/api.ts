import { callApi } from "@/core/backend/callApi";
import { maskEmail } from "./maskEmail";
import { isSyntheticEmail } from "./syntheticEmail";

/**
 * The account behind a Zumi number, an e-mail address or a phone number. A number gives the sign-in
 * `email` only together with the account's password.
 */
export async function resolveAccount(text: string, password?: string) {
  const identifier = text.trim();
  if (identifier.includes("@")) {
    const typed = { synthetic: isSyntheticEmail(identifier), masked_email: maskEmail(identifier) };
    return { data: { exists: true, ...typed, email: identifier } as const, error: null };
  }
  return callApi("resolve-login-identifier", { identifier, password }, { allowAnonymous: true });
}
