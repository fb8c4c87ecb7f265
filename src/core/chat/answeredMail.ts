import type { Text } from "../language/text";

const LABELS = new Map<string | null, Text>([
  ["owner", { en: "Answered", zh: "已回复" }],
  ["delegate", { en: "Auto-answered", zh: "已代答" }],
]);

/** What a mail's thread, and its card in the My AI chat, say in place of a priority once it is answered. */
export const answerLabel = (answeredBy: string | null) => LABELS.get(answeredBy);
