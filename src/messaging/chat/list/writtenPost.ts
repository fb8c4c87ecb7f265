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

// What may stand around "publish". No entry is made of others, or some texts would take forever to compare.
const ASSENT =
  "ok(ay)?|yes|great|good|perfect|nice|fine|thanks|looks?|i|like|love|it|that|this|'s|is|please|now|just|can|could|you|go ahead|and|let|好的?|行|可以|没问题|不错|很|棒|那|就|这[样篇条段]|文章|请|帮我|直接|把|它|了|吧";
const PLACE =
  "it|this|that|now|please|for me|as|in|on|to|the|my|a|text|post|article|blog|moments?|news|feed|with|all|friends|everyone|everybody|它|这[篇条段]|文章|文字|到|在|我的?|博客|时光|朋友圈|动态|新闻|给|朋友们?|大家|上|里|去|出去|吧|了";
const POSTS_IT = new RegExp(
  `^(${ASSENT}|[ ,.!。~])*(publish|post|share|分享|发[布表]?)(${PLACE}|[ ,.!?。~])*$`,
  "i",
);

/** Whoever answers a text with "post it to my blog" means that text, and not what My AI says to this. */
export const meansTextAbove = (words: string) =>
  POSTS_IT.test(words.normalize("NFKC").replace("’", "'").trim());
const postsIt = (message?: ChatMessage) =>
  message?.content_type === "text" && meansTextAbove(message.content ?? "");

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
