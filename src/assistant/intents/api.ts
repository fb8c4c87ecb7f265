import { callApi } from "@/core/backend/callApi";
import type { IntentResult } from "@/core/intents/intentResult";

export type EntryPoint = "myai_chat_detail" | "avatar_chat" | "desktop_composer";

/** Where a text was typed, and what it may refer to there. */
export interface Place {
  /** The chat or the AI thread in which the text was typed. */
  sessionId?: string | null;
  /** The text's row in that chat. */
  messageId?: string;
  /** Where no chat holds it: the result of the request to which the text may belong. */
  last?: IntentResult;
}

interface IntentDispatchRequest extends Place {
  message: string;
  entryPoint: EntryPoint;
}

export function askDispatcher(request: IntentDispatchRequest) {
  return callApi("myai-dispatch", request);
}
