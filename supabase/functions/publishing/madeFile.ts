import type { Context } from "../_shared/serverFunction.ts";

export const MADE_FILES_BUCKET = "published-media";

interface Making {
  /** All that the file is made from. */
  from: (string | null | undefined)[];
  /** The address of the video or picture that it shows. */
  original: string;
  extension: string;
  /** Stores it under this path of the bucket. */
  store(path: string): Promise<unknown>;
}

/** The address of a file that the server makes for the user: made once, and anew after its owner has deleted it. */
export async function madeFile(
  { admin, sql, user }: Pick<Context, "admin" | "sql"> & { user: { id: string } },
  { from, original, extension, store }: Making,
): Promise<string> {
  const source = JSON.stringify(from);
  let [file] = await sql<{ name: string | null }[]>`
    select private.find_made_file(${user.id}, ${source}) as name`;
  if (!file?.name) {
    const path = `${user.id}/made/${crypto.randomUUID()}.${extension}`;
    await store(path);
    [file] = await sql<{ name: string }[]>`
      select private.note_made_file(${user.id}, ${source}, ${original}, ${path}) as name`;
  }
  return admin.storage.from(MADE_FILES_BUCKET).getPublicUrl(file?.name ?? "").data.publicUrl;
}
