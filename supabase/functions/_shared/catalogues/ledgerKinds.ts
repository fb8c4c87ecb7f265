/** What a wallet's entries are called, in the lists and in the statement that My AI writes. */
export const LEDGER_KIND_LABELS: Partial<Record<string, { en: string; zh: string }>> = {
  quon_purchase: { en: "Top-up", zh: "充值" },
  transfer_in: { en: "Transfer in", zh: "转入" },
  transfer_out: { en: "Transfer out", zh: "转出" },
  transfer_to_ai: { en: "To AI", zh: "转入 AI" },
  ai_kill_refund: { en: "AI kill refund", zh: "AI 停用退款" },
  charge_intent: { en: "AI execution", zh: "AI 执行" },
  kill_drain: { en: "AI drain", zh: "AI 余额回流" },
  send_transfer: { en: "Sent transfer", zh: "转账支出" },
  receive_transfer: { en: "Received transfer", zh: "转账收入" },
  send_redpacket: { en: "Sent red packet", zh: "发红包" },
  claim_redpacket: { en: "Claimed red packet", zh: "领红包" },
  redpacket_refund: { en: "Red packet refund", zh: "红包退回" },
  purchase: { en: "Purchase", zh: "消费" },
  business_settlement: { en: "Settlement payout", zh: "业务结算" },
  revenue_share: { en: "Revenue share", zh: "收益分成" },
  referral_share: { en: "Circle share", zh: "商圈分成" },
};
