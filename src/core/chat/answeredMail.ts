import type { Text } from "../language/text";

interface AnswerableMail {
  ai_priority: string | null;
  answered_by: string | null;
}

/**
 * Whether the mail asks for something. The delegate gives no answer to that: it only says that its owner will write. Nor
 * does an owner who asks for time.
 */
export const awaitsOwner = ({ ai_priority, answered_by }: AnswerableMail) =>
  answered_by === "postponed" ||
  ((ai_priority === "need_action" || ai_priority === "high") && answered_by !== "owner");

export const ANSWERED = new Map<string | null, Text>([
  ["owner", { en: "Answered", zh: "已回复" }],
  ["delegate", { en: "Auto-answered", zh: "已代答" }],
  ["postponed", { en: "You asked for time", zh: "已请对方稍候" }],
]);

/** What a mail's thread, and its card in the My AI chat, say in place of a priority once nothing is left to do. */
export const answerLabel = (mail: AnswerableMail) =>
  awaitsOwner(mail) ? undefined : ANSWERED.get(mail.answered_by);
