import { z } from "zod";
import { okFalse, Refusal } from "../_shared/Refusal.ts";
import { userFunction } from "../_shared/serverFunction.ts";
import { paymentKey } from "../wallet/paymentKey.ts";

export const livestreamTip = userFunction({
  name: "livestream-tip",
  input: z.object({ room_id: z.guid(), amount_quon: z.number(), idempotency_key: paymentKey }),
  rateLimit: { calls: 60, seconds: 60 },
  refusalForm: (refusal) =>
    okFalse(refusal.code === "insufficient_balance" ? new Refusal("insufficient_quon") : refusal),
  async handle({ input: { room_id, amount_quon, idempotency_key }, user, sql }) {
    const key = `live-tip:${user.id}:${idempotency_key}`;
    await sql`select private.tip_live_room(${key}, ${user.id}, ${room_id}, ${amount_quon})`;
    return { ok: true };
  },
});
