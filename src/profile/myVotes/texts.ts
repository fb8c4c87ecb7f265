/**
 * Holds the English and Chinese wording of the vote history, with the name of its text rule beside
 * it.
 */
export const textRule = "zhAndTw";

export const texts = {
  title: { en: "My Vote History", zh: "我的投票记录" },
  totalVotes: { en: "Total Votes", zh: "总票数" },
  spent: { en: "Spent", zh: "已支付" },
  log: { en: "Voting Log", zh: "投票流水" },
  unknown: { en: "Unknown", zh: "未知选手" },
  none: { en: "No votes yet", zh: "还没有投票记录" },
  toArena: { en: "Go to Arena →", zh: "去 Arena 投票 →" },
};
