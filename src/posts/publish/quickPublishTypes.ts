import type { HandOver } from "@/core/chat/myAIChat";
import type { Text } from "@/core/language/text";
import { CREATE_TAB_KEYS, type CreateTabKey } from "../create/createTabs";
import type { PostType } from "../feed/feedPost";

export interface QuickPublishType {
  key: CreateTabKey;
  emoji: string;
  label: Text;
  color: string;
}

export const QUICK_PUBLISH_TYPES: QuickPublishType[] = [
  { key: "live", emoji: "📺", label: { en: "Live", zh: "直播" }, color: "#ef4444" },
  { key: "video", emoji: "🎬", label: { en: "Video", zh: "视频" }, color: "#8b5cf6" },
  { key: "moments", emoji: "🎭", label: { en: "Moments", zh: "时光" }, color: "#22c55e" },
  { key: "product", emoji: "🛍", label: { en: "Product", zh: "新品" }, color: "#f59e0b" },
  { key: "news", emoji: "📰", label: { en: "News", zh: "新闻" }, color: "#3b82f6" },
  { key: "blog", emoji: "✏️", label: { en: "Blog", zh: "博客" }, color: "#a78bfa" },
];

/** The same types in the order of the create page. */
export const CREATE_TABS = CREATE_TAB_KEYS.flatMap((key) =>
  QUICK_PUBLISH_TYPES.filter((type) => type.key === key),
);

/** The kind of post that an upload becomes. Without one the file is only stored. */
export const QUICK_PUBLISH_POST_TYPES: Partial<Record<CreateTabKey, PostType>> = {
  video: "video",
  moments: "moment",
  product: "product",
  news: "news",
  blog: "article",
};

/** The creation task that "Create" starts in the My AI chat, for the types that have one. */
export const QUICK_PUBLISH_TASKS: Partial<Record<CreateTabKey, HandOver["task"]>> = {
  live: "livestream",
  video: "video",
  moments: "moments",
};

/** What My AI opens with after "Create". */
export const QUICK_PUBLISH_OPENING_PROMPTS: Record<CreateTabKey, Text> = {
  live: {
    en: "Ready to go live? Tell me the topic and duration, I'll help you warm up 📺",
    zh: "准备开直播吗?告诉我主题和时长,我帮你预热 📺",
  },
  video: {
    en: "What video do you want to make? Tell me the topic and style 🎬",
    zh: "想做什么视频?告诉我主题和风格,我帮你生成 🎬",
  },
  moments: {
    en: "What moment do you want to share? Give me a few words or a topic and I'll polish it ✨",
    zh: "想分享什么时光?给我几句话或一个主题,我帮你润色 ✨",
  },
  product: {
    en: "New product? Tell me the details and I'll write the highlights 🛍",
    zh: "上新了?告诉我产品信息,我帮你写卖点 🛍",
  },
  news: {
    en: "What's the news? Tell me what happened and I'll draft it 📰",
    zh: "想发什么新闻?告诉我事件,我帮你起草 📰",
  },
  blog: {
    en: "What blog post do you want? Tell me the topic and I'll draft it ✏️",
    zh: "想写什么博客?告诉我主题,我帮你起草 ✏️",
  },
};
