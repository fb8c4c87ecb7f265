/*
 * Casts votes as real users and checks what is counted, refused, charged and given in tickets.
 * Most casts are plain inserts through the voter's client, where the database enforces limits and
 * terms; charged ones go through castCharged. The tests rely on test mode being on by default.
 * Those that change a shared setting do so in a transaction that is rolled back, so tests running
 * alongside don't notice.
 */
import { randomUUID } from "node:crypto";
import { expect, test } from "vitest";
import { inRolledBackTransaction, sql, visitorClient } from "../../../local-backend/testing/backend.ts";
import {
  assertBooksBalance,
  balanceOf,
  createUserWithQuon,
} from "../../../local-backend/testing/features/money.ts";
import {
  castCharged,
  castRow,
  createEvent,
  createPackage,
  enterContestant,
} from "../../../local-backend/testing/features/pageants.ts";
import { createUser, type TestUser } from "../../../local-backend/testing/users.ts";

/**
 * Gives the database's message instead of throwing, so that loops and parallel casts can compare
 * outcomes.
 */
async function cast(voter: TestUser, contestant: Parameters<typeof castRow>[1], columns: object = {}) {
  const { error } = await voter.client.from("votes").insert(castRow(voter, contestant, columns));
  return error?.message ?? "stored";
}

const paid = (vote_count: number) => ({ vote_type: "paid", vote_count });
/**
 * Selects no columns, since only the number of rows matters, and reads past the row rules that a
 * client is under.
 */
const votesOf = (voter: TestUser) => sql`select from votes where voter_id = ${voter.id}`;

async function ticketsOf(voter: TestUser) {
  const { data } = await voter.client.from("lottery_entries").select("ticket_code");
  // Counts distinct codes, so two tickets with the same code would make the sum too small.
  return new Set(data?.map((ticket) => ticket.ticket_code)).size;
}

test("every mode counts and gives its tickets, engagement breaks a tie, and test mode moves no Quon", async () => {
  const [event, fan, other] = await Promise.all([createEvent(), createUserWithQuon(100), createUser()]);
  const [star, second, third] = [
    await enterContestant(event, 1),
    await enterContestant(event, 2),
    await enterContestant(event, 3),
  ];
  const pack = await createPackage(event);

  // The empty entry is a single free vote. Paid votes cost 2.88 Quon each (5 for 14.4) and lottery
  // votes 28.8 (3 for 86.4).
  for (const columns of [
    {},
    { ...paid(5), paid_quon: 14.4, test_mode: true },
    { vote_type: "lottery", vote_count: 3, paid_quon: 86.4 },
    pack,
  ]) {
    expect(await cast(fan, star, columns)).toBe("stored");
  }
  await cast(other, second, paid(2));
  await sql`update pageant_contestants set total_engagement_points = 299 where id = ${third.id}`;

  const { data } = await visitorClient()
    .from("contestant_total_votes")
    .select()
    .eq("event_id", event.id)
    .order("contestant_number");
  // The rows come by contestant number, not by rank. The second and third both have 2 votes, but
  // the third has engagement points and so ranks higher. The star's total is 1 + 5 + 3 + 100 =
  // 109.
  expect(data).toMatchObject([
    { rank: 1, free_votes: 1, paid_votes: 5, lottery_votes: 3, package_votes: 100, total_votes: 109 },
    { rank: 3, total_votes: 2 },
    { rank: 2, engagement_votes: 2, total_votes: 2 },
  ]);
  // The free vote gives no ticket. The package gives 120 tickets for its 100 votes.
  expect(await ticketsOf(fan)).toBe(5 + 3 + 120);
  expect(await balanceOf(fan)).toBe(100);

  await inRolledBackTransaction(async (tx) => {
    await tx`update admin_config set value_num = 10 where key = 'arena.engagement_to_vote_ratio'`;
    const [row] = await tx`select total_votes::integer from pageant_contestants where id = ${third.id}`;
    // The total follows the setting at once: 299 points at 10 a vote are 29.9, and the fraction is
    // dropped.
    expect(row).toEqual({ total_votes: 29 });
  });
});

test("parallel free votes stop at the limit, which starts afresh at the voter's own midnight", async () => {
  const [star, fan] = [await enterContestant(await createEvent(), 1), await createUser()];

  // Seven casts race for five places. Each must see the others' votes, or more than five would be
  // stored.
  const outcomes = await Promise.all(Array.from({ length: 7 }, () => cast(fan, star)));
  expect(outcomes.filter((outcome) => outcome !== "stored")).toEqual(
    Array(2).fill("free_vote_daily_limit_exceeded"),
  );
  expect(await votesOf(fan)).toHaveLength(5);

  // Its midnight is the last full hour, or in the afternoon noon.
  const zone = `Etc/GMT+${Math.min(new Date().getUTCHours(), 12)}`;
  // Etc/GMT+n lies n hours behind UTC. At 09:20 UTC the zone is Etc/GMT+9, where it is 00:20; at
  // 15:20 it is Etc/GMT+12, where it is 03:20.
  await sql`delete from private.voting_days where voter_id = ${fan.id}`;
  // Puts the five votes one minute before the start of the voter's day, so they belong to
  // yesterday.
  await sql`
    update votes set created_at = lower(private.today_in(${zone})) - interval '1 minute' where voter_id = ${fan.id}`;
  // The last part of the fingerprint carries the voter's time zone.
  expect(await cast(fan, star, { device_fingerprint: `Browser|390|844|${zone}` })).toBe("stored");
});

test("many casts in one request pass neither the free limit nor that of test mode", async () => {
  const [star, fan] = [await enterContestant(await createEvent(), 1), await createUser()];
  async function castAtOnce(casts: number, columns: object) {
    // All rows go in as one statement, so a check that saw only votes stored earlier would let
    // them all pass.
    const { error } = await fan.client.from("votes").insert(Array(casts).fill(castRow(fan, star, columns)));
    return error?.message;
  }

  expect(await castAtOnce(6, {})).toBe("free_vote_daily_limit_exceeded");
  expect(await castAtOnce(21, paid(1000))).toBe("RATE_LIMITED");
  // A refused row undoes its whole statement, so not even the casts within the limit remain.
  expect(await votesOf(fan)).toHaveLength(0);
});

test("a cast that breaks a rule or claims other terms is refused", async () => {
  const [event, ended, decided, fan] = await Promise.all([
    createEvent({ voting_modes: sql.json({ lottery: false }) }),
    createEvent({ status: "ended" }),
    createEvent({ voting_ends_at: new Date() }),
    createUser(),
  ]);
  const [star, out, past, late] = [
    await enterContestant(event, 1),
    await enterContestant(event, 2),
    await enterContestant(ended, 1),
    await enterContestant(decided, 1),
  ];
  // The second contestant is out although their event still runs, which sets this case apart from
  // an ended event.
  await sql`select private.review_pageant_contestant(${event.slug}, 2, 'eliminated')`;
  const pack = await createPackage(event);
  const [global] = await sql`select id as package_id from vote_packages where event_id is null`;

  // Each entry changes the star's valid free vote. With only contestant_id replaced, the event
  // stays the star's, so a contestant of another event is refused as not active. The price must
  // match exactly: 14.39 is not 14.4. In the last entry the id of the package without an event
  // overwrites that of the event's own.
  const refusals: [object, string][] = [
    [{ contestant_id: out.id }, "contestant_not_active"],
    [{ contestant_id: past.id }, "contestant_not_active"],
    [{ contestant_id: past.id, event_id: ended.id }, "event_ended"],
    [{ contestant_id: late.id, event_id: decided.id }, "voting_ended"],
    [{ vote_type: "lottery" }, "voting_mode_off"],
    [{ vote_type: "lucky" }, "voting_mode_off"],
    [{ vote_count: 2 }, "invalid_vote_count"],
    [paid(0), "invalid_vote_count"],
    [paid(1001), "invalid_vote_count"],
    [{ vote_type: "paid", vote_count: null }, "invalid_vote_count"],
    [{ ...paid(5), paid_quon: 14.39 }, "vote_terms_changed"],
    [{ ...paid(5), test_mode: false }, "vote_terms_changed"],
    [{ ...paid(1), package_id: pack.package_id }, "vote_terms_changed"],
    [{ ...pack, vote_count: 101 }, "vote_terms_changed"],
    [{ ...pack, ...global }, "package_not_offered"],
  ];
  // The code is also passed as the message, so a failure shows which case it was.
  for (const [columns, code] of refusals) expect(await cast(fan, star, columns), code).toBe(code);
  expect(await votesOf(fan)).toHaveLength(0);

  // Tickets come only with votes; a client has no right to insert one.
  const ticket = await fan.client
    .from("lottery_entries")
    .insert({ event_id: event.id, voter_user_id: fan.id });
  expect(ticket.error?.code).toBe("42501");
});

test("switching test mode off takes its votes and tickets back, except where the voting has ended", async () => {
  const events = await Promise.all([
    createEvent({ status: "upcoming" }),
    createEvent(),
    createEvent(),
    createEvent(),
  ]);
  const [early, running, ended, decided] = events;
  const fan = await createUser();
  for (const event of events) {
    const star = await enterContestant(event, 1);
    // Every event starts from the same state: 1 free and 20 paid votes, hence 21 votes and 20
    // tickets.
    for (const columns of [{}, paid(20)]) expect(await cast(fan, star, columns)).toBe("stored");
  }
  // Both ways for voting to be over are covered, by status and by time, and both only after the
  // votes are cast.
  await sql`update pageant_events set status = 'ended' where id = ${ended?.id ?? ""}`;
  await sql`update pageant_events set voting_ends_at = now() where id = ${decided?.id ?? ""}`;

  await inRolledBackTransaction(async (tx) => {
    // Switched off twice, to show that a second time takes nothing more away.
    for (const mode of ["false", "true", "false"]) {
      await tx`update admin_config set value_text = ${mode} where key = 'arena.test_mode_no_charge'`;
      // Deferred triggers would wait for a commit that never comes here, so they are made to run
      // now.
      await tx`set constraints all immediate`;
    }
    const left = await tx`
      select event_id, total_votes::integer as votes, (
        select count(*)::integer from lottery_entries entry where entry.event_id = star.event_id and entry.status = 'pending'
      ) as tickets
      from pageant_contestants star where event_id in ${tx(events.map(({ id }) => id))}`;
    // In the event that has not begun, even the free vote goes. Where voting is over, the result
    // stands as it was.
    expect(new Map(left.map((row) => [row.event_id, [row.votes, row.tickets]]))).toEqual(
      new Map([
        [early?.id, [0, 0]],
        // The free vote was no test: the voting had begun.
        [running?.id, [1, 0]],
        [ended?.id, [21, 20]],
        [decided?.id, [21, 20]],
      ]),
    );
    const told = await tx`
      select from chat_messages join pageant_contestants star on user_id = sender_id
      where event_id in ${tx(events.map(({ id }) => id))} and content like '%Votes from the test no longer count%'`;
    // One notice for each of the two contestants who lost votes, in spite of the second switch.
    expect(told).toHaveLength(2);
  });
});

test("with test mode off a package is paid once and divided, or not stored at all", async () => {
  const [fan, singer, organizer] = await Promise.all([createUserWithQuon(80), createUser(), createUser()]);
  const event = await createEvent({ organizer_zumi_number: organizer.zumiNumber });
  const star = await enterContestant(event, 1, singer);
  const pack = await createPackage(event);
  // Each call makes a cast of its own unless an id is given.
  const buy = (columns: object = {}) => castCharged(castRow(fan, star, { ...pack, ...columns }));

  await sql`update pageant_events set status = 'registration' where id = ${event.id}`;
  await expect(buy()).rejects.toThrow("voting_not_open");
  await sql`update pageant_events set status = 'voting' where id = ${event.id}`;
  await expect(buy({ test_mode: true })).rejects.toThrow("vote_terms_changed");
  await expect(buy({ paid_quon: 1 })).rejects.toThrow("vote_terms_changed");
  // The same id is sent twice, as when a request is repeated: the second call must succeed without
  // a second charge.
  const payment = { test_mode: false, id: randomUUID() };
  await buy(payment);
  await buy(payment);
  // The package costs 50, and only 30 of the 80 Quon are left.
  await expect(buy()).rejects.toThrow("insufficient_balance");

  // Of the 50 Quon paid, the singer gets 20 and the organizer 15.
  expect(await Promise.all([fan, singer, organizer].map((user) => balanceOf(user)))).toEqual([30, 20, 15]);
  expect(await votesOf(fan)).toHaveLength(1);
  expect(await ticketsOf(fan)).toBe(120);

  // So many rows show that the sum covers them all and not just a first page: 20 + 1500 = 1520.
  await sql`
    insert into pageant_quon_transactions (contestant_id, contestant_share_quon)
    select ${star.id}, 1 from generate_series(1, 1500)`;
  const revenueSeenBy = async ({ client }: TestUser) =>
    (await client.rpc("pageant_revenue", { p_contestant_id: star.id })).data;
  expect(await revenueSeenBy(singer)).toBe(1520);
  // The organizer's own 15 Quon are not part of the contestant's revenue, and the contestant's
  // rows are hidden from them.
  expect(await revenueSeenBy(organizer)).toBe(0);
  await assertBooksBalance();
});
