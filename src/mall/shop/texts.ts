/** A dash stands for a number that is not known. */
type Count = number | "–";

/**
 * An entry is either a fixed English and Chinese pair or, where the wording depends on a number, a
 * function that returns such a pair.
 */
export const texts = {
  notFound: { en: "Shop not found", zh: "店铺不存在" },
  creator: { en: "Creator", zh: "个人创作者" },
  merchant: { en: "Merchant", zh: "企业商家" },
  enter: { en: "Shop", zh: "进店" },
  // Just the number 1 takes the singular: 0, 2 and the dash all give "followers".
  followers: (count: Count) => ({ en: count === 1 ? "follower" : "followers", zh: "关注" }),
  items: (count: Count) => ({ en: count === 1 ? "item" : "items", zh: "件" }),
  sold: { en: "sold", zh: "已售" },
  manage: { en: "Manage my shop", zh: "管理我的店铺" },
  follow: { en: "Follow", zh: "关注店铺" },
  following: { en: "Following", zh: "已关注" },
  contact: { en: "Contact", zh: "联系店主" },
  category: { en: "Category", zh: "分类" },
  emptyCategory: { en: "No products in this category", zh: "该分类暂无商品" },
};
