/**
 * Holds the English and Chinese wording of the public pool ledger page, as en/zh pairs.
 */
export const textRule = "anyZh";

export const texts = {
  notPublic: { en: "This pool is not public or does not exist", zh: "该资金池不公开或不存在" },
  backHome: { en: "Back to home", zh: "返回首页" },
  failed: { en: "Failed to load", zh: "加载失败" },
  publicLedger: { en: "Public Ledger", zh: "公开账本" },
  balance: { en: "Balance", zh: "当前余额" },
  totalIn: { en: "Total In", zh: "累计入账" },
  totalOut: { en: "Total Out", zh: "累计出账" },
  entryCount: { en: "Entries", zh: "总条数" },
  entries: { en: "Ledger Entries", zh: "流水明细" },
  // Prints both numbers as given, while the ledger query counts pages from zero, so index 0 has to
  // be passed as 1: page(1, 3) gives "Page 1 / 3".
  page: (page: number, pages: number) => ({ en: `Page ${page} / ${pages}`, zh: `第 ${page} / ${pages} 页` }),
  noEntries: { en: "No entries", zh: "暂无流水" },
  balanceAfter: { en: "Bal", zh: "余额" },
  previous: { en: "Prev", zh: "上一页" },
  next: { en: "Next", zh: "下一页" },
  footer: {
    en: "Zumi Platform public on-platform ledger. Data is live.",
    zh: "本页面为 Zumi 平台公开账本，数据实时同步。",
  },
};
