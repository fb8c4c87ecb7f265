/*
 * Holds the wording of the quiz page in English and Chinese, with the messages for refused quiz
 * requests. The page and its parts read it through useText with the rule exported here.
 */
import type { Text } from "@/core/language/text";

/**
 * The page also passes this rule to readsChinese when it requests the quiz, so the questions are
 * asked for under the same rule as the surrounding text.
 */
export const textRule = "zhAndTw";

/**
 * The 4 and 3 in quizLine are typed out, not taken from the quiz; they agree with Verdict's mark,
 * 2.8 rounded up to 3.
 */
export const texts = {
  title: { en: "My AI password recovery", zh: "My AI 找回密码" },
  identifierLine: { en: "Enter your Zumi number / email / phone", zh: "输入你的 Zumi 号 / 邮箱 / 手机号" },
  identifier: { en: "Zumi number / email / phone", zh: "Zumi号 / 邮箱 / 手机号" },
  start: { en: "Start quiz", zh: "开始答题" },
  quizLine: {
    en: "Answer 4 identity questions (3 correct to pass)",
    zh: "回答 4 道身份题（答对 3 题即通过）",
  },
  answer: { en: "Your answer", zh: "你的回答" },
  submitAnswers: { en: "Submit answers", zh: "提交答案" },
  // A score of 2 out of 4 with a mark of 3 reads "Score: 2 / 4 · need ≥ 3".
  score: (score: number, total: number, passMark: number) => ({
    en: `Score: ${score} / ${total} · need ≥ ${passMark}`,
    zh: `得分: ${score} / ${total} · 需要 ≥ ${passMark} 题正确`,
  }),
  passed: { en: "✅ Identity verified", zh: "✅ 身份验证通过" },
  setPassword: { en: "Set new password", zh: "设置新密码" },
  password: { en: "New password (≥ 8 chars)", zh: "新密码（≥ 8 位）" },
  confirmation: { en: "Confirm password", zh: "再次输入" },
  reset: { en: "Confirm reset", zh: "确认重置" },
  tooShort: { en: "Password must be ≥ 8 chars", zh: "密码至少 8 位" },
  mismatch: { en: "Passwords do not match", zh: "两次密码不一致" },
  resetDone: { en: "✅ Password reset · please sign in", zh: "✅ 密码已重置 · 请重新登录" },
  failed: { en: "❌ Verification failed", zh: "❌ 身份验证失败" },
  tryAgain: { en: "Try again", zh: "重新尝试" },
  anotherWay: { en: "Try another way", zh: "换其他方式" },
};

/** Why the server gives no quiz, by code. */
export const quizRefusals: Record<string, Text> = {
  NOT_FOUND: { en: "Account not found", zh: "找不到此账户" },
  FORBIDDEN: {
    en: "This account cannot be recovered with a quiz. Please use email.",
    zh: "此账户不能通过答题找回，请使用邮箱重置",
  },
  RATE_LIMITED: { en: "Too many attempts. Please try again tomorrow.", zh: "尝试次数过多，请明天再试" },
};
