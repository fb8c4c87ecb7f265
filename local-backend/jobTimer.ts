import type { Sql } from "postgres";

const TICK_MS = 60_000;

/** Stands in for pg_cron. Gives the function that stops it. */
export function startJobTimer(sql: Sql) {
  const tick = () => sql`select private.run_due_jobs()`.catch((error) => console.error("[jobs]", error));
  const timer = setInterval(tick, TICK_MS);
  tick();
  return () => clearInterval(timer);
}
