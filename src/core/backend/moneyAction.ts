import type * as z from "zod/mini";
import { callApi } from "./callApi";
import { unwrap } from "./outcome";
import { platformSourceHeaders } from "./platformSource";

/** Calls a server function that moves money or acts for the assistant. A refusal is thrown, with its code. */
export function callMoneyAction<Reply>(
  name: string,
  body: object,
  schema: z.ZodMiniType<Reply>,
): Promise<Reply> {
  return unwrap(callApi(name, body, { schema, headers: platformSourceHeaders() }));
}
