import { isBurnMessage } from "./conventions";

/**
 * For the composer, a text that its user has not typed: My AI's, or one from another app. If it began with a flame, it would
 * burn once it is sent, which only those want who have typed one themselves.
 */
export const lastingText = (text: string, typed = "") =>
  isBurnMessage({ burn: false, content: typed }) ? text : text.replace(/^(?:🔥\s*)+(?=[^\s🔥])/u, "");
