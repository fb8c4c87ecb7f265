import { afterAll, expect, test } from "vitest";
import { connect } from "../../../local-backend/database/openDatabase.ts";
import { runDueJobs, runJobOn } from "../../../local-backend/jobs.ts";
import { startOwnHost } from "../../../local-backend/testing/ownHost.ts";
import { createStatelessClient } from "../../functions/_shared/clients.ts";
import { serverFunctions } from "../../functions/router.ts";
import { demoUsers } from "../../seed/core.ts";

// A host of its own, since a tick runs every job that is due.
const host = await startOwnHost();
const { sql } = host;
afterAll(host.stop);

const alice = createStatelessClient(host.url, host.anonKey);
const { data: signedIn } = await alice.auth.signInWithPassword({
  email: demoUsers.alice.email,
  password: host.settings.DEMO_PASSWORD ?? "",
});

test("due jobs run once per interval, and one that fails does not hold up the others", async () => {
  await sql`
    create table private.test_job_runs (at timestamptz);
    create function private.test_job() returns void language sql
      as 'insert into private.test_job_runs values (now())';
    create function private.test_broken_job() returns void language plpgsql as 'begin raise division_by_zero; end';
    insert into private.jobs (name, every, function_name)
    values ('broken', '1 hour', 'private.test_broken_job'), ('counted', '1 hour', 'private.test_job')`.simple();

  await runDueJobs(host);
  await runDueJobs(host);
  expect(await sql`select from private.test_job_runs`).toHaveLength(1);

  await sql`update private.jobs set last_run_at = now() - every where name = 'counted'`;
  await runDueJobs(host);
  expect(await sql`select from private.test_job_runs`).toHaveLength(2);
  await expect(runJobOn(host, "no-such-job")).rejects.toThrow();
});

test("a job that takes longer than a call may does not keep the others from running", async () => {
  await sql`
    create table private.test_late_runs (at timestamptz);
    create function private.test_late_job() returns void language sql
      as 'insert into private.test_late_runs values (now())';
    create function private.test_slow_job() returns void language sql as 'select pg_sleep(60)';
    insert into private.jobs (name, every, function_name)
    values ('a-slow', '1 hour', 'private.test_slow_job'), ('z-late', '1 hour', 'private.test_late_job')`.simple();
  const scheduler = connect(host.databaseUrl, 1);
  await scheduler`set statement_timeout = '1s'`;

  const tick = () =>
    scheduler`call private.run_due_jobs()`.catch((error) => expect(error.code).toBe("57014"));
  await expect
    .poll(() => tick().then(() => sql`select from private.test_late_runs`), { timeout: 60_000 })
    .toHaveLength(1);
  await scheduler.end();
  await sql`delete from private.jobs where name = 'a-slow'`;
}, 90_000);

// 2 March 2026 is a Monday.
test.each([
  [{ at_time: "03:00", last_run_at: "2026-03-01 03:00Z" }, "2026-03-02 02:59Z", false],
  [{ at_time: "03:00", last_run_at: "2026-03-01 03:00Z" }, "2026-03-02 03:00Z", true],
  [{ at_time: "03:00", last_run_at: "2026-02-20 03:00Z" }, "2026-03-02 01:00Z", true],
  [{ at_time: "03:00", created_at: "2026-03-02 04:00Z" }, "2026-03-02 05:00Z", false],
  [{ at_time: "20:00", on_weekday: 7, last_run_at: "2026-03-01 20:00Z" }, "2026-03-07 21:00Z", false],
  [{ at_time: "20:00", on_weekday: 7, last_run_at: "2026-03-01 20:00Z" }, "2026-03-08 20:00Z", true],
  [
    { at_time: "00:00", on_weekday: 1, time_zone: "Asia/Shanghai", created_at: "2026-03-01 15:00Z" },
    "2026-03-01 16:00Z",
    true,
  ],
])("a job %j at %s is due: %s", async (job, now, due) => {
  const [row] = await sql`
    select private.job_is_due(
      jsonb_populate_record(null::private.jobs, ${sql.json({ time_zone: "UTC", ...job })}), ${now}::text::timestamptz) as due`;
  expect(row).toEqual({ due });
});

test("a money job holds no lock of the one before it, so users' transfers go on beside them", async () => {
  const payer = signedIn.user?.id ?? "";
  const [{ payee }] = await sql<
    [{ payee: string }]
  >`select user_id as payee from users where user_id <> ${payer}`;
  // The first job locks the escrow account. The second waits at a gate, and then wants the user's account.
  await sql
    .unsafe(`
      create function private.test_pay(p_from text, p_to text) returns void language sql as $$
        select private.post_money(gen_random_uuid()::text, array[
          private.quon_leg(null, p_from, -1, 'test'), private.quon_leg(null, p_to, 1, 'test')], (null, null, null)) $$;
      create function private.test_first() returns void language sql as $$
        select private.test_pay('outside', 'escrow'); select private.test_pay('escrow', 'outside') $$;
      create function private.test_second() returns void language sql as $$
        select pg_advisory_xact_lock(1);
        select private.send_quon('test', 'redpacket', '${payer}', '${payee}', 1, null) $$;
      create function private.test_money() returns void language plpgsql as $$ begin
        if (select count(last_run_at) from private.jobs where name like 'money-%') = 1 then
          perform private.test_first();
        else
          perform private.test_second();
        end if;
      end $$;
      insert into private.jobs (name, every, function_name)
      values ('money-1', '1 hour', 'private.test_money'), ('money-2', '1 hour', 'private.test_money')`)
    .simple();
  const beside = connect(host.databaseUrl, 1);
  await beside`select pg_advisory_lock(1); set lock_timeout = '5s'`.simple();

  const tick = runDueJobs(host);
  await expect.poll(() => beside`select from pg_locks where not granted`).toHaveLength(1);
  await beside`select private.send_quon('beside', 'redpacket', ${payer}, ${payee}, 1, null)`.finally(() =>
    beside.end(),
  );
  await tick;
  expect(
    await sql`select from private.jobs where name like 'money-%' and last_run_at is not null`,
  ).toHaveLength(2);
});

test("a server function runs as a job when it is due, and for nobody but the scheduler", async () => {
  const name = "settle-expired-checkouts";
  const isDue = async () =>
    (await sql`select private.job_is_due(job) as due from private.jobs job where name = ${name}`)[0]?.due;
  await sql`update private.jobs set last_run_at = now() - every where name = ${name}`;

  expect((await alice.functions.invoke(name)).response?.status).toBe(401);
  expect(await isDue()).toBe(true);

  // A call that is under way, or has failed, is repeated only after a while.
  await sql`select private.claim_server_jobs()`;
  await runDueJobs(host);
  expect(await isDue()).toBe(true);
  await sql`update private.jobs set called_at = called_at - interval '4 minutes'`;
  await runDueJobs(host);
  expect(await isDue()).toBe(false);
});

test("a job that is merely slow is not called again beside its run, and one whose run has died is", async () => {
  const name = "settle-expired-checkouts";
  const isCalled = async () =>
    (await sql`select private.claim_server_jobs() as name`).some((job) => job.name === name);
  await sql`update private.jobs set last_run_at = null, called_at = now() - interval '4 minutes' where name = ${name}`;

  // The run waits for this lock, and has shown that it lives.
  const holder = connect(host.databaseUrl, 1);
  await holder`begin`.simple();
  await holder`lock table payment_orders in access exclusive mode`;
  const run = runJobOn(host, name);
  await expect.poll(() => holder`select from pg_locks where not granted`).toHaveLength(1);
  expect(await isCalled()).toBe(false);
  await sql`update private.jobs set seen_at = seen_at - interval '4 minutes' where name = ${name}`;
  expect(await isCalled()).toBe(true);
  await holder`commit`;
  await holder.end();
  await run;
});

test("a job whose runs share the work is called several times at once", async () => {
  const name = "gmail-work";
  await sql`update private.jobs set runs = 2, last_run_at = null, called_at = null where name = ${name}`;
  const called = await sql<{ name: string }[]>`select private.claim_server_jobs() as name`;
  expect(called.filter((job) => job.name === name)).toHaveLength(2);
});

test("every job without an SQL function has its server function", async () => {
  const jobs = await sql<{ name: string }[]>`select name from private.jobs where function_name is null`;
  expect(serverFunctions.map(({ name }) => name)).toEqual(
    expect.arrayContaining(jobs.map(({ name }) => name)),
  );
});
