import type { Sql } from "postgres";

/** The phrase waits until the user's microphone next reaches the recogniser. */
export async function queuePhrase(sql: Sql, userId: string, text: string) {
  await sql`insert into stand_ins.waiting_phrases (user_id, text) values (${userId}, ${text})`;
}

/** One that ends in "…" is still being spoken, so it is `unfinished` until the client asks for it. Null takes either kind. */
export async function takePhrase(sql: Sql, userId: string, unfinished: boolean | null) {
  const [phrase] = await sql<{ text: string }[]>`
    delete from stand_ins.waiting_phrases
    where id = (select min(id) from stand_ins.waiting_phrases where user_id = ${userId})
      and (text like '%…') = coalesce(${unfinished}, text like '%…')
    returning text`;
  return phrase?.text;
}
