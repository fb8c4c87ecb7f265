/*
 * Bilingual wording for the nominations page and its cards, with a separate table that turns a
 * stored status into a label.
 */
import type { Text } from "@/core/language/text";

export const textRule = "zhAndTw";

/**
 * The page looks up `sent` and `received` by the side's name, so renaming either key breaks the
 * tab labels.
 */
export const texts = {
  title: { en: "My Nominations", zh: "我的推荐" },
  sent: { en: "Sent", zh: "我推荐的" },
  received: { en: "Received", zh: "推荐我的" },
  noneSent: { en: "No nominations sent", zh: "暂未发起推荐" },
  reachV: { en: "Reach V level or higher to nominate", zh: "需达到 V 级及以上方可推荐" },
  noneReceived: { en: "No one has nominated you", zh: "暂无人推荐你" },
  benefits: { en: "50% Benefits", zh: "享 50% 收益" },
  nominee: { en: "Nominee: ", zh: "被推荐人 ID: " },
  nominator: { en: "Nominator: ", zh: "推荐人 ID: " },
  countryHead: { en: "Country Head", zh: "国家负责人" },
  vipMember: { en: "VIP Member", zh: "VIP 成员" },
  // Takes a date that is already formatted.
  until: (date: string) => ({ en: `until ${date}`, zh: `至 ${date}` }),
  revoke: { en: "Revoke", zh: "撤回" },
  confirmRevoke: { en: "Revoke this nomination?", zh: "确定撤回这条推荐吗？" },
  revoked: { en: "Revoked", zh: "已撤回" },
  revokeFailed: { en: "Revoke failed", zh: "撤回失败" },
};

/**
 * Partial on purpose of type: a lookup can give undefined, and the card then shows the status
 * itself. Approved reads as "Cultivating".
 */
export const NOMINATION_STATUS_LABELS: Partial<Record<string, Text>> = {
  pending: { en: "Pending", zh: "待审批" },
  approved: { en: "Cultivating", zh: "培养中" },
  converted: { en: "Converted", zh: "已晋升" },
  rejected: { en: "Rejected", zh: "已驳回" },
  expired: { en: "Expired", zh: "已过期" },
  revoked: texts.revoked,
};
