import * as z from "zod/mini";

const credential = z.object({
  credentialId: z.string().check(z.minLength(1)),
  rawId: z.optional(z.string()),
});

export type Credential = z.infer<typeof credential>;

/** The binding in a profile's `webauthn_credential`; null when the account has none. */
export function readCredential(column: unknown): Credential | null {
  return credential.safeParse(column).data ?? null;
}
