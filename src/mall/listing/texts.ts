/**
 * Supplies the wording of the listing dialog and its earnings notice in English and Chinese.
 * Entries with a changing part are functions that return both languages; the caller then picks
 * one.
 */
export const texts = {
  listTitle: { en: "List on Zumi Mall", zh: "上架到 Zumi 商城" },
  editTitle: { en: "Edit product", zh: "编辑商品" },
  // The kind is shown as stored, so "image" stays "image" in the Chinese text as well.
  kind: (kind: string) => ({ en: `Type: ${kind}`, zh: `类型：${kind}` }),
  /** Else a photo of a lamp passes for an offer of the lamp. */
  fileOnly: {
    en: "Buyers get this file, not a thing that you deliver.",
    zh: "买家得到的是此文件，而不是需要发货的实物。",
  },
  title: { en: "Title", zh: "作品标题" },
  description: { en: "Description (optional)", zh: "作品描述（可选）" },
  descriptionPlaceholder: { en: "Inspiration, suggested usage...", zh: "作品的灵感来源、使用建议..." },
  price: { en: "Price", zh: "售价" },
  // Separators are set per language: 1000000 reads "1,000,000" in the English sentence.
  priceTooHigh: (max: number) => ({
    en: `The price can be at most ${max.toLocaleString("en")} Quon`,
    zh: `售价最高为 ${max.toLocaleString("zh")} Quon`,
  }),
  // Accepts a string as well as a number because the notice passes "…" while the shares are
  // loading. The percent sign is added here.
  platformTakes: (percent: number | string) => ({
    en: `Platform takes ${percent}% for:`,
    zh: `平台将抽取 ${percent}% 用于：`,
  }),
  charity: { en: "Charity (Green / Peace / Charity)", zh: "大爱 — 慈善三池（Green / Peace / Charity）" },
  circles: { en: "Circles + VIP + CV + asset pool", zh: "大家 — 商圈分润 + VIP + CV + 资产池等" },
  creatorReceives: (amount: number | string, percent: number | string) => ({
    en: `Creator receives: ${amount} Quon (${percent}%)`,
    zh: `创作者实得：${amount} Quon (${percent}%)`,
  }),
  // The 30% is fixed wording; only the amount is passed in, so this function calculates nothing.
  onIos: (amount: number | string) => ({
    en: `(iOS: Apple takes 30% first → ${amount} Quon)`,
    zh: `(iOS 端 Apple 先扣 30%，实得 ${amount} Quon)`,
  }),
  ownership: { en: "I confirm sole ownership of this work", zh: "我确认作品权属全部归本人拥有" },
  agreeTo: { en: "Agree to ", zh: "同意 " },
  terms: { en: "Zumi Mall listing terms", zh: "Zumi Mall 上架协议" },
  saving: { en: "Saving...", zh: "处理中..." },
  save: { en: "Save", zh: "保存" },
  listNow: { en: "List now", zh: "确认上架" },
  updated: { en: "Product updated", zh: "商品已更新" },
  listed: { en: "Listed on Zumi Mall ✨", zh: "作品已上架 Zumi 商城 ✨" },
  view: { en: "View", zh: "查看" },
  failed: (message: string) => ({ en: `Failed: ${message}`, zh: `操作失败：${message}` }),
};
