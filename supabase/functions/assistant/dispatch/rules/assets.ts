import { cue, doneTo, wishFor } from "../cue.ts";
import type { Description } from "../description.ts";
import { operation } from "../intents.ts";
import { amount, digits, dollars, type Slot, ZUMI_NUMBER } from "../slots.ts";
import { HOW, PRICE, SOMEONE, THE_NUMBER, WANT } from "../vocabulary.ts";

/** The number of whoever receives: the words before it say so. */
const otherNumber = digits(
  `(?:\\b(?:make|name|set|let|allow|authori[sz]e|give|grant|(?<!heir |access )to) (?:zumi:? ?)?|[给让为是成]|授权)${ZUMI_NUMBER}(?!的|设置|指定)`,
);
const anyNumber = digits(ZUMI_NUMBER);
const ownNumber: Slot = {
  ...anyNumber,
  find: (request) =>
    anyNumber.find({ ...request, words: request.words.replace(String(otherNumber.find(request)), "") }),
};

const HEIR = "heirs?|inherit(ance)?|beneficiary|successor|继承人?";
const APPOINT = "set( up)?|name|add|choose|make|appoint|designate|arrange|设置?|指定|添加|安排|办理?|让|由";
const LATER =
  "(when|if|after) i (die|pass( away)?|am gone)|(if|in case) (some|any)thing happens to me|in my will|万一|以后|将来|我?(去世|走了|不在了)[以之]?后?|百年之后";

const LOAN = "loan|borrow|collateral|mortgage|pledge|pawn|抵押|质押|贷款?|借[款钱]?(?![给我])|押了?";
const LOAN_TERMS =
  "take out|apply|get|use|using|against|with|on|as|for|money|cash|how much|申请|办理?|多少|[用拿换点些钱笔做作弄办]";

const USE = "use|access|make calls|使?用(权限?)?";
const PERMIT = "let|allow|authori[sz]e|give|grant|can(?! i)|able|授权|允许|开通|[让给]";
const TIME =
  "(for )?(\\d{1,3}|an?|one|two|three|a few|a couple of) (days?|weeks?|months?|while)|temporar(y|ily)|(until|till) [a-z]+( [a-z]+)?|for the (weekend|week|month)|" +
  "(\\d{1,3}|[一两二三几半十])个?(天|周|星期|月|阵子?|段时间)|临时|暂时";
const SCOPE_WORDS = { call: /call|通话/i, message: /messag|消息/i, share_qr: /\bqr\b|二维码/i };
const SCOPES = "for|with|be|only|calls?|messages?|qr sharing|打电话|发消息";

const DAYS_IN = { week: 7, month: 30 };
const WEEKS_OR_MONTHS = /\b(a|one|two|three|\d{1,2}) (?:(week)|month)|([一两三]|\d{1,2})个?(?:(周|星期)|月)/i;
const COUNTS: Record<string, number> = { a: 1, one: 1, 一: 1, two: 2, 两: 2, three: 3, 三: 3 };

function daysOfLongerSpan(words: string): number | undefined {
  const [, en, week, zh, weekZh] = WEEKS_OR_MONTHS.exec(words) ?? [];
  const count = (en ?? zh)?.toLowerCase();
  return count ? (COUNTS[count] ?? Number(count)) * DAYS_IN[week || weekZh ? "week" : "month"] : undefined;
}

export const assetActions: Description[] = [
  {
    name: "assets.inheritance.setup",
    about: "name an heir for their Zumi number",
    examples: ["Leave my number to 21150005678", "给我的号码设置继承人"],
    slots: { zumi_number: ownNumber, heir_zumi_number: otherNumber },
    cues: [
      cue([HEIR, APPOINT], {
        may: [THE_NUMBER, SOMEONE, LATER, HOW, "as|of|for|[给为是成来]"],
        lenient: true,
      }),
      wishFor(["heir|继承人|(号码|资产|账号)继承"], THE_NUMBER, SOMEONE),
      cue([THE_NUMBER, "inherit|继承"], { may: [SOMEONE, LATER, HOW, "[给来]"] }),
      cue([THE_NUMBER, "leave|pass( on| down)?|bequeath|[留传]给"], {
        may: [SOMEONE, LATER, HOW, "on|down"],
      }),
      cue([THE_NUMBER, "gets?|go(es)?|have|归|给"], {
        may: [SOMEONE, LATER, "should|who|decide|choose"],
        refersTo: "happens to me|i die|i pass away|i am gone|不在了|去世|我走了|百年之后",
      }),
    ],
    answer: (slots) => operation("asset_action", "assets.inheritance.setup", "设置号码继承人", slots),
  },
  {
    name: "assets.subgrant.create",
    about: "let another person use their Zumi number for a while",
    examples: ["Let my brother use my number for 30 days", "把我的号码借给朋友用 7 天"],
    slots: {
      zumi_number: ownNumber,
      grantee_zumi_number: otherNumber,
      duration_days: amount("(?<!\\d)(\\d{1,4}) ?(?:days?|天)"),
    },
    cues: [
      cue([THE_NUMBER, "lend( out)?|loan out|出借|借给|借出去?|授权给?"], {
        may: [TIME, SOMEONE, USE, SCOPES, HOW],
        lenient: true,
      }),
      cue([THE_NUMBER, TIME, SOMEONE], {
        may: [USE, PERMIT, SCOPES, "(needs|wants) to|borrow|have|lend|[借用]"],
      }),
      cue([THE_NUMBER, TIME, "share|共享"], { may: [SOMEONE, SCOPES] }),
      cue(["sub-?grant|子授权", "create|set up|add|创建|添加|设置|[开办]"], {
        may: [THE_NUMBER, SOMEONE, TIME, HOW],
      }),
      cue([THE_NUMBER, USE, PERMIT], { may: [TIME, SOMEONE, SCOPES, HOW, "permission"] }),
      cue([THE_NUMBER, USE, SOMEONE, PERMIT], { may: [TIME, SCOPES, HOW], lenient: true }),
    ],
    answer: (slots, { words }) =>
      operation("asset_action", "assets.subgrant.create", "授权他人使用号码", {
        duration_days: daysOfLongerSpan(words),
        ...slots,
        scopes: Object.entries(SCOPE_WORDS).flatMap(([scope, said]) => (said.test(words) ? scope : [])),
      }),
  },
  {
    name: "assets.loan.apply",
    about: "borrow dollars against their Zumi number",
    examples: ["Borrow $1,000 against my number", "用我的号码抵押贷款 1000 美元"],
    slots: { zumi_number: anyNumber, loan_amount_usd: dollars },
    cues: [
      ...doneTo(THE_NUMBER, LOAN, [PRICE, LOAN_TERMS, HOW]),
      cue(["loan|贷款|借款", `apply|take out|get|${WANT}|申请|办理?`], { may: [PRICE, LOAN_TERMS, HOW] }),
      cue(["borrow (some )?(money|cash)|借[点些笔]钱", WANT]),
      cue(["(borrow|借) ?\\$?[\\d,]+ ?(quon|usd|dollars|美[元金])?"]),
    ],
    answer: (slots) => operation("asset_action", "assets.loan.apply", "号码抵押借款", slots),
  },
];
