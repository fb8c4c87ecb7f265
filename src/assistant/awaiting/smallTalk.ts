/*
 * Supplies the scripted replies for the chat that runs while an email awaits verification.
 * `INTERESTS` fixes the topics and their order, `SMALL_TALK` gives each its label, keywords and
 * three follow-up questions, and `awaitingReplyFor` picks a line by matching the user's text
 * against those keywords.
 */
import type { Text } from "@/core/language/text";

/**
 * The order decides ties, because the first topic with a matching keyword wins. `Interest` is
 * derived from this list, so a new topic also needs an entry in `SMALL_TALK` to compile.
 */
export const INTERESTS = ["companion", "creative", "learning"] as const;

export type Interest = (typeof INTERESTS)[number];

/**
 * The fixed length guarantees a first line, on which both the fallback in `awaitingReplyFor` and
 * the opening question in `useSmallTalk` rely.
 */
type Lines = [Text, Text, Text];

export const SMALL_TALK: Record<
  Interest,
  { emoji: string; label: Text; keywords: string[]; followUps: Lines }
> = {
  companion: {
    emoji: "💬",
    label: { en: "Chat with me to pass time", zh: "陪我聊天打发时间" },
    keywords: ["陪", "聊", "心情", "无聊", "陪我", "lonely", "bored", "chat", "talk"],
    followUps: [
      { en: "So how are you feeling right now?", zh: "那你现在心情怎么样？" },
      { en: "How was your day?", zh: "今天过得怎么样？" },
      { en: "Anything you want to vent about?", zh: "有什么想吐槽的？" },
    ],
  },
  creative: {
    emoji: "🎨",
    label: { en: "Make creative stuff", zh: "做创意内容" },
    keywords: ["画", "写", "视频", "创意", "设计", "draw", "write", "design", "video", "create"],
    followUps: [
      {
        en: "What are you working on? Drawing, copywriting, video?",
        zh: "最近想做啥？画画、写文案、做视频？",
      },
      { en: "Got a specific project?", zh: "有具体的项目吗？" },
      { en: "What style are you going for?", zh: "走什么风格？" },
    ],
  },
  learning: {
    emoji: "📚",
    label: { en: "Learn new things", zh: "学习新东西" },
    keywords: ["学", "教", "英语", "编程", "知识", "learn", "study", "teach", "english", "code"],
    followUps: [
      {
        en: "Cool — what do you want to learn? English, coding, general knowledge?",
        zh: "哦？想学啥方向？英语？编程？知识？",
      },
      { en: "For work, or just out of interest?", zh: "是工作需要还是兴趣？" },
      { en: "How much time can you put in?", zh: "有多少时间能投入？" },
    ],
  },
};

/**
 * Used when no keyword matches; each one steers the user back to the email.
 */
const ACKNOWLEDGEMENTS: Lines = [
  {
    en: "Got it — finish the email step first 📧 then we keep going",
    zh: "收到了，先忙邮箱那边 📧 点完链接我们继续",
  },
  { en: "Noted. We'll pick this up once you're signed in.", zh: "记住了，等下登录后我帮你接着聊" },
  { en: "OK ✅ tap the email link and come back", zh: "好 ✅ 你邮箱点完链接再回来" },
];

/** A question about the interest that the text touches, or else a nod. */
export function awaitingReplyFor(text: string): Text {
  // The keywords are in lower case, so "English" matches only after this.
  const lowered = text.toLowerCase();
  // Matches parts of words too: "decode" contains "code" and counts as learning. "Chat about
  // design" touches two topics and gives companion, which is listed first.
  const interest = INTERESTS.find((key) => SMALL_TALK[key].keywords.some((word) => lowered.includes(word)));
  const lines = interest ? SMALL_TALK[interest].followUps : ACKNOWLEDGEMENTS;
  // `Math.random()` stays below 1, so the index is 0, 1 or 2: 0.7 * 3 = 2.1 gives 2. The fallback
  // satisfies the type of an indexed read.
  return lines[Math.floor(Math.random() * lines.length)] ?? lines[0];
}
