import { randomUUID } from "node:crypto";
import { sql } from "../backend.ts";
import { createUser } from "../users.ts";

// Each test has an event of its own. Test mode is shared: it stays on, and only `castCharged` gets around it.

type User = { id: string };
type TestEvent = { id: string; slug: string; name: string };
type TestContestant = { id: string; event_id: string };

const PICTURE = "data:image/svg+xml,%3Csvg xmlns='http://www.w3.org/2000/svg'/%3E";

/** In its voting period, unless the columns say otherwise. */
export async function createEvent(columns: object = {}) {
  const tag = randomUUID().slice(0, 8);
  const row = {
    name: `Event ${tag}`,
    slug: `event-${tag}`,
    status: "voting",
    finals_at: new Date(),
    ...columns,
  };
  const [event] = await sql<[TestEvent]>`insert into pageant_events ${sql(row)} returning id, slug, name`;
  return event;
}

/** An active contestant, by default a new user. */
export async function enterContestant(event: TestEvent, number: number, user?: User) {
  const { id } = user ?? (await createUser());
  const [contestant] = await sql<[TestContestant]>`
    insert into pageant_contestants (event_id, user_id, display_name, country_code, contestant_number, status)
    values (${event.id}, ${id}, ${`Star ${number}`}, 'TH', ${number}, 'active') returning id, event_id`;
  return contestant;
}

/** A user who meets every gate of the registration. */
export async function createQualifiedUser() {
  const user = await createUser();
  await sql`update users set kyc_status = 'verified', voice_id = ${randomUUID()} where user_id = ${user.id}`;
  await sql`
    insert into my_ai_avatars (user_id, head_url, half_url, full_url)
    values (${user.id}, ${PICTURE}, ${PICTURE}, ${PICTURE})`;
  return user;
}

/** 100 votes and 20 bonus tickets for 50 Quon. Gives the columns of a cast of it. */
export async function createPackage(event: TestEvent) {
  const [{ id }] = await sql<[{ id: string }]>`
    insert into vote_packages (event_id, name, vote_count, bonus_lottery_entries, price_quon, price_usd)
    values (${event.id}, 'Big Pack', 100, 20, 50, 35) returning id`;
  return { vote_type: "package", package_id: id, vote_count: 100, paid_quon: 50 };
}

/** The row that a client inserts into `votes`: a free vote, unless the columns say otherwise. */
export const castRow = (voter: User, contestant: TestContestant, columns: object = {}) => ({
  voter_id: voter.id,
  event_id: contestant.event_id,
  contestant_id: contestant.id,
  vote_type: "free",
  ...columns,
});

/** Stores a cast with test mode off. The setting is back on before the commit, so no other test reads it off. */
export async function castCharged(row: ReturnType<typeof castRow>) {
  await sql.begin(async (tx) => {
    const setTestMode = (value: string) =>
      tx`update admin_config set value_text = ${value} where key = 'arena.test_mode_no_charge'`;
    await setTestMode("false");
    await tx`insert into votes ${tx(row)}`;
    await setTestMode("true");
  });
}
