import { setTimeout } from "node:timers/promises";
import { createClient } from "@supabase/supabase-js";
import { backend, sql } from "./backend.ts";

/** A client for tables that the generated row types do not know. Signed out without a token. */
export const untypedClient = (accessToken = backend.anonKey) =>
  createClient(backend.url, backend.anonKey, { accessToken: async () => accessToken });

/**
 * Creates a test's own tables and functions, and waits until the REST service knows them. Their names
 * begin with `test_`, which the checks of the real schema pass over.
 */
export async function createTestSchema(statements: string) {
  const marker = `test_ready_${crypto.randomUUID().slice(0, 8)}`;
  await sql.unsafe(`
    ${statements};
    create function ${marker}() returns void language sql as '';
    notify pgrst, 'reload schema'`);
  const client = untypedClient(backend.serviceKey);
  while ((await client.rpc(marker)).error?.code === "PGRST202") await setTimeout(10);
}
