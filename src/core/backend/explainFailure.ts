import { getsCodes } from "../auth/getsCodes";
import { formatDate } from "../format/dates";
import { langCodeOf, readsChinese, type Text } from "../language/text";
import { isDatabaseFault, readFailure } from "./failureCode";

/** A feature's words for its refusals, by code. They stand in its `texts.ts`. */
export type RefusalWords = Readonly<Record<string, Text>>;

const WENT_WRONG = { en: "Something went wrong. Please try again.", zh: "出了点问题，请重试" };
const SIGN_IN = { en: "Please sign in first.", zh: "请先登录后再继续操作" };
const NOT_ALLOWED = { en: "You are not allowed to do this.", zh: "你没有权限执行此操作" };
const NOT_VALID = { en: "Please check what you entered.", zh: "输入有误，请检查后重试" };
const NOT_FOUND = { en: "This could not be found.", zh: "未找到相关内容" };
const TOO_OFTEN = { en: "Too many requests. Please try again later.", zh: "操作过于频繁，请稍后再试" };
const UNAVAILABLE = {
  en: "The service is not available right now. Please try again later.",
  zh: "服务暂不可用，请稍后再试",
};

/** What became of a deed, other than its success or the rules' refusal. */
export const DEED_NOTICES: RefusalWords = {
  deed_given_up: {
    en: "The connection broke, and this did not go through. Please try again.",
    zh: "连接中断，操作未成功。请重试。",
  },
  deed_in_progress: { en: "This is still under way. Please wait a moment.", zh: "仍在处理中，请稍候。" },
  deed_repeated: {
    en: "This has gone through already, and was not done again. Press once more if you want it twice.",
    zh: "此前已经成功，没有重复执行。如需再来一次，请再点一次。",
  },
  earlier_deed_done: {
    en: "Your last try had gone through after all, so nothing more was done. Press again to do this as well.",
    zh: "上次操作其实已经成功，因此没有继续执行。如仍需这次操作，请再点一次。",
  },
};

/** The failures whose own message is written for developers. The numbers are PostgreSQL's states. */
const TECHNICAL: RefusalWords = {
  ...DEED_NOTICES,
  NETWORK_ERROR: {
    en: "No connection. Check your network and try again.",
    zh: "网络连接失败，请检查网络后重试",
  },
  INTERNAL_ERROR: WENT_WRONG,
  FILE_TOO_LARGE: { en: "This file is too large.", zh: "文件太大" },
  FILE_EMPTY: { en: "This file is empty.", zh: "这个文件是空的" },
  PICTURE_NOT_DRAWABLE: {
    en: "Most devices cannot show this picture. Save it as a JPEG or PNG and try again.",
    zh: "多数设备无法显示这张图片，请另存为 JPEG 或 PNG 后重试",
  },
  VIDEO_NOT_PLAYABLE: {
    en: "Most devices cannot play this video. Save it as MP4 with H.264. On an iPhone, tap Options as you choose it, then Most Compatible.",
    zh: "多数设备无法播放这个视频，请先转存为 H.264 编码的 MP4。在 iPhone 上，可在选择视频时点“选项”，改用兼容性最佳的格式。",
  },
  FILE_TYPE_REFUSED: { en: "This kind of file cannot be used here.", zh: "此处不支持这种文件" },
  changed_meanwhile: {
    en: "This was changed in the meantime. Compare, then save again.",
    zh: "内容已在别处更改，请核对后再保存",
  },
  NO_ROWS: { en: "Nothing was changed. Reload and try again.", zh: "未能更改，请刷新后重试" },
  session_ended: { en: "Your session has ended. Please sign in again.", zh: "登录已失效，请重新登录" },
  blocked_by_recipient: { en: "This person is not accepting contact from you.", zh: "对方已拒绝与你联系" },
  too_many_files: {
    en: "You have uploaded very much today. You can go on tomorrow.",
    zh: "你今天上传的内容过多，请明天再继续。",
  },
  whole_name_needed: {
    en: "Your searches have shown many people today. Type a whole name or Zumi number.",
    zh: "你今天已搜索到很多人，请输入完整的昵称或 Zumi 号。",
  },
  too_many_strangers: {
    en: "You have reached many new people today. Try again tomorrow; whoever you know already can be reached as always.",
    zh: "你今天联系的新朋友已达上限，请明天再试；已认识的人不受影响。",
  },
  too_many_newcomers: {
    en: "New accounts on your network have posted a lot just now. Please try again later.",
    zh: "你所在网络的新账号刚刚发布了很多内容，请稍后再试。",
  },
  otp_expired: { en: "The code is wrong or has expired.", zh: "验证码错误或已过期" },
  user_banned: { en: "This account is closed.", zh: "此账号已被关闭" },
  over_email_send_rate_limit: TOO_OFTEN,
  over_sms_send_rate_limit: TOO_OFTEN,
  over_request_rate_limit: TOO_OFTEN,
  // The sign-in service could not have its mail or text sent.
  hook_timeout: UNAVAILABLE,
  hook_timeout_after_retry: UNAVAILABLE,
  22003: { en: "This number is too large.", zh: "数值过大" },
  42501: NOT_ALLOWED,
  23503: NOT_FOUND,
  23505: { en: "This already exists.", zh: "该内容已存在" },
  23514: NOT_VALID,
};

/** The codes that any server function may send, usually with a more exact sentence in one language. */
const GENERAL: RefusalWords = {
  UNAUTHORIZED: SIGN_IN,
  AUTH_REQUIRED: SIGN_IN,
  FORBIDDEN: NOT_ALLOWED,
  NOT_FOUND,
  VALIDATION_ERROR: NOT_VALID,
  CONFLICT: { en: "This has changed in the meantime. Please try again.", zh: "内容已变更，请重试" },
  RATE_LIMITED: TOO_OFTEN,
  BUDGET_EXHAUSTED: {
    en: "Today's limit is reached. Please try again tomorrow.",
    zh: "今日额度已用完，请明天再试",
  },
  UPSTREAM_ERROR: UNAVAILABLE,
  NOT_CONFIGURED: UNAVAILABLE,

  // The sign-in service's. With the first it passes on why a code could not be sent.
  UNKNOWN: UNAVAILABLE,
  INVALID_CREDENTIALS: { en: "Wrong account or password.", zh: "账号或密码错误" },
  EMAIL_NOT_CONFIRMED: { en: "Please confirm your email first.", zh: "请先验证邮箱" },
  WEAK_PASSWORD: {
    en: "This password is too weak. Choose a longer one.",
    zh: "密码太弱，请换一个更长的密码",
  },
  PHONE_EXISTS: { en: "This phone number belongs to another account.", zh: "该手机号已绑定其他账号" },
};

/** How a server function says which part of its input was wrong: "create.body: Too big". */
const NAMES_A_FIELD = /^[\w.]+: /;

const momentOf = (instant: string, locale: string) => formatDate(instant, "mediumDateTime", locale);

/** The storage service does not say when a hold ends. */
const onHoldUntil = (end: string | undefined): Text => ({
  en: `After the password reset, this account can only be read ${end ? `until ${momentOf(end, "en-US")}` : "for now"}.${getsCodes() ? " Signing in with a code or link that we send you lifts the hold." : ""}`,
  zh: `密码刚被重置，${end ? `${momentOf(end, "zh-CN")} 之前` : "目前"}此账号只能查看，不能进行操作。${getsCodes() ? "用我们发送的验证码或链接登录即可解除。" : ""}`,
});

/** Where a user adds more than a table takes from one in a few hours, the database says when it takes more. */
const tooManyUntil = (end: string): Text => ({
  en: `You have added a lot in a short time. You can go on at ${momentOf(end, "en-US")}.`,
  zh: `短时间内添加过多，请于 ${momentOf(end, "zh-CN")} 后继续。`,
});

const accountClosed = (name = ""): Text => ({
  en: `${name || "This person"}'s account is closed.`,
  zh: `${name || "对方"}的账号已被关闭`,
});

/**
 * Why something failed, in the reader's language: what a screen shows in place of `error.message`.
 * `words` are the feature's own, and go before the general ones. A screen that has one language for every
 * reader names it as `side`.
 */
export function explainFailure(
  error: unknown,
  words: RefusalWords = {},
  side: keyof Text = langCodeOf(readsChinese("anyZh")),
): string {
  const { code = "", message, details } = readFailure(error);
  if (code === "account_on_hold") return onHoldUntil(details)[side];
  if (code === "recipient_closed") return accountClosed(details)[side];
  const known = words[code] ?? TECHNICAL[code] ?? (isDatabaseFault(code) ? WENT_WRONG : undefined);
  if (known) return known[side];
  if (code === "RATE_LIMITED" && details) return tooManyUntil(details)[side];

  const isForDevelopers = message === code || (code === "VALIDATION_ERROR" && NAMES_A_FIELD.test(message));
  // Where the server cannot know the reader's language, it says the same in both.
  const [english = "", chinese = english] = message.split(" · ");
  const sentence = isForDevelopers ? "" : side === "zh" ? chinese : english;
  if (sentence && langCodeOf(/\p{Script=Han}/u.test(sentence)) === side) return sentence;
  return GENERAL[code.toUpperCase()]?.[side] ?? (sentence || WENT_WRONG[side] + (code && ` (${code})`));
}

/** A screen's own failure text, followed by the reason. */
export const withReason = (text: string, reason: string) => `${text}: ${reason}`;
