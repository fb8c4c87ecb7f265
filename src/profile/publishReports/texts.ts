/**
 * Holds the wording of the publish-reports page in English and Chinese.
 */
export const textRule = "zhAndTw";

export const texts = {
  title: { en: "Publish Reports", zh: "投放回馈" },
  note: {
    en: "After publishing to YouTube / Telegram / TikTok etc., My AI reports views, likes, new friends on your chosen cadence.",
    zh: "外发到 YouTube / Telegram / TikTok 等平台后，My AI 会按节奏给你回报观看、点赞、新朋友数据。",
  },
  noReports: { en: "No more publish reports", zh: "不再收到投放回馈" },
  signInFirst: { en: "Sign in first", zh: "请先登录" },
  saved: { en: "Saved", zh: "已保存" },
  // A function, because the reason is known only once a save has failed and has to stand inside
  // the sentence.
  saveFailed: (reason: string) => ({ en: `Save failed: ${reason}`, zh: `保存失败：${reason}` }),
};
