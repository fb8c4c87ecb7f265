/*
 * Calls server functions for the meeting tests, giving replies and refusals alike as plain values
 * to compare.
 */
import { callFunction } from "../../../local-backend/testing/functions.ts";
import type { BackendClient } from "../../functions/_shared/clients.ts";

/** A server function's reply, or the code of its refusal. */
export async function ask({ client }: { client: BackendClient }, name: string, input: object) {
  const { body } = await callFunction(client, name, input);
  return body.error?.code ?? body;
}

/**
 * `more` is spread last, so it can even replace the session id.
 */
export const join = (who: { client: BackendClient }, { id }: { id: string }, more = {}) =>
  ask(who, "activity-session-join", { session_id: id, ...more });
