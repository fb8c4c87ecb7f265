import { callApi } from "@/core/backend/callApi";
import { noteArrival } from "./arrivals";
import { type IntentResult, intentResultSchema } from "./intentResult";

type EntryPoint = "myai_chat_detail" | "avatar_chat" | "desktop_composer";

/** Asks what the user wants. Null, also after any failure, means: answer in free conversation. */
export async function dispatchIntent(
  message: string,
  entryPoint: EntryPoint,
  sessionId: string | null = null,
): Promise<IntentResult | null> {
  if (!message.trim()) return null;
  const { data, error } = await callApi("myai-dispatch", { message, sessionId, entryPoint });
  if (error) {
    console.warn("[dispatchIntent] invoke error:", error);
    return null;
  }
  const result = intentResultSchema.safeParse(data).data;
  if (!result || result.intent === "unknown.fallback") return null;
  noteArrival(result);
  return result;
}
