import type { HostContext } from "./context.ts";

const TICK_MS = 60_000;

/** Locally the service key doubles as the jobs' secret. */
type Scheduler = Pick<HostContext, "sql" | "url" | "serviceKey">;

async function callServerJob({ url, serviceKey }: Scheduler, name: string) {
  const reply = await fetch(`${url}/functions/v1/${name}`, {
    method: "POST",
    headers: { authorization: `Bearer ${serviceKey}` },
  });
  const body = await reply.text();
  if (!reply.ok) throw new Error(`The job ${name} failed: ${body}`);
}

/** Runs a job of either kind to its end, due or not. */
export async function runJobOn(host: Scheduler, name: string) {
  const [isServerJob] =
    await host.sql`select from private.jobs where name = ${name} and function_name is null`;
  if (isServerJob) await callServerJob(host, name);
  else await host.sql`select private.run_job(${name})`;
}

/** What pg_cron does every minute in a deployment. */
export async function runDueJobs(host: Scheduler) {
  await host.sql`call private.run_due_jobs()`;
  const due = await host.sql<{ name: string }[]>`select private.claim_server_jobs() as name`;
  await Promise.all(due.map(({ name }) => callServerJob(host, name)));
}

/** Gives the function that stops it. */
export function startJobTimer(host: Scheduler) {
  const tick = () => runDueJobs(host).catch((error) => console.error("[jobs]", error));
  const timer = setInterval(tick, TICK_MS);
  tick();
  return () => clearInterval(timer);
}
