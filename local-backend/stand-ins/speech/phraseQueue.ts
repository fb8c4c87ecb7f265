import type { Sql } from "postgres";

/** The phrase waits until the user's microphone next reaches the recogniser. */
export async function queuePhrase(sql: Sql, userId: string, text: string) {
  await sql`insert into stand_ins.waiting_phrases (user_id, text) values (${userId}, ${text})`;
}

export async function takePhrase(sql: Sql, userId: string): Promise<string | undefined> {
  const [phrase] = await sql<{ text: string }[]>`
    delete from stand_ins.waiting_phrases
    where id = (select min(id) from stand_ins.waiting_phrases where user_id = ${userId})
    returning text`;
  return phrase?.text;
}
