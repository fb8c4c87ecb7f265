import { randomUUID } from "node:crypto";
import type { Sql } from "postgres";
import type { VoiceClonePort } from "../../supabase/functions/_shared/ports/voiceClone.ts";
import { Refusal } from "../../supabase/functions/_shared/Refusal.ts";
import { record } from "./records.ts";

/** Gives every sample a new voice id, in which the speech stand-in hums as in any other. */
export function voiceCloneStandIn(sql: Sql): VoiceClonePort {
  return {
    async clone({ name, sample }) {
      const voiceId = `stand-in-${randomUUID()}`;
      await record(sql, "voiceClone", { name, voiceId, type: sample.type, bytes: sample.size });
      return voiceId;
    },
    async forget(name) {
      if (name.includes("[fail]")) throw new Refusal("UPSTREAM_ERROR", "The stand-in was told to fail.");
      await record(sql, "voiceClone", { forgotten: name });
    },
  };
}
