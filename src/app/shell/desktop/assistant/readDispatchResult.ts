import type { IntentResult } from "@/core/intents/intentResult";
import { isInAppPath } from "@/core/navigation/inAppPath";

const TEXT_FIELDS = ["reply", "message", "text", "summary", "answer"];

type DispatchAnswer = { kind: "reply"; text: string } | { kind: "route"; path: string };

/** What the desktop can make of an intent, having no cards. Null means: answer in free conversation. */
export function readDispatchResult(dispatched: IntentResult | null): DispatchAnswer | null {
  if (!dispatched?.intent) return null;
  const result = dispatched.result ?? {};
  for (const field of TEXT_FIELDS) {
    const text = result[field];
    if (typeof text === "string" && text) return { kind: "reply", text };
  }
  // A language model may have written the route.
  return dispatched.result_type === "jump_to_ui" && isInAppPath(result.route)
    ? { kind: "route", path: result.route }
    : null;
}
