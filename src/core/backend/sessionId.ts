import * as z from "zod/mini";

const claimsSchema = z.object({ session_id: z.string() });

/** The session that a token belongs to. Besides its user, only the backend knows the id. */
export function sessionIdOf({ access_token }: { access_token: string }): string | null {
  const [, payload = ""] = access_token.split(".");
  try {
    return claimsSchema.parse(JSON.parse(atob(payload.replaceAll("-", "+").replaceAll("_", "/")))).session_id;
  } catch {
    return null;
  }
}
