import type { Sql } from "postgres";
import type { PostingOutcome, SocialPost } from "../_shared/ports/socialPosting.ts";

export interface Publication {
  user_id: string;
  /** The deed's. */
  key: string;
  /** With the address that the service was given, which may be that of another format. */
  request: SocialPost & { givenUrl?: string };
  /** What the app's own post is to say, if the video needs one. */
  record: Record<string, string | null> | null;
}

/** False if it is taken back instead, since the user has deleted the video or the account meanwhile. */
export async function notePublication(
  sql: Sql,
  { user_id, key, request, record }: Publication,
  { serviceId, postIds }: PostingOutcome,
): Promise<boolean> {
  const [{ stands }] = await sql<[{ stands: boolean }]>`
    select private.note_publication(
      ${user_id}, ${key}, ${request.mediaUrl}, ${sql.json(record)}, ${serviceId}, ${sql.json(postIds)}) as stands`;
  return stands;
}
