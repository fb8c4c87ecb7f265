import type * as z from "zod/mini";
import { isNative } from "@/platform/native/bridge";
import { callApi } from "./callApi";
import { unwrap } from "./outcome";
import type { DataOf, FunctionName, InputOf } from "./serverFunctions";

/** Tells a server function that moves money or acts for the assistant where the call comes from. */
export function platformSourceHeaders() {
  return { "x-platform-source": isNative() ? "app" : "web" };
}

/** Calls a server function that moves money or acts for the assistant. A refusal is thrown, with its code. */
export function callMoneyAction<
  Name extends FunctionName,
  Schema extends z.ZodMiniType | undefined = undefined,
>(name: Name, body: InputOf<Name>, schema?: Schema): Promise<DataOf<Name, Schema>> {
  return unwrap(callApi(name, body, { schema, headers: platformSourceHeaders() }));
}
