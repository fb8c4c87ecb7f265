/*
 * Reads the user's contacts and delivers a video into a direct chat with one of them. Sending runs
 * in three dependent steps, and a failure in one stops those after it.
 */
import { queryOptions } from "@tanstack/react-query";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { readAllRows } from "@/core/backend/rows";
import { findOrCreateDirectChat } from "@/core/chat/conversations";
import { postChatMessage } from "@/core/chat/messages";
import { persistPublishMedia } from "@/posts/media/persistPublishMedia";

/** Friends first, and in each group whoever was written with last. */
export const contactsQuery = queryOptions({
  queryKey: ["my-contacts"],
  // The last sort key, user_id, gives contacts with equal times a fixed order.
  queryFn: () =>
    readAllRows(() =>
      supabase
        .from("my_contacts")
        .select()
        .order("source")
        .order("last_at", { ascending: false, nullsFirst: false })
        .order("user_id"),
    ),
  staleTime: 0,
});

/**
 * The chat comes first because persisting the media needs its id, and the message comes last
 * because it carries the address that persisting returned.
 */
export async function sendVideo(from: string, to: string, video: { media_url: string; content: string }) {
  const { conversationId: chatId } = await unwrap(findOrCreateDirectChat(to));
  const media_url = await persistPublishMedia(video.media_url, { kind: "video", chatId });
  await unwrap(
    postChatMessage({
      conversation_id: chatId,
      sender_id: from,
      content_type: "video",
      content: video.content,
      media_url,
    }),
  );
}
