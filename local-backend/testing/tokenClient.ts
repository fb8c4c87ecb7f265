import { randomUUID } from "node:crypto";
import { createClient } from "@supabase/supabase-js";
import { createTokens } from "../tokens.ts";
import { backend } from "./backend.ts";

export async function userToken(id: string, lifetimeSeconds = 600) {
  const tokens = await createTokens(backend.jwtSecret);
  return tokens.sign({ role: "authenticated", sub: id }, lifetimeSeconds);
}

/** A client with a user's token but no account behind it: enough for tests of the host's own services. */
export async function tokenClient() {
  const id = randomUUID();
  const token = await userToken(id);
  return { id, client: createClient(backend.url, backend.anonKey, { accessToken: async () => token }) };
}
