/*
 * Seeds a contest in progress: its configuration, five contestants with drawn portraits, some paid
 * votes and a number for sale. The order follows the ids: the contest comes before the
 * contestants, who store its id, and each contestant before the votes bought for them. The season
 * object supplies the dates of both the configuration and the contest, so the two agree. Dates are
 * worked out when the module loads, relative to that day.
 */
import type { ISql } from "postgres";
import type { SeedContext } from "../context.ts";
import { demoUsers } from "../core.ts";
import { type Looks, portrait, roadster } from "./arenaPictures.ts";

const { alice, wei, sofia, kenji } = demoUsers;

const DAY_MS = 86_400_000;
/**
 * Shared by the season's price and the demo payments, so that a payment has the amount the season
 * asks for.
 */
const LUCKY_PRICE = 20;

/** At midnight, UTC: the console saves dates to the minute. */
const inDays = (days: number) => new Date((Math.floor(Date.now() / DAY_MS) + days) * DAY_MS);

interface Contestant {
  name: string;
  country: string;
  /** From voters outside the demo data. */
  votes: number;
  personality: string;
  bio: string;
  looks: Looks;
  /**
   * Set when the contestant is also a demo user; the others are stored with a null user_id.
   */
  user?: { id: string };
  /**
   * Each entry buys one lucky vote, so naming a person twice would buy two.
   */
  luckyVoters?: { id: string }[];
}

/** The leader first. */
const contestants: Contestant[] = [
  {
    name: "Valentina Ríos",
    country: "CO",
    votes: 15_340,
    personality: "warm, passionate, inspiring",
    bio: "A salsa teacher from Cali who runs a free dance school for children.",
    looks: {
      backdrop: ["#f59e0b", "#e11d48"],
      skin: "#d9a074",
      hair: "#3b2014",
      style: "long",
      dress: "#fef3c7",
    },
    luckyVoters: [alice, wei],
  },
  {
    name: "Hana Mori",
    country: "JP",
    votes: 12_875,
    personality: "calm, curious, quietly funny",
    bio: "A marine biologist from Okinawa who replants coral.",
    looks: {
      backdrop: ["#f9a8d4", "#7c3aed"],
      skin: "#f6d5bd",
      hair: "#17141f",
      style: "bob",
      dress: "#4338ca",
    },
    luckyVoters: [kenji, alice],
  },
  {
    name: "Amara Okafor",
    country: "NG",
    votes: 9420,
    personality: "bold, generous, quick-witted",
    bio: "An engineer from Lagos who brings solar power to village clinics.",
    looks: {
      backdrop: ["#34d399", "#0f766e"],
      skin: "#8d5a3b",
      hair: "#1c120d",
      style: "curls",
      dress: "#f59e0b",
    },
  },
  {
    name: sofia.name,
    country: sofia.country,
    votes: 4108,
    personality: "playful, dreamy, kind",
    bio: "A painter of landscapes that never were. She streams from her studio every Friday.",
    looks: {
      backdrop: ["#38bdf8", "#4f46e5"],
      skin: "#e2b088",
      hair: "#6b3416",
      style: "long",
      dress: "#be185d",
    },
    user: sofia,
  },
  {
    name: "Camille Laurent",
    country: "FR",
    votes: 876,
    personality: "elegant, frank, attentive",
    bio: "A pastry chef from Lyon who plays the cello after closing time.",
    looks: {
      backdrop: ["#c4b5fd", "#db2777"],
      skin: "#f8dcc6",
      hair: "#c58b3c",
      style: "bun",
      dress: "#1e1b4b",
    },
  },
];

/**
 * The season is 14 days old and has 45 to go, with the draw one day after its end. Two values
 * depend on lists elsewhere: wheel_slots equals the number of wheelPrizes, and lucky_draw_count
 * the number of lucky_prize_amounts.
 */
const season = {
  is_active: true,
  season_name: "Season 1",
  contest_subtitle: "Five finalists, one crown",
  location: "Singapore",
  start_date: inDays(-14),
  end_date: inDays(45),
  price_normal_vote: 2,
  price_lucky_vote: LUCKY_PRICE,
  prize_pool: 50_000,
  lucky_draw_count: 3,
  lucky_max_tickets_per_user: 10,
  lucky_draw_date: inDays(46),
  wheel_enabled: true,
  wheel_slots: 6,
  wheel_max_spins_per_day: 2,
};

const grandPrize = {
  rank: 1,
  type: "physical",
  name: "Aurora GT Electric Coupé",
  value: 48_000,
  image_url: roadster,
  description: "0–100 in 3.9 s · 620 km range · Collector's edition",
  delivery: "Delivered worldwide",
};

/**
 * The weights add up to 100, so each reads as a percentage: 1 for the VIP Pass, 30 for a Sticker.
 */
const wheelPrizes = [
  { name: "VIP Pass", weight: 1 },
  { name: "Sticker", weight: 30 },
  { name: "Poster", weight: 10 },
  { name: "Fan Badge", weight: 25 },
  { name: "T-shirt", weight: 4 },
  { name: "Wallpaper", weight: 30 },
];

/**
 * A result of exactly one row, so destructuring it gives an id that the compiler does not treat as
 * possibly undefined.
 */
type Id = [{ id: string }];

/**
 * Records a payment that has already succeeded, then casts the vote. The order matters:
 * cast_paid_vote receives nothing but the payment's id, and has to find the voter and contestant
 * through it.
 */
async function buyLuckyVote(sql: ISql, voter_id: string, contestant_id: string) {
  // The random part gives each vote a payment of its own, even when one person votes for several
  // contestants.
  const id = `pi_demo_${crypto.randomUUID()}`;
  const price = { amount: LUCKY_PRICE, currency: "USD" };
  await sql`
    insert into private.vote_payments
    ${sql({ ...price, id, voter_id, contestant_id, vote_type: "lucky", status: "succeeded" })}`;
  await sql`select private.cast_paid_vote(${id})`;
}

export async function seedArena({ sql }: SeedContext) {
  // Wrapped in sql.json, the lists are sent as JSON; a bare array would be sent as a Postgres
  // array.
  await sql`
    insert into arena_config ${sql({
      ...season,
      lucky_prize_amounts: sql.json([1000, 500, 200]),
      lucky_prizes: sql.json([grandPrize]),
      wheel_prizes: sql.json(wheelPrizes),
    })}`;
  const [contest] = await sql<Id>`
    insert into contests (title_en, title_cn, start_at, end_at)
    values ('Zumi Global Star', 'Zumi 全球之星', ${season.start_date}, ${season.end_date}) returning id`;

  // The rank is the position in the list, index 0 becoming rank 1. The list must therefore stay
  // sorted by votes, from 15,340 down to 876, or ranks and totals would disagree.
  for (const [index, contestant] of contestants.entries()) {
    const [{ id }] = await sql<Id>`
      insert into contestants ${sql({
        contest_id: contest.id,
        name: contestant.name,
        country_code: contestant.country,
        photo_url: portrait(contestant.looks),
        total_votes: contestant.votes,
        rank: index + 1,
        avatar_bio: contestant.bio,
        avatar_personality: contestant.personality,
        user_id: contestant.user?.id ?? null,
      })} returning id`;
    for (const voter of contestant.luckyVoters ?? []) await buyLuckyVote(sql, voter.id, id);
  }

  // For the console's Market tab.
  await sql`
    insert into number_marketplace (zumi_number, holder_user_id, status, sale_type, price, description)
    values ('21520131488', ${kenji.id}, 'pending', 'user_transfer', 168, 'Easy to remember, and never used.')`;
}
