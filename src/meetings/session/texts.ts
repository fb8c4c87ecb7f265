/*
 * Holds the wording shared by the meeting screens and the backend refusals that concern a session.
 */
import type { RefusalWords } from "@/core/backend/explainFailure";

export const textRule = "zhAndTw";

export const sessionTexts = {
  notFound: { en: "Meeting not found", zh: "会议不存在或已被取消" },
  ended: { en: "Meeting ended", zh: "会议已结束" },
  meeting: { en: "Meeting", zh: "会议" },
  newMeeting: { en: "New meeting", zh: "新会议" },
  join: { en: "Join meeting", zh: "加入会议" },
  orGetApp: { en: "Or get Zumi Chat for full AI →", zh: "或下载 Zumi Chat 体验完整 AI →" },
};

/**
 * Keyed by the backend's codes. The satisfies check holds the entries to the shape explainFailure
 * expects, yet keeps the exact keys in the type.
 */
export const sessionRefusals = {
  SESSION_NOT_AVAILABLE: { en: "Meeting unavailable", zh: "会议已结束或被取消" },
  CAPACITY_EXCEEDED: { en: "Meeting full", zh: "会议人数已满" },
  NO_GUEST_SEAT: {
    en: "No guest seat is free for your network. Sign in to join.",
    zh: "当前网络的访客名额已满，请登录后加入",
  },
} satisfies RefusalWords;
