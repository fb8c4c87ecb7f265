export const textRule = "zhAndTw";

export const texts = {
  title: { en: "My Wallet", zh: "我的钱包" },
  main: { en: "Main Wallet", zh: "主钱包" },
  held: (amount: string) => ({
    en: `${amount} Quon more, held for a number`,
    zh: `另有 ${amount} Quon 为购买号码预留`,
  }),
  usd: (amount: string) => ({
    en: `And ${amount}, which buys numbers`,
    zh: `另有 ${amount}，可用于购买号码`,
  }),
  topUp: { en: "Top up", zh: "充值" },
  transfer: { en: "Transfer", zh: "转账" },
  viewHistory: { en: "History", zh: "明细" },
  recent: { en: "Recent", zh: "最近流水" },
  viewAll: { en: "View all", zh: "查看全部" },
  aiSection: { en: "AI Wallet", zh: "AI 钱包" },
  notEnabled: { en: "Not activated", zh: "未启用" },
  paused: { en: "Paused", zh: "已暂停" },
  killed: { en: "Stopped", zh: "已停用" },
  aiHint: {
    en: "AI can only spend from this sub-wallet. Main wallet never auto-executes.",
    zh: "AI 仅可使用此钱包资金,主钱包永不参与自动执行。",
  },
  topupAI: { en: "Top up AI", zh: "充值到 AI" },
  aiManage: { en: "Manage", zh: "详细管理" },
};
