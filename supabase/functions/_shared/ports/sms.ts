export type TextMessage = { to: string; text: string; code?: string };

export type SmsPort = {
  /** True when nothing reaches a real phone, which the screens tell the user. */
  isStandIn: boolean;
  send(message: TextMessage): Promise<void>;
};
