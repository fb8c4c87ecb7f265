const PRIORITY_ORDER = ["P0", "P1", "P2", "P3"];

const PRIORITY_ROW_STYLES = [
  "border-l-danger bg-danger-soft",
  "border-l-warning bg-warning-soft",
  "border-l-info bg-info-soft",
];

export const ALERT_STATUSES = ["new", "fixing", "fixed", "wontfix"] as const;

export type AlertStatus = (typeof ALERT_STATUSES)[number];

const STATUS_LABELS: Record<AlertStatus, string> = {
  new: "🆕 新建",
  fixing: "🔧 修复中",
  fixed: "✅ 已修",
  wontfix: "❌ 不修",
};

export const feedbackStatusLabel = (status: AlertStatus) => STATUS_LABELS[status];

function rankOf(severity = "") {
  const rank = PRIORITY_ORDER.indexOf(severity);
  return rank < 0 ? PRIORITY_ORDER.length : rank;
}

export const rowStyleOf = (severity?: string) =>
  PRIORITY_ROW_STYLES[rankOf(severity)] ?? "border-l-subtle bg-surface";

/** The gravest first, and an unknown severity last. Equals keep their order. */
export const bySeverity = <Alert extends { severity?: string }>(alerts: Alert[]) =>
  alerts.toSorted((a, b) => rankOf(a.severity) - rankOf(b.severity));
