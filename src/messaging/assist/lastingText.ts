import { isBurnMessage } from "@/core/chat/conventions";

/**
 * My AI's text for the composer. One that begins with a flame would burn once it is sent, which only those want who have
 * typed one themselves.
 */
export const lastingText = (answer: string, typed: string) =>
  isBurnMessage({ burn: false, content: typed }) ? answer : answer.replace(/^(?:🔥\s*)+(?=[^\s🔥])/u, "");
