import { z } from "zod";
import { deedKey } from "../_shared/deedKey.ts";
import { okFalse, Refusal } from "../_shared/Refusal.ts";
import { userFunction } from "../_shared/serverFunction.ts";

export const livestreamTip = userFunction({
  name: "livestream-tip",
  input: z.object({ room_id: z.guid(), amount_quon: z.number(), idempotency_key: deedKey }),
  rateLimit: { calls: 60, seconds: 60 },
  refusalForm: (refusal) =>
    okFalse(refusal.code === "insufficient_balance" ? new Refusal("insufficient_quon") : refusal),
  async handle({ input: { room_id, amount_quon, idempotency_key }, user, sql }) {
    await sql`select private.tip_live_room(${idempotency_key}, ${user.id}, ${room_id}, ${amount_quon})`;
    return { ok: true };
  },
});
