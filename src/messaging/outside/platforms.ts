import * as z from "zod/mini";
import { parseJson } from "@/platform/text/parseJson";

/** Addresses carry a platform's number, not its name. */
export const PLATFORM_NUMBERS = { email: 1, telegram: 2, line: 3, whatsapp: 4, messenger: 5, discord: 6 };

/** In the order of the messages list. `contactKey` names the contact in a notification's content. */
export const OUTSIDE_PLATFORMS = [
  { name: "line", label: "LINE", color: "#06C755", kind: "line_notification", contactKey: "line_user_id" },
  {
    name: "telegram",
    label: "Telegram",
    color: "#229ED9",
    kind: "telegram_notification",
    contactKey: "telegram_chat_id",
  },
  {
    name: "whatsapp",
    label: "WhatsApp",
    color: "#25D366",
    kind: "whatsapp_notification",
    contactKey: "whatsapp_number",
  },
  {
    name: "messenger",
    label: "Messenger",
    color: "#0084FF",
    kind: "messenger_notification",
    contactKey: "psid",
  },
  {
    name: "discord",
    label: "Discord",
    color: "#5865F2",
    kind: "discord_notification",
    contactKey: "discord_user_id",
  },
] as const;

export type OutsidePlatform = (typeof OUTSIDE_PLATFORMS)[number];

export const LINE = OUTSIDE_PLATFORMS[0];

/** The messenger that an address names. E-mail has a number too, but no inbox of this kind. */
export function platformOfNumber(number: string | undefined): OutsidePlatform | undefined {
  return OUTSIDE_PLATFORMS.find(({ name }) => String(PLATFORM_NUMBERS[name]) === number);
}

/** Outside contacts have no names here, so the end of the id stands for one. */
export const contactTag = (contactId: string) => contactId.slice(-4).toUpperCase();

const fieldsSchema = z.record(z.string(), z.unknown());

/** The JSON content of a notification or a reply. What does not parse counts as empty. */
export function readContentFields(content: string | null): Record<string, unknown> {
  return parseJson(content, fieldsSchema) ?? {};
}

/** Always a text, although some platforms send a number. */
export const asContactId = (value: unknown) =>
  typeof value === "string" || typeof value === "number" ? String(value) : undefined;

const asText = (value: unknown) => (typeof value === "string" ? value : "");

interface PlatformNotificationContent {
  text: string;
  contactId: string | undefined;
}

export function readNotification(
  platform: OutsidePlatform,
  content: string | null,
): PlatformNotificationContent {
  const fields = readContentFields(content);
  return { text: asText(fields.text), contactId: asContactId(fields[platform.contactKey]) };
}

interface PlatformReplyContent extends PlatformNotificationContent {
  sentAt: string;
}

/** Replies of all platforms share one kind; one that was sent on another platform has no contact. */
export function readReply(platform: OutsidePlatform, content: string | null): PlatformReplyContent {
  const fields = readContentFields(content);
  return {
    text: asText(fields.text),
    contactId: fields.platform === platform.name ? asContactId(fields.to_external_id) : undefined,
    sentAt: asText(fields.sent_at),
  };
}
