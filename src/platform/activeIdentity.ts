import * as z from "zod/mini";
import { emitAppEvent } from "./appEvents";
import { sessionStore } from "./deviceStore";

const KEY = "zumi.activeIdentity";

const identitySchema = z.object({
  type: z.enum(["personal", "org_owner", "org_member"]),
  org_id: z.optional(z.string()),
  org_name: z.optional(z.string()),
});

/** Whom the user acts for in this tab: themselves, or an organisation. */
export type ActiveIdentity = z.infer<typeof identitySchema>;

export function readActiveIdentity(): ActiveIdentity {
  return sessionStore.getJson(KEY, identitySchema) ?? { type: "personal" };
}

export function setActiveIdentity(identity: ActiveIdentity): void {
  const stored = identity.type === "personal" ? null : JSON.stringify(identity);
  if (stored === null) sessionStore.remove(KEY);
  else sessionStore.set(KEY, stored);

  // Open screens must not switch to an identity that the next screen would not find.
  const kept = sessionStore.isReadable() && sessionStore.get(KEY) === stored;
  if (kept) emitAppEvent("zumi:identity-changed", identity);
}
