import { toast } from "sonner";
import { knownUserId } from "@/core/auth/session";
import { postChatMessage } from "@/core/chat/messages";
import type { ChatStore } from "./timeline/chatStore";

/** Writes a card's outcome into the chat. The action has happened, so a line that cannot be stored is still shown. */
export async function postCardResult({ membership, timeline }: ChatStore, content: string): Promise<void> {
  // Whoever has signed in since would read it.
  if ((await knownUserId()) !== membership.user_id) return;
  const { data } = await postChatMessage({
    conversation_id: membership.conversation_id,
    sender_id: membership.user_id,
    content_type: "system",
    content,
  });
  if (data) timeline.insert(data);
  else toast(content);
}
