import type { Sql, TransactionSql } from "postgres";
import { asCaller } from "../database/asCaller.ts";
import type { Claims } from "../tokens.ts";
import { objectNotFound, StorageError } from "./errors.ts";

export type Address = { bucket: string; name: string };

export type Bucket = { public: boolean; file_size_limit: number | null; allowed_mime_types: string[] | null };

export type Content = { version: string; metadata: { size: number; mimetype: string; cacheControl: string } };

export type StoredObject = Content & {
  id: string;
  bucket_id: string;
  name: string;
  user_metadata: unknown;
  created_at: Date;
  updated_at: Date;
};

/** The characters that a hosted project accepts in a name. */
const NAME_SEGMENT = /^[\w!.*'() &$@=;:+,?-]+$/;

export function addressOf({ bucket, name }: Address): Address {
  const isSound = (segment: string) => NAME_SEGMENT.test(segment) && segment !== "." && segment !== "..";
  if (name.length > 1024 || !isSound(bucket) || !name.split("/").every(isSound)) {
    throw new StorageError(400, `Invalid key: ${name}`);
  }
  return { bucket, name };
}

export async function findBucket(sql: Sql, id: string): Promise<Bucket | undefined> {
  const [bucket] = await sql<Bucket[]>`
    select public, file_size_limit::float8, allowed_mime_types from storage.buckets where id = ${id}`;
  return bucket;
}

/** Finds an object with the rights of the given connection. */
export async function findObject(
  sql: Sql | TransactionSql,
  { bucket, name }: Address,
): Promise<StoredObject> {
  const [object] = await sql<StoredObject[]>`
    select * from storage.objects where bucket_id = ${bucket} and name = ${name} and version is not null`;
  if (!object) throw objectNotFound();
  return object;
}

/** Records an upload under the caller's row rules, and tells which version it replaced. */
export function saveObject(
  sql: Sql,
  claims: Claims,
  { bucket, name }: Address,
  upload: Content & { userMetadata: unknown; overwrite: boolean },
) {
  return asCaller(sql, claims, async (tx) => {
    // Two uploads of one name take turns, so that each knows the file that it makes obsolete.
    await tx`select pg_advisory_xact_lock(hashtext(${bucket}), hashtext(${name}))`;
    const [existing] = upload.overwrite
      ? await tx<{ id: string; version: string | null }[]>`
          select id, version from storage.objects where bucket_id = ${bucket} and name = ${name}`
      : [];

    // The id is made here because returning it would ask for the right to read.
    const id = existing?.id ?? crypto.randomUUID();
    const owner = claims.sub ?? null;
    const replace = tx`
      on conflict (bucket_id, name) do update
      set owner = excluded.owner, owner_id = excluded.owner_id, version = excluded.version,
        metadata = excluded.metadata, user_metadata = excluded.user_metadata, updated_at = now()`;
    await tx`
      insert into storage.objects (id, bucket_id, name, owner, owner_id, version, metadata, user_metadata)
      values (
        ${id}, ${bucket}, ${name}, ${owner}, ${owner}, ${upload.version},
        ${JSON.stringify(upload.metadata)}::text::jsonb, ${JSON.stringify(upload.userMetadata)}::text::jsonb
      )
      ${upload.overwrite ? replace : tx``}`;
    return { id, replacedVersion: existing?.version };
  });
}

/** Deletes those of the objects that the caller may delete, and returns them. */
export function deleteObjects(sql: Sql, claims: Claims, bucket: string, names: string[]) {
  return asCaller(
    sql,
    claims,
    (tx) => tx<StoredObject[]>`
      delete from storage.objects where bucket_id = ${bucket} and name = any (${names}::text[]) returning *`,
  );
}
