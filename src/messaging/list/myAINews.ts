import { queryOptions, skipToken } from "@tanstack/react-query";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { listedChatSchema, toChatListRow } from "./chatRows";

async function readNews() {
  const chats = await unwrap(supabase.from("chat_list").select().eq("kind", "my_ai"));
  return (
    chats.map((chat) => toChatListRow(listedChatSchema.parse(chat))).find(({ unread }) => unread)?.id ?? null
  );
}

/** The id of My AI's chat while something in it is unread, such as a missed call, a sale or a prize. */
export const myAINewsQuery = (userId: string | undefined) =>
  queryOptions({ queryKey: ["my-ai-news", userId], queryFn: userId ? readNews : skipToken });
