import type { Text } from "@/core/language/text";
import { refusals as purchaseRefusals } from "@/wallet/purchase/texts";

export const PATTERN_TAG_LABELS: Partial<Record<string, Text>> = {
  tail5repeat: { en: "Quintuple", zh: "豹子5" },
  tail5seq: { en: "Seq-5↑", zh: "顺子5↑" },
  tail5seqdesc: { en: "Seq-5↓", zh: "顺子5↓" },
  tail4repeat: { en: "Quad", zh: "豹子4" },
  tail4seq: { en: "Seq-4↑", zh: "顺子4↑" },
  tail4seqdesc: { en: "Seq-4↓", zh: "顺子4↓" },
  tail3repeat: { en: "Triple", zh: "豹子3" },
  aabb: { en: "AABB", zh: "AABB" },
  abab: { en: "ABAB", zh: "ABAB" },
  lucky4: { en: "Lucky-4", zh: "四喜" },
  romantic: { en: "Romantic", zh: "情侣号" },
};

export const texts = {
  title: { en: "Buy Number", zh: "购买号码" },
  price: { en: "Price", zh: "价格" },
  pricePending: { en: "Price Pending", zh: "价格待定" },
  finePrint: (fee: string, discount: string) => ({
    en: `Platform fee ${fee}% · Quon extra ${discount}% off`,
    zh: `平台服务费 ${fee}% · Quon 额外折扣 ${discount}%`,
  }),
  buyNow: (price: string) => ({ en: `Buy Now ${price}`, zh: `立即购买 ${price}` }),
  logIn: { en: "Please log in", zh: "请先登录" },
  retry: { en: "Retry", zh: "重试" },

  confirmTitle: { en: "Confirm Payment", zh: "支付确认" },
  number: { en: "Number", zh: "号码" },
  fee: (percent: string) => ({ en: `Platform Fee (${percent}%)`, zh: `平台服务费 (${percent}%)` }),
  total: { en: "Total", zh: "总额" },
  parts: (price: string, fee: string) => ({
    en: `${price} + ${fee} platform fee`,
    zh: `${price} + 平台服务费 ${fee}`,
  }),
  quonDiscount: (percent: string) => ({ en: `Quon discount (${percent}%)`, zh: `Quon 折扣 (${percent}%)` }),
  rate: { en: "Rate", zh: "汇率" },
  method: { en: "Payment Method", zh: "支付方式" },
  balance: { en: "Balance", zh: "余额支付" },
  discounted: { en: "10% off", zh: "9 折" },
  iosNote: {
    en: "💡 On iOS, only Quon balance is supported. Top up Quon in your wallet if needed.",
    zh: "💡 在 iOS 上仅支持 Quon 余额支付。Quon 不够？可前往钱包充值。",
  },
  confirm: (total: string) => ({ en: `Confirm ${total}`, zh: `确认支付 ${total}` }),
  back: { en: "Back", zh: "返回" },
  paying: { en: "Processing payment...", zh: "正在处理支付..." },
  doNotClose: { en: "Please do not close this window", zh: "请勿关闭此窗口" },

  topUpTitle: { en: "Special Top-Up for Number Purchase", zh: "购号特别充值" },
  topUpWhy: {
    en: "Required Quon exceeds account cap — limit will be temporarily lifted",
    zh: "本次购号所需 Quon 超出账户余额上限，将临时放开限额",
  },
  topUpQuantity: { en: "Top-up qty", zh: "需充值" },
  about: { en: "≈", zh: "约合" },
  topUpScope: {
    en: "Temporary cap valid only for this purchase; auto-refunded on failure",
    zh: "临时额度仅本次购号事务有效；交易失败自动退回",
  },
  createOrder: (quantity: number) => ({
    en: `Create Top-Up Order (${quantity} Quon)`,
    zh: `创建充值订单 (${quantity} Quon)`,
  }),
  payInQuon: { en: "Pay with Quon", zh: "改用 Quon 支付" },
  payInUsd: { en: "Pay with USD instead", zh: "改为 USD 支付" },
  orderCreated: {
    en: "Top-up order created. Pay it now, then resume here.",
    zh: "充值订单已创建，请立即支付，然后回到此处继续",
  },
  topUpFailed: { en: "Top-up failed", zh: "充值失败" },
  payOrder: { en: "Pay now", zh: "去支付" },

  kycTitle: { en: "KYC Required", zh: "需要实名认证" },
  kycWhy: (badge: string) => ({
    en: `Tier ${badge} numbers require KYC verification.`,
    zh: `购买 ${badge} 级靓号需要先完成实名认证 (KYC)。`,
  }),
  cancel: { en: "Cancel", zh: "取消" },
  startKyc: { en: "Start KYC", zh: "开始认证" },

  transferred: { en: "Transfer complete!", zh: "转让成功！" },
  bought: { en: "Congratulations!", zh: "购买成功！" },
  isYours: (number: string) => ({ en: `${number} is yours now`, zh: `${number} 已归你所有` }),
  yourNewNumber: { en: "Your new Zumi number:", zh: "你的新 Zumi 号码：" },
  notYetFound: {
    en: "Nobody finds you by it yet. For that, set it as your benefit number.",
    zh: "别人暂时还无法通过它找到你，需先将其设为权益号。",
  },
  backToMarket: { en: "Back to Market", zh: "返回市场" },
};

export const topUpRefusals = {
  PAID_ALREADY: purchaseRefusals.PAID_ALREADY,
  AGREEMENT_REQUIRED: {
    en: "Please accept the latest Quon Purchase Agreement first",
    zh: "请先到「Quon 购买」页接受最新协议",
  },
  NO_TERMS_IN_FORCE: purchaseRefusals.NO_TERMS_IN_FORCE,
  PRICE_CHANGED: purchaseRefusals.PRICE_CHANGED,
  WALLET_FROZEN: purchaseRefusals.WALLET_FROZEN,
  KYC_REQUIRED: {
    en: "Recharges over 50k RMB require verified KYC",
    zh: "单次充值超过 5 万 RMB（≈ 1 万 Quon）需先完成实名",
  },
  MONTHLY_CAP_EXCEEDED: { en: "This is above your monthly purchase limit", zh: "已超过每月购买上限" },
  TOO_MANY_REFUNDS: {
    en: "Three of your recent top-ups for numbers have bought none. Please wait a month, or pay in USD.",
    zh: "你近期已有三笔购号充值未用于购号，请一个月后再试，或使用 USD 支付",
  },
  ABOVE_SHORTFALL: {
    en: "This number now needs less Quon. Please check the amount.",
    zh: "该号码所需的 Quon 已减少，请重新确认数量",
  },
};
