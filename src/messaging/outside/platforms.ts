import * as z from "zod/mini";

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

interface PlatformNotificationContent {
  text: string;
  /** Always a text, although some platforms send a number. */
  contactId: string | undefined;
}

const fieldsSchema = z.record(z.string(), z.unknown());
const contactIdSchema = z.union([z.string(), z.number()]);

/** Content that does not parse counts as empty. */
export function readNotification(
  platform: OutsidePlatform,
  content: string | null,
): PlatformNotificationContent {
  try {
    const fields = fieldsSchema.parse(JSON.parse(content ?? ""));
    return {
      text: typeof fields.text === "string" ? fields.text : "",
      contactId: contactIdSchema.safeParse(fields[platform.contactKey]).data?.toString(),
    };
  } catch {
    return { text: "", contactId: undefined };
  }
}
