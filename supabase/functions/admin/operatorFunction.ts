import { okFalse } from "../_shared/Refusal.ts";
import { userFunction } from "../_shared/serverFunction.ts";

/** A server function for operators: users with an open admin session and a platform grant. */
export const operatorFunction: typeof userFunction = (definition) =>
  userFunction({
    refusalForm: okFalse,
    ...definition,
    async handle(call) {
      await call.sql`select private.require_operator(${call.user.id})`;
      return definition.handle(call);
    },
  });
