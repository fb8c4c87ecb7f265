import { formatQuon } from "@/core/format/quon";

export const texts = {
  notFound: { en: "Product not found", zh: "商品不存在或已下架" },
  certified: { en: "Zumi Native Certified", zh: "Zumi 原创认证" },
  physical: { en: "Physical", zh: "实物商品" },
  digital: { en: "Digital", zh: "数字商品" },
  /** The title and the picture may be of a thing that the file only shows. */
  fileOnly: { en: "You get the file. Nothing is delivered.", zh: "你将获得作品文件，不会寄送实物。" },
  splitTitle: { en: "Transparent Revenue Split", zh: "Zumi Mall 透明收益分配" },
  creatorShare: (percent: number, amount: string) => ({
    en: `Creator receives ${percent}% (${amount} Quon)`,
    zh: `创作者实得 ${percent}%（${amount} Quon）`,
  }),
  ecosystemShare: (percent: number) => ({
    en: `Ecosystem ${percent}% (charity / circles / VIP / national / asset pool)`,
    zh: `生态反哺 ${percent}%（慈善 / 商圈 / VIP / 国家分舵 / 资产池…）`,
  }),
  bonus: (points: number) => ({
    en: `🎁 Bonus ${points.toLocaleString()} merchant points`,
    zh: `🎁 商家附赠 ${points.toLocaleString()} 积分`,
  }),
  bonusDisclaimer: {
    en: "These points are issued and managed by the merchant. Zumi Mall does not endorse value.",
    zh: "本积分由商家自行发行管理，Zumi Mall 仅展示，不背书价值",
  },
  compliance: { en: "Read Zumi Mall compliance", zh: "了解 Zumi Mall 三防火墙合规声明" },
  buy: (price: number) => ({
    en: `Buy now (${formatQuon(price, "price")} Quon)`,
    zh: `立即购买 (${formatQuon(price, "price")} Quon)`,
  }),
  notOnSale: { en: "Not for sale", zh: "目前不在售" },
  owned: { en: "You already own this", zh: "你已拥有该作品" },
  ownedNote: { en: "Buying it again gives you nothing new.", zh: "再次购买不会获得新的内容。" },
  buyAgain: (price: number) => ({
    en: `Buy again (${formatQuon(price, "price")} Quon)`,
    zh: `再次购买 (${formatQuon(price, "price")} Quon)`,
  }),
  open: { en: "Open your work", zh: "打开作品" },
  processing: { en: "Processing...", zh: "处理中..." },
  bought: { en: "Purchase complete ✨", zh: "购买成功 ✨" },
  delivery: { en: "The shop will write to you about the delivery.", zh: "商家会联系你确认收货地址。" },
  fileReady: { en: "Open the file from “My Orders”.", zh: "可在「我的订单」中打开作品文件。" },
  failed: (reason: string) => ({ en: `Failed: ${reason}`, zh: `购买失败：${reason}` }),
};

export const refusals = {
  insufficient_balance: { en: "Not enough Quon in your wallet", zh: "Quon 余额不足" },
  not_on_sale: { en: "This product is no longer for sale", zh: "该商品已下架" },
  price_changed: {
    en: "The price has changed. Please check it and try again",
    zh: "价格已变动，请确认后重试",
  },
  product_changed: {
    en: "The seller has changed the description. Please read it and try again",
    zh: "商家已修改商品介绍，请阅读后重试",
  },
  order_closed: { en: "Nothing was paid. Please try again", zh: "未扣款，请重试" },
};
