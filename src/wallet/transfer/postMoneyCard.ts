import { toast } from "sonner";
import { knownUserId } from "@/core/auth/session";
import { postChatMessage } from "@/core/chat/messages";
import { pickText } from "@/core/language/text";
import { cardTexts as texts } from "./texts";

/**
 * Shows a transfer in its chat. Nobody could type this text again, and a red packet cannot be opened without it. The card
 * takes the transfer's id, so that it is never posted twice.
 */
export async function postMoneyCard(id: string, content: string, chatId: string): Promise<void> {
  const sender_id = await knownUserId();
  if (!sender_id) return;
  const card = { id, conversation_id: chatId, sender_id, content_type: "text", content } as const;
  const { error } = await postChatMessage(card);
  if (!error) return;
  console.warn("[wallet/transfer] a card was not sent:", error);
  toast.warning(pickText(texts.notSent), {
    duration: Number.POSITIVE_INFINITY,
    cancel: { label: pickText(texts.close), onClick: () => {} },
    action: { label: pickText(texts.sendAgain), onClick: () => postMoneyCard(id, content, chatId) },
  });
}
