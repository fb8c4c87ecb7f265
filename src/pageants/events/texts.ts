/*
 * Holds the wording of the contest list and the event pages in English and Chinese. Entries that
 * depend on an event are functions of its theme, so one page can speak of different kinds of
 * contestants.
 */
import type { PageantTheme } from "../theme/theme";

export const texts = {
  centre: { en: "Contests", zh: "赛事中心" },
  tagline: { en: "Pageant · Talent · Campaign · any contest", zh: "选美 · 才艺 · 竞选拉票 · 任意赛事" },
  arena: { en: "Vote for this season's stars", zh: "为本季选手投票" },
  myEntry: { en: "My entry", zh: "我的报名" },
  noEvents: { en: "No events yet", zh: "暂无赛事" },
  notFound: { en: "Event not found", zh: "未找到赛事" },
  browse: { en: "Browse pageants", zh: "去看赛事" },
  finals: (date: string) => ({ en: `Finals ${date}`, zh: `决赛日 ${date}` }),
  notOpen: { en: "Registration not yet open", zh: "尚未开放报名" },
  // The theme supplies the whole call to action, not just a noun, so nothing but the icon is added
  // here.
  register: (theme: PageantTheme) => ({
    en: `${theme.icon_event} ${theme.term_register_cta_en}`,
    zh: `${theme.icon_event} ${theme.term_register_cta}`,
  }),
  standings: (theme: PageantTheme) => ({
    en: `${theme.term_contestant_en} Leaderboard`,
    zh: `${theme.term_contestant}榜`,
  }),
  // With the term "Singer" and a count of 12, the English reads "12 singers". The Chinese uses a
  // general counter and needs no term.
  count: (theme: PageantTheme, count: number) => ({
    en: `${count} ${theme.term_contestant_en.toLowerCase()}s`,
    zh: `共 ${count} 位`,
  }),
  noContestants: (theme: PageantTheme) => ({
    en: `No active ${theme.term_contestant_en.toLowerCase()}s yet`,
    zh: `暂无${theme.term_contestant}`,
  }),
};
