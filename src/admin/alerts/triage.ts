const PRIORITY_ROW_STYLES: Record<string, string> = {
  P0: "border-l-danger bg-danger-soft",
  P1: "border-l-warning bg-warning-soft",
  P2: "border-l-info bg-info-soft",
};

export const ALERT_STATUSES = ["new", "fixing", "fixed", "handled", "wontfix"] as const;

export type AlertStatus = (typeof ALERT_STATUSES)[number];

const STATUS_LABELS: Record<AlertStatus, string> = {
  new: "🆕 新建",
  fixing: "🔧 修复中",
  fixed: "✅ 已修",
  handled: "☑️ 已处理",
  wontfix: "❌ 不修",
};

export const feedbackStatusLabel = (status: AlertStatus) => STATUS_LABELS[status];

export const rowStyleOf = (severity = "") => PRIORITY_ROW_STYLES[severity] ?? "border-l-subtle bg-surface";
