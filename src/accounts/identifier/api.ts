import { callApi } from "@/core/backend/callApi";
import { isSyntheticEmail } from "@/core/identity/isSyntheticEmail";
import { maskEmail } from "./maskEmail";

/**
 * The account behind a Zumi number, an e-mail address or a phone number. A number gives the `login`, by which the
 * sign-in service knows the account, only together with the password.
 */
export async function resolveAccount(text: string, password?: string) {
  const identifier = text.trim();
  if (identifier.includes("@")) {
    const typed = { synthetic: isSyntheticEmail(identifier), masked_email: maskEmail(identifier) };
    return { data: { exists: true, ...typed, login: identifier } as const, error: null };
  }
  const answer = await callApi(
    "resolve-login-identifier",
    { identifier, password },
    { allowAnonymous: true },
  );
  if (answer.error) return answer;
  if (!answer.data.exists) return { data: { exists: false } as const, error: null };
  const { email, phone, ...account } = answer.data;
  return { data: { ...account, login: email ?? phone }, error: null };
}
