import type { ChatMessage } from "@/core/chat/messages";
import { asContactId, readContentFields } from "../../outside/platforms";

/** A content that is not JSON is the text itself, and then the metadata names the contact and the time. */
export function readLineNotice({ content, metadata }: Pick<ChatMessage, "content" | "metadata">) {
  const fields = readContentFields(content);
  const timestamp = fields.timestamp ?? metadata?.timestamp;
  return {
    text: typeof fields.text === "string" ? fields.text : (content ?? ""),
    contact: asContactId(fields.line_user_id ?? metadata?.line_user_id),
    time: timestamp ? Number(timestamp) : undefined,
  };
}
