import { type ChatMessage, isAssistantMessage } from "@/core/chat/messages";

const CLOSE_MS = 60_000;

/** What is drawn as a bubble. The other kinds are cards, or belong to nobody. */
const SPOKEN = ["text", "image", "video", "voice", "audio", "file", "ai", "ai_text"];

/** Whether a message goes on where the one above it left off: the same author's, within a minute. */
export function followsClosely(message: ChatMessage, above: ChatMessage | undefined): boolean {
  return (
    above !== undefined &&
    above.sender_id === message.sender_id &&
    isAssistantMessage(above) === isAssistantMessage(message) &&
    [above, message].every(({ content_type }) => SPOKEN.includes(content_type)) &&
    Date.parse(message.created_at) - Date.parse(above.created_at) < CLOSE_MS
  );
}
