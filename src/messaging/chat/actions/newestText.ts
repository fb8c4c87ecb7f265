import { isBurnMessage, isMoneyCard } from "@/core/chat/conventions";
import type { ChatMessage } from "@/core/chat/messages";

const TEXTS = ["text", "ai", "ai_text", "system"];

/** The newest content that its reader sees as it stands. That of a card is data. */
export const newestText = (messages: readonly ChatMessage[]) =>
  messages.findLast(
    (message) => TEXTS.includes(message.content_type) && !isMoneyCard(message) && !isBurnMessage(message),
  )?.content;
