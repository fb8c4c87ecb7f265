import { z } from "zod";
import { Refusal } from "../_shared/Refusal.ts";
import { userFunction } from "../_shared/serverFunction.ts";

export const toggleBlock = userFunction({
  name: "user-block-toggle",
  input: z.object({
    targetUserId: z.uuid().toLowerCase(),
    action: z.enum(["block", "unblock"]),
    reason: z.string().trim().max(200).optional(),
  }),
  rateLimit: { calls: 60, seconds: 60 },
  async handle({ input: { targetUserId, action, reason }, user, sql }) {
    if (targetUserId === user.id) throw new Refusal("VALIDATION_ERROR", "You cannot block yourself.");

    if (action === "unblock") {
      await sql`
        delete from public.user_blocks where blocker_user_id = ${user.id} and blocked_user_id = ${targetUserId}`;
      return { data: { blocked: false } };
    }

    const [target] = await sql`select from private.chat_people where user_id = ${targetUserId}`;
    if (!target) throw new Refusal("NOT_FOUND", "This user does not exist.");
    await sql`
      insert into public.user_blocks (blocker_user_id, blocked_user_id, reason)
      values (${user.id}, ${targetUserId}, ${reason || null})
      on conflict (blocker_user_id, blocked_user_id) do nothing`;
    return { data: { blocked: true } };
  },
});
