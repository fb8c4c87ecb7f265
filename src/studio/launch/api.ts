import { serverNow, serverTime } from "@/core/async/serverClock";
import { supabase } from "@/core/backend/client";
import type { TaskScope } from "../tasks/api";

const UPLOAD_WINDOW_MS = 30 * 60 * 1000;
const MESSAGES_READ = 10;

/** The files that the user has lately put into the chat, newest first. A clip that was made for them is none. */
export function readRecentUploads({ chatId, userId }: TaskScope) {
  return supabase
    .from("chat_messages")
    .select("content, content_type, media_url")
    .eq("conversation_id", chatId)
    .eq("sender_id", userId)
    .in("content_type", ["image", "voice", "file", "video", "audio"])
    .or("content_type.neq.video,metadata->>source.is.null")
    .gte("created_at", serverTime(serverNow() - UPLOAD_WINDOW_MS))
    .order("created_at", { ascending: false })
    .limit(MESSAGES_READ);
}
