/**
 * Holds the member card's labels in English and Chinese, and the language rule that its `useText`
 * calls share.
 */
export const textRule = "zhAndTw";

export const texts = {
  kycStatus: { en: "KYC Status", zh: "KYC 状态" },
  advancedKyc: { en: "✓ Advanced KYC", zh: "✓ 高级 KYC" },
  basicKyc: { en: "✓ Basic KYC", zh: "✓ 基础 KYC" },
  noKyc: { en: "No KYC", zh: "未实名" },
  joined: { en: "Joined", zh: "加入时间" },
  relation: { en: "Relation", zh: "关系" },
  direct: { en: "B · 1st Circle · Direct", zh: "B 第一商圈 · 直接邀请" },
  // The dialog passes "—" when no inviter's name is known, giving "C · 2nd Circle · via —".
  indirect: (name: string) => ({ en: `C · 2nd Circle · via ${name}`, zh: `C 第二商圈 · 经由 ${name}` }),
  chat: { en: "Chat", zh: "发消息" },
  videoCall: { en: "Video Call", zh: "视频会议" },
  noNumber: { en: "User has no Zumi number", zh: "对方暂无 Zumi 号" },
};
