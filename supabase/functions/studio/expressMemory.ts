/*
 * Keeps what a user wants to express: each accepted call inserts a row with the intent, the three
 * answers and the stage.
 */
import { z } from "zod";
import { userFunction } from "../_shared/serverFunction.ts";
import { expressRequest } from "./expressRequest.ts";

export const writeExpressMemory = userFunction({
  name: "write-express-memory",
  input: expressRequest.extend({
    stage: z.string().min(1).max(40),
    /** Taken from the token. */
    user_id: z.string().optional(),
  }),
  rateLimit: { calls: 60, seconds: 3600 },
  async handle({ input: { intent, answers, stage }, sql, user }) {
    // The owner comes from `user`, so a `user_id` sent in the input has no effect.
    await sql`
      insert into express_memories (user_id, intent, answers, stage)
      values (${user.id}, ${intent}, ${sql.json(answers)}, ${stage})`;
    return { ok: true };
  },
});
