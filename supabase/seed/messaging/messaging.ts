import type { ISql } from "postgres";
import type { SeedContext } from "../context.ts";
import { demoUsers } from "../core.ts";

const { alice, wei, sofia, kenji, owner } = demoUsers;
const HOUR = 60;
const DAY = 24 * HOUR;

type Person = { id: string };
type Line = [minutesAgo: number, sender: Person, text: string];

/** Writes a history that all have read, but for the last line where `unreadFor` says so. */
async function writeHistory(sql: ISql, chatId: string, lines: Line[], unreadFor?: Person) {
  // A group's members read on from when they joined.
  await sql`update chat_members set joined_at = joined_at - interval '1 week' where conversation_id = ${chatId}`;
  for (const [minutesAgo, sender, text] of lines) {
    await sql`
      insert into chat_messages (conversation_id, sender_id, content, created_at)
      values (${chatId}, ${sender.id}, ${text}, now() - make_interval(mins => ${minutesAgo}))`;
  }
  if (!unreadFor) return;
  await sql`
    update chat_members
    set last_read_at = (select last_message_at - interval '1 second' from chat_conversations where id = ${chatId})
    where conversation_id = ${chatId} and user_id = ${unreadFor.id}`;
}

export async function seedMessaging({ sql }: SeedContext) {
  async function directChat(one: Person, other: Person) {
    const [chat] = await sql<[{ id: string }]>`
      select private.find_or_create_direct_chat(${one.id}, ${other.id}) as id`;
    return chat.id;
  }

  await writeHistory(
    sql,
    await directChat(alice, wei),
    [
      [DAY + 32, alice, "Hi Wei! I land in Shanghai on Thursday. Still up for dinner?"],
      [DAY + 27, wei, "当然！我知道一家很棒的小笼包店，就在外滩附近。"],
      [DAY + 25, alice, "Perfect, I've been dreaming about those for a year 🥟"],
      [14, wei, "📍 31.24001, 121.49004"],
      [12, wei, "位子订好了，周四晚上七点见！"],
    ],
    alice,
  );
  await writeHistory(sql, await directChat(alice, sofia), [
    [2 * DAY + 50, sofia, "¡Hola Alice! ¿Pudiste ver los bocetos del cartel?"],
    [2 * DAY + 41, alice, "Just did. The second one is my favourite, the colours really sing."],
    [2 * DAY + 38, sofia, "¡El mío también! Te mando la versión final el lunes."],
  ]);
  await writeHistory(sql, await directChat(owner, alice), [
    [5 * DAY + 9, owner, "Welcome to Zumi! Write in your own language, and friends read it in theirs."],
    [5 * DAY, alice, "Thanks Olivia, that's going to come in handy."],
  ]);

  const [trip] = await sql<[{ id: string }]>`
    select private.create_group_chat(
      ${alice.id}, 'Kyoto in April 🌸', 'Four friends, four languages, one week.',
      ${[wei.id, sofia.id, kenji.id]}::uuid[]
    ) as id`;
  await writeHistory(
    sql,
    trip.id,
    [
      [5 * HOUR, alice, "Flights are booked: April 3 to 10! Who's in charge of where we sleep?"],
      [5 * HOUR - 6, kenji, "任せて！鴨川の近くにいい町家を見つけたよ。"],
      [4 * HOUR, sofia, "¡Qué emoción! Yo quiero ver el bosque de bambú."],
      [3 * HOUR, wei, "我负责做美食攻略 🍜"],
      [2 * HOUR, kenji, "Booked the house. Four futons and a tiny garden!"],
    ],
    alice,
  );

  for (const { id } of Object.values(demoUsers))
    await sql`select private.find_or_create_personal_chat(${id}, 'my_ai')`;
}
