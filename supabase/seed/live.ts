import type { SeedContext } from "./context.ts";
import { demoUsers } from "./core.ts";

const { alice, wei, sofia, kenji } = demoUsers;

const ROOMS = [
  {
    host: wei,
    title: "🍵 午后茶席 · 聊聊今年的春茶",
    language: "zh",
    comments: [
      { author: alice, text: "The colour of that tea is beautiful" },
      { author: kenji, text: "お湯の温度は何度ですか？" },
      { author: wei, text: "85 度左右，第一泡十秒就好" },
    ],
    tips: [
      { tipper: kenji, amount: 10 },
      { tipper: sofia, amount: 5 },
    ],
  },
  {
    // She stands in the arena, so her room offers votes.
    host: sofia,
    title: "💃 Ensayo para la final",
    language: "es",
    comments: [
      { author: kenji, text: "Good luck in the final!" },
      { author: wei, text: "已经投票啦，加油！" },
    ],
    tips: [{ tipper: kenji, amount: 5 }],
  },
  {
    host: kenji,
    title: "📷 夜の東京を撮り歩く",
    language: "ja",
    comments: [{ author: alice, text: "Which lens is that?" }],
    tips: [{ tipper: sofia, amount: 10 }],
    hasEnded: true,
  },
];

export async function seedLive({ sql }: SeedContext) {
  for (const { host, title, language, comments, tips, hasEnded } of ROOMS) {
    const [{ id }] = await sql<[{ id: string }]>`
      insert into live_rooms (host_user_id, title, host_language, agora_channel, started_at, peak_viewers)
      values (${host.id}, ${title}, ${language}, ${`live_${host.id.slice(0, 8)}_demo${language}`}, now() - interval '25 minutes', 3)
      returning id`;

    for (const [serial, { author, text }] of comments.entries()) {
      await sql`
        insert into live_comments (room_id, user_id, content, original_language, created_at)
        values (${id}, ${author.id}, ${text}, ${language}, now() - make_interval(mins => ${comments.length - serial}))`;
    }
    for (const { tipper, amount } of tips) {
      await sql`select private.tip_live_room(${`demo:tip:${id}:${tipper.id}`}, ${tipper.id}, ${id}, ${amount})`;
    }
    if (hasEnded) await sql`update live_rooms set status = 'ended' where id = ${id}`;
  }
}
