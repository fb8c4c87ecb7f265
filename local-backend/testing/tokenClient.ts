import { randomUUID } from "node:crypto";
import { createClient } from "@supabase/supabase-js";
import { createTokens } from "../tokens.ts";
import { backend, sql } from "./backend.ts";

export async function userToken(id: string, lifetimeSeconds = 600) {
  const tokens = await createTokens(backend.jwtSecret);
  return tokens.sign({ role: "authenticated", sub: id }, lifetimeSeconds);
}

/** A client with a session, whose user is made without the sign-in service's slow password. */
export async function sessionClient() {
  const [{ sub, session_id }] = await sql<[{ sub: string; session_id: string }]>`
    with person as (
      insert into auth.users (email) values (gen_random_uuid() || '@example.com') returning id
    )
    insert into auth.sessions (user_id) select id from person returning user_id as sub, id as session_id`;
  const tokens = await createTokens(backend.jwtSecret);
  const access_token = await tokens.sign({ role: "authenticated", sub, session_id }, 600);
  const client = createClient(backend.url, backend.anonKey, { accessToken: async () => access_token });
  return { client, session: { access_token } };
}

/** A client with a user's token but no account behind it: enough for tests of the host's own services. */
export async function tokenClient() {
  const id = randomUUID();
  const token = await userToken(id);
  return { id, client: createClient(backend.url, backend.anonKey, { accessToken: async () => token }) };
}
