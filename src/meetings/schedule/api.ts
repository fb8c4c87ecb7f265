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

export const createSession = (plan: Plan) =>
  unwrap(
    callApi("create-activity-session", {
      ...plan,
      session_mode: "discussion",
      host_translation_funded: plan.translation_enabled,
    }),
  );
