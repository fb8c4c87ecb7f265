import { z } from "zod";
import { userFunction } from "../_shared/serverFunction.ts";

/** Every possible phone number is quickly hashed, so the limits are what keeps the numbers private. */
export const matchContacts = userFunction({
  name: "match-contacts",
  input: z.object({ hashes: z.array(z.string().regex(/^[0-9a-f]{64}$/)).max(5000) }),
  rateLimit: { calls: 5, seconds: 86_400 },
  async handle({ input: { hashes }, user, sql }) {
    const matches = await sql`
      select user_id, zumi_number, display_name, avatar_url, private.phone_hash(phone) as phone_hash, exists (
        select from friendships
        where is_active and (
          user_a_id = ${user.id} and user_b_id = user_id and a_confirmed
          or user_b_id = ${user.id} and user_a_id = user_id and b_confirmed
        )
      ) as already_friend
      from private.user_phones join user_profiles using (user_id)
      where private.phone_hash(phone) = any (${hashes}::text[]) and user_id <> ${user.id}
      order by display_name`;
    return { matches };
  },
});
