import type { Mail } from "../../_shared/ports/mail.ts";

type Wording = { subject: string; button: string; line: string };

const LINK_OR_CODE = {
  button: "Verify Email · 验证邮箱",
  line: "Use either one within an hour. · 验证码和按钮任选其一，一小时内有效。",
};

/** By the sign-in service's names. It has others, for changes that the app does not offer. */
const WORDINGS: Partial<Record<string, Wording>> = {
  signup: { subject: "Confirm your Zumi Chat account · 验证你的 Zumi Chat 账号", ...LINK_OR_CODE },
  magiclink: { subject: "Your Zumi Chat sign-in code · 你的 Zumi Chat 登录验证码", ...LINK_OR_CODE },
  recovery: {
    subject: "Reset your Zumi Chat password · 重置你的 Zumi Chat 密码",
    button: "Set a new password · 设置新密码",
    // The service sends one mail a minute, so whoever would rather have a code finds it in this one.
    line: "The button is for a new password, the code only signs you in. Use either one within an hour. · 按钮用于设置新密码，验证码仅用于登录，任选其一，一小时内有效。",
  },
};

const CODE_LABEL = "Your code · 你的验证码：";

/** Whoever forwards a mail may break its lines anew, and mark them as quoted. */
const unbroken = (text: string) => text.replace(/[\s>]+/g, "");

/** Whether a text is such a mail, or quotes one. */
export const holdsSignInCode = (text: string) => unbroken(text).includes(unbroken(CODE_LABEL));

/** Anybody can have a mail sent to an address, and then ask its owner for the code. */
const WARNING =
  "If you did not ask for this, ignore this email. Never share the code. · 如非本人操作，请忽略此邮件。切勿将验证码告诉他人。";

const BUTTON_STYLE =
  "display: inline-block; padding: 12px 20px; border-radius: 12px; background: #0b8457; color: #fff; text-decoration: none";

/** The mail without its recipient; null for a purpose that the app has no mail for. */
export function signInMail(purpose: string, link: string, code: string): Omit<Mail, "to"> | null {
  const wording = WORDINGS[purpose];
  if (!wording) return null;
  const { subject, button, line } = wording;
  const href = link.replaceAll("&", "&amp;");
  return {
    subject,
    link,
    code,
    text: [CODE_LABEL + code, `${button}\n${link}`, line, WARNING].join("\n\n"),
    html: `<h2>Zumi Chat</h2>
<p>${CODE_LABEL}<strong>${code}</strong></p>
<p><a href="${href}" style="${BUTTON_STYLE}">${button}</a></p>
<p>${line}</p>
<p>${WARNING}</p>`,
  };
}
