import * as z from "zod/mini";
import { callApi } from "@/core/backend/callApi";
import { unwrap } from "@/core/backend/outcome";
import type { ActivitySession } from "../session/session";

type Plan = Pick<
  ActivitySession,
  | "title"
  | "scheduled_at"
  | "session_type"
  | "max_audience"
  | "scheduled_duration_min"
  | "translation_enabled"
>;

const created = z.object({ session_id: z.string() });

export function createSession(plan: Plan) {
  const body = { ...plan, session_mode: "discussion", host_translation_funded: plan.translation_enabled };
  return unwrap(callApi("create-activity-session", body, { schema: created }));
}
