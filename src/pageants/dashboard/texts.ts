/*
 * Holds the dashboard's wording in English and Chinese. Fixed entries are plain pairs, while the
 * title is built from the event's theme, so that it names contestants as that event does.
 */
import type { PageantTheme } from "../theme/theme";

export const texts = {
  // With the icon 👑 and the English term "Contestant", the title reads "👑 My Contestant".
  title: (theme: PageantTheme) => ({
    en: `${theme.icon_event} My ${theme.term_contestant_en}`,
    zh: `${theme.icon_event} 我的${theme.term_contestant}身份`,
  }),
  notRegistered: { en: "You haven't registered for any pageant yet", zh: "你还没报名任何赛事" },
  votes: { en: "Votes", zh: "票数" },
  revenue: { en: "Revenue (RMB)", zh: "收入(RMB)" },
  questions: { en: "Pending questions", zh: "待回答问题" },
  noQuestions: {
    en: "No pending questions (interactions launching soon)",
    zh: "暂无待回答问题(互动功能即将开放)",
  },
  knowledge: { en: "Knowledge Base", zh: "知识库" },
  knowledgeHint: { en: "Your Avatar speaks from here", zh: "你的 Avatar 代言时取自此处" },
  publicPage: { en: "View public page →", zh: "查看公开主页 →" },
};
