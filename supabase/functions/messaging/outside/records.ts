import type { ISql } from "postgres";
import { z } from "zod";
import { LONGEST } from "../../_shared/catalogues/textLimits.ts";
import { clipText } from "../../_shared/clipText.ts";
import {
  type IncomingText,
  MESSENGER_PLATFORMS,
  type MessengerPlatform,
} from "../../_shared/ports/messenger.ts";
import { Refusal } from "../../_shared/Refusal.ts";

/** The field of a notice's content that names the contact. */
const CONTACT_KEYS: Record<MessengerPlatform, string> = {
  line: "line_user_id",
  telegram: "telegram_chat_id",
  whatsapp: "whatsapp_number",
  messenger: "psid",
  discord: "discord_user_id",
};

export type Notice = {
  id: string;
  conversationId: string;
  userId: string;
  platform: MessengerPlatform;
  contact: string;
  text: string;
};

/** Gives the notice's id, or null for a repeated delivery and for an account that nobody has linked. */
export async function storeNotice(
  sql: ISql,
  { platform, account, contact, id, text, timestamp }: IncomingText,
) {
  // A longer text would be refused, and so delivered again and again. All of it stands in the messenger.
  // The database reads no JSON with a NUL in it, and one such message would keep the whole list of contacts from its user.
  const beginning = clipText(text.replaceAll("\0", ""), LONGEST.chat_messages.content);
  const content = JSON.stringify({ text: beginning, [CONTACT_KEYS[platform]]: contact, timestamp });
  const [notice] = await sql<[{ id: string | null }]>`
    select private.store_outside_notice(${platform}, ${account}, ${`${contact}:${id}`}, ${content}) as id`;
  return notice.id;
}

const fieldsSchema = z.record(z.string(), z.unknown()).catch({});

/** One of the user's own notices. It is read from the content, because a user may rewrite the metadata. */
export async function findNotice(sql: ISql, userId: string, id: string): Promise<Notice | null> {
  const [row] = await sql<{ conversation_id: string; content_type: string; content: unknown }[]>`
    select conversation_id, content_type, case when content is json object then content::json end as content
    from chat_messages
    where id = ${id} and sender_id = ${userId} and (created_at < private.held_since(${userId})) is not true`;
  const platform = MESSENGER_PLATFORMS.find((name) => row?.content_type === `${name}_notification`);
  if (!row || !platform) return null;

  const fields = fieldsSchema.parse(row.content);
  const contact = String(fields[CONTACT_KEYS[platform]] ?? "");
  return {
    id,
    conversationId: row.conversation_id,
    userId,
    platform,
    contact,
    text: String(fields.text ?? ""),
  };
}

/** The platform's id of the account from which the user writes there. */
export async function requireLinkedAccount(sql: ISql, userId: string, platform: MessengerPlatform) {
  const [linked] = await sql<{ account: string }[]>`
    select external_id as account from user_external_accounts
    where user_id = ${userId} and platform = ${platform} and verified and external_id is not null`;
  if (!linked) throw new Refusal("FORBIDDEN", "Link your account on this platform first.");
  return linked.account;
}

/** Gives the id of the stored answer. */
export async function storeReply(sql: ISql, notice: Notice, text: string) {
  const content = JSON.stringify({
    platform: notice.platform,
    to_external_id: notice.contact,
    text,
    sent_at: new Date().toISOString(),
    in_reply_to_message_id: notice.id,
  });
  const [reply] = await sql<[{ id: string }]>`
    insert into chat_messages (conversation_id, sender_id, content_type, content)
    values (${notice.conversationId}, ${notice.userId}, 'platform_reply', ${content})
    returning id`;
  return reply.id;
}
