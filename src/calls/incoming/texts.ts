export const texts = {
  incoming: { en: "Incoming Call", zh: "来电" },
  video: { en: "📹 Video Call", zh: "📹 视频通话" },
  voice: { en: "🔊 Voice Call", zh: "🔊 语音通话" },
  reject: { en: "Reject", zh: "拒接" },
  accept: { en: "Accept", zh: "接听" },
  missingInfo: { en: "Missing call info", zh: "通话信息缺失" },
};
