/**
 * Holds the wording that the identity pages have in common and, separately, the wording for
 * binding a fingerprint or face.
 */
export const textRule = "zhAndTw";

/**
 * bindPhone is both the title of the hub's phone option and that of the phone page, so a change
 * shows in both places.
 */
export const texts = {
  signInFirst: { en: "Sign in first", zh: "请先登录" },
  bindPhone: { en: "Bind phone", zh: "绑定手机" },
  idDocument: { en: "ID Document", zh: "身份证 / 护照" },
};

/**
 * Covers the course of a binding, from start through waiting to bound or cancelled. The usePhone
 * and orUsePhone texts point to the phone as the other way.
 */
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
  retry: { en: "Retry", zh: "重试" },
  orUsePhone: { en: "Or use phone instead →", zh: "或改用手机绑定 →" },
};
