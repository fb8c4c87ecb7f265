import { randomUUID } from "node:crypto";
import { expect, test } from "vitest";
import { inRolledBackTransaction, sql } from "../../../local-backend/testing/backend.ts";
import { type Grant, makePlatformAdmin } from "../../../local-backend/testing/features/admins.ts";
import {
  buyLuckyVote,
  createContestant,
  createSideContest,
  LUCKY_PRICE,
} from "../../../local-backend/testing/features/arena.ts";
import { createUser } from "../../../local-backend/testing/users.ts";
import { become, withSeason } from "./season.ts";

async function adminOf(scope_module: Grant["scope_module"]) {
  const admin = await createUser();
  await makePlatformAdmin(admin, { scope_module });
  return admin;
}

test.each([
  ["contest", ["wheel_cost"]],
  ["pricing", ["price_lucky_vote"]],
  ["ads", ["price_lucky_vote"]],
  ["reports", ["owner_zumi_id"]],
  ["users", []],
] as const)("a save by an administrator of %s changes %j", async (module, expected) => {
  const admin = await adminOf(module);
  const fields = { wheel_cost: 77, price_lucky_vote: 77, owner_zumi_id: "77" };
  await withSeason({}, async (tx) => {
    await become(tx, admin);
    await tx`update arena_config set ${tx(fields)} where is_active`;
    const [season] = await tx`select * from arena_config where is_active`;
    expect(Object.keys(fields).filter((field) => Number(season?.[field]) === 77)).toEqual(expected);
  });
});

test("a contest administrator opens a season without prices, and never a second active one", async () => {
  const admin = await adminOf("contest");
  await inRolledBackTransaction(async (tx) => {
    await become(tx, admin);
    expect(await tx`insert into arena_config (prize_pool) values (5) returning prize_pool`).toEqual([
      { prize_pool: null },
    ]);
    await expect(tx`insert into arena_config (is_active) values (true)`).rejects.toThrow("one_active_season");
  });
});

test("a new contestant gets a persona, and nobody writes totals or ranks", async () => {
  const [{ client }, contest_id] = await Promise.all([adminOf("contest"), createSideContest()]);
  const leader = await createContestant({ contestId: contest_id });
  const contestants = () => client.from("contestants");
  await contestants().insert({ contest_id, name: "New", avatar_bio: "Sings", rank: 9999 });
  const { data: ranked } = await contestants().select("name, rank").match({ contest_id }).order("rank");
  expect(ranked).toEqual([
    { name: leader.name, rank: 1 },
    { name: "New", rank: 2 },
  ]);

  for (const change of [{ total_votes: 5 }, { rank: 1 }]) {
    expect((await contestants().update(change).eq("id", leader.id)).error?.code).toBe("42501");
  }
  await contestants().update({ avatar_bio: "Dances" }).match({ contest_id, name: "New" });
  await contestants().delete().eq("id", leader.id);
  expect(
    await sql`
      select rank, bio, is_active from contestants join ai_avatars on owner_id = contestants.id
      where contest_id = ${contest_id}`,
  ).toEqual([{ rank: 1, bio: "Dances", is_active: true }]);
});

test("the draw reaches every ticket and tells its winners, and ranks past the last amount win that amount", async () => {
  const [admin, voter] = await Promise.all([adminOf("contest"), createUser()]);
  await inRolledBackTransaction(async (tx) => {
    const [season] = await tx<[{ id: string }]>`insert into arena_config default values returning id`;
    await tx`set local session_replication_role = replica`;
    await tx`
      insert into lottery_entries (user_id, contest_id, candidate_id, payment_intent_id, ticket_number)
      select ${voter.id}, ${season.id}, ${season.id}, number, number from generate_series(1000001, 1001200) as number`;

    await become(tx, admin);
    const drawId = randomUUID();
    for (const _ of ["once", "after a lost reply"]) {
      const [{ winners }] = await tx<[{ winners: number }]>`
        select run_lucky_draw(${season.id}, 5000, '{1000,500,200}', ${drawId}) as winners`;
      expect(winners).toBeGreaterThanOrEqual(1200);
    }
    const results = await tx`
      select winner_name, winner_zumi_number, prize_amount, ticket_number from lucky_draw_results
      where season_id = ${season.id} order by prize_rank`;
    expect(results.slice(0, 5).map((row) => Number(row.prize_amount))).toEqual([1000, 500, 200, 200, 200]);
    expect(
      results.filter(
        (row) => row.winner_name === voter.displayName && row.winner_zumi_number === voter.zumiNumber,
      ),
    ).toHaveLength(1200);

    await become(tx, voter);
    const best = results.find((row) => row.winner_zumi_number === voter.zumiNumber);
    const news = await tx`select content from chat_messages where content like '🎉%'`;
    expect(news).toEqual([
      { content: expect.stringContaining(`🎫 ${best?.ticket_number}: $${Number(best?.prize_amount)}`) },
    ]);
    const drawAgain = (seen: string) => tx`
      select run_lucky_draw(${season.id}, 1, '{1}', ${randomUUID()}, ${seen}::timestamptz)`;
    await expect(tx.savepoint(() => drawAgain("now"))).rejects.toThrow("not_contest_admin");

    await become(tx, admin);
    await drawAgain("now");
    await expect(drawAgain("yesterday")).rejects.toThrow("drawn_meanwhile");
  });
});

test("a ticket whose charge was disputed or given back wins nothing", async () => {
  const [admin, voter, contestant] = await Promise.all([
    adminOf("contest"),
    createUser(),
    createContestant(),
  ]);
  for (const _ of ["honest", "disputed", "refunded"]) await buyLuckyVote(voter, contestant);
  type Ticket = { id: string; number: string };
  const [honest, disputed, refunded] = await sql<[Ticket, Ticket, Ticket]>`
    select payment_intent_id as id, '#' || lpad(ticket_number::text, 4, '0') as number
    from lottery_entries where user_id = ${voter.id}`;
  await sql`
    insert into private.payment_reversals (id, payment_id, refunded)
    values (${randomUUID()}, ${disputed.id}, null), (${randomUUID()}, ${refunded.id}, ${LUCKY_PRICE})`;

  await inRolledBackTransaction(async (tx) => {
    const [season] = await tx<[{ id: string }]>`insert into arena_config default values returning id`;
    await become(tx, admin);
    await tx`select run_lucky_draw(${season.id}, 100000, '{1}', ${randomUUID()})`;
    const tickets = await tx`
      select ticket_number as number from lucky_draw_results
      where season_id = ${season.id} and winner_zumi_number = ${voter.zumiNumber}`;
    expect([...tickets]).toEqual([{ number: honest.number }]);
  });
});

test("a draw after the admin session has ended is refused, and not taken for one without tickets", async () => {
  const admin = await adminOf("contest");
  await sql`update admin_sessions set expires_at = now() where user_id = ${admin.id}`;
  const draw = {
    p_season_id: randomUUID(),
    p_winners: 1,
    p_amounts: [1],
    p_draw_id: randomUUID(),
  };
  expect((await admin.client.rpc("run_lucky_draw", draw)).error?.message).toBe("not_contest_admin");
});
