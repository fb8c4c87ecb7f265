import { queryOptions } from "@tanstack/react-query";
import * as z from "zod/mini";
import { supabase } from "@/core/backend/client";
import { failureCode } from "@/core/backend/failureCode";
import { unwrap } from "@/core/backend/outcome";
import { readAllRows } from "@/core/backend/rows";
import { optionalText } from "@/platform/text/optionalText";
import { ALERT_STATUSES, type AlertStatus } from "./triage";

const metadataSchema = z.object({
  severity: optionalText,
  llm_analysis: z.optional(z.unknown()),
  notion_url: optionalText,
  alert_status: z.catch(z.enum(ALERT_STATUSES), "new"),
  commit_hash: optionalText,
});

async function readAlerts() {
  try {
    const alerts = await readAllRows(() => supabase.rpc("list_feedback_alerts"));
    return alerts.map(({ metadata, ...message }) => ({ ...message, ...metadataSchema.parse(metadata) }));
  } catch (error) {
    if (failureCode(error) === "not_platform_owner") return null;
    throw error;
  }
}

export type FeedbackAlert = NonNullable<Awaited<ReturnType<typeof readAlerts>>>[number];

/** Null for anyone but the platform's owner. */
export const alertsQuery = queryOptions({ queryKey: ["feedback-alerts"], queryFn: readAlerts, gcTime: 0 });

export const setAlertStatus = (id: string, status: AlertStatus, commitHash?: string) =>
  unwrap(supabase.rpc("set_alert_status", { p_alert_id: id, p_status: status, p_commit_hash: commitHash }));
