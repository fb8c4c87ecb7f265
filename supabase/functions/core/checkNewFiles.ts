import { isOfType } from "../_shared/files/isOfType.ts";
import { jobFunction } from "../_shared/serverFunction.ts";
import { sideBySide, takeFrom } from "../_shared/sideBySide.ts";

const FILES_PER_RUN = 500;
/** A hosted function is stopped after 150 s. */
const RUN_MS = 100_000;
/** Enough for every format to be recognised. */
const START = { range: "bytes=0-4099" };

type NewFile = { file_id: string; bucket_id: string; name: string; type: string | null };

/** A bucket knows only what a file's sender calls it. Whatever turns out to be something else is removed. */
export const checkNewFiles = jobFunction({
  name: "check-new-files",
  async run({ admin, sql }) {
    async function check({ file_id, bucket_id, name, type }: NewFile) {
      const bucket = admin.storage.from(bucket_id);
      const signed = await bucket.createSignedUrl(name, 60);
      if (signed.error) throw signed.error;
      const reply = await fetch(signed.data.signedUrl, { headers: START });
      const isEmpty = reply.status === 416;
      if (!reply.ok && !isEmpty) throw new Error(`${bucket_id}/${name} answers ${reply.status}`);
      const start = isEmpty ? new Uint8Array() : new Uint8Array(await reply.arrayBuffer());
      const isSound = await isOfType(type?.split(";")[0] ?? "", start);
      const { error } = isSound ? { error: null } : await bucket.remove([name]);
      if (error) throw error;
      await sql`delete from private.unchecked_files where file_id = ${file_id}`;
    }

    const files = await sql<NewFile[]>`
      select file_id, bucket_id, name, metadata ->> 'mimetype' as type
      from private.unchecked_files join storage.objects on id = file_id
      order by updated_at limit ${FILES_PER_RUN}`;
    // One that fails is left for the next run.
    await sideBySide({ atOnce: 10, take: takeFrom(files), run: check, deadline: Date.now() + RUN_MS });
  },
});
