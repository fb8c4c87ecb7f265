import type { Text } from "@/core/language/text";

export const textRule = "zhAndTw";

export const BID_STATUS_LABELS: Partial<Record<string, Text>> = {
  active: { en: "active", zh: "领先" },
  outbid: { en: "outbid", zh: "出局" },
  won: { en: "won", zh: "成交" },
  unpaid: { en: "unpaid", zh: "未付款" },
  cancelled: { en: "cancelled", zh: "已撤销" },
};

const KYC_LEVELS: Partial<Record<string, string>> = { basic: "基础", full: "完整", enhanced: "高级" };

export const texts = {
  listTitle: { en: "Number Auctions", zh: "号码拍卖" },
  live: { en: "Live", zh: "进行中" },
  upcoming: { en: "Upcoming", zh: "即将开始" },
  ended: { en: "Ended", zh: "已结束" },
  none: { en: "No auctions", zh: "暂无拍卖" },
  notRunning: (number: string) => ({
    en: `${number} is sold only by auction, and none is running right now. See whether one is upcoming.`,
    zh: `${number} 仅通过拍卖出售，目前没有正在进行的拍卖，可查看「即将开始」。`,
  }),
  judicial: { en: "Judicial", zh: "司法拍卖" },
  platform: { en: "Platform", zh: "平台拍卖" },
  current: { en: "Current", zh: "当前价" },
  bids: (count: number) => ({ en: count === 1 ? "1 bid" : `${count} bids`, zh: `${count} 次出价` }),

  title: { en: "Auction", zh: "拍卖" },
  notFound: { en: "Auction not found", zh: "未找到该拍卖" },
  starting: { en: "Starting", zh: "起拍价" },
  requiresKyc: (level: string) => ({
    en: `Requires ${level} KYC`,
    zh: `需要${KYC_LEVELS[level] ?? level}实名认证`,
  }),
  runsAgain: {
    en: "The last winner did not pay, so this auction runs again.",
    zh: "上一轮竞得者未付款，本次拍卖重新进行。",
  },
  excluded: { en: "You won and did not pay", zh: "你竞得后未付款" },
  history: { en: "Bid History", zh: "出价记录" },
  youLead: { en: "You lead", zh: "你暂时领先" },
  noBids: { en: "No bids yet", zh: "暂无出价" },
  you: { en: "You", zh: "你" },
  leading: { en: "You are leading", zh: "你已是最高出价者" },
  bidFrom: (least: string) => ({ en: `Bid ${least}+`, zh: `出价 ${least} 起` }),
  signInToBid: { en: "Please log in", zh: "请先登录" },

  placeBid: { en: "Place Bid", zh: "出价" },
  amount: { en: "Bid amount (USD)", zh: "出价金额 (USD)" },
  minimum: (least: string) => ({ en: `Minimum ${least}`, zh: `最低 ${least}` }),
  cannotPay: (available: string) => ({
    en: `You have ${available} in USD, which cannot be topped up. If you win, you cannot pay and lose the deposit.`,
    zh: `你的 USD 余额为 ${available}，且无法充值。若竞得，你将无法付款并损失保证金。`,
  }),
  deposit: { en: "Deposit to freeze", zh: "冻结保证金" },
  depositNote: {
    en: "Frozen from USD balance. Refunded if outbid; applied to payment if you win.",
    zh: "从 USD 余额中冻结。出价被超过即退还；竞得后抵作货款。",
  },
  depositLost: {
    en: "A bid cannot be taken back. If you win and have too little money to pay, you lose the deposit.",
    zh: "出价后无法撤回。竞得后若余额不足以付款，保证金将不予退还。",
  },
  cancel: { en: "Cancel", zh: "取消" },
  confirm: { en: "Confirm Bid", zh: "确认出价" },
  submitting: { en: "Submitting…", zh: "提交中…" },
  tooLow: (least: number) => ({ en: `Min bid $${least}`, zh: `最低出价 $${least}` }),
  placed: { en: "Bid placed!", zh: "出价成功！" },
  failed: { en: "Bid failed", zh: "出价失败" },
};
