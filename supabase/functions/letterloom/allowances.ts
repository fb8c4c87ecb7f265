import type { ISql } from "postgres";
import { bareAddress } from "../_shared/catalogues/bareAddress.ts";
import { digest } from "../_shared/digest.ts";
import type { Work } from "./workQueue.ts";

const DAILY_SUMMARIES = 200;
/** Senders can be made up, so the limit for each would not be enough. */
const DAILY_ANSWERS = 50;

const senderKey = async ({ user_id, from_addr }: Work) =>
  `delegate:${user_id}:${await digest(bareAddress(from_addr) ?? "")}`;

/** What a stage that asks the language model uses up of its owner's day. */
async function limitsOn(work: Work): Promise<Record<string, number>> {
  const { stage, user_id } = work;
  if (stage === "summary") return { [`mail-summaries:${user_id}`]: DAILY_SUMMARIES };
  if (stage !== "sending") return {};
  return { [`delegate:${user_id}`]: DAILY_ANSWERS, [await senderKey(work)]: 1 };
}

/** Counts a mail before a stage is begun with it. False when the day's allowance is used up. */
export async function count(sql: ISql, work: Work) {
  const [{ within }] = await sql<[{ within: boolean }]>`
    select private.count_within(${sql.json(await limitsOn(work))}, '1 day', 1) as within`;
  return within;
}

/** For a stage that came to nothing. */
export async function uncount(sql: ISql, work: Work) {
  await sql`select private.uncount(${sql.json(await limitsOn(work))}, 1)`;
}

/** For a mail that the model left to its owner: that has cost a call, but its sender may still get an answer. */
export async function uncountSender(sql: ISql, work: Work) {
  await sql`select private.uncount(${sql.json({ [await senderKey(work)]: 1 })}, 1)`;
}
