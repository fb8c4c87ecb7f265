/*
 * Receives one file, as a bare body or inside a form, and stores it under a new version before the
 * row is saved. `openBody` brings both kinds of request to one shape whose content is still
 * streaming, so type and bucket are checked before anything is written. The order protects
 * existing data: write the new file, save the row, then remove the file it replaced.
 */
import { Readable } from "node:stream";
import { finished, pipeline } from "node:stream/promises";
import { Busboy } from "@fastify/busboy";
import type { Sql } from "postgres";
import type { Claims } from "../tokens.ts";
import { StorageError } from "./errors.ts";
import { BUFFER_BYTES, type Files } from "./files.ts";
import { type Address, type Bucket, findBucket, saveObject } from "./objects.ts";

/**
 * Both the limit of a bucket that sets none and the ceiling for one that sets more.
 */
const MAX_BYTES = 200 * 1024 * 1024;

type Incoming = { content: Readable; type: string; cacheControl: string; userMetadata: string | undefined };

/** Streams a request's file to disk, then records it. A refused upload leaves nothing behind. */
export async function upload(sql: Sql, files: Files, claims: Claims, address: Address, request: Request) {
  const bucket = await findBucket(sql, address.bucket);
  const incoming = await openBody(request);
  const refusal = bucket ? refuseType(bucket, incoming.type) : new StorageError(404, "Bucket not found");
  if (refusal) {
    // The rest of the body is read and dropped first, so the client can finish sending before it
    // gets the refusal.
    await finished(incoming.content.resume());
    throw refusal;
  }

  const limit = Math.min(bucket?.file_size_limit ?? MAX_BYTES, MAX_BYTES);
  const { version, size } = await files.write(incoming.content, limit);
  const saved = await record().catch(async (error: unknown) => {
    await files.remove(version);
    throw error;
  });
  // Only now does no row point to the old file. Removing it earlier would lose it if saving
  // failed.
  if (saved.replacedVersion) await files.remove(saved.replacedVersion);
  return { Id: saved.id, Key: `${address.bucket}/${address.name}` };

  // Being async, it turns a `JSON.parse` error from malformed metadata into a rejection, so the
  // caller's `catch` removes the written file in that case too.
  async function record() {
    return saveObject(sql, claims, address, {
      version,
      metadata: { size, mimetype: incoming.type, cacheControl: incoming.cacheControl },
      userMetadata: JSON.parse(incoming.userMetadata ?? "{}"),
      overwrite: request.method === "PUT" || request.headers.get("x-upsert") === "true",
    });
  }
}

/** Like the hosted service, it reads a type only up to its second slash, and knows no "text/plain;charset=utf-8". */
function refuseType({ allowed_mime_types: allowed }: Bucket, type: string) {
  const [family, kind] = type.split("/");
  const isAllowed =
    !allowed?.length || allowed.includes(`${family}/${kind}`) || allowed.includes(`${family}/*`);
  // A type without a slash has no kind and is refused even where the bucket allows everything.
  return kind && isAllowed ? null : new StorageError(415, `mime type ${type} is not supported`);
}

/** The client sends a Blob as a form, with the file last, and anything else as the bare body. */
async function openBody({ headers, body }: Request): Promise<Incoming> {
  // A request without a body becomes an empty stream.
  const content = Readable.from(body ?? [], { objectMode: false, highWaterMark: BUFFER_BYTES });
  const type = headers.get("content-type") ?? "application/octet-stream";
  if (!type.startsWith("multipart/form-data")) {
    const metadata = headers.get("x-metadata");
    return {
      content,
      type,
      cacheControl: headers.get("cache-control") ?? "no-cache",
      userMetadata: metadata ? Buffer.from(metadata, "base64").toString() : undefined,
    };
  }

  // Resolves when the file part begins, while its bytes are still arriving. Fields sent after the
  // file are therefore not seen.
  return new Promise<Incoming>((resolve, reject) => {
    const fields = new Map<string, string>();
    const form = new Busboy({
      headers: { "content-type": type },
      limits: { files: 1, fields: 10 },
      highWaterMark: BUFFER_BYTES,
      fileHwm: BUFFER_BYTES,
    });
    let file: Readable | undefined;
    form.on("field", (name, value) => fields.set(name, value));
    form.on("file", (_field, stream, _fileName, _encoding, fileType) => {
      // Whoever reads the stream learns of its failure, which may come before they have begun.
      file = stream.on("error", () => {});
      // "3600" becomes `max-age=3600`; a missing or unreadable number gives NaN and so "no-cache".
      const seconds = Number.parseInt(fields.get("cacheControl") ?? "", 10);
      resolve({
        content: stream,
        type: fileType,
        cacheControl: Number.isNaN(seconds) ? "no-cache" : `max-age=${seconds}`,
        userMetadata: fields.get("metadata"),
      });
    });
    // A form that ends without a file rejects; after a file the promise is already settled and
    // `reject` does nothing. If the form breaks once the file has begun, destroying the stream
    // passes the error to whoever reads it.
    pipeline(content, form).then(reject, (error: Error) => (file ? file.destroy(error) : reject(error)));
  }).catch(() => {
    throw new StorageError(400, "The form holds no file");
  });
}
