/*
 * Holds the arena page's tabs and its wording as English and Chinese pairs. The frame draws the
 * tabs in the order given here, while the guest gate and the free vote's refusals take their
 * titles and descriptions from the other tables.
 */
import type { Text } from "@/core/language/text";

/**
 * The keys steer the content: the frame fills "myvotes", the page tests for "contests" and
 * "rankings", and any other key would show the contestant list.
 */
export const ARENA_TABS = [
  { key: "contests", mark: "🏆", en: "Contests", zh: "赛事" },
  { key: "contestants", mark: "👥", en: "Contestants", zh: "选手" },
  { key: "rankings", mark: "📊", en: "Rankings", zh: "排名" },
  { key: "myvotes", mark: "🎟️", en: "My Votes", zh: "我的投票" },
];

export const texts = {
  manage: { en: "Manage", zh: "管理" },
  noContest: { en: "No active contests", zh: "暂无赛事" },
  allVotes: { en: "View all your votes", zh: "查看你的全部投票记录" },
  openHistory: { en: "Open Vote History →", zh: "打开投票历史 →" },
};

export const registerTexts = {
  title: { en: "Register to vote 🗳️", zh: "请先注册账号才能投票 🗳️" },
  description: { en: "After registering you get 3 free votes per day", zh: "注册后每天可免费投票3次" },
  browse: { en: "Continue Browsing", zh: "继续浏览" },
  register: { en: "Register Now", zh: "立即注册" },
};

/** The refusals of a free vote that have a title of their own. */
export const freeVoteToasts: Record<string, Record<"title" | "description", Text>> = {
  FREE_LIMIT_REACHED: {
    title: { en: "No free votes left", zh: "免费票已用完" },
    description: { en: "Use paid voting", zh: "请使用付费投票" },
  },
  device_limit: {
    title: { en: "Device limit", zh: "设备限制" },
    description: { en: "This device already voted today", zh: "同一设备今日已投过票" },
  },
};
