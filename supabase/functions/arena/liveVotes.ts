import { z } from "zod";
import { Refusal } from "../_shared/Refusal.ts";
import { publicFunction, userFunction } from "../_shared/serverFunction.ts";

/** Tells a live room whether its host can be voted for in the current contest. */
export const arenaContestantByHost = publicFunction({
  name: "arena-contestant-by-host",
  whileHeld: "Only reads.",
  input: z.object({ host_user_id: z.guid() }),
  async handle({ sql, input }) {
    // A season with a contest name of its own runs without a contest, and then everyone stands.
    const [contestant = null] = await sql`
      select id, contest_id, name, photo_url from contestants
      where user_id = ${input.host_user_id}
        and not private.has_arena_voting_ended(id)
        and coalesce(
          contest_id = (select id from contests where status = 'active' order by created_at desc limit 1),
          (private.active_season()).contest_name <> '')
      order by created_at desc limit 1`;
    return { success: true, data: { is_contestant: contestant !== null, contestant } };
  },
});

/** A free vote from a live room. The triggers of `votes` hold it to the season's rules. */
export const arenaVote = userFunction({
  name: "arena-vote",
  input: z.object({
    contest_id: z.guid(),
    contestant_id: z.guid(),
    vote_type: z.literal("free"),
    source: z.string().max(40).nullable().default(null),
    source_ref: z.string().max(100).nullable().default(null),
    device_fingerprint: z.string().max(1000).nullable().default(null),
    device_key: z.string().min(1).max(64),
    idempotency_key: z.guid().default(() => crypto.randomUUID()),
  }),
  rateLimit: { calls: 60, seconds: 60 },
  refusalForm: ({ code, message }) => ({ success: false, error: code, message }),
  async handle({ sql, input: { idempotency_key: id, ...vote }, user, address }) {
    if (user.is_anonymous) throw new Refusal("UNAUTHORIZED", "Please sign in first.");
    await sql.begin(async (tx) => {
      const { count } = await tx`insert into votes ${tx({ ...vote, id, voter_id: user.id })}`;
      // The trigger knows only the address of whoever writes into the table directly.
      if (count > 0)
        await tx`select private.count_newcomers_vote(${user.id}, ${address}, 'arena', private.free_votes_a_day())`;
    });
    return { success: true };
  },
});
