export const MESSENGER_PLATFORMS = ["line", "telegram", "whatsapp", "messenger", "discord"] as const;

export type MessengerPlatform = (typeof MESSENGER_PLATFORMS)[number];

/** The `account` of the app's own bot or page on every platform. What is written to it is a binding code. */
export const APP_ACCOUNT = "zumi-chat";

/** One text between a linked account and a contact, each named by the platform's own id. */
export type MessengerText = { platform: MessengerPlatform; account: string; contact: string; text: string };

export type IncomingText = MessengerText & {
  /** The same for every delivery of one message, and unique among those of its contact. */
  id: string;
  /** Milliseconds since the epoch. */
  timestamp: number;
};

/** The outside messengers on which users have linked an account. */
export type MessengerPort = {
  /** Resolves once the platform has accepted the text. */
  send(message: MessengerText): Promise<void>;
  /** Null unless the delivery is signed by the platform's side. */
  readIncoming(body: string, headers: Headers): Promise<IncomingText | null>;
};
