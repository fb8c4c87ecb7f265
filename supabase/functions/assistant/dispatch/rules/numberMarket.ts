import { cannotServe, operation } from "../intents.ts";
import { rule, type Slots } from "../rule.ts";
import type { Utterance } from "../utterance.ts";
import { MY_NUMBER, THE_NUMBER } from "./numberPhrases.ts";

const WHICH_NUMBER = { en: "Which number? Please give its digits.", zh: "请告诉我是哪个号码。" };

const PRICE = "{amount:price_usd}";
const OFFER = "{amount:proposed_price_usd}";

const market = (action: string, name: string, params: object) =>
  operation("number_market_action", `assets.number.${action}`, name, params);

/** These cards have no field for the number, so the request or the conversation must name it. */
const onNumber = (action: string, name: string) => (slots: Slots, utterance: Utterance) => {
  const zumi_number = slots.zumi_number ?? utterance.numberInContext;
  return zumi_number
    ? market(action, name, { ...slots, zumi_number })
    : cannotServe(`assets.number.${action}`, WHICH_NUMBER, utterance);
};

/** A search may name its conditions in any order; each pattern captures one value. */
const DIGIT_CONDITIONS = {
  prefix: /(?:start|begin)(?:s|n?ing)? with (\d+)|(\d+)开头|开头[是为](\d+)/i,
  suffix: /end(?:s|ing)? (?:with|in) (\d+)|(\d+)结尾|(?:尾号|结尾)[是为]?(\d+)/i,
  contains: /(?:contain(?:s|ing)?|like|numbers? with) (\d+)(?!\d| digits)|(?:包含|含有?|带有?)(\d+)/i,
};
const QUANTITY_CONDITIONS = {
  digit_count: /(\d+)(?:[- ]digits?|位)/i,
  tier_level_min: /tier (\d+) (?:or|and) (?:above|higher|up)|(\d+)级以上/i,
  tier_level_max: /tier (\d+) (?:or|and) (?:below|lower)|(\d+)级以下/i,
  price_min: /(?:over|above|more than) \$?(\d+)|(\d+)(?:美元|美金)以上|高于\$?(\d+)/i,
  price_max: /(?:under|below|less than) \$?(\d+)|(\d+)(?:美元|美金)以[下内]|(?:低于|不超过)\$?(\d+)/i,
};

function captured(conditions: Record<string, RegExp>, words: string, convert: (digits: string) => unknown) {
  return Object.entries(conditions).flatMap(([name, pattern]) => {
    const digits = pattern.exec(words)?.slice(1).find(Boolean);
    return digits ? [[name, convert(digits)]] : [];
  });
}

function conditionsIn(text: string): object {
  const words = text.replace(/(?<=\d),(?=\d{3})/g, "");
  return Object.fromEntries([
    ...captured(DIGIT_CONDITIONS, words, String),
    ...captured(QUANTITY_CONDITIONS, words, Number),
  ]);
}

const search = (conditions: object) => market("search_market", "搜索号码", conditions);

export const numberMarketRules = [
  rule(
    [
      `(unlist|delist|stop selling) ${MY_NUMBER.en}`,
      `take ${MY_NUMBER.en} off (sale|the market)`,
      `(下架|取消出售|取消挂牌)${MY_NUMBER.zh}`,
      `把${MY_NUMBER.zh}下架`,
    ],
    onNumber("unlist", "下架号码"),
  ),
  rule(
    [
      `(sell|list) ${MY_NUMBER.en}( for sale)?( (for|at) ${PRICE})?`,
      `(出售|卖掉?|挂牌|上架)${MY_NUMBER.zh}(,?(价格|售价|标价|卖)${PRICE})?`,
      `把${MY_NUMBER.zh}(挂牌出售|挂牌|出售|上架|卖掉|卖)(,?(价格|售价|标价)?${PRICE})?`,
      `把?${MY_NUMBER.zh}以${PRICE}(挂牌|出售|卖掉)`,
    ],
    onNumber("list_for_sale", "挂牌出售号码"),
  ),
  rule(
    [
      `(offer ${OFFER}|make an offer) (for|on) ${THE_NUMBER.en}(, saying {text:message})?`,
      `ask the (holder|owner) of ${THE_NUMBER.en} to sell( it)?( for ${OFFER})?`,
      `求购${THE_NUMBER.zh}(,?出价${OFFER})?(,留言:?{text:message})?`,
      `出价${OFFER}(求购|购?买)${THE_NUMBER.zh}`,
    ],
    onNumber("purchase_request", "向持有人求购号码"),
  ),
  rule(
    [
      "(generate|issue|register|get( me)?) (a |the )?(new|first-hand) (zumi )?number( {number:zumi_number})?",
      "(生成|申请|注册|发行|购?买)(一?个)?(新|一手)的?号码?{number:zumi_number}?",
    ],
    onNumber("first_hand_generate", "申请一手号码"),
  ),
  rule(
    [
      `(buy|purchase) (${THE_NUMBER.en}|(this|that|the) number)`,
      `购?买下?(${THE_NUMBER.zh}|(这|那|此|该)个?号码?)`,
    ],
    onNumber("buy", "购买号码"),
  ),
  // Without a number in the conversation, "it" could be anything.
  rule(["buy (this|that|it)( one)?", "购?买下?(这个?|那个?|它|号码?)?"], (slots, utterance) =>
    utterance.numberInContext ? onNumber("buy", "购买号码")(slots, utterance) : null,
  ),
  rule(["is (number )?{number:contains} (available|for sale)", "(搜索?|查找)号码{number:contains}"], search),
  rule(
    [
      "(search|browse) the number market|find( me)? a (good|nice|lucky) zumi number",
      "(找|搜索?|看看)(一?个|一些)?靓号",
    ],
    () => search({}),
  ),
  rule(
    [
      "(find|search( for)?|look for|show)( me)? (an? |some )?(\\d+[- ]digit )?(zumi )?numbers?( .+)?",
      "(找找?|搜索?|查找|有没有|看看).*(号码|靓号)",
    ],
    (_, { words }) => {
      const conditions = conditionsIn(words);
      return Object.keys(conditions).length > 0 ? search(conditions) : null;
    },
  ),
];
