import { z } from "zod";
import { userFunction } from "../_shared/serverFunction.ts";

/** Leaves some of the 1000 people that an account may be shown in a day to its searches. */
const MOST_MATCHES = 800;

/** Every possible phone number is quickly hashed, so the limits are what keeps the numbers private. */
export const matchContacts = userFunction({
  name: "match-contacts",
  input: z.object({ hashes: z.array(z.string().regex(/^[0-9a-f]{64}$/)).max(5000) }),
  rateLimit: { calls: 5, seconds: 86_400 },
  async handle({ input: { hashes }, user, sql, address }) {
    const matches = await sql<{ user_id: string; already_friend: boolean }[]>`
      select user_id, zumi_number, display_name, avatar_url, private.phone_hash(phone) as phone_hash,
        coalesce(case user_a_id when user_id then b_confirmed else a_confirmed end, false) as already_friend,
        coalesce(a_confirmed and b_confirmed, false) as has_answered
      from private.user_phones join user_profiles using (user_id)
      left join friendships
        on is_active and user_a_id = least(user_id, ${user.id}) and user_b_id = greatest(user_id, ${user.id})
      where private.phone_hash(phone) = any (${hashes}::text[]) and user_id <> ${user.id}
        and not private.has_blocked(user_id, ${user.id})
      order by already_friend, display_name limit ${MOST_MATCHES}`;
    const strangers = matches.flatMap((match) => (match.already_friend ? [] : match.user_id));
    await sql`select private.count_people_shown(${user.id}, ${strangers}::uuid[], ${address})`;
    return { matches };
  },
});
