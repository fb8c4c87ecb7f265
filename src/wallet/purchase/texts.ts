/*
 * Holds the wording of the Quon purchase in English and Chinese. Plain entries are ready-made
 * pairs, while those with numbers in them are functions that build the pair. Beside the general
 * texts there are two lookups by key: one by an order's status, which is partial, so its readers
 * must expect undefined, and one by the server's error code.
 */
import type { Text } from "@/core/language/text";

/**
 * Stands apart because two places use it: the page's notice when no agreement is in force, and the
 * refusal `NO_TERMS_IN_FORCE` when the server finds the same at checkout. The user reads the same
 * words either way.
 */
const paused = {
  en: "Quon is not on sale for now. Please try again later.",
  zh: "Quon 暂停销售，请稍后再试",
};

/**
 * `Text` values go through `t` before they are shown; an entry that is a function has to be called
 * first.
 */
export const texts = {
  title: { en: "Purchase Quon", zh: "购买 Quon Token" },
  balance: { en: "Current balance", zh: "当前 Quon 余额" },
  cap: { en: "Cap", zh: "上限" },
  toAIWallet: { en: "Transfer to AI wallet", zh: "转账到 AI 钱包" },
  emptyWallet: { en: "Main wallet balance is 0", zh: "主钱包余额为 0,请先购买" },
  selectAmount: { en: "Select amount", zh: "选择数量" },
  /** In Japan the sign means yen. */
  currency: { en: "¥ = Chinese yuan", zh: "¥ = 人民币" },
  // With limits of 1 and 1000 it reads "Custom amount (1-1000)". The picker uses it both as the
  // placeholder and as the field's accessible name.
  customAmount: (min: number, max: number) => ({
    en: `Custom amount (${min}-${max})`,
    zh: `自定义数量 (${min}-${max})`,
  }),
  unitPrice: { en: "Unit price", zh: "单价" },
  quantity: { en: "Quantity", zh: "数量" },
  total: { en: "Total", zh: "应付" },
  // Names all three numbers so that the user can do the sum: a cap of 10000, a balance of 9990 and
  // a quantity of 11 give "Would exceed cap of 10000 (current 9990 + 11)". The numbers are put in
  // without formatting.
  wouldExceed: (cap: number, balance: number, quantity: number) => ({
    en: `Would exceed cap of ${cap} (current ${balance} + ${quantity})`,
    zh: `购买后将超过账户上限 ${cap}（当前 ${balance} + ${quantity}）`,
  }),
  reviewAgreement: {
    en: "Please review and accept the Quon Token Purchase Agreement",
    zh: "请先阅读并同意《Quon Token 购买服务协议》",
  },
  paused,
  submitting: { en: "Submitting…", zh: "提交中…" },
  acceptFirst: { en: "Accept agreement first", zh: "阅读协议后继续" },
  // Takes the total as text already formatted, and adds only the currency sign.
  pay: (total: string) => ({ en: `Pay ¥${total}`, zh: `支付 ¥${total}` }),
  finePrint: {
    en: "Quon is platform credit · non-refundable · non-withdrawable · non-transferable",
    zh: "Quon 为平台积分 · 不可退款 · 不可提现 · 不可转赠",
  },
  accepted: { en: "Agreement accepted", zh: "已同意协议" },
  acceptFailed: { en: "Failed to submit, please retry", zh: "提交失败，请重试" },
  agreementUpdated: { en: "Agreement updated, please re-accept", zh: "协议已更新，请重新阅读并同意" },
  // Serves both as the standing notice on the page and as the toast when `pay` turns an order
  // down.
  outOfRange: (min: number, max: number) => ({
    en: `Please enter ${min}-${max}`,
    zh: `请输入 ${min}-${max} 之间的数量`,
  }),
  // The shorter wording for the toast in `pay`; the page's own notice uses `wouldExceed`.
  accountCap: (cap: number) => ({ en: `Account cap is ${cap}`, zh: `账户余额上限为 ${cap}` }),
  orderFailed: { en: "Failed to create order", zh: "下单失败" },
  noCheckoutUrl: { en: "No checkout URL returned", zh: "未获得支付链接，请重试" },
  submitError: { en: "Payment submit error, see Console", zh: "支付提交异常，请查看 Console" },
  confirming: { en: "Confirming your payment…", zh: "正在确认支付结果…" },
  stillConfirming: {
    en: "Payment is being confirmed. Please refresh your wallet shortly.",
    zh: "支付确认中，请稍后刷新钱包",
  },
  notThePayer: {
    en: "Your Quon goes to the account that bought it. If that was in the phone app, go back there.",
    zh: "Quon 将存入购买时使用的账号。如果是在手机 App 中购买的，请返回 App 查看。",
  },
};

/** What a checkout has led to, by the order's status. */
export const checkoutResults: Partial<Record<string, Text>> = {
  succeeded: { en: "Recharge successful. Quon credited.", zh: "充值成功，Quon 已到账" },
  held: {
    en: "Paid. Your Quon is held for the number for a day: go back to it and confirm the purchase.",
    zh: "付款成功。Quon 将为该号码保留 24 小时，请返回号码页面确认购买。",
  },
  refunded: {
    en: "The number is no longer for sale. Your card gets the money back.",
    zh: "该号码已不再出售，款项将退回你的银行卡。",
  },
  cancelled: {
    en: "This order was cancelled, and no Quon was added. If you have paid, your card gets the money back.",
    zh: "订单已取消，未增加 Quon。如已付款，款项将退回你的银行卡。",
  },
};

/**
 * Keyed by the error codes of the server and handed to `explainFailure` by `useCheckout`.
 * `PAID_ALREADY` is worded as good news, since it appears in a success toast. `AGREEMENT_REQUIRED`
 * has no entry here, because the checkout handles that code before it looks for an explanation.
 */
export const refusals = {
  PAID_ALREADY: {
    en: "Your last payment has just arrived, so no other was started.",
    zh: "上一笔付款刚刚到账，因此没有发起新的支付。",
  },
  NO_TERMS_IN_FORCE: paused,
  PRICE_CHANGED: {
    en: "The price has changed. Please check the new total.",
    zh: "价格已变动，请确认新的总额",
  },
  QUANTITY_OUT_OF_RANGE: { en: "The quantity is outside the allowed range", zh: "购买数量超出允许范围" },
  ACCOUNT_CAP_EXCEEDED: { en: "The purchase would exceed the account cap", zh: "购买后将超过账户上限" },
  DAILY_CAP_EXCEEDED: {
    en: "Daily cap exceeded (complete KYC to raise tier)",
    zh: "已超过今日充值限额（完成 KYC 可提升）",
  },
  MONTHLY_CAP_EXCEEDED: { en: "Monthly cap exceeded", zh: "已超过本月充值限额" },
  WALLET_FROZEN: { en: "Account frozen, please contact support", zh: "账户已被风控冻结，请联系客服" },
  INTERNAL_ERROR: texts.orderFailed,
};
