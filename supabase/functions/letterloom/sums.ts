import { anyOf, namesMoney } from "./moneyWords.ts";
import { spellsNumber } from "./numberWords.ts";

const FIGURE = String.raw`((?:\d{1,3}(?:,\d{3})+|\d+)(?:\.\d\d?)?)(?![\s.,'’]*\d|\p{L})`;
/** What may follow a sum. After any other word it may be more than it seems: "$5 lakh", "$50 Canadian". */
const END = String.raw`(?=[.,;:!?)"”’\n]| *(?:$|\n| (?:a|and|as|at|before|but|by|for|if|in|is|now|of|on|or|so|this|today|to|when|will|with|you)\b))`;
/** Dollars as the English-speaking write them. "HK$5" and "$5.000" stay unread. */
const DOLLARS = new RegExp(
  String.raw`(?<![\p{L}\p{N}\p{Sc}.,'’])(?:(?:us ?\$|usd ?\$?|\$) ?${FIGURE}|${FIGURE} ?(?:\$|usd|(?:us )?dollars?)(?!\p{L}))${END}`,
  "giu",
);
/** With one of these, a sum stands for many, or for more. */
const MULTIPLES =
  /\b(?:each|every|apiece|per|an? (?:hour|day|night|week|month|year|head|person|piece)|hourly|daily|nightly|weekly|monthly|yearly|times|twice|double|triple|dozens?|over|above|more|least|from|plus)\b|[/×*+每]/i;

const MONTH =
  "(?:jan(?:uary)?|feb(?:ruary)?|mar(?:ch)?|apr(?:il)?|may|june?|july?|aug(?:ust)?|sept?(?:ember)?|oct(?:ober)?|nov(?:ember)?|dec(?:ember)?)";
const HOUR = "(?:1?\\d|2[0-4])";
/** Figures that are no sums. */
const TIMES = new RegExp(
  `(?<![\\p{L}\\p{N}\\p{Sc}.,:/])${anyOf([
    "20\\d\\d-[01]\\d-[0-3]\\d",
    "[0-3]?\\d/[0-3]?\\d(?:/(?:20)?\\d\\d)?",
    `${MONTH} [0-3]?\\d(?:st|nd|rd|th)?(?:,? 20\\d\\d)?`,
    `[0-3]?\\d(?:st|nd|rd|th)?(?: of)? ${MONTH}(?:,? 20\\d\\d)?`,
    "[0-3]?\\d(?:st|nd|rd|th)",
    `${HOUR}:[0-5]\\d(?: ?[ap]m)?`,
    `${HOUR} ?[ap]m`,
    `at ${HOUR}(?= *(?:[?!.;)\\n]|$))`,
  ])}(?![\\p{N}\\p{Sc}]|[.,:/]\\d)`,
  "giu",
);
const CHINESE_TIMES = /(?<![\p{N}\p{Sc}.,])(?:20\d\d年|1?\d月|[0-3]?\d[日号號]|(?:1?\d|2[0-4])[点點])/gu;
const PLACES = /\b(?:room|floor|gate|platform|table|seat|flight) [a-z]{0,2}\d{1,4}\b/gi;

/** Letters of two alphabets in one word make it look like another. */
const DISGUISED =
  /\p{Script=Latin}[\p{Script=Cyrillic}\p{Script=Greek}]|[\p{Script=Cyrillic}\p{Script=Greek}]\p{Script=Latin}/u;

/** Talk of money leaves open which sum is meant, unless one is named. */
const MONEY_TALK =
  /\b(?:pa(?:y|ys|id|ying|yments?)|prices?|costs?|invoices?|bills?|fees?|money|cash|deposits?|refunds?|loans?|lend|borrow|ow(?:e|es|ed|ing)|rent|salary|wire|transfers?|buy|sell|purchases?|reimburse|expenses?|donat(?:e|ions?)|vouchers?|gift cards?)\b|[钱錢款费費价價债債]|转账|轉帳|发票|發票/i;

/**
 * Whether a text speaks of no money, or only of dollars that together stay within the cap. It has to be able to
 * tell: a figure, a currency or a number word that it cannot read counts as too much.
 */
export function staysWithin(capUsd: number, text: string) {
  let cents = 0;
  let rest = text
    .normalize("NFKC")
    .replace(/\p{Cf}/gu, "")
    .replace(DOLLARS, (_, after?: string, before?: string) => {
      cents += Math.round(Number((after ?? before ?? "").replaceAll(",", "")) * 100);
      return " ";
    });
  if (cents > 0 ? cents > capUsd * 100 || MULTIPLES.test(rest) : MONEY_TALK.test(rest)) return false;

  if (cents === 0) rest = rest.replace(PLACES, " ");
  rest = rest.replace(TIMES, " ").replace(CHINESE_TIMES, " ");
  return !/[\p{N}\p{Sc}]/u.test(rest) && !DISGUISED.test(rest) && !namesMoney(rest) && !spellsNumber(rest);
}
