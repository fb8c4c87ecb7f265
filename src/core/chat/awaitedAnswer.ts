import { observable } from "../async/observable";

/** The My AI chat for which another screen has put a question, until the answer is there or has failed. */
export const awaitedAnswer = observable<{ chatId: string } | null>(null);
