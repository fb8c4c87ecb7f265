import { expect, test } from "vitest";
import { runJob, sql } from "../../../local-backend/testing/backend.ts";

test("due jobs run once per interval, and one that fails does not hold up the others", async () => {
  await sql.begin(async (tx) => {
    await tx`
      create table private.test_job_runs (at timestamptz);
      create function private.test_job() returns void language sql
        as 'insert into private.test_job_runs values (now())';
      create function private.test_broken_job() returns void language plpgsql as 'begin raise division_by_zero; end';
      update private.jobs set last_run_at = now();
      insert into private.jobs (name, every, function_name)
      values ('broken', '1 hour', 'private.test_broken_job'), ('counted', '1 hour', 'private.test_job')`.simple();

    await tx`select private.run_due_jobs()`;
    await tx`select private.run_due_jobs()`;
    expect(await tx`select from private.test_job_runs`).toHaveLength(1);

    await tx`update private.jobs set last_run_at = now() - every where name = 'counted'`;
    await tx`select private.run_due_jobs()`;
    expect(await tx`select from private.test_job_runs`).toHaveLength(2);
  });
  await expect(runJob("no-such-job")).rejects.toThrow();
});
