import type { RefusalWords } from "@/core/backend/explainFailure";
import { sessionRefusals } from "../session/texts";

export const textRule = "zhAndTw";

export const texts = {
  number: { en: "Meeting # (9 digits)", zh: "会议号（9 位）" },
  password: { en: "Password (4 digits)", zh: "密码（4 位）" },
  numberTooShort: { en: "Meeting # must be 9 digits", zh: "会议号必须是 9 位数字" },
  passwordTooShort: { en: "Password must be 4 digits", zh: "密码必须是 4 位数字" },
  join: { en: "Join", zh: "加入" },
};

export const refusals: RefusalWords = {
  ...sessionRefusals,
  NOT_FOUND: { en: "Meeting not found", zh: "会议号不存在" },
  WRONG_PASSWORD: { en: "Wrong password", zh: "密码错误" },
  RATE_LIMITED: {
    en: "Too many wrong attempts. Use the invite link, or try again later.",
    zh: "错误次数过多，请使用邀请链接或稍后再试",
  },
};
