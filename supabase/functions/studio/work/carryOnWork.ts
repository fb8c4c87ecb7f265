import { delay } from "../../_shared/delay.ts";
import { jobFunction } from "../../_shared/serverFunction.ts";
import { carryOn } from "./carryOn.ts";

const MOST_PER_RUN = 50;
/** Few, since each may hold clips in memory. */
const AT_ONCE = 4;
/** A long step goes on after the job has ended, so that it holds up nobody's next one. */
const LONGEST_RUN_MS = 45_000;

/** Does what an open screen does, for the work that none hurries on. */
export const carryOnWork = jobFunction({
  name: "carry-on-studio-work",
  async run(context) {
    const unwatched = await context.sql<{ task_id: string }[]>`
      select task_id from private.studio_work
      where stepped_at < now() - interval '30 seconds'
        and (seen_at is null or private.has_died(seen_at))
      order by stepped_at limit ${MOST_PER_RUN}`;
    const waiting = unwatched.values();

    async function work() {
      for (const { task_id } of waiting) {
        await carryOn(context, task_id).catch((error) =>
          console.error("[carry-on-studio-work] a step failed:", error),
        );
      }
    }
    const run = Promise.all(Array.from({ length: AT_ONCE }, work));
    context.afterReply(run);
    await Promise.race([run, delay(LONGEST_RUN_MS)]);
  },
});
