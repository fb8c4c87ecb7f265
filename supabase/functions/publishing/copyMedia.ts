import { z } from "zod";
import { isOwnPublicFile, storageFailure } from "../_shared/files/publicFiles.ts";
import { Refusal } from "../_shared/Refusal.ts";
import { userFunction } from "../_shared/serverFunction.ts";
import { MADE_FILES_BUCKET, madeFile } from "./madeFile.ts";

/**
 * Gives a copy of a stored file for a post or for a message to someone, which takes it along when it is deleted. The chat
 * in which My AI made the original keeps that.
 */
export const copyMedia = userFunction({
  name: "copy-media",
  input: z.object({
    url: z.url().max(2000),
    /** Where it is sent to. Each chat gets a copy of its own, and so do the posts. */
    chat_id: z.guid().optional(),
  }),
  rateLimit: { calls: 60, seconds: 3600 },
  async handle({ input: { url: original, chat_id }, user, sql, admin, url }) {
    const address = new URL(original);
    if (!isOwnPublicFile(address, { url })) throw new Refusal("FORBIDDEN");
    const [, bucket = "", name = ""] = /public\/(.*?)\/(.*)/.exec(decodeURI(address.pathname)) ?? [];
    // The storage's own administrator copies it, who would reach private files too.
    const [file] = await sql<{ owner: string | null }[]>`
      select private.owner_of_file(bucket_id, file.name) as owner
      from storage.objects as file join storage.buckets as bucket on bucket.id = bucket_id
      where public and bucket_id = ${bucket} and file.name = ${name}`;
    if (!file) throw new Refusal("NOT_FOUND");
    // Another user's file is shown for as long as they keep it.
    if (file.owner && file.owner !== user.id) return { url: original };

    async function store(path: string) {
      const copied = await admin.storage
        .from(bucket)
        .copy(name, path, { destinationBucket: MADE_FILES_BUCKET });
      if (copied.error) throw storageFailure(copied.error);
    }
    const extension = /\.(\w{1,8})$/.exec(name)?.[1] ?? "bin";
    return {
      url: await madeFile({ admin, sql, user }, { from: [original, chat_id], original, extension, store }),
    };
  },
});
