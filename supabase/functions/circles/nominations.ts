import { z } from "zod";
import { Refusal } from "../_shared/Refusal.ts";
import { userFunction } from "../_shared/serverFunction.ts";

export const revokeNomination = userFunction({
  name: "vip-nomination-revoke",
  input: z.object({ nomination_id: z.uuid() }),
  rateLimit: { calls: 60, seconds: 60 },
  async handle({ input: { nomination_id }, user, sql }) {
    const [revoked] = await sql`
      update public.vip_nominations set status = 'revoked', benefits_active = false
      where id = ${nomination_id} and nominator_user_id = ${user.id} and status in ('pending', 'approved')
      returning id, status`;
    if (!revoked) throw new Refusal("NOT_FOUND", "This nomination is no longer open.");
    return { data: revoked };
  },
});
