import { randomUUID } from "node:crypto";
import { CARD_PATH, GOOD_CARD } from "../../stand-ins/cardPayment.ts";
import { backend, sql } from "../backend.ts";
import { callFunction } from "../functions.ts";
import type { TestUser } from "../users.ts";

// All tests share the seeded season and its current contest. They make their own voters and contestants,
// and change the season only in a rolled-back transaction. The one exception is the console's journey, which
// owns the normal vote's price and the draw: a test that pays buys a lucky vote.

export const LUCKY_PRICE = 20;

export type TestContestant = { id: string; contest_id: string; name: string };

/** A contest that never becomes the current one, for a test of totals and ranks. */
export async function createSideContest() {
  const [{ id }] = await sql<[{ id: string }]>`
    insert into contests (title_en, title_cn, status) values ('Side', '分赛', 'upcoming') returning id`;
  return id;
}

/** In last place, by default of the current contest. With a `host`, that user's live room takes votes. */
export async function createContestant({ contestId, host }: { contestId?: string; host?: TestUser } = {}) {
  const [contestant] = await sql<[TestContestant]>`
    insert into contestants (contest_id, name, country_code, user_id, rank)
    values (
      coalesce(${contestId ?? null}, (select id from contests where status = 'active' order by created_at desc limit 1)),
      ${`Star ${randomUUID().slice(0, 8)}`}, 'TH', ${host?.id ?? null}, (select count(*) + 1 from contestants))
    returning id, contest_id, name`;
  return contestant;
}

/** The row that a client inserts into `votes`. */
export const voteRow = (voter: { id: string }, contestant: TestContestant, vote_type = "free") => ({
  voter_id: voter.id,
  contest_id: contestant.contest_id,
  contestant_id: contestant.id,
  vote_type,
  device_key: voter.id,
});

export const startLuckyPayment = (
  voter: TestUser,
  contestant: TestContestant,
  { price = LUCKY_PRICE, key = randomUUID() as string } = {},
) =>
  callFunction(voter.client, "create-vote-payment", {
    candidate_id: contestant.id,
    vote_type: "lucky",
    expected_price: price,
    expected_currency: "USD",
    idempotency_key: key,
  });

/** What the card fields do in the browser. */
export async function chargeCard(client_secret: string, number = GOOD_CARD) {
  await fetch(backend.url + CARD_PATH, { method: "POST", body: JSON.stringify({ client_secret, number }) });
}

/** Pays for a lucky vote, which casts it. */
export async function buyLuckyVote(voter: TestUser, contestant: TestContestant) {
  const { client_secret, payment_intent_id } = (await startLuckyPayment(voter, contestant)).body;
  await chargeCard(client_secret);
  await callFunction(voter.client, "confirm-vote-payment", { payment_intent_id });
}
