import { asked, likely, surely } from "../../cue.ts";
import { HOW, LOOK, OPEN, PAGE, PRICE, QUESTION, SOMEONE } from "../../vocabulary.ts";
import { anyOf } from "../../words.ts";

import { deed, describePage, MY_AI, type Page } from "./page.ts";

const SUM = `${PRICE}|more|another|一?[点些笔]`;
const MONEY = "money|funds|cash|credit|quons?|钱(?!包)";
const PURSE = "wallet|account|balance|(in|on)to|钱包|账户|余额|[给往里]";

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
    cues: [
      likely(["my wallet|钱包", "open|bring (it )?up|take me|[打点]开|带我|跳转"], { may: [OPEN, PAGE] }),
    ],
  },
  {
    route: "/home/wallet/transfer",
    en: "transfers|transfer",
    zh: "转账",
    cues: [
      surely(
        [
          MONEY,
          "send|transfer|remit|wire|move|over to|get(?= \\d+ quon to)|pay(?! for)|give(?! me)|转(?!转)|[打汇](?![包印开])",
        ],
        {
          may: [SUM, SOMEONE, HOW],
          unless: "abroad|overseas|international|western|国外|海外|多久|手续费",
        },
      ),
      surely(
        [
          anyOf(
            "转个?[账帐]|make a (transfer|payment)|transfer(?= (to )?(some|my|him|her))",
            "[转划]个?(?=给|\\d|[一二两三四五六七八九十][十百千万])",
          ),
        ],
        { may: [SUM, SOMEONE, HOW], unless: "多久|手续费|骗|files?|photos|data|calls?|school|文件|消息|号" },
      ),
      likely(
        [
          anyOf(
            "(send|transfer|wire|pay(?! for))( [a-z]+| my [a-z]+)? (\\$?\\d[\\d.,]*|ten|twenty|fifty)(?=$| (to|for|back|dollars|bucks|quon))",
            "pay (someone|a friend|\\w+ back)",
          ),
        ],
        { may: ["(to|for) .+|back|dollars|bucks", HOW] },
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
            "(buy|purchase|get) ((some|more|another|\\d{1,5}) ){0,2}quons?(?! over| to (?!my (wallet|account)))",
            "[充氪]值?|[加存续]|买.{0,4}quon",
          ),
        ],
        { may: [PURSE, MONEY, SUM, HOW], unless: "numbers?|号|bank|银行" },
      ),
      deed(
        ["top[- ]?up|top me up|recharge(?! after)|充[个点]?[值钱]|充(?=\\d|[一二两三五][百千])"],
        PURSE,
        MONEY,
        SUM,
      ),
      deed([MONEY, "add|deposit|load"], SUM, PURSE, "thing|app"),
    ],
  },
  {
    route: "/home/wallet/main/history",
    en: "wallet history|(transaction|payment|transfer) history|(recent |latest |past )?(transactions|payments)",
    zh: "交易记录|(最近的?)?(钱包|交易|收支|消费|转账)的?(明细|记录|流水)|账单|流水",
    cues: [
      asked(
        [
          anyOf(
            "(wallet|transaction|payment|spending|transfer) (history|records|activity)|transactions",
            "payments|activity (on|in) my wallet|笔交易|钱包.*收支|(in and out|ins and outs) of my wallet",
            "(钱包|交易|收支|消费|转账)的?(明细|记录|流水)|进出账?|明细|流水(?![账的线])|账单",
          ),
          `${OPEN}|${LOOK}|scroll|哪些`,
        ],
        { may: [QUESTION, HOW], unless: "pdf|excel|file|spreadsheet|export|download|导|文件|表格|下载" },
      ),
      asked(
        [
          anyOf(
            "(what|who|how much|where) (did |have )?i (have )?(spen[dt]|pay|paid)",
            "where (did|has) (all )?my (money|quon) (go|gone)",
            "我.*(花了多少钱?|花[在到]?哪)|钱都?花[在到]?哪",
          ),
        ],
        { may: [LOOK, QUESTION] },
      ),
    ],
  },
];

export const walletPages = PAGES.map(describePage);
