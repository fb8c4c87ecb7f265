/*
 * Serves the edits over HTTP. A request passes the token check and the size limit, then waits for
 * a turn; its form is parsed against the route's schema, and the edit runs in a workshop of its
 * own. What an edit returns becomes the response body, and whatever is thrown on the way ends in
 * the one error handler. The turns are shared by all routes.
 */
import { availableParallelism } from "node:os";
import { type Context, Hono } from "hono";
import { bearerAuth } from "hono/bearer-auth";
import { bodyLimit } from "hono/body-limit";
import { HTTPException } from "hono/http-exception";
import pLimit from "p-limit";
import { z } from "zod";
import { CLIP_RATIOS } from "../supabase/functions/_shared/ports/media.ts";
import { Refusal } from "../supabase/functions/_shared/Refusal.ts";
import { join, makeClip, measure, mix, poster } from "./edits.ts";
import { MAX_SECONDS, tooLarge, Workshop } from "./Workshop.ts";

const MAX_REQUEST_BYTES = 300 * 1024 * 1024;
const MAX_CLIPS = 36;
/** The wait for a turn included, and a little less than a server function waits for the answer. */
const TIME_LIMIT_MS = 110_000;

const file = z.instanceof(Blob);
const mixSchema = z.object({ video: file, voice: file.optional(), music: file.optional() });
/**
 * A form with one clip yields a lone file and one with several an array; wrapping and flattening
 * makes both an array.
 */
const joinSchema = z.object({
  clips: z.preprocess((clips) => [clips].flat(), z.array(file).max(MAX_CLIPS)),
  music: file.optional(),
});
/**
 * Form fields arrive as text, so the number has to be coerced before its range is checked.
 */
const clipSchema = z.object({
  ratio: z.enum(CLIP_RATIOS),
  seconds: z.coerce.number().min(0.5).max(MAX_SECONDS),
  picture: file.optional(),
});
const posterSchema = z.object({ video: file });
const measureSchema = z.object({ kind: z.enum(["video", "sound"]), file });

/** Takes files as a multipart form and answers with the result. */
export function mediaRoutes({ secret, ffmpegPath }: { secret: string; ffmpegPath?: string }) {
  // Half the processors, but at least two: 8 give 4 turns, and 2 still give 2.
  const inTurn = pLimit(Math.max(2, Math.floor(availableParallelism() / 2)));

  const handle =
    <Input>(schema: z.ZodType<Input>, edit: (workshop: Workshop, input: Input) => Promise<Blob | string>) =>
    (c: Context) => {
      // Created outside the turn, so the clock already runs while the request queues.
      const signal = AbortSignal.timeout(TIME_LIMIT_MS);
      return inTurn(async () => {
        // Read within the turn, so waiting requests do not yet hold their parsed files in memory.
        const input = schema.safeParse(await c.req.parseBody({ all: true }));
        if (!input.success) throw new Refusal("VALIDATION_ERROR", z.prettifyError(input.error));
        // The folder is removed when this block ends, even after an error. The answer survives, as
        // render has read it into memory.
        await using workshop = await Workshop.open({ program: ffmpegPath, signal });
        return new Response(await edit(workshop, input.data));
      });
    };

  return new Hono()
    .use(bearerAuth({ token: secret }))
    .use(bodyLimit({ maxSize: MAX_REQUEST_BYTES, onError: () => tooLarge().toResponse() }))
    .post("/mix", handle(mixSchema, mix))
    .post("/join", handle(joinSchema, join))
    .post("/clip", handle(clipSchema, makeClip))
    .post("/poster", handle(posterSchema, poster))
    .post("/measure", handle(measureSchema, measure))
    .onError((error) => {
      // Expected refusals keep their own answer; other errors are logged, and the caller learns no
      // details.
      if (error instanceof Refusal) return error.toResponse();
      if (error instanceof HTTPException) return error.getResponse();
      console.error("[media] the work failed:", error);
      return new Refusal("INTERNAL_ERROR", "The media could not be made.").toResponse();
    });
}
