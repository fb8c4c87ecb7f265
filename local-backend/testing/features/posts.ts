import { sql } from "../backend.ts";

type PostFields = Partial<
  Record<"type" | "title" | "description" | "media_url" | "thumbnail_url" | "original_language", string>
> & { comment_count?: number };

/** Stores a post, a moment unless `type` says otherwise, and gives its id. */
export async function createPost(author: { id: string }, fields: PostFields = {}): Promise<string> {
  const id = crypto.randomUUID();
  await sql`insert into posts ${sql({ id, user_id: author.id, type: "moment", ...fields })}`;
  return id;
}

/** Undefined for a post that is gone. */
export async function postCounts(id: string) {
  const [counts] = await sql`
    select view_count::int as views, like_count as likes, comment_count as comments, share_count::int as shares
    from posts where id = ${id}`;
  return counts;
}
