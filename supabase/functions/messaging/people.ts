import type { Sql } from "postgres";
import { z } from "zod";
import { Refusal } from "../_shared/Refusal.ts";
import { userFunction } from "../_shared/serverFunction.ts";

const MAX_RESULTS = 20;

/** All that these functions tell about a person, from `user_profiles as profile`. */
const profileColumns = (sql: Sql) => sql`
  profile.user_id, coalesce(nullif(profile.display_name, ''), profile.zumi_number) as display_name,
  profile.avatar_url, profile.zumi_number`;

export const chatMemberProfiles = userFunction({
  name: "chat-member-profiles",
  input: z.object({ conversation_id: z.uuid() }),
  async handle({ input, user, sql }) {
    const members = await sql`
      select ${profileColumns(sql)}
      from public.chat_members as member join public.user_profiles as profile using (user_id)
      where member.conversation_id = ${input.conversation_id}
      order by member.joined_at`;
    if (!members.some((member) => member.user_id === user.id)) {
      throw new Refusal("FORBIDDEN", "You are not in this conversation.");
    }
    return { data: { members } };
  },
});

export const searchUsers = userFunction({
  name: "search-users",
  input: z.object({ q: z.string().trim().max(100) }),
  rateLimit: { calls: 120, seconds: 60 },
  async handle({ input: { q }, user, sql }) {
    if (q.length < 2) return { data: { users: [] } };

    const name = q.toLowerCase();
    const number = name.replace(/^zumi:|\s/g, "") || null;
    // Only a whole number matches: parts would let a caller work out someone's phone digit by digit.
    const phone = q.replace(/[\s()+-]/g, "");

    // strpos, unlike LIKE, gives no character a meaning.
    const users = await sql`
      select ${profileColumns(sql)}
      from public.user_profiles as profile join private.chat_people using (user_id)
      where profile.user_id <> ${user.id} and (
        strpos(profile.zumi_number, ${number}) > 0
        or strpos(lower(profile.display_name), ${name}) > 0
        or profile.user_id in (select user_id from private.user_phones where phone in (${phone}, ${`+${phone}`}))
      )
      order by
        (profile.zumi_number = ${number} or lower(profile.display_name) = ${name}) is true desc,
        starts_with(lower(profile.display_name), ${name}) is true desc,
        profile.zumi_number
      limit ${MAX_RESULTS}`;
    return { data: { users } };
  },
});
