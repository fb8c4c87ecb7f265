/*
 * Holds the contestant page's wording in English and Chinese. Texts that name the contestant are
 * functions of the theme, so a singing contest says "Singer".
 */
import type { PageantTheme } from "../theme/theme";

export const texts = {
  notFound: { en: "Contestant not found", zh: "未找到该参赛者" },
  notFoundHint: {
    en: "The page appears once the registration is approved.",
    zh: "报名通过审核后，主页才会公开。",
  },
  votes: { en: "Votes", zh: "票数" },
  // Just the English uses the theme's term; the Chinese wording fits any contest.
  vote: (theme: PageantTheme) => ({
    en: `💗 Vote for this ${theme.term_contestant_en}`,
    zh: "💗 为 TA 投票",
  }),
  leaderboard: { en: "View live leaderboard →", zh: "查看实时排行榜 →" },
  about: (theme: PageantTheme) => ({
    en: `About this ${theme.term_contestant_en}`,
    zh: `了解 ${theme.term_contestant}`,
  }),
  engage: (theme: PageantTheme) => ({
    en: `Engage this ${theme.term_contestant_en}`,
    zh: `互动 ${theme.term_contestant}`,
  }),
  noTiers: { en: "No interactions configured", zh: "尚未配置互动方式" },
  perMinute: { en: "min", zh: "分钟" },
  perItem: { en: "item", zh: "条" },
  soon: { en: "Coming soon", zh: "即将开放" },
};
