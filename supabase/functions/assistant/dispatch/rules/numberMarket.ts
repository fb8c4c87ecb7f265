import { NUMERAL } from "../../../_shared/catalogues/figures/numerals.ts";
import { asked, askedExactly, exactly, likely, named, surely, told } from "../cue.ts";
import type { Description, Slots } from "../description.ts";
import { askBack, cannotServe, operation } from "../intents.ts";
import { amount, digits, price, priceLimit, text } from "../slots.ts";
import type { Utterance } from "../utterance.ts";
import { DIGITS, HAO, THE_NUMBER, WANT } from "../vocabulary.ts";
import { anyOf, mentions } from "../words.ts";
import { numbersIn, numbersMeant, onlyOne } from "../zumiNumbers.ts";

const WHICH_NUMBER = {
  en: "Which number? Please tell me its digits.",
  zh: "是哪个号码？请告诉我完整的号码。",
};
/** So many can be named in a question. */
const MOST_NAMED = 4;

/** The numbers that "my number" can mean, and what to say when there is none. */
const OWN = {
  spare: {
    en: "You have no number to sell. The one that you signed up with stays yours.",
    zh: "你没有可以出售的号码。注册时获得的号码不能出售。",
  },
  listed: { en: "None of your numbers is for sale.", zh: "你没有正在出售的号码。" },
};

const WHICH_TO_BUY = {
  en: `Please tell me the 11-digit Zumi number you'd like to buy, e.g. "buy 21150000088". You can also browse the Marketplace.`,
  zh: "请告诉我您想购买的 11 位 Zumi 号码，例如「帮我买 21150000088」。也可以前往「号码市场」浏览在售号码。",
};

const market = (action: string, name: string, params: Record<string, unknown>) =>
  operation("number_market_action", `assets.number.${action}`, name, params);

/** These cards have no field for the number, so it must be known. */
const onNumber =
  (action: string, name: string, question = WHICH_NUMBER, spokenOf?: string) =>
  (slots: Slots, utterance: Utterance) => {
    const zumi_number = numbersMeant(utterance)[0] ?? spokenOf;
    return zumi_number
      ? market(action, name, { ...slots, zumi_number })
      : askBack(`assets.number.${action}`, question, utterance);
  };

const onOwnNumber =
  (action: string, name: string, state: keyof typeof OWN) => (slots: Slots, utterance: Utterance) => {
    const own = utterance.speaker[state];
    if (own.length === 0 && numbersIn(utterance).length === 0)
      return cannotServe(`assets.number.${action}`, OWN[state], utterance);
    const isFew = own.length > 1 && own.length <= MOST_NAMED;
    const which = { en: `Which number: ${own.join(" or ")}?`, zh: `是哪个号码：${own.join("，还是 ")}？` };
    // "I decided to keep 21150001234" takes that one off sale.
    const other = state === "listed" ? numbersIn(utterance)[0] : undefined;
    return onNumber(
      action,
      name,
      isFew ? which : WHICH_NUMBER,
      other ?? onlyOne(own, utterance),
    )(slots, utterance);
  };

const namesNumber = mentions("numbers?|号");

const UNLIST = anyOf(
  "unlist|delist|withdraw|off (of )?(sale|the (number )?market(place)?)|take (\\S+ ){0,7}down|take it off",
  "(from|out of) (sale|the (number )?market(place)?)|pull (it|my|\\d+)",
  "(cancel|call off|remove|pull|yank|kill|end|delete|stop|drop|close) (\\S+ ){0,4}(listing|sale|sell(ing)?|offering|showing)",
  "下个?架|撤|停售|(取消|停止|暂停).*(售|卖|挂[牌单]?)|(售|卖|挂).*取消|市场.*[拿取](下来|掉)|退出市场|摘下|(卖|挂).*删|(上架|挂|在售).*收回",
  "下[了掉]",
);
const NOT_FOR_SALE = anyOf(
  "(do not|no longer) (want to )?sell .*(any ?more|after all)|(is|be) no longer for sale",
  "not selling .*(any ?more|after all)",
  "(不想?|别)(卖|挂着?|出售?)(我的号码?)?了",
);
const SELL = anyOf(
  "(re)?sell(ing)?|list|(up )?for sale",
  "on (sale|the (number )?market(place)?)|(get|have) .+ listed",
  "auction( off)?|get rid of|out there|(create|make|add|put up) an? (\\w+ )?listing|offer .+ to buyers|onto the market(place)?|post it",
  "put (\\S+ ){1,4}up|advertise|find a buyer|cash (out|in)|flip|offload",
  "挂[牌单]|挂[出上]去?|挂|出售|转[卖让手]|上个?架",
  "卖(?![不的关萌家])(掉|了|出去?)?|能卖|出[手掉]|(?<=要)出|^出|[放摆]到?市场",
);
const BUY = anyOf(
  "buy(ing)?|purchas(e|ing)|i (will|am going to) (take|buy|have)|get (me|it)|grab|cop|snag|snap up",
  "get \\d+ bought|pay (for|the)|order|check( me)? ?out",
  "购?买[下了]?来?|购入|入手|[拿拍]下|(我|决定)[要收]了|成交|付钱|就要|下单|(?<!给\\d+)付款(?!给)|结账",
);
/** Nothing hands over a number that its user has, and least of all a purchase. */
const GIVES_AWAY = /\b(?:gift|give) .*\bto\b|送|把\d+给/i;
const HOLDER = anyOf(
  "holder|owner|(whoever|someone already) (has|owns|holds)|belongs to|person (who (has|owns|holds)|holding|with)",
  "持有[人者]|号主|主人|机主|有主|别人手里|[那的]个?人|对方",
);
const OFFER = "offer|bid|(purchase|buy) request|ask|approach|will pay|求购|[出报开]个?价|问问?|申请";

const NICE = anyOf(
  "good|nicer?|lucky|premium|special|cool(er)?|cute|short(er)?|cheap(er|est)?|bargain|memorable",
  "easy([- ]to[- ]remember)?|vanity|zumi",
  "(好记|吉利|吉祥|好听|便宜|特别|顺口)一?点?|不错|[好短靓]|豹子|顺子|连|情侣|生日",
);
const NUMBERS = `(?<!(my|phone|prime|of|even|odd|page) )numbers?|(${HAO})`;
const FIND = anyOf(
  "find|search|hunt|dig|shopping|look(ing)?|show|browse|see|list|are there|is there|do you have|any(thing|one|body)?",
  "what|which|available|buy|pick|recommend|i am after",
  `${WANT}|找找?|搜[索搜]?|查找?|有没有|有(?=.*吗)|看看?|什么|哪些|挑选?|物色|推荐|筛选?|[选买淘列排蹲]`,
);
const CONDITION = anyOf(
  "((start|begin|end|finish)(s|n?ing)?( with| in)?|contain(s|ing)?|includ(es?|ing)|like|with(out)?|has|ha(ve|ving)) (\\w+ ){0,2}(\\d+s?|sixes|sevens|eights|nines|fours)",
  "\\d+[- ]digits?|tier \\d+ (or|and) \\w+",
  "(over|above|under|below|up to|at most|(more|less|cheaper) than) (\\$[\\d]+|[\\w]{1,16} ?(dollars|bucks|quon|usd))",
  "repeat(ing|ed) digits|(with|has) my birthday|that (ends|starts)|(lots of|many|two|three|four|\\d) \\d'?s",
  "[一二两三四五几多\\d]个\\d|\\d+(开头|结尾|位数?|级以[上下])|(开头|尾[号巴数]|结尾|后四位).{0,4}\\d+|(包含|含有?|带有?)\\d+",
  "\\d{2,4}(?=的靓?号)|(美[元金]|quon|[块元\\d百千万])以[上下内]|(高于|低于|不超过)\\$?\\d+|预算|之间的|\\d多的",
);
const ON_OFFER = anyOf(
  "you (have )?(got|sell)|for sale|on (sale|offer|the market)|(number )?market(place)?|available|up for grabs|selling",
  "(can|could) i (get|buy|afford)",
  "在[卖售]|出售|有货|挂出来|有人卖|市场|(可以?|能)[买挑选]|有?卖[的呀吗啊]|卖|going$",
);
const SEARCHING = {
  may: [NICE, CONDITION, ON_OFFER, "got|birthday|endings?|that is|remember|four digit"],
};

const REPEATED = /(?:([一二两三四五几多\d])个|\b(lots of|many|two|three|four|five|\d) )(\d)(?:'?s\b|(?!\d))/i;
const TIMES: Record<string, number> = { 三: 3, three: 3, 四: 4, four: 4, 五: 5, five: 5 };

/** "三个8" asks for 888, and "lots of 6s" for at least 66. */
function repeatedDigits({ words }: Utterance): string | undefined {
  const [, zh, en, digit] = REPEATED.exec(words) ?? [];
  const times = (zh ?? en)?.toLowerCase();
  return times && digit?.repeat(TIMES[times] ?? (Number(times) || 2));
}

export const numberMarket: Description[] = [
  {
    name: "assets.number.unlist",
    about: "take their Zumi number off sale",
    examples: ["Take 21150001234 off sale", "下架 21150001234"],
    cues: [
      surely([`${THE_NUMBER}|(my|the) listing|挂[牌单]`, UNLIST]),
      likely([THE_NUMBER, "(remove|cancel|undo|pull) (it|that)"]),
      told([THE_NUMBER, NOT_FOR_SALE]),
    ],
    answer: onOwnNumber("unlist", "下架号码", "listed"),
  },
  {
    name: "assets.number.list_for_sale",
    about: "put their Zumi number up for sale",
    examples: ["Sell 21150001234 for $99.5", "把 21150001234 挂牌出售"],
    slots: { price_usd: price },
    cues: [surely([THE_NUMBER, SELL])],
    answer: onOwnNumber("list_for_sale", "挂牌出售号码", "spare"),
  },
  {
    name: "assets.number.purchase_request",
    about: "make an offer to the holder of a Zumi number",
    examples: ["Offer $500 for 21150001234", "求购 21150001234，出价 500 美元"],
    slots: { proposed_price_usd: price, message: text("(?:, saying |,留言:?)(.+)") },
    cues: [
      surely([THE_NUMBER, HOLDER, OFFER]),
      surely([DIGITS, "(an|my) offer|offer .{0,12}\\$?\\d{1,7} |purchase request|求购|出个?价"]),
    ],
    answer: onNumber("purchase_request", "向持有人求购号码"),
  },
  {
    name: "assets.number.first_hand_generate",
    about: "have a new Zumi number issued",
    examples: ["Get me a new number 21150001234", "申请新号码 21150001234"],
    cues: [
      likely(
        [
          "(new|fresh|first-hand) (zumi )?number|(新|一手)的?号码?",
          "generate|issue|register|get|buy|生成|申请|注册|发行|购?买",
        ],
        { may: [DIGITS, CONDITION] },
      ),
    ],
    slots: {
      wished: digits(
        "(?:with|has|having|of)(?: an?| some| lots of| many| a few)? (\\d{1,8})(?!\\d)|end(?:s|ing)? (?:in|with) (\\d{1,8})(?!\\d)|(?:[带含][个有着]?|尾[号数]|结尾是?)(\\d{1,8})(?!\\d)",
      ),
    },
    // Without its digits, one is found that nobody has: see `proposeNumber`.
    answer: ({ wished }, utterance) =>
      numbersIn(utterance).length > 0
        ? onNumber("first_hand_generate", "申请一手号码")({}, utterance)
        : market("first_hand_generate", "申请一手号码", { wished: repeatedDigits(utterance) ?? wished }),
  },
  {
    name: "assets.number.search_market",
    about: "search for Zumi numbers that are for sale",
    examples: ["Find numbers ending in 88", "找尾号 88 的号码"],
    slots: {
      prefix: digits("(?:start|begin)(?:s|n?ing)? with (\\d+)|(\\d+)开头|开头[是为](\\d+)"),
      suffix: digits("end(?:s|ing)? (?:with |in )?(\\d+)|(\\d+)结尾|(?:尾[号数]|结尾)[是为]?(\\d+)"),
      contains: digits(
        anyOf(
          "(?:contain(?:s|ing)?|like|has|numbers? with|market(?:place)? for|^is(?: number)?) (\\d+)(?!\\d| digits)",
          "(?<![\\d尾号是为])(\\d{2,4})的靓?号|(?<!不要?|没有?)(?:包含|含有?|带有?|[搜索找]号码|^查 ?zumi:)(\\d+)",
        ),
      ),
      digit_count: amount(`(${NUMERAL})(?:[- ]digits?|位(?=[的数靓号]|$))`),
      tier_level_min: amount("tier (\\d+) (?:or|and) (?:above|higher|up)|(\\d+)级以上"),
      tier_level_max: amount("tier (\\d+) (?:or|and) (?:below|lower)|(\\d+)级以下"),
      price_min: priceLimit("least"),
      price_max: priceLimit("most"),
    },
    cues: [
      asked([NUMBERS, `${CONDITION}|${ON_OFFER}`, FIND], SEARCHING),
      asked([`(靓|豹子|顺子|连|情侣|吉祥)号|zumi numbers?|尾号`, FIND], {
        ...SEARCHING,
      }),
      askedExactly([`(${NICE}) (zumi )?numbers?|(${NICE})的?号码?|numbers|[几些]个?号码`, FIND], {
        ...SEARCHING,
        unless: "(do|have) i|i (\\w+ )?(own|have|hold)|(are|is) mine|我.{0,3}[有的]",
      }),
      askedExactly(["(any(thing)?|有没有) ?(with|ending( in)?|带) ?\\d{2,6}的?|\\d+以[内下].*尾号\\d+的?"]),
      exactly(["(search|look in) the (number )?market(place)?"], { may: ["for \\d+"] }),
      named(`numbers (${CONDITION})`),
      asked([DIGITS, "^is", "available|for sale"]),
      asked([DIGITS, "how much (is|for|does)|多少钱|还在"]),
      // What the market's own suggestions send.
      exactly(["^查 ?zumi:\\d+"]),
    ],
    answer: (conditions, utterance) =>
      market("search_market", "搜索号码", {
        contains: repeatedDigits(utterance) ?? numbersIn(utterance)[0],
        ...conditions,
      }),
  },
  {
    name: "assets.number.buy",
    about: "buy one particular Zumi number",
    examples: ["Buy 21150001234", "帮我买 21150001234"],
    cues: [
      surely([DIGITS, BUY], {
        may: [
          THE_NUMBER,
          "(with|in|using|from) (my )?(quon|usd|dollars|wallet|balance)|用?(quon|美元|余额|钱包)|[标原]价",
        ],
      }),
      likely(["(this|that|the) (zumi )?number|([这那]个|[此该])靓?号码?", BUY], {
        may: ["按标价|刚才|看中"],
      }),
      exactly(["buy|购?买下?"]),
      exactly([`a number|${HAO}`, BUY]),
      exactly([DIGITS, `${WANT}|get|订`], {
        may: ["have|own|number|at the listed price|号码?|[很真]的?|非常"],
      }),
    ],
    // "It" could be anything, unless a number was spoken of.
    answer(slots, utterance) {
      const { spokenOf, owned } = utterance.speaker;
      const isOwn = numbersIn(utterance).some((number) => owned.includes(number));
      if (isOwn && GIVES_AWAY.test(utterance.words)) return null;
      const isAboutNumber = spokenOf || namesNumber(utterance.words) || numbersIn(utterance).length > 0;
      return isAboutNumber ? onNumber("buy", "购买号码", WHICH_TO_BUY, spokenOf)(slots, utterance) : null;
    },
  },
];
