import { callApi } from "@/core/backend/callApi";
import { noteArrival } from "./arrivals";
import { type IntentResult, intentResultSchema } from "./intentResult";

export type EntryPoint = "myai_chat_detail" | "avatar_chat" | "desktop_composer";

interface IntentDispatchRequest {
  message: string;
  /** The chat or the AI thread in which the text was typed. */
  sessionId: string | null;
  entryPoint: EntryPoint;
}

/** Asks what the user wants. Null, also after any failure, means: answer in free conversation. */
export async function dispatchIntent(
  message: string,
  entryPoint: EntryPoint,
  sessionId: string | null = null,
): Promise<IntentResult | null> {
  const request: IntentDispatchRequest = { message, sessionId, entryPoint };
  const { data, error } = await callApi("myai-dispatch", request);
  if (error) {
    console.warn("[dispatchIntent] invoke error:", error);
    return null;
  }
  const result = intentResultSchema.safeParse(data).data;
  if (!result || result.intent === "unknown.fallback") return null;
  noteArrival(result);
  return result;
}
