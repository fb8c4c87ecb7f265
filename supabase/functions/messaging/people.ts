import { z } from "zod";
import { withoutPunctuation, withoutZumi } from "../_shared/catalogues/plainDigits.ts";
import { ACCENTS } from "../_shared/catalogues/withoutAccents.ts";
import { Refusal } from "../_shared/Refusal.ts";
import { userFunction } from "../_shared/serverFunction.ts";
import { spellingOf } from "./nameSpelling.ts";

const MAX_RESULTS = 20;

/**
 * After so many people in a day, only whole names and numbers are found: whoever gathers a club of 150 gets on with
 * those.
 */
const SHOWN_BY_PARTS = 500;

export const chatMemberProfiles = userFunction({
  name: "chat-member-profiles",
  whileHeld: "Only reads.",
  input: z.object({ conversation_id: z.uuid() }),
  async handle({ input, asCaller }) {
    const { data: members } = await asCaller()
      .rpc("chat_people", { p_conversation_id: input.conversation_id })
      .throwOnError();
    if (members.length === 0) throw new Refusal("FORBIDDEN", "You are not in this conversation.");
    return { data: { members } };
  },
});

export const searchUsers = userFunction({
  name: "search-users",
  whileHeld: "Only reads.",
  input: z.object({ q: z.string().trim().max(100) }),
  // Whoever types slowly searches at each letter.
  rateLimit: { calls: 3000, seconds: 86_400 },
  async handle({ input: { q }, user, sql, address }) {
    if (q.length < 2) return { data: { users: [] } };

    const { name, from, to } = spellingOf(q);
    // Only a whole number matches: numbers follow one another, and parts would let a caller work out someone's phone
    // digit by digit.
    const number = withoutZumi(withoutPunctuation(q)) || null;
    const phone = number?.replace(/^\+?/, "+") ?? null;
    const local = number && /^\d+$/.test(number) ? number.replace(/^0+/, "") : null;

    const [{ by_parts }] = await sql<[{ by_parts: boolean }]>`
      select private.may_browse_people(${user.id}, ${SHOWN_BY_PARTS}, ${address}) as by_parts`;
    // strpos, unlike LIKE, gives no character a meaning.
    const users = await sql<{ user_id: string }[]>`
      with acquaintance as (
        select unnest(direct_pair) as user_id
        from public.chat_members as mine join public.chat_conversations as chat on chat.id = mine.conversation_id
        where mine.user_id = ${user.id}
        union
        select unnest(array[user_a_id, user_b_id]) from public.friendships
        where ${user.id} in (user_a_id, user_b_id) and is_active and a_confirmed and b_confirmed
        except
        select blocked_user_id from public.user_blocks where blocker_user_id = ${user.id}
      )
      select profile.user_id, coalesce(nullif(profile.display_name, ''), profile.zumi_number) as display_name,
        profile.avatar_url, profile.zumi_number
      from public.user_profiles as profile join private.chat_people using (user_id)
      cross join lateral (
        select case
          when octet_length(display_name) = length(display_name) then lower(replace(display_name, '  ', ' '))
          else translate(lower(regexp_replace(
            regexp_replace(normalize(display_name, nfkd), ${ACCENTS}, '', 'g'), '\\s+', ' ', 'g'
          )), ${from}, ${to})
        end as name
      ) as plain
      where profile.user_id <> ${user.id}
        and profile.user_id not in (select blocker_user_id from public.user_blocks where blocked_user_id = ${user.id})
        and (
        profile.zumi_number = ${number}
        or ${by_parts ? sql`strpos(plain.name, ${name}) > 0` : sql`plain.name = ${name}`}
        or profile.user_id in (
          select user_id from private.user_phones where phone = ${phone} or phone = (
            -- As people write a number of their own country, which is as long as theirs.
            select left(phone, -length(${local})) || ${local} from private.user_phones
            where user_id = ${user.id} and length(phone) - length(${local}) between 2 and 4
          )
        )
      )
      order by
        (profile.zumi_number = ${number} or plain.name = ${name}) is true desc,
        -- Hundreds may share the name of the caller's friend.
        profile.user_id in (select user_id from acquaintance) desc,
        starts_with(plain.name, ${name}) is true desc,
        profile.zumi_number
      limit ${MAX_RESULTS}`;
    if (users.length === 0 && !by_parts) throw new Refusal("whole_name_needed");

    const people = users.map(({ user_id }) => user_id);
    await sql`select private.count_people_shown(${user.id}, ${people}::uuid[], ${address})`;
    return { data: { users } };
  },
});
