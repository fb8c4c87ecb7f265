import { queryOptions } from "@tanstack/react-query";
import * as z from "zod/mini";
import { supabase } from "@/core/backend/client";
import { callMoneyAction } from "@/core/backend/moneyAction";
import { unwrap } from "@/core/backend/outcome";
import { groupIntoApps } from "./executableApps";
import { type GrantForm, grantRequestOf } from "./grantForm";

const grantSchema = z.looseObject({ id: z.string() });
const replySchema = z.object({ authorization: grantSchema, replaced: z.array(grantSchema) });

export type StoredGrant = z.infer<typeof grantSchema>;

export function createAuthorization(form: GrantForm, replaces: string | null) {
  return callMoneyAction("myai-create-authorization", grantRequestOf(form, replaces), replySchema);
}

function readExecutableIntents() {
  return unwrap(
    supabase.from("intent_registry").select("app_id, risk_level").eq("apps_hub_executable", true),
  );
}

/** The apps in which My AI can act. */
export const executableAppsQuery = queryOptions({
  queryKey: ["executable-intents"],
  queryFn: readExecutableIntents,
  select: groupIntoApps,
});
