import type { Text } from "@/core/language/text";

export const texts = {
  signInFirst: { en: "Sign in first", zh: "请先登录" },
  bindPhone: { en: "Bind phone", zh: "绑定手机" },
  idDocument: { en: "ID Document", zh: "身份证 / 护照" },
};

export const hubTexts = {
  title: { en: "Identity Verification", zh: "身份认证" },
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
    { en: "Withdraw USD / Quon externally", zh: "提取 USD / Quon 到外部账户" },
  ],
  lockedBenefit: { en: "L7+ requires advanced verification", zh: "L7+ 号码需要完成高级认证" },
  privacy: {
    en: "ID data is encrypted, used only for verification, never made public.",
    zh: "证件信息仅用于身份核验，加密存储，不会公开。",
  },
};

export const advancedTexts = {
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

export const phoneTexts = {
  testMode: { en: "Test mode: OTP is fixed to ", zh: "测试模式：验证码固定为 " },
  prompt: { en: "Choose country + enter number", zh: "选择国家区号 + 输入手机号" },
  dialCode: { en: "Dial code", zh: "国家区号" },
  number: { en: "Phone number", zh: "手机号" },
  send: { en: "Send code", zh: "发送验证码" },
  invalidNumber: { en: "Enter a valid phone number", zh: "请输入有效手机号" },
  sendFailed: { en: "Send failed", zh: "发送失败" },
  sent: { en: "Code sent", zh: "验证码已发送" },
  sentTo: (phone: string) => ({ en: `Code sent to ${phone}`, zh: `验证码已发送至 ${phone}` }),
  mock: { en: " · Mock mode", zh: " · Mock 模式" },
  code: { en: "Verification code", zh: "验证码" },
  verify: { en: "Verify & bind", zh: "验证并绑定" },
  changeNumber: { en: "← Change number", zh: "← 改手机号" },
  resend: { en: "Resend", zh: "重新发送" },
  enterCode: { en: "Enter the code", zh: "请输入验证码" },
  verifyFailed: { en: "Verification failed", zh: "验证失败" },
  verifiedToast: { en: "Phone verified ✅", zh: "手机号已绑定 ✅" },
  verified: { en: "Phone verified", zh: "手机号绑定成功" },
};

/** The server's refusals, by code. */
export const phoneRefusals: Record<string, Text> = {
  WRONG_CODE: { en: "That code is not right.", zh: "验证码不正确" },
  CODE_EXPIRED: {
    en: "That code is no longer valid. Please ask for a new one.",
    zh: "验证码已失效，请重新获取",
  },
  CONFLICT: { en: "That number is already verified by another account.", zh: "该手机号已绑定其他账号" },
  RATE_LIMITED: { en: "Please wait before asking for another code.", zh: "发送过于频繁，请稍后再试" },
};

export const biometricTexts = {
  title: { en: "Bind biometric", zh: "绑定生物识别" },
  line: {
    en: "Fingerprint / Face ID · safer than SMS OTP",
    zh: "指纹 / Face ID 一键登录 · 比手机验证码更安全",
  },
  unsupported: {
    en: "This device/browser does not support biometrics. Use phone instead.",
    zh: "当前设备/浏览器不支持生物识别 · 请改用手机绑定。",
  },
  usePhone: { en: "Use phone instead →", zh: "改用手机绑定 →" },
  start: { en: "Start", zh: "开始绑定" },
  waiting: { en: "🔐 Waiting for fingerprint / Face ID...", zh: "🔐 等待你确认指纹 / Face ID..." },
  cancelled: { en: "Registration cancelled", zh: "绑定未完成" },
  bound: { en: "Bound!", zh: "绑定成功!" },
  boundToast: { en: "✅ Biometric bound", zh: "✅ 生物识别绑定成功" },
  failed: { en: "Failed · Retry or use phone instead", zh: "绑定失败 · 请重试或换手机备用" },
  retry: { en: "Retry", zh: "重试" },
  orUsePhone: { en: "Or use phone instead →", zh: "或改用手机绑定 →" },
};

export const documentTexts = {
  testMode: {
    en: "Test mode: any uploaded image is auto-approved (mock OCR confidence 0.95).",
    zh: "测试模式：上传任意图片即自动通过（mock OCR 置信度 0.95）。",
  },
  type: { en: "Document type", zh: "证件类型" },
  types: {
    passport: { en: "Passport", zh: "护照" },
    id_card_cn: { en: "CN ID", zh: "中国身份证" },
    drivers_license: { en: "Driver's License", zh: "驾照" },
  },
  upload: { en: "Tap to upload", zh: "点击上传证件照片" },
  limits: { en: "JPG / PNG · max 10MB", zh: "JPG / PNG · 最大 10MB" },
  uploading: { en: "Uploading...", zh: "上传中..." },
  privacy: { en: "Encrypted storage; used only for verification.", zh: "证件信息加密存储，仅用于身份核验。" },
  tooLarge: { en: "File exceeds 10MB", zh: "文件超过 10MB" },
  failed: { en: "Upload failed", zh: "上传失败" },
  approvedToast: { en: "Auto-approved ✅", zh: "证件已自动通过 ✅" },
  pendingToast: { en: "Submitted, pending review", zh: "已提交，等待人工审核" },
  approved: { en: "Auto-approved", zh: "自动通过" },
  pending: { en: "Submitted, pending review", zh: "已提交，等待审核" },
  backToHub: { en: "Back to KYC hub", zh: "返回认证中心" },
};
