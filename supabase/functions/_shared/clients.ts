import { createClient, type SupabaseClient } from "@supabase/supabase-js";
import type { Database } from "../../database.types.ts";

export type BackendClient = SupabaseClient<Database>;

/** A client that keeps no session on the device and renews none. */
export function createStatelessClient(url: string, key: string, headers: Record<string, string> = {}) {
  return createClient<Database>(url, key, {
    auth: { persistSession: false, autoRefreshToken: false },
    global: { headers },
  });
}
