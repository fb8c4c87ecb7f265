import { z } from "zod";
import { okFalse } from "../_shared/Refusal.ts";
import { userFunction } from "../_shared/serverFunction.ts";

export const killMyAI = userFunction({
  name: "myai-kill",
  input: z.object({ reason: z.string().max(200).optional() }),
  refusalForm: okFalse,
  async handle({ user, sql }) {
    const [{ drained }] = await sql<[{ drained: number }]>`
      select private.kill_my_ai(${user.id})::float8 as drained`;
    return { ok: true, drained };
  },
});
