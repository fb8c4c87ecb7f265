import type { Files } from "./files.ts";
import type { StoredObject } from "./objects.ts";

/** Browsers show these with viewers of their own, which run none of the file's code and refuse a sandbox. */
const OPENS_IN_A_VIEWER = /^(application\/pdf|(audio|video)\/[\w.-]+)$/;

/** Answers with an object's content, or the requested range of it. */
export function download(files: Files, object: StoredObject, request: Request): Response {
  const { size, mimetype, cacheControl } = object.metadata;
  const headers = new Headers({
    "content-type": /^text\/html/i.test(mimetype) ? "text/plain; charset=utf-8" : mimetype,
    "cache-control": cacheControl,
    "accept-ranges": "bytes",
    "x-content-type-options": "nosniff",
    etag: `"${object.version}"`,
  });
  // An uploaded page or SVG must not run with the origin, and so the session, of the app.
  if (!OPENS_IN_A_VIEWER.test(mimetype)) headers.set("content-security-policy", "sandbox");

  const saveAs = new URL(request.url).searchParams.get("download");
  if (saveAs !== null) headers.set("content-disposition", attachment(saveAs));
  if (request.headers.get("if-none-match") === headers.get("etag")) {
    return new Response(null, { status: 304, headers });
  }

  const range = rangeOf(request.headers.get("range"), size);
  if (range && range.start > range.end) {
    return new Response(null, { status: 416, headers: { "content-range": `bytes */${size}` } });
  }
  if (range) headers.set("content-range", `bytes ${range.start}-${range.end}/${size}`);
  headers.set("content-length", String(range ? range.end - range.start + 1 : size));

  const body = request.method === "HEAD" ? null : webStream(files.read(object.version, range));
  return new Response(body, { status: range ? 206 : 200, headers });
}

/** Reads "bytes=2-5", "bytes=2-" and "bytes=-5". Any other form gets the whole file, as HTTP allows. */
function rangeOf(header: string | null, size: number) {
  const [, first, last] = /^bytes=(\d*)-(\d*)$/.exec(header ?? "") ?? [];
  if (first) return { start: Number(first), end: Math.min(last ? Number(last) : size, size - 1) };
  if (last) return { start: Math.max(size - Number(last), 0), end: size - 1 };
  return undefined;
}

function attachment(fileName: string) {
  if (!fileName) return "attachment";
  const encoded = encodeURIComponent(fileName).replace(/['()*]/g, (c) => `%${c.charCodeAt(0).toString(16)}`);
  return `attachment; filename*=UTF-8''${encoded}`;
}

/** Cancelling the stream, as a player does whenever it seeks, closes the file. */
function webStream(source: AsyncIterable<Uint8Array>) {
  const chunks = source[Symbol.asyncIterator]();
  return new ReadableStream<Uint8Array>({
    async pull(controller) {
      const next = await chunks.next();
      if (next.done) controller.close();
      else controller.enqueue(next.value);
    },
    async cancel() {
      await chunks.return?.();
    },
  });
}
