import type { BackendClient } from "../../supabase/functions/_shared/clients.ts";
import { backend } from "./backend.ts";
import type { TestUser } from "./users.ts";

/** Calls a server function as the client's user and gives the status and the JSON body, also of a refusal. */
export async function callFunction(client: BackendClient, name: string, body: object = {}) {
  const { data, error, response } = await client.functions.invoke(name, { body });
  if (!response) throw error;
  return { status: response.status, body: error ? await response.json() : data };
}

/** For a server function that takes a form, or answers with a file or a stream: gives the unread response. */
export function postToFunction({ session }: TestUser, name: string, body: object) {
  return fetch(`${backend.url}/functions/v1/${name}`, {
    method: "POST",
    headers: { apikey: backend.anonKey, authorization: `Bearer ${session.access_token}` },
    body: body instanceof FormData ? body : JSON.stringify(body),
  });
}
