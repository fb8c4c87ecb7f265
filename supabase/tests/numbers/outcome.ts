import { callFunction } from "../../../local-backend/testing/functions.ts";
import type { TestUser } from "../../../local-backend/testing/users.ts";

/** "ok", or the code of the refusal, in either of its forms. */
export async function outcome({ client }: TestUser, name: string, body: object): Promise<string> {
  const { error } = (await callFunction(client, name, body)).body;
  return error?.code ?? error ?? "ok";
}
