import type { User } from "@supabase/supabase-js";
import { decodeJwt } from "jose";
import { z } from "zod";
import { publicKeys } from "./apiKeys.ts";
import { Refusal } from "./Refusal.ts";
import type { Runtime } from "./runtime.ts";
import type { Settings } from "./settings.ts";

const tokenOf = ({ headers }: Request) => headers.get("authorization")?.replace(/^Bearer\s+/i, "");

/** The signed-in user behind the request, or null for a visitor. A token that does not hold is refused. */
export async function identify(request: Request, runtime: Runtime): Promise<User | null> {
  const token = tokenOf(request);
  if (!token || [runtime.anonKey, ...publicKeys(runtime.settings)].includes(token)) return null;

  const { data, error } = await runtime.admin.auth.getUser(token);
  if (error && (!error.status || error.status >= 500)) throw error;
  if (error) throw new Refusal("UNAUTHORIZED", "Your session has ended. Please sign in again.");
  return data.user.is_anonymous ? null : data.user;
}

export const sessionOfToken = (token: string) =>
  z.object({ session_id: z.guid() }).parse(decodeJwt(token)).session_id;

/** The sign-in, of one device, behind the request of a user whom `identify` has found. */
export const sessionOf = (request: Request) => sessionOfToken(tokenOf(request) ?? "");

/**
 * The caller's address, from the one header that the deployment's gateway sets. All others are the caller's word,
 * and so are the earlier entries of a forwarding list. Null without a gateway.
 */
export const addressOf = ({ headers }: Request, { CLIENT_ADDRESS_HEADER }: Settings) =>
  headers
    .get(CLIENT_ADDRESS_HEADER || "x-forwarded-for")
    ?.split(",")
    .at(-1)
    ?.trim() ?? null;
