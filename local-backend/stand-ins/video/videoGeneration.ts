import { readFile } from "node:fs/promises";
import { setTimeout as sleep } from "node:timers/promises";
import type { Sql } from "postgres";
import type { VideoGenerationPort } from "../../../supabase/functions/_shared/ports/videoGeneration.ts";
import { record } from "../records.ts";

/** Long enough to see that the work goes on in the background. */
const WORKING_MS = 1000;

const sample = async (name: string, type: string) =>
  new Blob([await readFile(new URL(name, import.meta.url))], { type });

/** Gives one fixed clip, which says that it is a stand-in. A prompt that holds "[fail]" fails. */
export function videoGenerationStandIn(sql: Sql): VideoGenerationPort {
  return {
    async generate(request) {
      await record(sql, "videoGeneration", request);
      await sleep(WORKING_MS);
      if (request.prompt.includes("[fail]")) throw new Error("The video stand-in was asked to fail.");
      return {
        video: await sample("clip.mp4", "video/mp4"),
        thumbnail: await sample("poster.jpg", "image/jpeg"),
      };
    },
  };
}
