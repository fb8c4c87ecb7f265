import * as z from "zod/mini";
import { callApi } from "@/core/backend/callApi";
import { unwrap } from "@/core/backend/outcome";
import { admissionSchema } from "./guestStore";

const codeSent = z.object({
  verification_id: z.string(),
  expires_in_seconds: z.number(),
  host_name: z.nullish(z.string()),
});

export function requestCode(invite_token: string, { name, email }: { name: string; email: string }) {
  const body = { invite_token, guest_name: name.trim(), guest_email: email.trim().toLowerCase() };
  return unwrap(callApi("guest-session-init", body, { schema: codeSent, allowAnonymous: true }));
}

export function verifyCode(invite_token: string, verification_id: string, code: string) {
  const body = { invite_token, verification_id, code };
  return unwrap(callApi("guest-session-verify", body, { schema: admissionSchema, allowAnonymous: true }));
}
