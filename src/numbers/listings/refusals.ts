import { explainFailure, type RefusalWords } from "@/core/backend/explainFailure";
import { readFailure } from "@/core/backend/failureCode";
import { paymentRefusals } from "@/core/deeds/texts";
import { formatUsd } from "@/core/format/usd";
import type { Text } from "@/core/language/text";

export const tradeRefusals: RefusalWords = {
  ...paymentRefusals,
  INSUFFICIENT_QUON: { en: "Not enough Quon", zh: "Quon 余额不足" },
  KYC_REQUIRED: { en: "Please complete KYC verification first", zh: "请先完成实名认证" },
  TRANSFER_LIMIT_EXCEEDED: {
    en: "Number transferred 3× in last 30 days — secondary trading paused",
    zh: "该号码 30 天内已转手 3 次，已暂停二级流通",
  },
  QUARANTINED: {
    en: "Number is in 30-day quarantine and cannot be traded",
    zh: "号码处于 30 天隔离期内，暂不可交易",
  },
  trading_frozen: { en: "Number trading is frozen for your account", zh: "你的账号已被限制号码交易" },
  ios_usd_blocked: { en: "On iOS, please pay in Quon", zh: "在 iOS 上请使用 Quon 支付" },
  price_changed: {
    en: "The price has changed. Please check the new total.",
    zh: "价格已变动，请确认新的总额",
  },
  price_pending: { en: "This number has no price yet", zh: "该号码价格待定" },
  not_for_sale: { en: "This number is not for sale", zh: "该号码目前不在售" },
  own_listing: { en: "This number is already yours", zh: "这是你自己的号码" },
  not_holder: { en: "You don't hold this number", zh: "你未持有该号码" },
  holder_cannot_sell: { en: "Its holder cannot sell this number", zh: "该号码的持有人目前无法出售此号码" },
  no_holder: { en: "Nobody holds this number", zh: "该号码无人持有" },
  benefit_number: { en: "This cannot be done with your benefit number", zh: "权益号不能进行此操作" },
  benefit_number_changed: {
    en: "Your benefit number has changed. Please check which one you give up.",
    zh: "你的权益号已更换，请确认将放弃的是哪个号码",
  },
  number_frozen: { en: "This number is frozen for an unpaid holding fee", zh: "该号码因欠缴持有费已被冻结" },
  number_is_collateral: { en: "This number is locked as loan collateral", zh: "该号码已作为贷款抵押品锁定" },
  number_is_listed: { en: "Please unlist this number first", zh: "请先下架该号码" },
  holding_fee_not_covered: {
    en: "The price does not cover the holding fee that is due on this number",
    zh: "售价不足以支付该号码待缴的持有费",
  },
  no_fee_due: { en: "No holding fee is due", zh: "当前没有待缴的持有费" },

  first_hand_limit: {
    en: "You can get only one new number, and you already got yours",
    zh: "一手号码终身限领 1 个，你已领取过",
  },
  already_owned: { en: "Someone already holds this number", zh: "该号码已有人持有" },
  in_auction: { en: "This number is being auctioned", zh: "该号码正在拍卖中" },
  tier_requires_auction: { en: "This number is sold only by auction", zh: "该号码仅通过拍卖出售" },
  phase_not_opened: { en: "This range of numbers is not open yet", zh: "该号段尚未开放" },
  legacy_211_reserved: { en: "This range is reserved for earlier accounts", zh: "该号段为老账号迁移保留区" },
  invalid_number: { en: "A Zumi number has 11 digits", zh: "号码必须 11 位" },

  auction_closed: { en: "This auction is not taking bids right now", zh: "该拍卖当前不接受出价" },
  already_leading: { en: "You are already the highest bidder", zh: "你已是最高出价者" },
  won_without_paying: {
    en: "You won this auction and did not pay, so it runs without you",
    zh: "你曾竞得该号码但未付款，不能再次参与本次拍卖",
  },
  bid_too_low: { en: "Someone has just bid more. Raise your bid.", zh: "有人出价更高，请加价" },

  request_already_open: {
    en: "Your offer for this number is still open",
    zh: "你对该号码的购买请求仍在有效期内",
  },
  too_many_requests: { en: "You can send 10 purchase requests a day", zh: "每天最多发送 10 个购买请求" },
  user_not_found: { en: "No user has that number", zh: "找不到该 Zumi 号对应的用户" },
  not_another_user: { en: "You can't enter your own number", zh: "不能填写自己的号码" },
  loan_too_large: { en: "The loan can be at most half the valuation", zh: "借款金额不能超过估值的 50%" },
};

/** Why the market turned something down. No screen shows the USD balance, so that refusal names it. */
export function explainTrade(error: unknown, side?: keyof Text, more: RefusalWords = {}): string {
  const available = formatUsd(Number(readFailure(error).details), "balance");
  const insufficient_usd = {
    en: `Not enough USD: ${available} available`,
    zh: `USD 余额不足，可用 ${available}`,
  };
  return explainFailure(error, { ...tradeRefusals, insufficient_usd, ...more }, side);
}
