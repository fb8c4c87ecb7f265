import { jobFunction } from "../_shared/serverFunction.ts";

const MOST_TRIES = 10;

/** Has the posting service delete what was published together with a post that is gone. */
export const takeBackOutsidePosts = jobFunction({
  name: "take-back-outside-posts",
  async run({ sql, port }) {
    const due = await sql<{ service_id: string }[]>`
      update private.outside_removals set tries = tries + 1, next_try_at = now() + interval '10 minutes' * 2 ^ tries
      where next_try_at <= now() and tries < ${MOST_TRIES}
      returning service_id`;
    for (const { service_id } of due) {
      try {
        await port("socialPosting").delete(service_id);
        await sql`delete from private.outside_removals where service_id = ${service_id}`;
      } catch (error) {
        console.warn("[take-back-outside-posts] a removal was put off:", error);
      }
    }
  },
});
