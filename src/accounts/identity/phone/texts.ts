/*
 * Holds the wording of the phone step and, apart from it, the explanations for refusals that the
 * server gives by code. KycPhonePage and usePhoneCheck take their texts from phoneTexts, and
 * usePhoneCheck hands phoneRefusals to explainFailure when a request fails.
 */
import type { Text } from "@/core/language/text";

export const textRule = "zhAndTw";

/**
 * Some entries are fragments: testMode ends in a space because the page puts the code right after
 * it, and mock begins with a separator because it follows sentTo in the same paragraph.
 */
export const phoneTexts = {
  testMode: { en: "Test mode: OTP is fixed to ", zh: "测试模式：验证码固定为 " },
  // Expects the number with its plus, which KycPhonePage adds before the call.
  signsInBy: (phone: string) => ({
    en: `You sign in with codes that are texted to ${phone}. A number that you verify here does not replace it. If you no longer have it, write to us before you sign out.`,
    zh: `你通过发送至 ${phone} 的短信验证码登录，在此验证其他号码不会更换登录号码。如已不再使用该号码，请在退出登录前联系我们。`,
  }),
  writeToUs: { en: "Write to us", zh: "联系我们" },
  prompt: { en: "Choose country + enter number", zh: "选择国家区号 + 输入手机号" },
  dialCode: { en: "Dial code", zh: "国家区号" },
  number: { en: "Phone number", zh: "手机号" },
  send: { en: "Send code", zh: "发送验证码" },
  invalidNumber: { en: "Enter a valid phone number", zh: "请输入有效手机号" },
  whichCountry: {
    en: "That is not an Australian mobile number (+61). Choose your country, or type the number with its + code.",
    zh: "这不是澳大利亚（+61）的手机号。请选择你的国家区号，或连同 + 区号一起输入。",
  },
  sendFailed: { en: "Send failed", zh: "发送失败" },
  sent: { en: "Code sent", zh: "验证码已发送" },
  // Gets the full number, not the typed one: 0412 345 678 under +61 reads "Code sent to
  // +61412345678", so the user can see where the text went.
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
