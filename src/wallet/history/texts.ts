import type { Text } from "@/core/language/text";
import { LEDGER_KIND_LABELS } from "../../../supabase/functions/_shared/catalogues/ledgerKinds";

export const textRule = "zhAndTw";

/** The drawer has room for more. */
export const LEDGER_DETAIL_KIND_LABELS: typeof LEDGER_KIND_LABELS = {
  ...LEDGER_KIND_LABELS,
  charge_intent: { en: "AI execution charge", zh: "AI 执行扣费" },
  kill_drain: { en: "AI drain on kill", zh: "AI 余额回流" },
};

/** The note of a sale or of a share in one is the key of its business. */
export const BUSINESS_LABELS = new Map<string, Text>([
  ["mall_digital", { en: "Zumi Mall · Digital", zh: "Zumi 商城 · 数字商品" }],
  ["mall_physical", { en: "Zumi Mall · Physical", zh: "Zumi 商城 · 实物商品" }],
  ["number_market", { en: "Number Market", zh: "Zumi号市场" }],
  ["livestream_tip", { en: "Live room tip", zh: "直播打赏" }],
  ["pageant_vote", { en: "Contest votes", zh: "大赛投票" }],
]);

export const texts = {
  title: {
    main: { en: "Main Wallet History", zh: "主钱包流水" },
    ai: { en: "AI Wallet History", zh: "AI 钱包流水" },
    unified: { en: "All History", zh: "全部流水" },
  },
  empty: { en: "No transactions yet", zh: "暂无流水" },
  export: { en: "Export", zh: "导出" },
  refresh: { en: "Refresh", zh: "刷新" },
  loadMore: { en: "Load more", zh: "加载更多" },
  signIn: { en: "Please sign in", zh: "请先登录" },
  quotaExceeded: { en: "Daily export quota reached (10/24h)", zh: "今日导出次数已达上限 (10/24h)" },
  exportFailed: { en: "Export failed", zh: "导出失败" },
  exportSuccess: { en: "Exported", zh: "导出成功" },
  exportCut: (count: string) => ({
    en: `Exported the newest ${count} entries. Older ones are not in the file.`,
    zh: `已导出最近 ${count} 条记录，更早的记录未包含在内。`,
  }),
  exportOnWebsite: (address: string) => ({
    en: `The app can't save files. Open ${address} in your browser and export there.`,
    zh: `App 无法保存文件，请在浏览器打开 ${address} 后导出。`,
  }),
  exportOlder: { en: "Export them", zh: "导出更早的" },
};

export const detailTexts = {
  title: { en: "Transaction Detail", zh: "流水详情" },
  type: { en: "Type", zh: "类型" },
  amount: { en: "Amount", zh: "金额" },
  time: { en: "Time", zh: "时间" },
  balance: { en: "Balance after", zh: "交易后余额" },
  paidTo: { en: "To", zh: "收款人" },
  paidBy: { en: "From", zh: "付款人" },
  note: { en: "Note", zh: "备注" },
  scenario: { en: "Scenario", zh: "场景信息" },
  stripe: { en: "Stripe Session", zh: "Stripe 订单号" },
  fiat: { en: "Fiat amount", zh: "支付金额" },
  paymentStatus: { en: "Payment status", zh: "支付状态" },
  counterparty: { en: "Counterparty", zh: "对方" },
  intent: { en: "Intent", zh: "执行指令" },
  taskStatus: { en: "Task status", zh: "任务状态" },
  riskLevel: { en: "Auth risk level", zh: "授权风险等级" },
  advanced: { en: "Advanced", zh: "高级信息" },
  ledgerId: { en: "Ledger ID", zh: "流水 ID" },
  idempotency: { en: "Idempotency key", zh: "幂等键" },
  refTable: { en: "Ref table", zh: "引用表" },
  refId: { en: "Ref ID", zh: "引用 ID" },
  taskId: { en: "Task ID", zh: "任务 ID" },
  authId: { en: "Auth ID", zh: "授权 ID" },
  copy: { en: "Copy", zh: "复制" },
  copied: (label: string) => ({ en: `Copied: ${label}`, zh: `已复制：${label}` }),
  self: { en: "Self (internal transfer)", zh: "自己 (内部转账)" },
  close: { en: "Close", zh: "关闭" },
};
