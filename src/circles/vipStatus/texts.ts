/*
 * Holds the English and Chinese wording for the status page, the authorization list, the dialog
 * and the progress card, and maps refusal codes to such wording. Plain entries are ready to
 * translate; those that depend on a date, level or number are functions that return the same
 * shape, so callers call them first and pass the result to `t`. The refusals reuse some entries,
 * so that the early check and the backend's answer read alike.
 */
import type { RefusalWords } from "@/core/backend/explainFailure";
import type { Text } from "@/core/language/text";

/**
 * Given to `useText` and `useFormatDate` alike, so that wording and dates on these screens follow
 * the same rule.
 */
export const textRule = "zhAndTw";

export const texts = {
  title: { en: "My VIP Status", zh: "我的 VIP 状态" },
  currentLevel: { en: "Current level", zh: "当前等级" },
  // Expects a date that is already formatted; both languages insert the same string.
  evaluationUntil: (date: string) => ({ en: `Evaluation until ${date}`, zh: `考核期至 ${date}` }),
  // Takes the level as a `Text` and not as a string, because each sentence needs the name in its
  // own language. `levelName` supplies one even for a level it has no name for.
  fall: (level: Text, date: string) => ({
    en: `Your circle no longer reaches this level. Unless it does again by ${date}, you fall to ${level.en}.`,
    zh: `你的商圈已达不到该等级的要求。若在 ${date} 前未恢复，将降为${level.zh}。`,
  }),
  principle: {
    en: "🌟 VIP is earned by growing your circle — never purchased",
    zh: "🌟 VIP 通过培养商圈自然产生，不可购买",
  },
  reachV: { en: "Reach V or higher to authorize protégés", zh: "升级到 V 或更高等级即可授权下级" },

  authorizations: { en: "My authorizations", zh: "我的授权" },
  authorize: { en: "Authorize", zh: "授权新人" },
  none: { en: "No authorizations yet", zh: "尚未授权任何下级" },
  until: (date: string) => ({ en: `until ${date}`, zh: `考核至 ${date}` }),
  cancelAuthorization: { en: "Cancel", zh: "取消授权" },
  confirmCancel: {
    en: "Cancel this authorization? Target reverts to standard.",
    zh: "确认取消该授权？被授权人将降回普通用户。",
  },
  cancelNow: { en: "Cancel authorization", zh: "取消授权" },
  keep: { en: "Keep it", zh: "保留" },
  cancelled: { en: "Cancelled", zh: "已取消授权" },

  dialogTitle: { en: "Authorize Pseudo VIP", zh: "授权准 VIP" },
  warning: {
    en: "Authorization triggers a 9-month evaluation. If they fail, you also drop one tier. Choose carefully.",
    zh: "授权将开启 9 个月的考核。若对方未通过，你也会降一级，请谨慎选择。",
  },
  number: { en: "Authorized Zumi number (first circle only)", zh: "被授权人 Zumi 号(必须在你第一商圈)" },
  verify: { en: "Verify", zh: "验证" },
  notFound: { en: "Zumi number not found", zh: "该 Zumi 号不存在" },
  yourself: { en: "Cannot authorize yourself", zh: "不能授权自己" },
  notInCircle: { en: "Not in your first circle", zh: "该用户不在你的第一商圈" },
  notVerified: { en: "User has not passed KYC", zh: "该用户尚未 KYC 通过" },
  alreadyVip: { en: "User is already a formal VIP", zh: "该用户已是正式 VIP" },
  willBe: (level: Text) => ({ en: `Will be authorized as ${level.en}`, zh: `将授权为 ${level.zh}` }),
  period: { en: "9-month evaluation period", zh: "考核期 9 个月" },
  confirm: { en: "Confirm", zh: "确认授权" },
  cancel: { en: "Cancel", zh: "取消" },
  // Needs the authorizer's cap, so it can't sit in the fixed `refusals` table;
  // `useAuthorizeProtege` adds it there under `max_authorizations_reached`.
  capReached: (cap: number) => ({ en: `Reached ${cap} authorization cap`, zh: `已达 ${cap} 名授权上限` }),
  failed: { en: "Failed", zh: "授权失败" },
  authorized: { en: "✨ Authorized · 9-month evaluation started", zh: "✨ 授权成功 · 9 月考核已开始" },

  progress: { en: "My evaluation progress", zh: "我的考核进度" },
  month3: { en: "Month 3", zh: "3 月里程碑" },
  month6: { en: "Month 6", zh: "6 月里程碑" },
  month9: { en: "Month 9 (final)", zh: "9 月里程碑（终）" },
  firstLayer: { en: "First circle (active)", zh: "第一商圈活跃人数" },
  secondLayer: { en: "Hundred-circles (2nd layer)", zh: "百人圈数（第二层）" },
  cultivated: { en: "Cultivated", zh: "已培养" },
  cvMembers: { en: "CV members", zh: "位 CV" },
  members: { en: "members", zh: "人" },
  // The number is of whole days elapsed, so the first 24 hours read "Day 0".
  day: (day: number) => ({ en: `Day ${day}`, zh: `已进行 ${day} 天` }),
  // The progress card shows this only for a number above 0, so the last stretch ends with the line
  // disappearing rather than with "0 days".
  daysLeft: (days: number) => ({ en: `${days} days to next milestone`, zh: `距下一里程碑 ${days} 天` }),
  onTrack: {
    en: "On track — keep going; auto-promoted at month 9 if maintained.",
    zh: "进度达标 · 继续保持，9 月底将自动升级为正式 VIP",
  },
  behind: {
    en: "Below milestone target — cultivate more; failure cascades demotion to the authorizer.",
    zh: "进度低于里程碑要求 · 加油培养下级；不达标会与授权人一起降级",
  },
};

/**
 * Shared by the two refusals that concern the authorizer's level. The level to grant is derived
 * from the status the page loaded, hence the request to reopen it.
 */
const levelChanged = {
  en: "Your level has changed. Please reopen this page.",
  zh: "你的等级已变更，请重新打开本页",
};

/**
 * The keys are the codes left once `callProcedure` has cut off the procedure's name, so they must
 * match the backend's spelling exactly. Granting and cancelling both look their refusals up here.
 * When granting, a code without an entry is shown as a general failure together with its reason.
 */
export const refusals: RefusalWords = {
  authorized_already_under_authorization: {
    en: "Already under another authorization",
    zh: "该用户已被其他人授权",
  },
  authorized_already_vip: { en: "Already a formal VIP", zh: "该用户已是正式 VIP" },
  authorized_not_found: texts.notFound,
  authorized_not_verified: texts.notVerified,
  authorizer_level_too_low: levelChanged,
  wrong_pseudo_level: levelChanged,
  authorization_not_active: { en: "This authorization has already ended", zh: "该授权已结束" },
};
