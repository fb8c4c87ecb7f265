/*
 * Recognises questions about how much is in the speaker's wallet. The description starts from the
 * fields that query supplies and sets its own wording and cues after them, so these win over
 * fields of the same name. The cues range from the balance by name, through a wallet or Quon with
 * a word of amount, to phrases such as "am i broke".
 */
import { asked, askedExactly, named } from "../cue.ts";
import type { Description } from "../description.ts";
import { anyOf } from "../words.ts";

import { ASKS, query } from "./query.ts";

const PURSE = "wallet|account|钱包|账[户号上]|[卡兜]里";
const MONEY = "money|cash|funds|coins?|quons?|钱|资金";
const BALANCE = "balance|余额";
/**
 * "What do i have" asks for an amount, but "what do i have to" does not. A bare "at" counts only
 * right after "wallet " or "quon ".
 */
const AMOUNT = anyOf(
  "how (much|many)|what is (left|in|sitting)|what (do i have(?! to)|have i got|i have got)|come to|sitting at",
  "(?<=wallet |quon )at|remaining",
  "见底|out of|running (low|out)|(is there|still) some|afford|(money|funds) in|any(thing)?|enough|total|left|funds|金额|多少|几[个块]|还?剩|余下|还有|有没有|够",
);

export const balance: Description = {
  ...query("wallet.balance.query", "查询钱包余额"),
  about: "know how much is in their wallet",
  examples: ["What's my balance?", "查一下余额"],
  cues: [
    asked([`(my|wallet|account|quon|current|available|the) (${BALANCE})|余额(?![宝不])`, ASKS], {
      may: [PURSE, MONEY],
    }),
    asked([
      `quons?|(my|the) (zumi )?(wallet|account)|(my|available) funds|钱包|账[户上]|我.{0,4}[卡兜]里`,
      AMOUNT,
      ASKS,
    ]),
    askedExactly(["am i broke|how rich am i|(是不是)?没钱了"], { may: ["or|again|already|又"] }),
    askedExactly(
      [
        `${MONEY}|how much|what|多少`,
        "i (still )?have(?! to)|have i|i got|我.*[剩有存]|还剩|现在.*[有是]",
        ASKS,
      ],
      { may: ["available|to spend|(能|可以?)[用花]|确认|存着|里头"] },
    ),
    named(`((${PURSE}|quon) ?)*(balance|余额)|remaining quon|wallet total`),
  ],
};
