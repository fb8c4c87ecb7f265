import type { User } from "@supabase/supabase-js";
import type { ISql } from "postgres";
import { z } from "zod";
import { deedKey } from "./deedKey.ts";
import { onceInside } from "./onceInside.ts";
import type { RefusalForm } from "./Refusal.ts";
import type { RateLimit } from "./rateLimit.ts";
import { userFunction } from "./serverFunction.ts";

interface Definition<Name extends string, Input extends z.ZodObject, Reply extends object> {
  name: Name;
  input: Input;
  rateLimit?: RateLimit;
  refusalForm?: RefusalForm;
  handle(call: { input: z.output<Input>; user: User; sql: ISql; address: string | null }): Promise<Reply>;
}

/** A server function that only changes the database, once for a user's key: a repeat gets the first reply. */
export function deedFunction<Name extends string, Input extends z.ZodObject, Reply extends object>({
  handle,
  ...definition
}: Definition<Name, Input, Reply>) {
  return userFunction({
    ...definition,
    input: z.intersection(definition.input, z.object({ idempotency_key: deedKey })),
    handle({ input, user, sql, address }) {
      const { idempotency_key: key } = input;
      const terms = definition.name + JSON.stringify({ ...input, idempotency_key: undefined });
      return onceInside(
        { sql, user },
        { key, terms, act: (tx) => handle({ input, user, sql: tx, address }) },
      );
    },
  });
}
