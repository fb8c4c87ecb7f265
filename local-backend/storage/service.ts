/*
 * Maps storage requests onto rows of `storage.objects` and file versions on disk. A request's path
 * becomes an address, the caller's claims decide which row can be found, and that row's `version`
 * tells `files` what to stream, copy or remove. Failures are thrown and become responses in the
 * one `onError` handler. Hono tries routes in the order of registration, so paths such as sign,
 * copy and info must stand before the general bucket-and-name routes, and the catch-all must stay
 * last.
 */
import { join } from "node:path";
import { Hono } from "hono";
import { z } from "zod";
import type { HostContext, Service } from "../context.ts";
import { asCaller } from "../database/asCaller.ts";
import { download } from "./download.ts";
import { errorResponse, objectNotFound, StorageError } from "./errors.ts";
import { openFiles } from "./files.ts";
import { type Address, addressOf, deleteObjects, findBucket, findObject, saveObject } from "./objects.ts";
import { upload } from "./upload.ts";

/**
 * Strict, so a body with a key besides `expiresIn` is refused. The other two schemas drop the keys
 * they do not know.
 */
const signRequest = z.strictObject({ expiresIn: z.int().positive() });
const copyRequest = z.object({
  bucketId: z.string(),
  sourceKey: z.string(),
  destinationBucket: z.string().optional(),
  destinationKey: z.string(),
});
const removeRequest = z.object({ prefixes: z.array(z.string()) });

/** Files in buckets, under the row rules of `storage.objects`. */
export async function startStorage({ sql, tokens, dataDir }: HostContext): Promise<Service> {
  const files = await openFiles(join(dataDir, "storage"));

  // Throws rather than returning nothing, so a route that awaits it can use the claims without a
  // check.
  async function callerOf(request: Request) {
    const claims = await tokens.callerOf(request);
    if (!claims) throw new StorageError(401, "The token is invalid or has expired");
    return claims;
  }

  // A bucket that does not exist counts as not public.
  const isPublic = async ({ bucket }: Address) => (await findBucket(sql, bucket))?.public ?? false;

  async function findAsCaller(request: Request, address: Address) {
    return asCaller(sql, await callerOf(request), (tx) => findObject(tx, address));
  }

  /** Anybody may read in a public bucket; elsewhere the row rules decide. */
  async function findReadable(request: Request, address: Address) {
    return (await isPublic(address)) ? findObject(sql, address) : findAsCaller(request, address);
  }

  const notSupported = new StorageError(400, "This storage operation is not supported");
  const unsupported = () => errorResponse(notSupported);

  const routes = new Hono()
    .get("/object/public/:bucket/:name{.+}", async (c) => {
      const address = addressOf(c.req.param());
      // A private bucket and a missing one get the same answer here, so the reply does not tell
      // them apart.
      if (!(await isPublic(address))) throw objectNotFound();
      return download(files, await findObject(sql, address), c.req.raw);
    })
    .post("/object/sign/:bucket/:name{.+}", async (c) => {
      // The row rules are asked once, at signing. Opening the signed address later looks the
      // object up without a caller.
      const { bucket_id, name } = await findAsCaller(c.req.raw, addressOf(c.req.param()));
      const { expiresIn } = signRequest.parse(await c.req.json());
      // The token opens this one object; anywhere else it is worth no more than the public key.
      const token = await tokens.sign({ role: "anon", object: `${bucket_id}/${name}` }, expiresIn);
      return c.json({ signedURL: `/object/sign/${bucket_id}/${name}?token=${token}` });
    })
    .get("/object/sign/:bucket/:name{.+}", async (c) => {
      const address = addressOf(c.req.param());
      const claims = await tokens.verify(c.req.query("token") ?? "");
      // Without claims, or with a token that names no object, the left side is undefined and
      // equals no path. Both therefore end in the same 400 as a token for another object.
      if (claims?.object !== `${address.bucket}/${address.name}`) {
        throw new StorageError(400, "The signed address is invalid or has expired");
      }
      return download(files, await findObject(sql, address), c.req.raw);
    })
    .post("/object/copy", async (c) => {
      const { bucketId, sourceKey, destinationBucket, destinationKey } = copyRequest.parse(
        await c.req.json(),
      );
      const source = await findAsCaller(c.req.raw, { bucket: bucketId, name: sourceKey });
      // Comes before the file is copied, so a destination that `addressOf` refuses leaves no file
      // behind.
      const copy = addressOf({ bucket: destinationBucket ?? bucketId, name: destinationKey });
      const version = await files.copy(source.version);
      const content = { version, metadata: source.metadata, userMetadata: source.user_metadata };
      await saveObject(sql, await callerOf(c.req.raw), copy, { ...content, overwrite: false }).catch(
        async (error: unknown) => {
          // The copied file has no row when saving fails, so it is removed before the error goes
          // on.
          await files.remove(version);
          throw error;
        },
      );
      return c.json({ Key: `${copy.bucket}/${copy.name}` });
    })
    // The app has no use for it. But it asks the row rules first, like the hosted service, and undoes what it tried.
    .post("/object/upload/sign/:bucket/:name{.+}", async (c) => {
      const { bucket, name } = addressOf(c.req.param());
      return asCaller(sql, await callerOf(c.req.raw), async (tx) => {
        // The last argument, true, limits the setting to this transaction.
        await tx`select set_config('storage.operation', 'storage.object.sign_upload_url', true)`;
        await tx`insert into storage.objects (bucket_id, name) values (${bucket}, ${name})`;
        // Reached only if the insert was allowed. A refusal by the row rules is thrown first and
        // is what the caller sees.
        throw notSupported;
      });
    })
    .get("/object/info/:bucket/:name{.+}", async (c) => {
      // The stored `metadata` holds size, type and cache control, which are lifted to the top
      // level. The `metadata` of the response is the uploader's own, from `user_metadata`.
      const { metadata, user_metadata, ...object } = await findReadable(c.req.raw, addressOf(c.req.param()));
      const { size, mimetype: content_type, cacheControl: cache_control } = metadata;
      const { id, version, bucket_id, name, created_at, updated_at: last_modified } = object;
      const identity = { id, version, bucket_id, name, created_at, last_modified };
      return c.json({ ...identity, size, content_type, cache_control, metadata: user_metadata });
    })
    .on("POST", ["/object/list/*", "/object/list-v2/*", "/object/sign/*", "/object/upload/*"], unsupported)
    .get("/object/:bucket/:name{.+}", async (c) =>
      download(files, await findReadable(c.req.raw, addressOf(c.req.param())), c.req.raw),
    )
    .on(["POST", "PUT"], "/object/:bucket/:name{.+}", async (c) =>
      c.json(await upload(sql, files, await callerOf(c.req.raw), addressOf(c.req.param()), c.req.raw)),
    )
    .delete("/object/:bucket", async (c) => {
      const claims = await callerOf(c.req.raw);
      const { prefixes } = removeRequest.parse(await c.req.json());
      const removed = await deleteObjects(sql, claims, c.req.param("bucket"), prefixes);
      // Rows go first, and only the files of rows that were really deleted follow. A row without a
      // version has no file to remove.
      await Promise.all(removed.map(({ version }) => version && files.remove(version)));
      return c.json(removed);
    })
    .all("*", unsupported)
    .onError(errorResponse);

  return { routes };
}
