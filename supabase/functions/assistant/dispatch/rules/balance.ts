import { asked, askedExactly, likely, named } from "../cue.ts";
import type { Description } from "../description.ts";
import { anyOf } from "../words.ts";

import { ASKING, ASKS, query } from "./query.ts";

const PURSE = "wallet|account|钱包|账[户号上]|[卡兜]里";
const MONEY = "money|cash|funds|coins?|quons?|钱(?!包)|资金";
const BALANCE = "(?<!life |of |a )balance(?! (sheet|of|between|this|the|my|beam|bike|work))|余额(?![宝不])";
const AMOUNT = anyOf(
  "how (much|many)|what is (left|in|sitting)|what (do i have|have i got)|come to|sitting at",
  "(?<=wallet )at|remaining",
  "见底|(money|funds) in|any(thing)?|enough|total|left|funds|金额|多少|几[个块]|还?剩|余下|还有|有没有|够",
);
const SPENT_ELSEWHERE = anyOf(
  "cost|spen[dt]|should|save|carry|keep|owe|earn|tax|bank|price|credit card|gift card|improve",
  "公积金|花[了在哪]|银行|信用卡|话费|公交卡|一个钱包|会计",
);

export const balance: Description = {
  ...query("wallet.balance.query", "查询钱包余额"),
  about: "know how much is in their wallet",
  examples: ["What's my balance?", "查一下余额"],
  cues: [
    asked([`(my|wallet|account|quon|current|available|the) (${BALANCE})|余额(?![宝不])`, ASKS], {
      may: [PURSE, MONEY, ...ASKING.may],
      unless: SPENT_ELSEWHERE,
    }),
    asked(["how much (money|cash) (do )?i (still )?have"], { ...ASKING, unless: SPENT_ELSEWHERE }),
    askedExactly([BALANCE, ASKS], { may: [PURSE, MONEY, "remaining", ...ASKING.may] }),
    asked(
      [
        `quons?|(my|the) (zumi )?(wallet|account)|(my|available) funds|钱包|账[户上]|我.{0,4}[卡兜]里`,
        AMOUNT,
        ASKS,
      ],
      { may: [MONEY, ...ASKING.may], unless: `${SPENT_ELSEWHERE}|numbers?|号` },
    ),
    askedExactly(
      [`${MONEY}|how much|多少`, "i (still )?have|have i|i got|我.*[剩有存]|还剩|现在.*[有是]", ASKS],
      { may: [...ASKING.may, "available|to spend|(能|可以?)[用花]|确认|存着|里头"], unless: "积分" },
    ),
    likely(
      [`(my|wallet|account|quon) (${BALANCE})|余额(?![宝不])`, "please|i (want|need|would)|给我|麻烦"],
      ASKING,
    ),
    asked([`(quon|wallet) (${BALANCE})|钱包余额`], { ...ASKING, unless: SPENT_ELSEWHERE }),
    named(`((${PURSE}|quon) ?)*(balance|余额)|remaining quon|wallet total`),
  ],
};
