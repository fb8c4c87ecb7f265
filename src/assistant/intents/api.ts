import { callApi } from "@/core/backend/callApi";

export type EntryPoint = "myai_chat_detail" | "avatar_chat" | "desktop_composer";

interface IntentDispatchRequest {
  message: string;
  /** The chat or the AI thread in which the text was typed. */
  sessionId: string | null;
  /** The text's row in that chat. */
  messageId?: string;
  entryPoint: EntryPoint;
}

export function askDispatcher(request: IntentDispatchRequest) {
  return callApi("myai-dispatch", request);
}
