import type { Text } from "@/core/language/text";

export const NUMBER_KIND_LABELS: Partial<Record<string, Text>> = {
  premium: { en: "Premium", zh: "靓号" },
  lucky: { en: "Lucky", zh: "吉利号" },
  aabb: { en: "AABB", zh: "AABB" },
  normal: { en: "Normal", zh: "普通" },
};

export const texts = {
  title: { en: "Number Market", zh: "号码市场" },
  secondary: { en: "Secondary →", zh: "二级市场 →" },
  buy: { en: "🛒 Buy", zh: "🛒 购买" },
  sell: { en: "💰 Sell", zh: "💰 出售" },
  search: { en: "Search numbers...", zh: "搜索号码..." },
  bidNow: { en: "Bid now →", zh: "去竞拍 →" },
  pricePending: { en: "Price Pending", zh: "价格待定" },
  userListings: { en: "User Listings", zh: "用户挂售" },

  noMatches: { en: "No matches in secondary market", zh: "二级市场没有匹配的号码" },
  tryDigits: { en: "Try entering digits to search", zh: "请输入数字进行搜索" },
  tooLong: { en: "Max 11 digits", zh: "最多 11 位数字" },
  quoteFirstHand: (number: string) => ({ en: `Quote first-hand ${number}`, zh: `查询 ${number} 的一手价` }),
  embedBirthday: { en: "Embed 8-digit birthday in open segments:", zh: "把 8 位生日嵌入已开放号段：" },
  pad: { en: "Pad to 11 digits to request first-hand. Try:", zh: "补齐 11 位即可申请一手号码，试试：" },
  tapToQuote: { en: "Tap a number → AI will quote first-hand price", zh: "点击号码 → AI 为你报一手价" },
  logIn: { en: "Please login first", zh: "请先登录" },

  myListings: (count: number) => ({ en: `My Listings · ${count}`, zh: `我的挂售 · ${count}` }),
  sellPrompt: { en: "List your Zumi number for sale", zh: "挂售你的 Zumi 号" },
  listNumber: { en: "List Number", zh: "挂售号码" },
  myNumber: (number: string) => ({ en: `My number: ${number}`, zh: `我的号码：${number}` }),
};
