import type { z } from "zod";
import type { Enums } from "../../database.types.ts";
import { sessionOf } from "../_shared/caller.ts";
import { okFalse } from "../_shared/Refusal.ts";
import { userFunction } from "../_shared/serverFunction.ts";

/** A server function for the operators of a module: users with an open admin session and a platform grant for it. */
export function operatorFunction<Name extends string, Schema extends z.ZodType, Reply extends object>({
  module,
  ...definition
}: Parameters<typeof userFunction<Name, Schema, Reply>>[0] & { module: Enums<"admin_module"> }) {
  return userFunction<Name, Schema, Reply>({
    refusalForm: okFalse,
    ...definition,
    async handle(call) {
      await call.sql`select private.require_operator(${module}, ${sessionOf(call.request)})`;
      return definition.handle(call);
    },
  });
}
