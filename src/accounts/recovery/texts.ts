/**
 * Holds the wording for choosing a way to recover an account, by mail, quiz or support, and for
 * two refusals that belong to the quiz. The refusals are keyed by code, so the spelling and case
 * of a key matter.
 */
export const textRule = "zhAndTw";

/**
 * The 4 questions, the 3 correct answers and the 24 hours are written out in each language, so a
 * new rule needs both versions edited.
 */
export const texts = {
  backToSignIn: { en: "Back to sign-in", zh: "返回登录" },
  title: { en: "Recover password", zh: "找回密码" },
  line: { en: "Choose a way to recover your account", zh: "选择一种方式找回你的账户" },
  email: { en: "Email reset", zh: "邮箱重置" },
  emailLine: {
    en: "Send a reset link to your email (fastest · recommended)",
    zh: "向你绑定的邮箱发送重置链接（最快 · 推荐）",
  },
  quiz: { en: "My AI recovery", zh: "My AI 找回" },
  quizLine: {
    en: "Answer 4 identity questions (3 correct to pass)",
    zh: "回答 4 道身份题（≥3 题对即通过）· 适合忘记邮箱",
  },
  support: { en: "Contact support", zh: "联系客服" },
  supportLine: { en: "Submit an appeal · staff handle within 24h", zh: "提交申诉 · 人工 24h 内处理" },
};

/** Why the answers to a quiz were not looked at, by code. */
export const answerRefusals = {
  quiz_over: {
    en: "This quiz has ended, and your answers were not checked. Please start again, and answer within 15 minutes.",
    zh: "本次答题已结束，你的答案未被核对。请重新开始，并在 15 分钟内作答。",
  },
};

/** Why a passed quiz sets no password, by code. */
export const resetRefusals = {
  FORBIDDEN: {
    en: "This recovery has expired. Please take the quiz again.",
    zh: "本次验证已过期，请重新答题",
  },
};
