import type { Sql } from "postgres";
import type { MediaPort } from "../../../supabase/functions/_shared/ports/media.ts";
import { VendorRefusal } from "../../../supabase/functions/_shared/ports/VendorRefusal.ts";
import type {
  ClipRequest,
  VideoGenerationPort,
} from "../../../supabase/functions/_shared/ports/videoGeneration.ts";
import { Refusal } from "../../../supabase/functions/_shared/Refusal.ts";
import { record } from "../records.ts";
import { sceneClip } from "./sceneClip.ts";

/**
 * Gives a clip of the asked ratio and length at the second poll. A prompt that holds "[fail]" fails then, one
 * with "[stall]" never ends, one with "[no credit]" is refused, and one with "[busy]" at the first try. One with
 * "[no answer]" is never answered. The first clip for one with "[spoilt]" cannot be played, and for one with
 * "[all spoilt]" none can.
 */
export function videoGenerationStandIn(sql: Sql, media: MediaPort): VideoGenerationPort {
  return {
    async start(request) {
      await record(sql, "videoGeneration", request);
      if (request.prompt.includes("[no credit]")) throw new Refusal("INSUFFICIENT_CREDIT");
      if (request.prompt.includes("[no answer]")) throw new Refusal("UPSTREAM_ERROR");
      const { count } = await sql`
        select from stand_ins.records where port = 'videoGeneration' and request ->> 'prompt' = ${request.prompt}`;
      if (request.prompt.includes("[busy]") && count === 1) throw new VendorRefusal("UPSTREAM_ERROR");
      const [{ id }] = await sql<[{ id: string }]>`
        insert into stand_ins.predictions (request) values (${sql.json(request)}) returning id`;
      return id;
    },
    async poll(id) {
      const [work] = await sql<{ request: ClipRequest; polls: number }[]>`
        update stand_ins.predictions set polls = polls + 1 where id = ${id} returning request, polls`;
      if (!work) return { status: "failed" };
      const { prompt, ratio, seconds } = work.request;
      if (work.polls === 1 || prompt.includes("[stall]")) return { status: "processing" };
      if (prompt.includes("[fail]")) return { status: "failed" };
      const { count } = await sql`select from stand_ins.predictions where request ->> 'prompt' = ${prompt}`;
      if (prompt.includes("[all spoilt]") || (prompt.includes("[spoilt]") && count === 1))
        return { status: "succeeded", video: new Blob(["no video"]) };
      return { status: "succeeded", video: await sceneClip(media, id, ratio, seconds) };
    },
    async cancel(id) {
      await sql`delete from stand_ins.predictions where id = ${id}`;
    },
  };
}
