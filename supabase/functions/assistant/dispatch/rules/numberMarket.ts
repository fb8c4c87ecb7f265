import { cue, doneTo, wishFor } from "../cue.ts";
import type { Description, Slots } from "../description.ts";
import { cannotServe, operation } from "../intents.ts";
import { amount, digits, dollars, QUANTITY, text, ZUMI_NUMBER } from "../slots.ts";
import type { Utterance } from "../utterance.ts";
import { DIGITS, HOW, IT, PRICE, THE_NUMBER, WANT } from "../vocabulary.ts";

const WHICH_NUMBER = { en: "Which number? Please give its digits.", zh: "请告诉我是哪个号码。" };

const market = (action: string, name: string, params: object) =>
  operation("number_market_action", `assets.number.${action}`, name, params);

/** These cards have no field for the number, so the request or the conversation must name it. */
const onNumber = (action: string, name: string) => (slots: Slots, utterance: Utterance) => {
  const zumi_number = slots.zumi_number ?? utterance.numberInContext;
  return zumi_number
    ? market(action, name, { ...slots, zumi_number })
    : cannotServe(`assets.number.${action}`, WHICH_NUMBER, utterance);
};

const zumi_number = digits(ZUMI_NUMBER);

const doneToNumber = (deed: string, may: string) => doneTo(THE_NUMBER, deed, [may, PRICE, HOW]);

const UNLIST =
  "unlist|delist|withdraw|stop selling|off (sale|the market(place)?)|take( it)? down|(cancel|remove|pull)( the| my)? (listing|sale)|" +
  "from (sale|the market(place)?)|(i )?(do not|no longer) want to sell|is (not|no longer) for sale|下架|撤[下回单了掉销]来?|(取消|停止)(.*?)(出售|挂[牌单]|售卖)|我?(不想?|别)卖了";
const SELL =
  "(re)?sell(ing)?|list|(up )?for sale|on (sale|the market(place)?)|挂[牌单]|挂[出上]去|挂到|出售|转[卖让]|上架|卖(掉|了|出去?)?|出手";
const BUY =
  "buy(ing)?|purchas(e|ing)|i will (take|buy)|get me|(?<=帮我)买了|购?买[下了]?来?(?<!买了)|入手|拿下|我要了";

const NICE =
  "good|nicer?|better|lucky|premium|special|cool(er)?|short(er)?|cheap(er)?|memorable|easy|vanity|(好记|吉利|好听|便宜|特别)一?点?|不错|[好短]";
const NUMBERS = "(zumi )?numbers?|(zumi)?靓?号码?";
const FIND =
  "find|search|(i am )?look(ing)? for|show|browse|are there|is there|do you have|got any|available|for sale|buy|pick|recommend|" +
  "找找?|搜索?|查找?|有没有|看看|有(什么|哪些)|挑选?|选|买|推荐";
const CONDITION =
  "((that|which) )?((start|begin|end)(s|n?ing)? (with|in)|contain(s|ing)?|like|with|has|having) (lots of |many |an? )?\\d+s?( digits| in it)?|" +
  "\\d+[- ]digits?|tier \\d+ (or|and) \\w+|(over|above|under|below|(more|less) than) \\$?[\\d,]+( dollars)?|" +
  "\\d+(开头|结尾|位数?|级以[上下])|(开头|尾号|结尾)[是为]?\\d+|(包含|含有?|带有?)\\d+|\\d{2,4}(?=的靓?号)|[\\d,]+(美[元金])以[上下内]|(高于|低于|不超过)\\$?\\d+(美[元金])?";
const BESIDE_SEARCH = `${NICE}|zumi|any|what|which|are|there|for|一?[些点]|有`;

const DOLLARS = `\\$?(${QUANTITY})`;

export const numberMarket: Description[] = [
  {
    name: "assets.number.unlist",
    about: "take their Zumi number off sale",
    examples: ["Take 21150001234 off sale", "下架 21150001234"],
    slots: { zumi_number },
    cues: [
      ...doneToNumber(UNLIST, "take|remove|pull|for|of|any ?more|取消|挂[牌单]"),
      cue(["my (number )?listing|挂[牌单]", "remove|cancel|withdraw|delete|take|取消|撤[销回掉了]?"], {
        may: ["down", HOW],
      }),
    ],
    answer: onNumber("unlist", "下架号码"),
  },
  {
    name: "assets.number.list_for_sale",
    about: "put their Zumi number up for sale",
    examples: ["Sell 21150001234 for $99.5", "把 21150001234 挂牌出售"],
    slots: { zumi_number, price_usd: dollars },
    cues: doneToNumber(SELL, "put|up|挂|到?市场上?|[去给]"),
    answer: onNumber("list_for_sale", "挂牌出售号码"),
  },
  {
    name: "assets.number.purchase_request",
    about: "make an offer to the holder of a Zumi number",
    examples: ["Offer $500 for 21150001234", "求购 21150001234，出价 500 美元"],
    slots: { zumi_number, proposed_price_usd: dollars, message: text("(?:, saying |,留言:?)(.+)") },
    cues: [
      cue([THE_NUMBER, "offer|ask the (holder|owner)|求购|出价"], {
        may: ["make|sell|buy|for|on|of|it|购?买", PRICE],
      }),
    ],
    answer: onNumber("purchase_request", "向持有人求购号码"),
  },
  {
    name: "assets.number.first_hand_generate",
    about: "have a new Zumi number issued",
    examples: ["Get me a new number 21150001234", "申请新号码 21150001234"],
    slots: { zumi_number },
    cues: [
      cue(
        [
          "(new|first-hand) (zumi )?number|(新|一手)的?号码?",
          "generate|issue|register|get|生成|申请|注册|发行|购?买",
        ],
        {
          may: [DIGITS],
        },
      ),
    ],
    answer: onNumber("first_hand_generate", "申请一手号码"),
  },
  {
    name: "assets.number.search_market",
    about: "search for Zumi numbers that are for sale",
    examples: ["Find numbers ending in 88", "找尾号 88 的号码"],
    slots: {
      prefix: digits("(?:start|begin)(?:s|n?ing)? with (\\d+)|(\\d+)开头|开头[是为](\\d+)"),
      suffix: digits("end(?:s|ing)? (?:with|in) (\\d+)|(\\d+)结尾|(?:尾号|结尾)[是为]?(\\d+)"),
      contains: digits(
        "(?:contain(?:s|ing)?|like|has|numbers? with|market(?:place)? for|^is(?: number)?) (\\d+)(?!\\d| digits)|(?<![\\d尾号是为])(\\d{2,4})的靓?号|(?:包含|含有?|带有?|[搜索找]号码|^查 ?zumi:)(\\d+)",
      ),
      digit_count: amount("(\\d+)(?:[- ]digits?|位)"),
      tier_level_min: amount("tier (\\d+) (?:or|and) (?:above|higher|up)|(\\d+)级以上"),
      tier_level_max: amount("tier (\\d+) (?:or|and) (?:below|lower)|(\\d+)级以下"),
      price_min: amount(`(?:over |above |more than |高于)${DOLLARS}|(${QUANTITY})美[元金]以上`),
      price_max: amount(`(?:under |below |less than |低于|不超过)${DOLLARS}|(${QUANTITY})美[元金]以[下内]`),
    },
    cues: [
      cue([CONDITION, NUMBERS, `${FIND}|${WANT}|any|有`], { may: [BESIDE_SEARCH] }),
      cue([NUMBERS, "for sale|on (sale|the market)|在[卖售]|可以?买", "what|which|any|什么|哪些"], {
        may: [BESIDE_SEARCH, FIND],
      }),
      cue(["(?<!我的)靓号", `${FIND}|${WANT}|有.*吗`], { may: [BESIDE_SEARCH], lenient: true }),
      wishFor([CONDITION, "(zumi )?numbers?|靓?号码?"], BESIDE_SEARCH, FIND),
      cue([`(${NICE}|zumi) (zumi )?numbers?|靓号|(${NICE})的?号码?|number market`, `${FIND}|${WANT}`], {
        may: [BESIDE_SEARCH],
      }),
      cue([NUMBERS, "推荐|recommend"], { may: ["几个|一些|zumi"], refersTo: "zumi|号码" }),
      cue(["(search|look in) the (number )?market(place)?"], { may: ["for \\d+"] }),
      cue([DIGITS, "^is", "available|for sale"], { may: ["number|still"] }),
      cue([DIGITS, "(搜索?|查找)号码"]),
      // What the market's own suggestions send.
      cue(["^查 ?zumi:\\d+"]),
      cue(["看可一手生成的靓号"], { may: [WANT] }),
    ],
    answer: (conditions) => market("search_market", "搜索号码", conditions),
  },
  {
    name: "assets.number.buy",
    about: "buy one particular Zumi number",
    examples: ["Buy 21150001234", "帮我买 21150001234"],
    slots: { zumi_number },
    cues: [
      ...doneToNumber(BUY, "(with|in|using) (quon|usd|dollars)|用(quon|美元)"),
      cue([DIGITS, `${WANT}|grab|order|get|订|下单`], { may: ["have|own|number|这个|号码?"] }),
    ],
    answer: onNumber("buy", "购买号码"),
  },
  {
    name: "assets.number.buy:it",
    about: "buy the Zumi number that was just spoken of",
    examples: ["Buy it（号码 21150001234）", "我想买这个（号码 21150001234）"],
    cues: [cue(["buy|购?买下?"], { may: [IT, "号"] })],
    byRulesOnly: true,
    // Without a number in the conversation, "it" could be anything.
    answer: (slots, utterance) =>
      utterance.numberInContext ? onNumber("buy", "购买号码")(slots, utterance) : null,
  },
];
