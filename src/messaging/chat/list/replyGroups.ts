import * as z from "zod/mini";
import type { ChatMessage } from "@/core/chat/messages";
import { optionalText } from "@/platform/text/optionalText";
import { readContentFields } from "../../outside/platforms";

const replyFields = z.catch(
  z.object({
    in_reply_to_message_id: optionalText,
    text: optionalText,
    platform: optionalText,
    sent_at: optionalText,
  }),
  {},
);

/** The user's answers to one notice from an outside platform, oldest first. */
export type ReplyGroup = { id: string; text: string; platform: string; sent_at: string }[];

/** Answers are drawn inside the card of their notice, so they are gathered by the notice's id. */
export function groupReplies(messages: ChatMessage[]): Map<string, ReplyGroup> {
  const groups = new Map<string, ReplyGroup>();
  for (const row of messages) {
    if (row.content_type !== "platform_reply") continue;
    const content = replyFields.parse(readContentFields(row.content));
    const metadata = replyFields.parse(row.metadata);
    const noticeId = content.in_reply_to_message_id ?? metadata.in_reply_to_message_id;
    if (!noticeId) continue;

    const group = groups.get(noticeId) ?? [];
    group.push({
      id: row.id,
      text: content.text ?? "",
      platform: content.platform ?? metadata.platform ?? "line",
      sent_at: content.sent_at ?? metadata.sent_at ?? row.created_at,
    });
    groups.set(noticeId, group);
  }
  for (const group of groups.values()) group.sort((a, b) => Date.parse(a.sent_at) - Date.parse(b.sent_at));
  return groups;
}
