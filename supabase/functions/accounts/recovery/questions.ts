import { digitsOf, plainDigits } from "../../_shared/catalogues/plainDigits.ts";
import { choiceReader, datesAt, readAmount, readCount, readDate, readName } from "./answers.ts";
import type { Facts } from "./facts.ts";

export const QUIZ_LENGTH = 4;

type Question = {
  id: string;
  en: string;
  zh: string;
  /** A payee, a chat partner or a phone contact may know the answer. */
  knownToOthers?: true;
  read(text: string): string;
  /** The true answers; none when the question does not suit the account. */
  answers(facts: Facts): (string | null | undefined)[];
};

/** The first name whose pattern the user agent matches, so the order matters. */
const classify = (userAgent: string | null, patterns: Record<string, RegExp>) =>
  Object.entries(patterns).find(([, pattern]) => pattern.test(userAgent ?? ""))?.[0] ?? "other";

const OTHER = /other|else|其[他它]/;

const DEVICES = {
  iphone: /iphone|苹果手机/i,
  ipad: /ipad/i,
  android: /android|安卓/i,
  windows: /windows/i,
  mac: /\bmac/i,
  linux: /linux/i,
};

const BROWSER_AGENTS = {
  app: /; wv\)|^(?!.*Safari).*Mobile\//,
  edge: /Edg\w*\//,
  firefox: /Firefox\/|FxiOS\//,
  chrome: /Chrome\/|CriOS\//,
  safari: /Safari\//,
};

/**
 * Hardest to guess first. A quiz always takes the first that suit the account, so asking again gives
 * no easier one.
 */
const QUESTIONS: Question[] = [
  {
    id: "phone",
    knownToOthers: true,
    en: "What are the last four digits of your verified phone number?",
    zh: "你已验证的手机号的后四位是什么？",
    read: digitsOf,
    answers: ({ secretPhone }) => [secretPhone?.slice(-4)],
  },
  {
    id: "transfer_amount",
    knownToOthers: true,
    en: "How many Quon did you send in your most recent transfer?",
    zh: "你最近一次转账转出了多少 Quon？",
    read: readAmount,
    // Also as "1.500", which some countries write for 1500.
    answers: ({ lastTransferAmount }) => [
      lastTransferAmount,
      lastTransferAmount && Number(lastTransferAmount).toLocaleString("de"),
    ],
  },
  {
    id: "chat_partner",
    knownToOthers: true,
    en: "Of the people you contacted first, who did you last write to? Give their name or Zumi number.",
    zh: "在你主动联系的人中，你最近一次私聊是给谁发消息？请填写对方的昵称或 Zumi 号。",
    read: readName,
    answers: ({ lastChatPartner }) => lastChatPartner ?? [],
  },
  {
    id: "sign_up_date",
    en: "On what date did you sign up? (YYYY-MM-DD)",
    zh: "你是哪一天注册的？（年-月-日）",
    read: readDate,
    answers: ({ hasReferrer, signedUpAt }) => (hasReferrer ? [] : datesAt(signedUpAt)),
  },
  {
    id: "sign_in_date",
    en: "On what date did you last sign in? (YYYY-MM-DD)",
    zh: "你上一次登录是哪一天？（年-月-日）",
    read: readDate,
    answers: ({ lastSignInAt }) => datesAt(lastSignInAt),
  },
  {
    id: "device",
    en: "On what device did you last sign in: iPhone, iPad, Android, Windows, Mac, Linux or another?",
    zh: "你上一次登录用的是什么设备：iPhone、iPad、安卓、Windows、Mac、Linux 还是其他？",
    read: choiceReader({ ...DEVICES, other: OTHER }),
    answers: ({ lastUserAgent }) => [classify(lastUserAgent, DEVICES)],
  },
  {
    id: "browser",
    en: "What did you last sign in with: the app, Chrome, Safari, Edge, Firefox or another?",
    zh: "你上一次登录用的是什么：App、Chrome、Safari、Edge、Firefox 还是其他？",
    read: choiceReader({
      app: /\bapp\b|应用|客户端/,
      chrome: /chrom|谷歌/,
      safari: /safari/,
      edge: /edge/,
      firefox: /firefox|火狐/,
      other: OTHER,
    }),
    answers: ({ boundInApp, lastUserAgent }) => (boundInApp ? [] : [classify(lastUserAgent, BROWSER_AGENTS)]),
  },
  {
    id: "own_password",
    en: "Have you ever chosen a password of your own for this account? (yes / no)",
    zh: "你自己为此账号设置过密码吗？（是 / 否）",
    read: choiceReader({ yes: /^(y|是|有|对|设)/, no: /^(n|否|没|不)/ }),
    answers: ({ isOneTap, chosePassword }) => (isOneTap ? [chosePassword ? "yes" : "no"] : []),
  },
  // With these two, every account has four.
  {
    id: "chat_count",
    knownToOthers: true,
    en: "How many people have you contacted first in one-to-one chats?",
    zh: "你主动给多少人发起过私聊？",
    read: readCount,
    answers: ({ chatCount }) => [String(chatCount)],
  },
  {
    id: "top_up_count",
    en: "How many times have you bought Quon?",
    zh: "你购买过几次 Quon？",
    read: readCount,
    answers: ({ topUpCount }) => [String(topUpCount)],
  },
];

/** The comparable form of an answer; empty when it answers nothing. */
export function readAnswer(questionId: string, text: string) {
  const question = QUESTIONS.find(({ id }) => id === questionId);
  return question?.read(plainDigits(text).trim().toLowerCase()) ?? "";
}

/** At most one of them is known to others. */
export function chooseQuestions(facts: Facts) {
  const suitable = QUESTIONS.map((question) => {
    const answers = question.answers(facts).map((answer) => readAnswer(question.id, answer ?? ""));
    return { ...question, accepted: [...new Set(answers)].filter(Boolean) };
  }).filter(({ accepted }) => accepted.length > 0);

  const firstKnown = suitable.find(({ knownToOthers }) => knownToOthers);
  return suitable
    .filter((question) => !question.knownToOthers || question === firstKnown)
    .slice(0, QUIZ_LENGTH);
}
