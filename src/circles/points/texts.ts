/*
 * Bilingual wording for the points page, its summary and its ledger rows, plus labels for the
 * stored change types.
 */
import type { Text } from "@/core/language/text";

export const textRule = "zhAndTw";

/**
 * `all`, `b` and `c` are looked up by the page's circle choices, so their names must match those.
 */
export const texts = {
  title: { en: "Points Detail", zh: "积分明细" },
  total: { en: "Total Points", zh: "总积分" },
  active: { en: "Active", zh: "已激活" },
  pending: { en: "Pending", zh: "待激活" },
  bTotal: { en: "B 1st-Circle Total", zh: "B 第一商圈累计" },
  cTotal: { en: "C 2nd-Circle Total", zh: "C 第二商圈累计" },
  all: { en: "All", zh: "全部" },
  b: { en: "B Circle", zh: "B 圈" },
  c: { en: "C Circle", zh: "C 圈" },
  history: { en: "Transaction History", zh: "流水记录" },
  none: { en: "No transactions yet", zh: "暂无积分流水" },
  balance: { en: "Bal ", zh: "余额 " },
};

/**
 * Keys are the stored change types; a type missing here is shown to the user as stored.
 */
export const pointsChangeTypeLabels: Partial<Record<string, Text>> = {
  referral_b: { en: "B 1st-Circle Referral", zh: "B 第一商圈邀请" },
  referral_c: { en: "C 2nd-Circle Referral", zh: "C 第二商圈邀请" },
  signup: { en: "Signup Bonus", zh: "注册奖励" },
  task: { en: "Task Reward", zh: "任务奖励" },
  livestream: { en: "Livestream Reward", zh: "直播奖励" },
  consume: { en: "Spend", zh: "消费" },
  withdraw: { en: "Withdraw", zh: "提现" },
};
