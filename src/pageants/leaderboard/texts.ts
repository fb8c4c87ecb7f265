/*
 * Holds the leaderboard's wording in English and Chinese, including the line that splits a
 * contestant's votes by kind.
 */
import type { Standing } from "./api";

export const texts = {
  title: { en: "Leaderboard", zh: "排行榜" },
  live: { en: "⟳ Auto-refresh · Realtime ✅", zh: "⟳ 自动刷新 · Realtime ✅" },
  noVotes: { en: "No votes yet", zh: "暂无投票数据" },
  // Takes the whole row, since it needs five of its counts. Those are printed as they are, without
  // the digit grouping used for the total.
  byMode: (row: Standing) => ({
    en: `Free ${row.free_votes} · Paid ${row.paid_votes} · Pack ${row.package_votes} · Lotto ${row.lottery_votes} · Engage ${row.engagement_votes}`,
    zh: `免费 ${row.free_votes} · 付费 ${row.paid_votes} · 套餐 ${row.package_votes} · 抽奖 ${row.lottery_votes} · 互动 ${row.engagement_votes}`,
  }),
  total: { en: "Total", zh: "总票数" },
  view: { en: "View", zh: "查看" },
  vote: { en: "💗 Vote", zh: "💗 投票" },
};
