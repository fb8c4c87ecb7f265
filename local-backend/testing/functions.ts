import type { BackendClient } from "../../supabase/functions/_shared/clients.ts";

/** Calls a server function as the client's user and gives the status and the JSON body, also of a refusal. */
export async function callFunction(client: BackendClient, name: string, body: object = {}) {
  const { data, error, response } = await client.functions.invoke(name, { body });
  if (!response) throw error;
  return { status: response.status, body: error ? await response.json() : data };
}
