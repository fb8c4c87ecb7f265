import { randomUUID } from "node:crypto";
import { expect, test } from "vitest";
import {
  inRolledBackTransaction,
  ownNetworkAddress,
  sql,
  visitorClient,
} from "../../../local-backend/testing/backend.ts";
import {
  createContestant,
  createSideContest,
  startLuckyPayment,
  type TestContestant,
  voteRow,
} from "../../../local-backend/testing/features/arena.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { clientIn, createUser, type TestUser } from "../../../local-backend/testing/users.ts";
import { withSeason } from "./season.ts";

const sideContestant = async () => createContestant({ contestId: await createSideContest() });

async function vote(voter: TestUser, contestant: TestContestant, more = {}) {
  const { error } = await voter.client.from("votes").insert({ ...voteRow(voter, contestant), ...more });
  return error?.message ?? "stored";
}

const voteTimes = async (times: number, ...cast: Parameters<typeof vote>) =>
  (await Promise.all(Array.from({ length: times }, () => vote(...cast)))).sort();

const inZone = (zone: string) => ({ device_fingerprint: `Browser|390|844|${zone}` });

test("parallel votes stop at the daily limit, and totals and ranks follow", async () => {
  const contestId = await createSideContest();
  const first = await createContestant({ contestId });
  const second = await createContestant({ contestId });
  const [fan, other] = await Promise.all([createUser(), createUser()]);

  const [outcomes] = await Promise.all([voteTimes(5, fan, second), voteTimes(2, other, first)]);

  expect(outcomes).toEqual(["FREE_LIMIT_REACHED", "FREE_LIMIT_REACHED", "stored", "stored", "stored"]);
  expect(
    await sql`select id, total_votes, rank from contestants where contest_id = ${contestId} order by rank`,
  ).toEqual([
    { id: second.id, total_votes: 3, rank: 1 },
    { id: first.id, total_votes: 2, rank: 2 },
  ]);
});

test("a device gives free votes to one account a day, and a like device is another", async () => {
  const [contestant, ...voters] = await Promise.all([sideContestant(), createUser(), createUser()]);
  const from = (device_key: string) => ({ ...inZone("UTC"), device_key });
  const shared = from(randomUUID());

  const outcomes = await Promise.all(voters.map((voter) => vote(voter, contestant, shared)));
  expect(outcomes.sort()).toEqual(["device_limit", "stored"]);
  for (const voter of voters) expect(await vote(voter, contestant, from(randomUUID()))).toBe("stored");
});

test("a free vote names its device on either road, and a network's new accounts vote like a household", async () => {
  const [contestant, network] = [await createContestant(), ownNetworkAddress()];
  async function voteBy(road: "page" | "room", age = "0 days", device?: null) {
    const voter = await createUser();
    await sql`update auth.users set created_at = now() - ${age}::interval where id = ${voter.id}`;
    const client = clientIn(network, voter);
    const row = { ...voteRow(voter, contestant), ...(device === null && { device_key: device }) };
    if (road === "page")
      return (await client.from("votes").insert([row, row, row])).error?.message ?? "stored";
    for (const _ of [1, 2]) await callFunction(client, "arena-vote", row);
    const { body } = await callFunction(client, "arena-vote", row);
    return body.error?.code ?? body.error ?? "stored";
  }
  expect([await voteBy("page", "0 days", null), await voteBy("room", "0 days", null)]).toEqual([
    expect.stringContaining("free_arena_vote_names_device"),
    "VALIDATION_ERROR",
  ]);

  const household = [];
  for (const road of ["page", "room", "page", "room", "page"] as const) household.push(await voteBy(road));
  expect(household).toEqual(Array(5).fill("stored"));
  expect([await voteBy("page"), await voteBy("room")]).toEqual(Array(2).fill("too_many_newcomers"));
  expect([await voteBy("page", "2 days"), await voteBy("room", "2 days")]).toEqual(Array(2).fill("stored"));
});

test("naming another zone opens no new day, and makes no day short", async () => {
  const [contestant, voter] = await Promise.all([sideContestant(), createUser()]);
  await voteTimes(3, voter, contestant, inZone("Asia/Shanghai"));
  // The day began long ago, and the votes were cast before midnight in every zone.
  await sql`update private.voting_days set day = tstzrange(now() - interval '30 h', now() + interval '1 h') where voter_id = ${voter.id}`;
  await sql`update votes set created_at = now() - interval '26 h' where voter_id = ${voter.id}`;
  for (const zone of ["Pacific/Kiritimati", "America/Lima", "No/Where"]) {
    expect(await vote(voter, contestant, inZone(zone))).toBe("FREE_LIMIT_REACHED");
  }

  await sql`update private.voting_days set day = tstzrange(lower(day), now()) where voter_id = ${voter.id}`;
  expect(await vote(voter, contestant, inZone("America/Lima"))).toBe("stored");
  expect(
    await sql`select from private.voting_days where voter_id = ${voter.id} and upper(day) > now() + interval '22 h'`,
  ).toHaveLength(1);
  expect((await voter.client.rpc("free_votes_used_today", { p_device_fingerprint: "" })).data).toBe(1);
});

test("a made-up zone, whose day begins only tomorrow, gives no more votes", async () => {
  const [contestant, voter] = await Promise.all([sideContestant(), createUser()]);
  const [{ zone }] = await sql<[{ zone: string }]>`
    select format('AAA-24BBB0,%s/0,0/0', extract(doy from now()) + 1) as zone`;
  expect(await voteTimes(4, voter, contestant, inZone(zone))).toContain("FREE_LIMIT_REACHED");
});

test.each([
  [{ free_voting_enabled: false }, 0, "free_voting_off"],
  [{ contest_status: "ended" }, 0, "contest_ended"],
  [{ voting_end_date: new Date() }, 0, "contest_ended"],
  [{ start_date: null, end_date: new Date() }, 0, "contest_ended"],
  [{ free_votes_per_day: 1 }, 1, "FREE_LIMIT_REACHED"],
  [{ is_active: false, free_votes_per_day: 1 }, 3, "FREE_LIMIT_REACHED"],
  [{ free_voting_enabled: false, unlimited_free_voting: true }, 60, "RATE_LIMITED"],
])("a season with %o takes %i free votes", async (changes, allowed, refusal) => {
  const [contestant, voter] = await Promise.all([sideContestant(), createUser()]);
  await withSeason(changes, async (tx) => {
    const cast = () => tx`insert into votes ${tx(voteRow(voter, contestant))}`;
    for (let count = 0; count < allowed; count++) await cast();
    await expect(cast()).rejects.toThrow(refusal);
  });
});

test("a season that is switched off takes no more votes, and no end is forgotten with it", async () => {
  const [contestant, voter] = await Promise.all([createContestant(), createUser()]);
  await inRolledBackTransaction(async (tx) => {
    const [season] = await tx<[{ id: string }]>`select id from arena_config where is_active`;
    const change = (fields: object) => tx`update arena_config set ${tx(fields)} where id = ${season.id}`;
    const cast = () => tx.savepoint((point) => point`insert into votes ${point(voteRow(voter, contestant))}`);
    const plannedEnd = () => tx`select end_at from contests where id = ${contestant.contest_id}`;
    const planned = await plannedEnd();
    await change({ is_active: false });
    await expect(cast()).rejects.toThrow("contest_ended");
    await change({ is_active: true });
    await cast();
    expect(await plannedEnd()).toEqual(planned);
    await change({ start_date: null, end_date: new Date(0) });
    await change({ is_active: false });
    await expect(cast()).rejects.toThrow("contest_ended");
  });
});

test("a vote is one vote in its contestant's contest, and outlives the contestant", async () => {
  const [contestant, voter] = await Promise.all([sideContestant(), createUser()]);
  const history = async () =>
    (await voter.client.from("votes").select("amount_paid, contestants(name)")).data;

  expect(await vote(voter, contestant, { vote_count: 50 })).toMatch(/arena_vote/);
  expect(await vote(voter, contestant, { contest_id: randomUUID() })).toBe("contestant_not_found");
  await vote(voter, contestant, { amount_paid: 99 });
  expect(await history()).toEqual([{ amount_paid: 0, contestants: { name: contestant.name } }]);

  await sql`delete from contestants where id = ${contestant.id}`;
  expect(await history()).toEqual([{ amount_paid: 0, contestants: null }]);
});

test("a finished contest's result stands while another one runs, and without a season", async () => {
  const [contestant, voter] = await Promise.all([sideContestant(), createUser()]);
  await sql`update contests set status = 'ended' where id = ${contestant.contest_id}`;
  expect(await vote(voter, contestant)).toBe("contest_ended");
  expect((await startLuckyPayment(voter, contestant)).body.error.code).toBe("contest_ended");

  await inRolledBackTransaction(async (tx) => {
    await tx`update contests set status = 'ended'`;
    const cast = () => tx`insert into votes ${tx(voteRow(voter, contestant))}`;
    await cast();
    await tx`update arena_config set is_active = false where is_active`;
    await expect(cast()).rejects.toThrow("contest_ended");
  });
});

test("a live room finds its host's contestant and casts the day's free votes", async () => {
  const [host, formerStar, viewer] = await Promise.all([createUser(), createUser(), createUser()]);
  const contestant = await createContestant({ host });
  await createContestant({ host: formerStar, contestId: await createSideContest() });
  const byHost = async ({ id }: TestUser) =>
    (await callFunction(visitorClient(), "arena-contestant-by-host", { host_user_id: id })).body.data;

  expect(await byHost(host)).toMatchObject({ is_contestant: true, contestant });
  expect(await byHost(formerStar)).toEqual({ is_contestant: false, contestant: null });

  const cast = () => callFunction(viewer.client, "arena-vote", voteRow(viewer, contestant));
  for (let count = 0; count < 3; count++) expect((await cast()).body).toEqual({ success: true });
  expect(await cast()).toMatchObject({ status: 200, body: { success: false, error: "FREE_LIMIT_REACHED" } });
});
