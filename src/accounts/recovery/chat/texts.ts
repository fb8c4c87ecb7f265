/**
 * Holds the chat's wording in English and Chinese: labels for the controls, the lines put in the
 * user's mouth when a button is pressed, and the assistant's lines. Lines that depend on a value
 * are functions returning both languages. Messages store the pair rather than a picked string, so
 * MessageList chooses the language when it renders. The 6 in the password texts is typed out,
 * apart from the MIN_PASSWORD_LENGTH that StageControls passes to the form, so a change of one
 * needs a change of the other.
 */
export const texts = {
  title: { en: "My AI · Recover account", zh: "My AI 找回账号" },
  thinking: { en: "Thinking…", zh: "思考中…" },
  identifier: { en: "Zumi / email / phone", zh: "Zumi号 / 邮箱 / 手机号" },
  // Counts from 1, so the caller passes the number of answers given plus one.
  answer: (number: number) => ({ en: `Answer Q${number}`, zh: `回答 Q${number}` }),
  confirm: { en: "✅ Yes, send", zh: "✅ 是的,发送" },
  reject: { en: "No, try again", zh: "不是,换一个" },
  useQuiz: { en: "I can't use that email → verify with My AI", zh: "我这个邮箱也用不了 → 让 My AI 出题核验" },
  password: { en: "New password (≥6)", zh: "新密码(≥6位)" },
  confirmation: { en: "Confirm password", zh: "再输一次" },
  setPassword: { en: "Set new password", zh: "设置新密码" },
  tooShort: { en: "Password must be ≥ 6 chars", zh: "密码至少 6 位" },
  mismatch: { en: "Passwords don't match", zh: "两次输入不一致" },
  tryAgain: { en: "Try again", zh: "再试一次" },
  backToSignIn: { en: "Back to sign in", zh: "返回登录" },
  done: { en: "Done", zh: "完成" },
  resetFailed: { en: "Reset failed", zh: "重置失败,请重试" },
  passwordUpdated: { en: "Password updated", zh: "密码已更新" },
};

/**
 * Said in the user's name when a button on the confirm stage is pressed, so the log reads as a
 * conversation although nothing was typed.
 */
export const userLines = {
  confirm: { en: "Yes, send it", zh: "对,发吧" },
  reject: { en: "Not that one", zh: "不是这个" },
  useQuiz: { en: "I can't use that email", zh: "我邮箱也用不了" },
};

/**
 * A line here doesn't move the dialogue; the stage that goes with it is chosen where it is said.
 */
export const aiLines = {
  greeting: {
    en: "Hi, I'm My AI. Tell me your Zumi number, email, or phone — any one — and I'll help you recover your account ✨",
    zh: "嗨,我是你的 My AI 助手。告诉我你的 Zumi 号、邮箱、或手机号中的任意一个,我帮你找回账号 ✨",
  },
  notFound: {
    en: "Hmm, I couldn't find a match. Try another identifier or sign up.",
    zh: "嗯…我没找到匹配的账号。换个方式再试,或返回注册新账号。",
  },
  // The reason is a finished string and goes unchanged into both languages.
  lookupFailed: (reason: string) => ({
    en: `I couldn't look that up. ${reason}`,
    zh: `暂时查不了：${reason}`,
  }),
  // Admits that the account exists, so it is said only for an identifier without "@"; an address
  // gets askToMail instead.
  found: (maskedEmail: string) => ({
    en: `Found it ✅ I'll send the reset link to ${maskedEmail}. Is that right?`,
    zh: `找到了 ✅ 我会把重置密码的链接发到 ${maskedEmail} 这个邮箱。是这个吗?`,
  }),
  /** Of an address, nobody is told whether it has an account. */
  askToMail: (maskedEmail: string) => ({
    en: `If ${maskedEmail} has an account, I can send the reset link there. Shall I?`,
    zh: `如果 ${maskedEmail} 已有账号,我可以把重置密码的链接发过去。要发吗?`,
  }),
  mailSent: {
    en: "Done 🎉 The reset email is on its way — check your inbox (and spam).",
    zh: "搞定 🎉 重置密码邮件已发出,去邮箱(含垃圾邮件夹)点链接就能改密码啦。",
  },
  mailSentIfKnown: {
    en: "Done 🎉 If that address has an account, the reset email is on its way — check your inbox (and spam).",
    zh: "搞定 🎉 如果该邮箱已有账号,重置密码邮件已在路上,去邮箱(含垃圾邮件夹)看看吧。",
  },
  // An empty message falls back to a request to try again, so the line never ends at the colon.
  mailFailed: (message: string) => ({
    en: `Failed to send: ${message || "please try again"}`,
    zh: `发送失败:${message || "请稍后再试"}`,
  }),
  anotherIdentifier: {
    en: "Okay, give me another identifier — Zumi number, email, or phone all work.",
    zh: "好,那再给我一个识别信息试试 — Zumi 号、邮箱或手机号都行。",
  },
  textIsQuicker: {
    en: "This account was opened with a phone number. If you still have that phone, go back, enter its number, tap “Sign in” and then “Text me a code” — that's quicker 📱",
    zh: "这个账号是用手机号开通的。如果手机号还在用,返回登录页填上它,点「登录」,再点「收短信验证码」,更快 📱",
  },
  quizIntro: {
    en: "Let me make sure you're really the owner — I'll ask you a few questions only you would know 🧠",
    zh: "那让我来确认一下你真的是这个账号的主人 — 我问你几个只有你才知道的问题 🧠",
  },
  noQuiz: (support: string) => ({
    en: `Sorry, I can't generate verification questions right now. Contact ${support}.`,
    zh: `抱歉,我现在没法生成核验问题。请联系 ${support}。`,
  }),
  checking: { en: "Let me check your answers…🧐", zh: "让我对一下答案…🧐" },
  checkFailed: { en: "Verification failed, try again later.", zh: "核验失败,请稍后再试。" },
  passed: (score: number, total: number) => ({
    en: `Passed ✅ You got ${score}/${total} right. Now set a new password 👇`,
    zh: `通过啦 ✅ 你答对了 ${score}/${total} 题。现在请设置一个新密码 👇`,
  }),
  // With a score of 2 out of 4 this reads "Only 2/4 correct". The support address is passed in
  // from the settings, as for noQuiz.
  notPassed: (score: number, total: number, support: string) => ({
    en: `Only ${score}/${total} correct — I can't confirm it's you 😢 Try again or contact ${support}.`,
    zh: `只对了 ${score}/${total} 题,我没法确认是你 😢 你可以再试一次,或联系 ${support}。`,
  }),
  passwordUpdated: {
    en: "Password updated 🎉 You can sign in now.",
    zh: "新密码已设置 🎉 现在可以用新密码登录了。",
  },
  startOver: { en: "Sure, let's start over.", zh: "好,再来一次。" },
};
