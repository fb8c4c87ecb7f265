/*
 * Supplies sample articles in the same shape as feed posts, so that one card can draw both. A
 * plain table holds the content, and a single mapping turns each row into a post with its cover.
 * The mapping runs once, when the module loads, so creation times do not move on while the page
 * stays open.
 */
import { type FeedPost, minutesAgo, unstoredPost } from "../feed/feedPost";
import type { Gradient } from "../media/PostCover";

export interface Article {
  post: FeedPost;
  /** A sample's own cover. */
  gradient?: Gradient;
  emoji?: string;
}

/**
 * Rows run from newest to oldest, from 60 minutes to 4320, which is three days; nothing sorts them
 * later. Without `as const`, each gradient would widen from a pair to a string array.
 */
const ARTICLES = [
  {
    author: "陆知行",
    views: 18430,
    likes: 1240,
    minutes: 60,
    emoji: "🤖",
    gradient: ["#4c1d95", "#1e1b4b"],
    title: "让 AI 分身上班三十天，我学到了什么",
    teaser: "它接电话、记要点、约时间，而我终于睡够了八小时。",
  },
  {
    author: "Hannah Cole",
    views: 12760,
    likes: 934,
    minutes: 240,
    emoji: "🧭",
    gradient: ["#0e7490", "#172554"],
    title: "Eleven countries, no phrasebook",
    teaser: "What changes when you can ask anyone the second question.",
  },
  {
    author: "何嘉宁",
    views: 9820,
    likes: 712,
    minutes: 720,
    emoji: "🤝",
    gradient: ["#b45309", "#431407"],
    title: "不会外语，我怎样找到第一批海外客户",
    teaser: "一家三个人的陶瓷作坊，和它的四十通越洋电话。",
  },
  {
    author: "Diego Marín",
    views: 7450,
    likes: 503,
    minutes: 1440,
    emoji: "🎙️",
    gradient: ["#be185d", "#3b0764"],
    title: "Selling live in six languages at once",
    teaser: "One host, one camera, and subtitles for every buyer.",
  },
  {
    author: "温以安",
    views: 6120,
    likes: 388,
    minutes: 2880,
    emoji: "👑",
    gradient: ["#a16207", "#4a044e"],
    title: "一场选美，一百个国家的投票",
    teaser: "当评委换成全世界，选手们讲起了不一样的故事。",
  },
  {
    author: "Priya Nair",
    views: 4310,
    likes: 286,
    minutes: 4320,
    emoji: "🌍",
    gradient: ["#047857", "#082f49"],
    title: "Our remote team dropped its common language",
    teaser: "Everyone now argues in their own, and the meetings got better.",
  },
] as const;

/**
 * Ids follow the row order, from "da1" on, and serve as React keys, so they must stay distinct.
 */
export const SAMPLE_ARTICLES: Article[] = ARTICLES.map((article, index) => ({
  gradient: article.gradient,
  emoji: article.emoji,
  post: unstoredPost({
    id: `da${index + 1}`,
    title: article.title,
    description: article.teaser,
    view_count: article.views,
    like_count: article.likes,
    created_at: minutesAgo(article.minutes),
    display_name: article.author,
  }),
}));
