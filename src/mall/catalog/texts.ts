/**
 * Holds the catalog's wording in English and Chinese; the keys of `filterLabels` are the same four
 * values as those of `ProductFilter`.
 */
export const texts = {
  tagline: { en: "Shop & build the ecosystem", zh: "购物即生态共建" },
  creator: { en: "Creator", zh: "创作者中心" },
  aboutSplit: { en: "About the transparent split", zh: "了解透明分成" },
  launchingSoon: { en: "Mall is launching soon ✨", zh: "商城正在筹备中，敬请期待 ✨" },
  native: { en: "Native", zh: "Zumi 原创" },
};

export const filterLabels = {
  all: { en: "All", zh: "全部" },
  physical: { en: "Physical", zh: "实物" },
  digital: { en: "Digital", zh: "数字" },
  my_ai_native: { en: "🏆 Zumi Native", zh: "🏆 Zumi 原创" },
};
