import { randomUUID } from "node:crypto";
import { createReadStream, createWriteStream } from "node:fs";
import { copyFile, mkdir, rm } from "node:fs/promises";
import { basename, join } from "node:path";
import type { Readable } from "node:stream";
import { pipeline } from "node:stream/promises";
import { StorageError } from "./errors.ts";

/** With the default of 64 kB, a large upload waits thousands of times for its turn on a busy host. */
export const BUFFER_BYTES = 4 * 1024 * 1024;

export type Files = Awaited<ReturnType<typeof openFiles>>;

/** The contents of objects. A file is named by a random version, so no object's name ever becomes a path. */
export async function openFiles(folder: string) {
  await mkdir(folder, { recursive: true });
  const pathOf = (version: string) => join(folder, basename(version));
  const remove = (version: string) => rm(pathOf(version), { force: true });

  async function write(content: Readable, maxBytes: number) {
    const version = randomUUID();
    let size = 0;
    // The excess is read and dropped: a client that is cut off mid-upload sees a network error, not the reason.
    async function* upToLimit(chunks: AsyncIterable<Buffer>) {
      try {
        for await (const chunk of chunks) {
          size += chunk.length;
          if (size <= maxBytes) yield chunk;
        }
      } catch {
        throw new StorageError(400, "The upload was cut short");
      }
    }
    try {
      await pipeline(upToLimit(content), createWriteStream(pathOf(version), { highWaterMark: BUFFER_BYTES }));
      if (size > maxBytes) throw new StorageError(413, "The object exceeded the maximum allowed size");
      return { version, size };
    } catch (error) {
      await remove(version);
      throw error;
    }
  }

  async function copy(version: string) {
    const copied = randomUUID();
    await copyFile(pathOf(version), pathOf(copied));
    return copied;
  }

  return {
    write,
    copy,
    remove,
    read: (version: string, range?: { start: number; end: number }) =>
      createReadStream(pathOf(version), range),
  };
}
