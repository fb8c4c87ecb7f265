import { noteArrival } from "@/core/intents/arrivals";
import { type IntentResult, intentResultSchema } from "@/core/intents/intentResult";
import { askDispatcher, type EntryPoint } from "./api";

/** Asks what the user wants. Null, also after any failure, means: answer in free conversation. */
export async function dispatchIntent(
  message: string,
  entryPoint: EntryPoint,
  sessionId: string | null = null,
  messageId?: string,
): Promise<IntentResult | null> {
  const { data, error } = await askDispatcher({ message, sessionId, messageId, entryPoint });
  if (error) {
    console.warn("[assistant/intents] the dispatch failed:", error);
    return null;
  }
  const result = intentResultSchema.safeParse(data).data;
  if (!result || result.intent === "unknown.fallback") return null;
  noteArrival(result);
  return result;
}
