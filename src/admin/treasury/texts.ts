/**
 * Holds the wording of the treasury screens in English and Chinese; the page label expects a
 * number already counted from one.
 */
export const texts = {
  total: { en: "Total Across 9 Pools", zh: "9 池总余额" },
  settlements: { en: "Business settlements", zh: "业务方结算管理" },
  noEntries: { en: "No entries", zh: "暂无流水" },
  balance: { en: "Bal", zh: "余额" },
  page: (n: number) => ({ en: `Page ${n}`, zh: `第 ${n} 页` }),
  previous: { en: "Previous page", zh: "上一页" },
  next: { en: "Next page", zh: "下一页" },
};
