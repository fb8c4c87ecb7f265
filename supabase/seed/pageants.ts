/*
 * Sets up two pageants at different stages: a talent show that is open for registration and a
 * singing contest in the middle of its voting. Alice gets what a registration asks for but is not
 * entered, while the three singers are qualified, entered as contestants and given votes. For each
 * singer the avatar and the knowledge base are stored first, because the contestant row holds both
 * ids. All dates are counted from the moment of the run, so the stages fit whenever the seed is
 * used.
 */
import { storeKnowledge } from "../functions/pageants/knowledge.ts";
import { type Looks, portrait } from "./arena/arenaPictures.ts";
import type { SeedContext } from "./context.ts";
import { demoUsers } from "./core.ts";

const { alice, wei, sofia, kenji, owner } = demoUsers;

/**
 * Matched with the singers' answers by position. Both events also store the list in their theme,
 * so a change of order or length here means changing every list of answers too.
 */
const QUESTIONS = [
  "Where did you grow up?",
  "Why did you enter?",
  "What do you live by?",
  "Where did you learn your craft?",
  "What do you do off stage?",
  "What would you do if you won?",
  "What would you tell the world?",
  "A word for your fans?",
];

type Singer = {
  user: typeof alice;
  /**
   * Shown as the contestant's number, and used again below as the count of lottery votes.
   */
  number: number;
  votes: number;
  bio: string;
  looks: Looks;
  /**
   * One answer for each question, in the same order. An answer too many would be stored under the
   * heading "undefined".
   */
  answers: string[];
};

const singers: Singer[] = [
  {
    user: sofia,
    number: 7,
    votes: 412,
    bio: "Boleros, a loop pedal and my grandmother's guitar.",
    looks: {
      backdrop: ["#fb7185", "#7c3aed"],
      skin: "#d9a07a",
      hair: "#2b1a14",
      style: "long",
      dress: "#fde68a",
    },
    answers: [
      "In Oaxaca, above my family's print shop, where the radio never stopped.",
      "My neighbours said that they had heard enough for free.",
      "Sing for the last row, and thank whoever carried the speakers.",
      "Six years in a church choir, and many more at weddings.",
      "I cut linoleum prints and lose at dominoes to my uncles.",
      "Record the songs of my grandmother's village before they are forgotten.",
      "A language lives as long as somebody sings a child to sleep in it.",
      "Gracias. I read every message, usually twice.",
    ],
  },
  {
    user: wei,
    number: 12,
    votes: 356,
    bio: "白天写代码，晚上写民谣。",
    looks: {
      backdrop: ["#38bdf8", "#312e81"],
      skin: "#f1c9a5",
      hair: "#111827",
      style: "short",
      dress: "#f8fafc",
    },
    answers: [
      "成都，玉林路边的一条小巷里。",
      "想知道写给自己的歌，别人听不听得懂。",
      "慢一点没关系，别停下来。",
      "大学宿舍的楼梯间，那里的混响最好。",
      "爬山、煮面、修旧收音机。",
      "给山里的小学送一批吉他。",
      "多给家里打个电话。",
      "谢谢你们听到了最后一句。",
    ],
  },
  {
    user: kenji,
    number: 21,
    votes: 198,
    bio: "City pop from a record shop in Shimokitazawa.",
    looks: {
      backdrop: ["#fbbf24", "#be123c"],
      skin: "#eec39a",
      hair: "#3f2a1d",
      style: "short",
      dress: "#0f172a",
    },
    answers: [
      "By the sea in Kamakura, two stops from the Great Buddha.",
      "I have sold other people's records for ten years. It is time for one of mine.",
      "Practise as if nobody listens, and perform as if one friend does.",
      "In karaoke boxes, after the last train had gone.",
      "I brew coffee far too seriously.",
      "Open the shop's back room as a stage for beginners.",
      "Listen to a whole album now and then.",
      "Come by the shop. The first coffee is on me.",
    ],
  },
];

type Id = [{ id: string }];

/**
 * A negative number gives a past date. Days are counted as 24 hours, so a clock change can shift
 * the local hour.
 */
const inDays = (days: number) => new Date(Date.now() + days * 86_400_000);

/** Registration opens on that day and lasts a month; a month of voting and the finals follow. */
const periodsFrom = (day: number) => ({
  registration_starts_at: inDays(day),
  registration_ends_at: inDays(day + 30),
  voting_starts_at: inDays(day + 31),
  voting_ends_at: inDays(day + 60),
  finals_at: inDays(day + 62),
});

/** Gives the user all that a registration asks for, and the avatar's id. */
async function qualify({ sql, settings }: SeedContext, userId: string, looks: Looks) {
  // One portrait fills the head, half and full views alike.
  const picture = portrait(looks);
  // A real speech service would not know this voice.
  const voice = settings.ELEVENLABS_API_KEY ? null : `stand-in-${userId}`;
  // A voice that the user already has is kept. With a speech key set, the value is null and the
  // column stays as it was.
  await sql`update users set kyc_status = 'verified', voice_id = coalesce(voice_id, ${voice}) where user_id = ${userId}`;
  const [{ id }] = await sql<Id>`
    insert into my_ai_avatars (user_id, head_url, half_url, full_url, source)
    values (${userId}, ${picture}, ${picture}, ${picture}, 'upload') returning id`;
  return id;
}

export async function seedPageants(context: SeedContext) {
  const { sql } = context;
  // Registration opened five days ago and runs for another 25. The status is written by hand, so
  // it has to be changed along with the dates. No id is returned, since nothing below refers to
  // this event.
  await sql`
    insert into pageant_events ${sql({
      name: "Spotlight Talent Show",
      slug: "spotlight",
      contest_type: "talent",
      status: "registration",
      description: "Dance, magic, comedy or something that has no name yet: three minutes, one stage.",
      ...periodsFrom(-5),
      theme_config: sql.json({
        term_event: "才艺大赛",
        term_event_en: "Talent Show",
        term_contestant_en: "Performer",
        term_attribute_label: "才艺类型",
        term_attribute_label_en: "Talent Type",
        term_number_prefix: "No.",
        icon_event: "🎭",
        kb_questions: QUESTIONS,
      }),
    })}`;
  // Alice is made ready without being entered, so she can go through the registration herself. The
  // avatar id is not needed here.
  await qualify(context, alice.id, {
    backdrop: ["#a78bfa", "#0ea5e9"],
    skin: "#f5d0b5",
    hair: "#b45309",
    style: "bob",
    dress: "#1e1b4b",
  });

  // Counted from -40, registration ended ten days ago, voting runs from nine days ago to 20 days
  // ahead, and the finals are in 22 days. That agrees with the status of voting.
  const [event] = await sql<Id>`
    insert into pageant_events ${sql({
      name: "Voices of the World",
      slug: "voices",
      contest_type: "singing",
      status: "voting",
      description:
        "Singers from every continent, each in their own language. Your votes choose the finalists.",
      ...periodsFrom(-40),
      theme_config: sql.json({
        term_event: "歌咏比赛",
        term_event_en: "Singing Contest",
        term_contestant: "歌手",
        term_contestant_en: "Singer",
        icon_event: "🎤",
        show_country_flag: true,
        kb_questions: QUESTIONS,
        interaction_tiers: [
          { type: "group_chat", label: "Backstage chat", price_quon: 0.05, unit: "per_min" },
          { type: "async_question", label: "Ask a question", price_quon: 0.1, unit: "per_item" },
        ],
      }),
    })} returning id`;

  for (const { user, number, votes, bio, looks, answers } of singers) {
    // Joins question and answer into one text, with an empty line between the pairs. Sofia's
    // begins with "Q1: Where did you grow up?" and her answer on the next line after "A: ".
    const text = answers.map((answer, n) => `Q${n + 1}: ${QUESTIONS[n]}\nA: ${answer}`).join("\n\n");
    // The two awaits inside the object finish before the insert is sent, so the avatar and the
    // knowledge base exist by the time the row refers to them.
    const [contestant] = await sql<Id>`
      insert into pageant_contestants ${sql({
        event_id: event.id,
        user_id: user.id,
        display_name: user.name,
        country_code: user.country,
        contestant_number: number,
        bio,
        status: "active",
        avatar_id: await qualify(context, user.id, looks),
        knowledge_base_id: await storeKnowledge(sql, user.id, "registration_qa", text),
      })} returning id`;
    // The platform owner casts all the votes, so no singer appears as a voter.
    const cast = { voter_id: owner.id, event_id: event.id, contestant_id: contestant.id };
    // Two rows carry the whole count instead of one row per vote: Sofia gets 412 paid and 7
    // lottery votes, 419 together, ahead of Wei with 368 and Kenji with 219. Both rows need the
    // same keys, because they go in as one insert.
    await sql`
      insert into votes ${sql([
        { ...cast, vote_type: "paid", vote_count: votes },
        { ...cast, vote_type: "lottery", vote_count: number },
      ])}`;
  }
}
