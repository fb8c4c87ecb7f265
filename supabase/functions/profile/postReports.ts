import { jobFunction } from "../_shared/serverFunction.ts";

type DuePoll = { id: string; platform: string; external_id: string; node: string | null };

const POLLS_PER_RUN = 100;

export const deliverPostReports = jobFunction({
  name: "deliver-post-reports",
  async run({ sql, port }) {
    await sql`select private.deliver_view_digests()`;

    const due = await sql<DuePoll[]>`
      select id, platform, external_id, node from private.due_publish_polls
      order by next_poll_at limit ${POLLS_PER_RUN}`;
    for (const { id, platform, external_id: postId, node } of due) {
      try {
        const figures = node ? await port("socialPosting").figures({ platform, postId }) : null;
        await sql`
          select private.finish_publish_poll(${id}, ${node}, ${figures?.views ?? null}, ${figures?.likes ?? null})`;
      } catch (error) {
        console.warn("[deliver-post-reports] a report was put off:", error);
        await sql`select private.put_off_publish_poll(${id})`;
      }
    }
  },
});
