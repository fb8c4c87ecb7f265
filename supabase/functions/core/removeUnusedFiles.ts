import { jobFunction } from "../_shared/serverFunction.ts";

/** The most that the storage service removes at once. */
const FILES_PER_CALL = 1000;

export const removeUnusedFiles = jobFunction({
  name: "remove-unused-files",
  async run({ admin, sql }) {
    // Anyone can write addresses at which nothing stands. They must not hold up the files that are there.
    await sql`
      delete from private.file_uses as known
      where uses <= 0 and not exists (
        select from storage.objects as file where file.bucket_id = known.bucket_id and file.name = known.name
      )`;
    const buckets = await sql<{ bucket_id: string; names: string[] }[]>`
      select bucket_id, (array_agg(name))[:${FILES_PER_CALL}] as names
      from private.file_uses as known
      where uses <= 0 and not exists (
        -- Whoever has just opened a burn message still follows its link, and a long video loads as it plays.
        select from public.chat_messages
        where deleted_at > now() - interval '15 minutes' and strpos(content, known.name) > 0
      )
      group by bucket_id`;
    for (const { bucket_id, names } of buckets) {
      const { error } = await admin.storage.from(bucket_id).remove(names);
      if (error) throw error;
      await sql`
        delete from private.file_uses where bucket_id = ${bucket_id} and name in ${sql(names)} and uses <= 0`;
    }
  },
});
