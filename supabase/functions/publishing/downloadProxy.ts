/*
 * Serves a download in one of two ways. A file of the app's own public storage is answered with a
 * redirect, so its bytes don't pass through here; anything else is fetched, checked for its type
 * and passed on with download headers.
 */
import { z } from "zod";
import { fetchMedia } from "../_shared/files/fetchMedia.ts";
import { isOwnPublicFile } from "../_shared/files/publicFiles.ts";
import { Refusal } from "../_shared/Refusal.ts";
import { publicFunction } from "../_shared/serverFunction.ts";

const MOST_BYTES = 100 * 1024 * 1024;
/** Not SVG, which can hold a script. */
const MEDIA_TYPE = /^(video|audio|image)\/(?!svg)/i;

/** Hands a file over as a download. Anyone may call it, so it reaches only media that is public anyway. */
export const downloadProxy = publicFunction({
  name: "download-proxy",
  whileHeld: "Only reads.",
  format: "query",
  input: z.object({ url: z.url(), filename: z.string().max(200).default("") }),
  rateLimit: { calls: 120, seconds: 60 },
  async handle({ input, ...context }) {
    const file = new URL(input.url);
    // A run of other characters becomes one underscore: my "clip"?.mp4 turns into my _clip_.mp4.
    // Lone surrogates go too, on which encodeURIComponent below would throw.
    const filename = input.filename.replace(/[^\p{L}\p{N} ._-]+/gu, "_");
    if (isOwnPublicFile(file, context)) {
      file.searchParams.set("download", filename);
      return new Response(null, { status: 302, headers: { location: file.href } });
    }

    const download = await fetchMedia(file.href, context, MOST_BYTES);
    // A missing content type counts as no match and is refused.
    if (!MEDIA_TYPE.test(download.headers.get("content-type") ?? "")) {
      // The body is still unread here, so it is cancelled to release the connection.
      await download.body?.cancel();
      throw new Refusal("FORBIDDEN", "Only video, audio and pictures can be downloaded.");
    }
    download.headers.set(
      "content-disposition",
      `attachment; filename*=UTF-8''${encodeURIComponent(filename)}`,
    );
    download.headers.set("x-content-type-options", "nosniff");
    return download;
  },
});
