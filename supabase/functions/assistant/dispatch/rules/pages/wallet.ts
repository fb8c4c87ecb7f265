/*
 * Describes the wallet pages: the AI wallet, the main wallet, transfers, recharging and the
 * history. Each is a record of route, names and mostly cues, which describePage turns into a
 * description. Only the transfer page has a `fill`: transferOf reads a recipient and an amount
 * from the utterance. It gives only what is unambiguous and leaves out the rest.
 */
import { figuresIn } from "../../../../_shared/catalogues/figures/figures.ts";
import { isSum } from "../../../../_shared/catalogues/figures/sums.ts";
import { asked, likely, surely } from "../../cue.ts";
import type { Utterance } from "../../utterance.ts";
import { LOOK, OPEN, PRICE } from "../../vocabulary.ts";
import { anyOf } from "../../words.ts";
import { numbersMeant } from "../../zumiNumbers.ts";

import { deed, describePage, MY_AI, type Page } from "./page.ts";

const SUM = `${PRICE}|more|another|一?[点些笔]`;
/**
 * The lookahead keeps 钱包, a wallet, from counting as 钱, money.
 */
const MONEY = "money|funds|cash|credit|quons?|钱(?!包)";
const PURSE = "wallet|account|balance|(in|on)to|钱包|账户|余额|[给往里]";

/** Between two people or two sums the user chooses, and whatever is no Quon they work out. */
function transferOf(utterance: Utterance) {
  // A second number makes the recipient ambiguous, so `other` is kept only to notice that.
  const [to = "", other] = numbersMeant(utterance);
  // The clauses decide whether a payment is ordered at all: one that neither tells nor asks must
  // itself contain the number or a sum. The details are then read from the whole text, not just
  // from that clause.
  const { said, clauses, correction } = utterance;
  // "I paid 21150001234 5 Quon" and "why did it fail?" ask for no second payment.
  const isOrdered = clauses.some(
    ({ words, manner }) =>
      manner !== "telling" &&
      manner !== "question" &&
      ((to && words.includes(to)) || figuresIn(words).some(isSum)),
  );
  if (!isOrdered) return {};
  // Sums of the text and of its correction are counted together, and equal ones are not merged. If
  // both name 5 Quon, there are two sums and no amount is filled in.
  const [sum, ...others] = [said, correction?.said ?? ""].flatMap(figuresIn).filter(isSum);
  // A condition that fails spreads to nothing, so its key is absent rather than undefined. With
  // 21150001234 as the only number and 5 Quon as the only sum, the result is { to: "21150001234",
  // amount: "5" }. A sum in dollars, a sum of zero or a number that is not 11 characters long is
  // left out.
  return {
    ...(to.length === 11 && !other && { to }),
    ...(sum?.kind === "quon" && sum.value && others.length === 0 && { amount: String(sum.value) }),
  };
}

/**
 * Sending and recharging share the words for money, so the verbs tell them apart. The lookaheads
 * drop verbs that pay nobody: "pay for" buys something, and "give me" asks to receive. `unless`
 * keeps the transfer of files, photos and messages away from the transfer page.
 */
const PAGES: Page[] = [
  {
    route: "/home/wallet/myai",
    en: "AI wallet|(my ?)?ai('s)?( execution)? wallet",
    zh: "AI 钱包|(my ?)?ai的?(执行)?钱包",
    cues: [
      deed([`${MY_AI} ?(wallet|钱包)`, "top up|fund|recharge|充值|充钱"], "给"),
      deed(["(ai|execution) contract|sign the contract|签署?(执行)?合约"], "sign"),
      deed(["spending (limits?|caps?)|消费额度|限额|授权", "set|change|设置|修改"], MY_AI),
      deed([`authori[sz]e ${MY_AI}|授权${MY_AI}`], "spend"),
    ],
  },
  {
    route: "/home/wallet",
    en: "wallet|(main|quon) ?wallet",
    zh: "钱包|主钱包|quon钱包",
  },
  {
    route: "/home/wallet/transfer",
    en: "transfers|transfer",
    zh: "转账",
    fill: transferOf,
    cues: [
      surely([
        MONEY,
        "send|transfer|remit|wire|move|over to|get(?= \\d+ quon to)|pay(?! for)|give(?! me)|转(?!转)|[打汇](?![包印开])",
      ]),
      surely(
        [
          anyOf(
            "转个?[账帐]|make a (transfer|payment)|transfer(?= (to )?(some|my|him|her))",
            "[转划]个?(?=给|\\d)",
          ),
        ],
        { may: [SUM], unless: "多久|files?|photos|文件|消息" },
      ),
      likely(
        [
          anyOf(
            "(send|transfer|wire|pay)( [a-z]+| my [a-z]+)? (\\$?\\d[\\d.]*|ten|twenty|fifty)(?= (to|for|back|dollars|bucks|quon))",
            "pay (back|someone|a friend|\\w+ back|\\d{5,11})",
            "付款给|给\\d{5,11}付款",
          ),
        ],
        { may: ["(to|for) .+|back|dollars|bucks"] },
      ),
    ],
  },
  {
    route: "/home/wallet/quon-recharge",
    en: "recharge|top[- ]?up",
    zh: "充值",
    cues: [
      surely(
        [
          "quons?|(my|the) (zumi )?(wallet|account|balance)|钱包|账户|余额",
          anyOf(
            "top[- ]?up|top (me|it|my \\w+) up|recharge|(re)?load|refill|deposit|add",
            "put (\\w+ ){1,3}in(to)?",
            "(buy|purchase|get) ((some|more|another|\\d{1,5}) ){0,2}quons?",
            "[充氪]值?|[加存续]|买.{0,4}quon",
          ),
        ],
        { may: [PURSE, MONEY, SUM] },
      ),
      deed(["top[- ]?up|top me up|recharge|充[个点]?[值钱]|充"], PURSE, MONEY, SUM),
    ],
  },
  {
    route: "/home/wallet/main/history",
    en: "wallet history|(transaction|payment|transfer) history|(recent |latest |past )?(transactions|payments)",
    zh: "交易记录|(最近的?)?(钱包|交易|收支|消费|转账)的?(明细|记录|流水)|(最近的?)?账单|流水",
    cues: [
      asked([
        anyOf(
          "(wallet|transaction|payment|spending|transfer) (history|records|activity)|transactions",
          "payments|activity (on|in) my wallet|笔交易|钱包.*收支|(in and out|ins and outs) of my wallet",
          "(钱包|交易|收支|消费|转账)的?(明细|记录|流水)|进出账?|明细|流水|账单",
        ),
        `${OPEN}|${LOOK}|scroll|哪些`,
      ]),
      asked([
        anyOf(
          "(what|who|how much|where) (did |have )?i (have |been )*(spen[dt](ing)?|pay|paid)|who (has )?(sent|paid) me|did .+ payment (come|arrive)",
          "where my (money|quon) went|where (did|has) (all )?my (money|quon) (go|gone)",
          "谁.*给我转|我.*(花了多少钱?|花[在到]?哪)|钱都?花[在到]?哪",
        ),
      ]),
    ],
  },
];

/**
 * map also passes the index and the array, so a second parameter added to describePage would
 * receive the index.
 */
export const walletPages = PAGES.map(describePage);
