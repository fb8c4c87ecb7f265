import { type ChatMessage, isAssistantMessage } from "@/core/chat/messages";
import type { PostDestination } from "@/posts/shareIn/sharedPost";

/** Where a text goes, by the kind of post that it was written for. Highlights of a product are shown as a moment. */
const DESTINATIONS: Partial<Record<string, PostDestination>> = {
  moments: "moment",
  product: "moment",
  blog: "article",
  news: "news",
};

export const isWrittenInChat = (type: string) => Object.hasOwn(DESTINATIONS, type);

/** Whoever talks on for longer than this has something else in mind. */
export const LONGEST_WRITING_MS = 60 * 60 * 1000;

/** Whoever answers a text with "post it" means that text, and not what My AI says to this. */
const POSTS_IT =
  /^(ok(ay)?|yes|great|please|now|好的?|行|可以|那|就|帮我|[ ,])*(publish|post|share|发[布表]?)(it|this|that|now|please|它|这条|出去|吧|了|[ ,!.。~])*$/i;
const postsIt = (message?: ChatMessage) =>
  message?.content_type === "text" && POSTS_IT.test((message.content ?? "").normalize("NFKC").trim());

/**
 * The newest text of My AI, if it was written for a post: it answers what its user has said since My AI asked what the
 * post is to be about, or during a task of that kind (`openTask`), and nothing else was asked for in between.
 */
export function writtenPost(messages: ChatMessage[], openTask?: string) {
  const [told, text] = messages
    .filter(({ metadata }) => !metadata?.is_notice)
    .filter((message, index, said) => !postsIt(message) && !postsIt(said[index - 1]))
    .slice(-2);
  if (!text || !told || !isAssistantMessage(text) || told.content_type !== "text") return null;
  if (text.metadata?.crisis_triggered || text.metadata?.inline_actions) return null;
  const start = messages.findLast(
    ({ content_type, metadata }) => content_type === "intent" || metadata?.writes,
  );
  if (start === text) return null;
  const asked = start?.metadata?.writes;
  if (asked && Date.parse(text.created_at) - Date.parse(start.created_at) > LONGEST_WRITING_MS) return null;
  const destination = DESTINATIONS[asked ?? openTask ?? ""];
  return destination ? { id: text.id, destination } : null;
}
