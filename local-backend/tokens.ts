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
  const encode = (claims: Claims) => new SignJWT(claims).setProtectedHeader({ alg: "HS256", typ: "JWT" });

  /** The token's claims, or null when it is forged, unsigned or expired. */
  async function verify(token: string): Promise<Claims | null> {
    try {
      const { payload } = await jwtVerify(token, key, { algorithms: ["HS256"] });
      return claimsSchema.parse(payload);
    } catch {
      return null;
    }
  }

  return {
    verify,

    sign(claims: Claims, lifetimeSeconds: number) {
      const now = Math.floor(Date.now() / 1000);
      return encode({ ...claims, iat: now, exp: now + lifetimeSeconds }).sign(key);
    },

    /** Carries no time, so that it is the same at every start of one data folder. */
    apiKey: (role: "anon" | "service_role") => encode({ role, iss: "zumi-local" }).sign(key),

    /** Who sent the request: its bearer token, else its API key. Null calls for a 401. */
    async callerOf(request: Request): Promise<Claims | null> {
      const token =
        request.headers.get("authorization")?.replace(/^Bearer\s+/i, "") ?? request.headers.get("apikey");
      return token ? verify(token) : null;
    },
  };
}
