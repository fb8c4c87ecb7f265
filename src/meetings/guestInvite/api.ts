/*
 * Sends the two requests of a guest's verification, one for a code and one to check it, both
 * allowed without signing in.
 */
import { callApi } from "@/core/backend/callApi";
import { unwrap } from "@/core/backend/outcome";

export function requestCode(invite_token: string, { name, email }: { name: string; email: string }) {
  const body = { invite_token, guest_name: name.trim(), guest_email: email.trim().toLowerCase() };
  return unwrap(callApi("guest-session-init", body, { allowAnonymous: true }));
}

export function verifyCode(invite_token: string, verification_id: string, code: string) {
  const body = { invite_token, verification_id, code };
  return unwrap(callApi("guest-session-verify", body, { allowAnonymous: true }));
}
