import type * as z from "zod/mini";
import { isNative } from "@/platform/native/bridge";
import { callApi } from "./callApi";
import { unwrap } from "./outcome";

/** Tells a server function that moves money or acts for the assistant where the call comes from. */
function platformSourceHeaders() {
  return { "x-platform-source": isNative() ? "app" : "web" };
}

/** Calls a server function that moves money or acts for the assistant. A refusal is thrown, with its code. */
export function callMoneyAction<Reply>(
  name: string,
  body: object,
  schema: z.ZodMiniType<Reply>,
): Promise<Reply> {
  return unwrap(callApi(name, body, { schema, headers: platformSourceHeaders() }));
}
