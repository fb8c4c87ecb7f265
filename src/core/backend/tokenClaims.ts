import * as z from "zod/mini";

const claimsSchema = z.object({ session_id: z.string(), iat: z.number() });

type Bearer = { access_token: string };

/** What an access token says of itself; null for one that no sign-in service made. */
export function claimsOf({ access_token }: Bearer) {
  const [, payload = ""] = access_token.split(".");
  try {
    return claimsSchema.parse(JSON.parse(atob(payload.replaceAll("-", "+").replaceAll("_", "/"))));
  } catch {
    return null;
  }
}

/** The session that a token belongs to. Besides its user, only the backend knows the id. */
export const sessionIdOf = (bearer: Bearer) => claimsOf(bearer)?.session_id ?? null;
