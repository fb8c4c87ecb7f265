import { isOfType } from "../_shared/files/isOfType.ts";
import { jobFunction } from "../_shared/serverFunction.ts";
import { sideBySide } from "../_shared/sideBySide.ts";

/** A hosted function is stopped after 150 s. */
const RUN_MS = 100_000;
/** By then, a run that had taken the file up has ended. */
const TRY_AGAIN = "3 minutes";
/** Enough for every format to be recognised, also one that is packed into a container. */
const START = { range: "bytes=0-65535" };

type NewFile = { file_id: string; bucket_id: string; name: string; type: string; permitted: boolean };

/** A bucket knows only what a file's sender calls it. Whatever turns out to be something else is removed. */
export const checkNewFiles = jobFunction({
  name: "check-new-files",
  async run({ admin, sql }) {
    async function check({ file_id, bucket_id, name, type, permitted }: NewFile) {
      const bucket = admin.storage.from(bucket_id);
      const signed = await bucket.createSignedUrl(name, 60);
      if (signed.error) throw signed.error;
      const reply = await fetch(signed.data.signedUrl, { headers: START });
      const isEmpty = reply.status === 416;
      if (!reply.ok && !isEmpty) throw new Error(`${bucket_id}/${name} answers ${reply.status}`);
      const start = isEmpty ? new Uint8Array() : new Uint8Array(await reply.arrayBuffer());
      const isSound = permitted && (await isOfType(type, start));
      const { error } = isSound ? { error: null } : await bucket.remove([name]);
      if (error) throw error;
      await sql`delete from private.unchecked_files where file_id = ${file_id}`;
    }

    // Whoever copies a file may call the copy something that the bucket takes from nobody.
    const take = (room: number) => sql<NewFile[]>`
      update private.unchecked_files as unchecked set tried_at = now()
      from storage.objects as file join storage.buckets as bucket on bucket.id = file.bucket_id,
        lower(split_part(coalesce(file.metadata ->> 'mimetype', ''), ';', 1)) as claimed
      where file.id = unchecked.file_id and file.id = any (array(
        select file_id from private.unchecked_files where tried_at is null or tried_at < now() - ${TRY_AGAIN}::interval
        order by tried_at nulls first limit ${room} for update skip locked))
      returning file_id, bucket_id, file.name, claimed as type, allowed_mime_types is null
        or claimed like any (select replace(allowed, '*', '%') from unnest(allowed_mime_types) as allowed) as permitted`;
    // Up to the deadline, since anyone may upload many small files to keep another from being checked.
    await sideBySide({ atOnce: 10, take, run: check, deadline: Date.now() + RUN_MS });
  },
});
