import type { Sql } from "postgres";
import { z } from "zod";
import { Refusal } from "../_shared/Refusal.ts";
import { userFunction } from "../_shared/serverFunction.ts";

/** Whose seat it is: null for a guest's. */
async function readSeat(sql: Sql, userId: string, { key, uid }: { key: string; uid: number }) {
  const [other] = await sql<{ session_id: string; user_id: string | null }[]>`
    select session_id, other.user_id from private.act_seats as own join private.act_seats as other using (session_id)
    where own.key = ${key} and own.user_id = ${userId} and other.uid = ${uid}`;
  return other;
}

export const toggleBlock = userFunction({
  name: "user-block-toggle",
  input: z.object({
    targetUserId: z.uuid().toLowerCase().optional(),
    /** In place of the id, which strangers in a meeting do not learn: the caller's own seat, and the other's. */
    seat: z.object({ key: z.guid(), uid: z.int32() }).optional(),
    action: z.enum(["block", "unblock"]),
    reason: z.string().trim().max(200).optional(),
  }),
  rateLimit: { calls: 60, seconds: 60 },
  async handle({ input, user, sql }) {
    const { action, reason, seat } = input;
    const inSeat = seat && (await readSeat(sql, user.id, seat));
    if (seat && inSeat?.user_id === null) {
      const blocked = action === "block";
      const [{ done }] = await sql<[{ done: boolean }]>`
        select private.put_guest_out(${user.id}, ${inSeat.session_id}, ${seat.uid}, ${blocked}) as done`;
      if (done) return { data: { blocked } };
    }
    const targetUserId = input.targetUserId ?? inSeat?.user_id;
    if (!targetUserId) throw new Refusal("NOT_FOUND", "This user does not exist.");
    if (targetUserId === user.id) throw new Refusal("VALIDATION_ERROR", "You cannot block yourself.");

    if (action === "unblock") {
      await sql`
        delete from public.user_blocks where blocker_user_id = ${user.id} and blocked_user_id = ${targetUserId}`;
      return { data: { blocked: false } };
    }

    // One sees the names of those whom one has blocked. A comment shows its writer's.
    const [target] = await sql`
      select from private.chat_people as person
      where user_id = ${targetUserId} and (${!input.targetUserId} or private.has_met(${user.id}, user_id) or exists (
        select from public.post_comments as comment join public.posts as post on post.id = comment.post_id
        where comment.user_id = person.user_id and post.user_id = ${user.id}
      ))`;
    if (!target) throw new Refusal("NOT_FOUND", "This user does not exist.");
    await sql`
      insert into public.user_blocks (blocker_user_id, blocked_user_id, reason)
      values (${user.id}, ${targetUserId}, ${reason || null})
      on conflict (blocker_user_id, blocked_user_id) do nothing`;
    return { data: { blocked: true } };
  },
});
