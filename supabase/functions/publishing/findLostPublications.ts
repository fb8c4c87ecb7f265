import { jobFunction } from "../_shared/serverFunction.ts";
import { notePublication, type Publication } from "./notePublication.ts";

/**
 * Asks the posting service what came of a publication if nobody heard, because a reply was lost or the process stopped.
 * Otherwise nothing in the app would show it, and nobody could take it back.
 */
export const findLostPublications = jobFunction({
  name: "find-lost-publications",
  async run({ sql, port }) {
    // The service's history goes back no further.
    await sql`delete from private.publications_under_way where told_at < now() - interval '7 days'`;
    // Each wait is twice as long as the one before.
    const lost = await sql<Publication[]>`
      update private.publications_under_way set next_look_at = now() + (now() - told_at)
      where next_look_at <= now()
      returning user_id, key, request, record`;
    for (const publication of lost) {
      try {
        const { mediaUrl, givenUrl = mediaUrl, ...request } = publication.request;
        const found = await port("socialPosting").findPost({ ...request, mediaUrl: givenUrl });
        if (found && found.postIds.length > 0) await notePublication(sql, publication, found);
      } catch (error) {
        console.warn("[find-lost-publications] a publication was not looked up:", error);
      }
    }
  },
});
