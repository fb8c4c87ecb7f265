/**
 * Holds the hub's wording in English and Chinese, and the rule that its page hands to useText and
 * pickText. Entries are pairs that the page passes to its translate function, except for testMode,
 * which builds its pair from a code, and benefits, a list that the page maps over.
 */
export const textRule = "zhAndTw";

/**
 * The page uses the English text of each benefit as its React key, so those texts have to stay
 * distinct. The lines verified, underReview and notUploaded are picked by status through
 * DOCUMENT_LINES.
 */
export const hubTexts = {
  title: { en: "Identity Verification", zh: "身份认证" },
  // The code is a parameter because it comes from the settings: testMode("0000") gives a notice
  // that the phone OTP is fixed to 0000.
  testMode: (code: string) => ({
    en: `Test mode: phone OTP is fixed to ${code} and document upload is auto-approved. Production will use real providers.`,
    zh: `测试模式：手机验证码固定为 ${code}，证件上传后自动通过。生产环境会接入真实通道。`,
  }),
  intro: {
    en: "Verification unlocks higher-tier number trading and auctions.",
    zh: "完成认证后才能买卖高等级 Zumi 号、参与拍卖。",
  },
  stepOne: { en: "STEP 1 · Choose verification", zh: "STEP 1 · 选择验证方式" },
  biometric: { en: "Biometric binding", zh: "生物识别绑定" },
  recommended: { en: "Recommended", zh: "推荐" },
  biometricLine: {
    en: "30s · Most secure (Fingerprint / Face ID)",
    zh: "30 秒完成 · 最安全（指纹 / Face ID）",
  },
  requiredForL2: { en: "Required for L2", zh: "L2 创作者必须" },
  phoneLine: { en: "SMS OTP · needed when upgrading to creator", zh: "短信 OTP · 升级创作者收款时需要" },
  stepOneTip: {
    en: "💡 Biometric is the recommended L1 verification. Bind phone later when upgrading to creator (L2).",
    zh: "💡 生物识别是 Zumi 推荐的 L1 验证方式 · 升级创作者（L2）时再补绑手机。",
  },
  verified: { en: "Verified", zh: "已通过" },
  underReview: { en: "Under review", zh: "审核中" },
  notUploaded: { en: "Not uploaded", zh: "未上传" },
  advanced: { en: "Advanced (Video / Address / Assets / Interview)", zh: "高级认证（视频/地址/资产/面谈）" },
  completed: { en: "Completed", zh: "已完成" },
  requiredForL7: { en: "Required for L7+ numbers", zh: "购买 L7+ 号需要" },
  unlocks: { en: "What verification unlocks", zh: "认证后可以做什么" },
  benefits: [
    { en: "Buy/sell tier L1-L6 numbers", zh: "买卖 L1-L6 等级 Zumi 号码" },
    { en: "Join official auctions", zh: "参与官方拍卖" },
  ],
  lockedBenefit: { en: "L7+ requires advanced verification", zh: "L7+ 号码需要完成高级认证" },
  privacy: {
    en: "ID data is encrypted, used only for verification, never made public.",
    zh: "证件信息仅用于身份核验，加密存储，不会公开。",
  },
};
