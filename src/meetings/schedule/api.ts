/*
 * Sends a planned session to the backend as a deed. The plan's fields go out as they are, joined
 * by a fixed discussion mode and the deed's idempotency key.
 */
import { callApi } from "@/core/backend/callApi";
import { unwrap } from "@/core/backend/outcome";
import { defineDeed } from "@/core/deeds/defineDeed";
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

/**
 * The host's funding of translation isn't a separate choice: it follows translation_enabled.
 */
const newMeeting = defineDeed("meeting", () => ({
  act: (plan: Plan, idempotency_key) =>
    unwrap(
      callApi("create-activity-session", {
        ...plan,
        session_mode: "discussion",
        host_translation_funded: plan.translation_enabled,
        idempotency_key,
      }),
    ),
}));

export const createSession = (plan: Plan) => performDeed(newMeeting(), plan);
