import { serverNow, serverTime } from "@/core/async/serverClock";
import { supabase } from "@/core/backend/client";
import type { TaskScope } from "../tasks/api";

export const UPLOAD_WINDOW_MS = 30 * 60 * 1000;
const MESSAGES_READ = 10;
/** Whatever is no picture stands in the chat as a text of its own form. */
const IS_DOCUMENT = `and(content_type.eq.text,content.like.📎*)`;

/** The files that the user has lately put into the chat, newest first. A clip that was made for them is none. */
export function readRecentUploads({ chatId, userId }: TaskScope) {
  return supabase
    .from("chat_messages")
    .select("content, content_type, media_url, created_at")
    .eq("conversation_id", chatId)
    .eq("sender_id", userId)
    .or(`content_type.in.(image,voice,file,video,audio),${IS_DOCUMENT}`)
    .or("content_type.neq.video,metadata->>source.is.null")
    .gte("created_at", serverTime(serverNow() - UPLOAD_WINDOW_MS))
    .order("created_at", { ascending: false })
    .limit(MESSAGES_READ);
}
