export const textRule = "zhAndTw";

export const texts = {
  title: { en: "Advanced Verification", zh: "高级认证" },
  note: {
    en: "Advanced verification includes 4 steps. Currently available to enterprise clients and L7+ number buyers only. Contact support.",
    zh: "高级认证包含 4 个步骤，目前仅对企业客户与 L7+ 号码买家开放。需要请联系客服。",
  },
  video: { en: "Video Verification", zh: "视频认证" },
  videoLine: { en: "30s selfie + read challenge", zh: "30 秒视频自拍 + 念验证码" },
  address: { en: "Address Proof", zh: "地址证明" },
  addressLine: { en: "Utility / bank statement", zh: "水电账单 / 银行对账单" },
  assets: { en: "Asset Proof", zh: "资产证明" },
  assetsLine: { en: "Bank balance ≥ $50K USD", zh: "银行余额 ≥ 等值 $50K USD" },
  interview: { en: "Interview", zh: "面谈预约" },
  interviewLine: { en: "Zoom / in-person with compliance", zh: "Zoom / 线下与合规团队面谈" },
  contact: { en: "📞 Contact Support", zh: "📞 联系客服" },
  contactLine: {
    en: "For L7+ number purchases or advanced features, contact:",
    zh: "如需购买 L7+ 号码或开通高级功能,请联系：",
  },
};
