import { explainFailure } from "@/core/backend/explainFailure";
import { randomHex } from "@/platform/text/hex";

export type ContactKind = "email" | "phone";

export const MIN_PASSWORD_LENGTH = 6;

const MAX_PASSWORD_BYTES = 72;

/** Why the backend would refuse a password for its length, in the reader's words, or null. */
export function explainLongPassword(password: string): string | null {
  const { length } = new TextEncoder().encode(password);
  return length > MAX_PASSWORD_BYTES ? explainFailure({ code: "PASSWORD_TOO_LONG" }) : null;
}

export function isEmailAddress(text: string): boolean {
  return /^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(text);
}

export function isContact(kind: ContactKind, text: string): boolean {
  return kind === "email" ? isEmailAddress(text) : text.replace(/\D/g, "").length >= 8;
}

/** For an account whose owner types none. The ending satisfies any rule about kinds of characters. */
export function randomPassword(): string {
  return `${randomHex(10)}Aa1!`;
}
