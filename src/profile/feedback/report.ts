/*
 * Rates a piece of feedback, makes its ticket id and writes it out as a Markdown message. The
 * severity and the id are worked out first, as the message builder expects them in the finished
 * `Feedback`. Circumstances that are missing leave out their line instead of showing an empty
 * label.
 */
import { toSimplified } from "../../../supabase/functions/_shared/catalogues/simplified";

export type FeedbackType = "bug" | "suggest" | "feature" | "other";

/**
 * The Chinese words stand here in simplified characters only, so the text must go through
 * `toSimplified` before the test. The English ones match in any case and inside longer words, such
 * as "Payments".
 */
const CRITICAL = /资金|余额|扣错|丢失|无法登录|崩溃|crash|money|payment|charge/i;
const SERIOUS = /无法|失败|错误|不能|broken|fail|error/i;

export function feedbackSeverity(type: FeedbackType, description: string) {
  if (type !== "bug") return "P3";
  const said = toSimplified(description);
  // Must come before the serious words, because a text can match both: "My PAYMENT failed" holds
  // "payment" and "fail", and has to be P0.
  if (CRITICAL.test(said)) return "P0";
  return SERIOUS.test(said) ? "P1" : "P2";
}

/** Such as "BUG#20260302090503", by the device's clock. */
export function feedbackTicketId(type: FeedbackType, at = new Date()) {
  const parts = [
    at.getFullYear(),
    at.getMonth() + 1,
    at.getDate(),
    at.getHours(),
    at.getMinutes(),
    at.getSeconds(),
  ];
  // The padding keeps each part at two digits, so 9:05:03 gives "090503" and ids of one type sort
  // by time.
  return `${type.toUpperCase()}#${parts.map((part) => String(part).padStart(2, "0")).join("")}`;
}

export interface Operation {
  ts: Date;
  action?: string | null;
  path: string;
}

export interface Feedback {
  ticketId: string;
  type: FeedbackType;
  severity: ReturnType<typeof feedbackSeverity>;
  title: string;
  description: string;
  path: string;
  source: string | null;
  zumiNumber: string | null;
  device: Record<"userAgent" | "language" | "screen" | "appVersion", string>;
  operations: Operation[];
}

/**
 * The time is cut from the ISO form, which is in UTC: "2026-03-02T09:05:03.000Z" gives "09:05:03".
 * It can thus differ by some hours from the ticket id, which holds local time. An entry without an
 * action reads "nav".
 */
const operationLine = ({ ts, action, path }: Operation) =>
  `- \`${ts.toISOString().slice(11, 19)}\` ${action || "nav"} → ${path}`;

/** Markdown, with Chinese labels whatever the user's language: it is written for the feedback centre. */
export function buildFeedbackReport({ device, operations, source, zumiNumber, ...feedback }: Feedback) {
  return [
    `📬 **反馈 ${feedback.ticketId}**`,
    "",
    `**类型**: ${feedback.type}\u3000**严重度**: ${feedback.severity}`,
    `**标题**: ${feedback.title}`,
    "",
    "**描述**:",
    feedback.description,
    "",
    "---",
    `**当前路径**: \`${feedback.path}\``,
    ...(source ? [`**来源**: ${source}`] : []),
    ...(zumiNumber ? [`**用户 Zumi**: ${zumiNumber}`] : []),
    `**设备**: ${device.userAgent}`,
    `**屏幕**: ${device.screen}\u3000**语言**: ${device.language}\u3000**版本**: ${device.appVersion}`,
    ...(operations.length > 0 ? ["", `**最近 ${operations.length} 步操作**:`] : []),
    ...operations.map(operationLine),
  ].join("\n");
}
