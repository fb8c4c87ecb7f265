/*
 * Holds the scheduling form's wording in English and Chinese, with the rule for picking between
 * them. Texts that depend on the session's kind or on a range are functions that return a finished
 * pair.
 */
import type { Text } from "@/core/language/text";
import type { SessionKind } from "../session/session";

/**
 * Goes to useText, which the form uses for all of these texts.
 */
export const textRule = "zhAndTw";

export const SESSION_KIND_LABELS: Record<SessionKind, Text> = {
  meeting: { en: "Meeting", zh: "会议" },
  livestream: { en: "Livestream", zh: "直播" },
  competition: { en: "Competition", zh: "比赛" },
  education: { en: "Class", zh: "课堂" },
};

export const texts = {
  // Takes the kind's label as a pair, so each language gets its own word: "Schedule Livestream"
  // and "预约直播".
  heading: (kind: Text) => ({ en: `Schedule ${kind.en}`, zh: `预约${kind.zh}` }),
  // Only the Chinese label names the kind, such as "会议名称"; the English one is the same for every
  // kind.
  title: (kind: Text) => ({ en: "Title", zh: `${kind.zh}名称` }),
  start: { en: "Meeting time", zh: "会议时间" },
  startHint: { en: "You can start early anytime after creation", zh: "可在创建后随时进入会议室提前开始" },
  startMissing: { en: "Choose a date and time", zh: "请选择日期和时间" },
  startPast: { en: "This time has passed. Choose a later one.", zh: "该时间已过，请选择之后的时间" },
  duration: { en: "Duration (min)", zh: "时长（分钟）" },
  audience: { en: "Max audience", zh: "最大人数" },
  // Both bounds are allowed values, matching the schema's check.
  between: (least: number, most: number) => ({
    en: `From ${least} to ${most}`,
    zh: `范围 ${least} 至 ${most}`,
  }),
  translation: { en: "Enable cross-language translation", zh: "启用跨语言翻译" },
  translationHint: {
    en: "Live captions + translation + host-voice TTS · host-funded (MVP free)",
    zh: "实时字幕 + 翻译 + 主讲人音色 TTS · host 承担成本(MVP 免费)",
  },
  schedule: { en: "📅 Schedule", zh: "📅 创建预约" },
  creating: { en: "Creating...", zh: "创建中..." },
};
