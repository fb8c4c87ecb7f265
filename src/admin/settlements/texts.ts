export const texts = {
  title: { en: "Business Settlements Admin", zh: "📋 业务方结算管理" },
  notAdmin: { en: "You are not a platform admin", zh: "你不是平台管理员" },
  user: { en: "User", zh: "用户" },
  balance: { en: "Balance", zh: "当前余额" },
  actions: { en: "Actions", zh: "操作" },
  settle: { en: "Settle", zh: "结算" },
  none: { en: "No pending recipients", zh: "暂无待结算业务方" },
  search: { en: "Name or Zumi number", zh: "名称或 Zumi 号" },
  richest: (shown: number, found: number) => ({
    en: `The ${shown} with the most Quon, of ${found}. Search for the others.`,
    zh: `共 ${found} 位，仅显示余额最多的 ${shown} 位，其他请搜索`,
  }),
  settleWith: (name: string) => ({ en: `Settle ${name}`, zh: `结算 ${name}` }),
  amount: { en: "Amount (Quon)", zh: "结算金额(Quon)" },
  most: (balance: string) => ({ en: `Max ${balance} Quon`, zh: `最多 ${balance} Quon` }),
  role: { en: "Role", zh: "业务方角色" },
  currency: { en: "Currency", zh: "结算币种" },
  converted: (amount: string, currency: string, rate: number) => ({
    en: `≈ ${amount} ${currency} (rate 1:${rate})`,
    zh: `≈ ${amount} ${currency}(汇率 1:${rate})`,
  }),
  method: { en: "Payment method", zh: "支付方式" },
  reference: { en: "Payment reference (required for fiat)", zh: "支付凭证号(法币必填)" },
  referenceExample: { en: "Bank ref / transaction id", zh: "银行流水号 / 交易号" },
  note: { en: "Note", zh: "备注" },
  warning: {
    en: "⚠️ Confirm fiat transfer was already executed. This only records; it does not initiate any external payment.",
    zh: "⚠️ 操作前请确认已实际转账给业务方。本操作仅做记账,不实际触发法币转账。",
  },
  takesQuon: (name: string) => ({
    en: `It takes the Quon out of ${name}'s wallet and pays nothing, also as “Quon internal”.`,
    zh: `确认后将从${name}的钱包扣除相应 Quon，不会向其付款，选择「Quon 内部」也一样。`,
  }),
  disputed: { en: "⚠️ Disputed", zh: "⚠️ 有争议" },
  disputedWarning: (amount: string) => ({
    en: `Up to ${amount} Quon may come from a card payment that was disputed or refunded. Don't pay them out until its review is approved.`,
    zh: `其中最多 ${amount} Quon 可能来自被提出争议或已退款的银行卡付款。在审核通过之前，请勿为其打款。`,
  }),
  confirm: { en: "Confirm settled", zh: "确认已结算" },
  referenceUsed: (reference: string) => ({
    en: `“${reference}” has been recorded already`,
    zh: `凭证号「${reference}」已登记过`,
  }),
  earlierSettlement: (name: string, amount: string, at: string) => ({
    en: `${amount} Quon were settled with ${name} under this reference on ${at}. If it is the same payment, ${name} would lose the Quon twice.`,
    zh: `${at} 已用该凭证号与 ${name} 结算 ${amount} Quon。如为同一笔付款，再次登记会重复扣除。`,
  }),
  settledMeanwhile: { en: "There is a newer settlement", zh: "已有更新的结算记录" },
  newerSettlement: (name: string, amount: string, at: string) => ({
    en: `${amount} Quon were settled with ${name} on ${at}. If it is the same payment, ${name} would lose the Quon twice.`,
    zh: `${at} 已与 ${name} 结算 ${amount} Quon。如为同一笔付款，再次登记会重复扣除。`,
  }),
  newest: (amount: string, at: string) => ({
    en: `Last settled: ${amount} Quon on ${at}`,
    zh: `上次结算：${at}，${amount} Quon`,
  }),
  settleAgain: { en: "It is another payment", zh: "是另一笔付款" },
  recorded: { en: "Settlement recorded", zh: "结算成功" },
};

export const refusals = {
  invalid_amount: { en: "Amount must be > 0", zh: "金额必须 > 0" },
  insufficient_balance: { en: "Exceeds recipient balance", zh: "超过业务方余额" },
  reference_required: { en: "Fiat settlement requires payment reference", zh: "法币结算必须提供凭证号" },
};

export const ROLE_LABELS = {
  creator: { en: "Creator", zh: "创作者" },
  merchant: { en: "Merchant", zh: "商家" },
  contestant: { en: "Contestant", zh: "选手" },
  streamer: { en: "Streamer", zh: "主播" },
  other: { en: "Other", zh: "其他" },
};

export const METHOD_LABELS = {
  bank_transfer: { en: "Bank transfer", zh: "银行转账" },
  alipay: { en: "Alipay", zh: "支付宝" },
  wechat: { en: "WeChat", zh: "微信" },
  paypal: { en: "PayPal", zh: "PayPal" },
  quon_internal: { en: "Quon internal", zh: "Quon 内部" },
};
