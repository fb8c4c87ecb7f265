import { currentUserId } from "@/core/auth/session";
import { callApi } from "@/core/backend/callApi";
import { unwrap } from "@/core/backend/outcome";
import { performDeed } from "@/core/deeds/performDeed";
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

export async function createSession(plan: Plan) {
  const scheduling = {
    name: `${await currentUserId()}:meeting`,
    act: (plan: Plan, idempotency_key: string) =>
      unwrap(
        callApi("create-activity-session", {
          ...plan,
          session_mode: "discussion",
          host_translation_funded: plan.translation_enabled,
          idempotency_key,
        }),
      ),
  };
  return performDeed(scheduling, plan);
}
