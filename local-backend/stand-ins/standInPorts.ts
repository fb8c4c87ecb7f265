import type { Sql } from "postgres";
import type { Ports } from "../../supabase/functions/_shared/ports/ports.ts";
import { languageModelStandIn } from "./languageModel.ts";
import { record } from "./records.ts";
import { translationStandIn } from "./translation.ts";

/** Only the local host hands these in, so a deployment can never pay, verify or sign in through one. */
export function standInPorts({ sql }: { sql: Sql; url: string }): Ports {
  return {
    mail: { send: (mail) => record(sql, "mail", mail) },
    sms: { isStandIn: true, send: (message) => record(sql, "sms", message) },
    languageModel: languageModelStandIn(sql),
    translation: translationStandIn(sql),
  };
}
