import { noteArrival } from "@/core/intents/arrivals";
import { type IntentResult, intentResultSchema } from "@/core/intents/intentResult";
import { askDispatcher, type EntryPoint, type Place } from "./api";

/** Asks what the user wants. Null, also after any failure, means: answer in free conversation. */
export async function dispatchIntent(
  message: string,
  entryPoint: EntryPoint,
  place: Place = {},
): Promise<IntentResult | null> {
  const { data, error } = await askDispatcher({ ...place, message, entryPoint });
  if (error) {
    console.warn("[assistant/intents] the dispatch failed:", error);
    return null;
  }
  const result = intentResultSchema.safeParse(data).data;
  if (!result || result.intent === "unknown.fallback") return null;
  noteArrival(result);
  return result;
}
