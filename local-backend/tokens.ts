import { createHmac } from "node:crypto";
import { jwtVerify, SignJWT } from "jose";
import { z } from "zod";

const claimsSchema = z.looseObject({
  role: z.enum(["anon", "authenticated", "service_role"]),
  sub: z.string().optional(),
  exp: z.number().optional(),
});

export type Claims = z.infer<typeof claimsSchema>;
export type Tokens = Awaited<ReturnType<typeof createTokens>>;

export async function createTokens(secret: string) {
  const key = await crypto.subtle.importKey(
    "raw",
    new TextEncoder().encode(secret),
    { name: "HMAC", hash: "SHA-256" },
    false,
    ["sign", "verify"],
  );

  // Made from the secret, so that they are the same at every start of one data folder.
  const apiKey = (kind: string) =>
    `sb_${kind}_${createHmac("sha256", secret).update(kind).digest("hex").slice(0, 32)}`;
  const apiKeys = { anonKey: apiKey("publishable"), serviceKey: apiKey("secret") };

  /** The claims of a token or an API key, or null when it is forged, unsigned or expired. */
  async function verify(token: string): Promise<Claims | null> {
    if (token === apiKeys.anonKey) return { role: "anon" };
    if (token === apiKeys.serviceKey) return { role: "service_role" };
    try {
      const { payload } = await jwtVerify(token, key, { algorithms: ["HS256"] });
      return claimsSchema.parse(payload);
    } catch {
      return null;
    }
  }

  return {
    apiKeys,
    verify,

    sign(claims: Claims, lifetimeSeconds: number) {
      const now = Math.floor(Date.now() / 1000);
      return new SignJWT({ ...claims, iat: now, exp: now + lifetimeSeconds })
        .setProtectedHeader({ alg: "HS256", typ: "JWT" })
        .sign(key);
    },

    /** Who sent the request: its bearer token, else its API key. Null calls for a 401. */
    async callerOf(request: Request): Promise<Claims | null> {
      const token =
        request.headers.get("authorization")?.replace(/^Bearer\s+/i, "") ?? request.headers.get("apikey");
      return token ? verify(token) : null;
    },
  };
}
