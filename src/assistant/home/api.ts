import { queryOptions, skipToken } from "@tanstack/react-query";
import { callApi } from "@/core/backend/callApi";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { noteArrival } from "@/core/intents/arrivals";
import { deviceClock } from "../voiceChat/deviceClock";

const readPoints = () =>
  unwrap(supabase.rpc("my_circle_summary").select("activated_points, pending_points").single());

export const pointsQuery = (userId: string | undefined) =>
  queryOptions({ queryKey: ["home-points", userId], queryFn: userId ? readPoints : skipToken });

function readSubtitle() {
  return unwrap(
    supabase.from("app_config").select("zh:value_zh, en:value_en").eq("key", "my_ai_subtitle").maybeSingle(),
  );
}

export const subtitleQuery = queryOptions({ queryKey: ["my-ai-subtitle"], queryFn: readSubtitle });

/** The server stores its answer in the chat, as a card when it is a request; the question is there already. */
export function requestAnswer(chatId: string, message: string, language: "zh" | "en") {
  // The card can reach the chat before the reply reaches this device, so its id is chosen here.
  const dispatch_id = crypto.randomUUID();
  noteArrival({ dispatch_id });
  return callApi("ai-chat", {
    persona_key: "myai",
    message,
    conversation_id: chatId,
    burn: false,
    language,
    skip_persist_user: true,
    dispatch_id,
    ...deviceClock(),
  });
}
