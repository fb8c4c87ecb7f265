const DOLLARS =
  /^ ?(?:(?:us ?\$|\$|usd|(?:us |american )?dollars?|bucks?)(?![\p{Script=Latin}\p{N}])|块?美[元金刀]|刀)/u;
const DOLLARS_BEFORE = /(?<![\p{Script=Latin}\p{N}\p{Sc}.,'’])(?:us ?\$|usd ?\$?|\$) ?$/u;
const QUON = /^ ?quons?(?![\p{Script=Latin}\p{N}])/u;
const OTHER_NAMES =
  "(?:euros?|eur|pounds?|quid|gbp|francs?|chf|yen|jpy|yuan|kuai|rmb|cny|won|krw|rupees?|inr|rou?bles?|pesos?|baht|ringgit" +
  "|hkd|twd|sgd|cad|aud|nzd)";
const OTHERS = new RegExp(
  `^ ?(?:\\p{Sc}|[元块圆毛角港日韩欧英泰澳加新台卢比人多几来余个]|${OTHER_NAMES}(?![\\p{Script=Latin}\\p{N}]))`,
  "u",
);
const OTHERS_BEFORE = new RegExp(`(?:\\p{Sc}|(?<![\\p{Script=Latin}\\p{N}])${OTHER_NAMES}) ?$`, "u");

/** What may follow a figure. After any other word it may be more than it seems: "$5 lakh", "$50 Canadian". */
export const AFTER_FIGURE =
  '(?: *(?:$|\\n|[.,;:!?~)"”’/+*×、，。！？；]|[-–—](?! ?\\d))| (?:' +
  "about|after|against|an?|and|as|asap|at|back|because|before|but|by|cash|each|firm|for|from|he|her|his|i|if|in|instead" +
  "|into|is|it|its|just|lol|max|maybe|me|my|no|not|now|obo|of|ok(?:ay)?|on|once|only|or|our|per|please|pls|plz|right" +
  "|she|since|so|thanks?|that|the|their|then|they|this|thx|to|today|tomorrow|tonight|too|tops|total|until|via|wait|we" +
  "|when|while|will|with|within|you|your)(?!\\p{Script=Latin}))";
export const AFTER_SUM = new RegExp(`^(?:${AFTER_FIGURE}| ?\\p{Script=Han})`, "u");

/** What makes a bare number a price. */
const PRICE_BEFORE = new RegExp(
  "(?:(?<![a-z])(?:for|at|to|is|asking|price|offer(?:ing)?|bid|pay|borrow|lend me|get me|loan of|price of|worth|want" +
    "|budget|than|under|below|over|above|up to|at (?:most|least)|max|about|around|only)[: ]" +
    "|[以价卖借贷款充值付按出掉]|[价算]格?[是为:]|低于|高于|超过|最[多少低高]|预算|至少) ?$",
);
const PRICE_AFTER = /^ ?(?:[卖出挂转]|成交|以[上下内]|左右|的?价)/;

/** Before what a price changes by: "reduced by $20", 「降价20」. */
export const CHANGES_BY =
  /(?:\b(?:by|minus)|[降涨减加提]价|[降涨减][低掉了]?|[上下]调|调[高低]|(?<![最至不])[多少贵]卖?|便宜|优惠|让利|打折) ?$/;

/** A sum without its currency is a "price", if the words around it ask for one. */
export type Money = "usd" | "quon" | "price";

/**
 * Which money a number is, from the words around it, and how many signs before and behind it belong to the sum.
 * Another currency, and a sum with a word behind it that may change it, is unclear.
 */
export function moneyAround(before: string, rest: string) {
  const sum = (money: Money, lead = 0, tail = 0) => ({
    money,
    lead,
    tail,
    isClear: AFTER_SUM.test(rest.slice(tail)) && !CHANGES_BY.test(before.slice(0, before.length - lead)),
  });
  const lead = DOLLARS_BEFORE.exec(before)?.[0].length ?? 0;
  const dollars = DOLLARS.exec(rest)?.[0].length ?? 0;
  const quon = QUON.exec(rest)?.[0].length;
  if (OTHERS_BEFORE.test(before.slice(0, before.length - lead)) || (!dollars && OTHERS.test(rest)))
    return { ...sum("price"), isClear: false };
  if (lead || dollars) return sum("usd", lead, dollars);
  if (quon) return sum("quon", 0, quon);
  const standsAlone = /(?:^|[,;:.!?\n]) ?$/.test(before) && /^ ?(?:$|[,;.!?\n])/.test(rest);
  return standsAlone || PRICE_BEFORE.test(before) || PRICE_AFTER.test(rest) ? sum("price") : undefined;
}
