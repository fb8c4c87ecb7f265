/*
 * Recognises three wishes about a Zumi number: naming an heir for it, borrowing against it and
 * letting somebody else use it. The patterns are bare alternations, joined into the cues of the
 * three descriptions and in part reused to fill slots or to test the text again in an answer. Each
 * answer first returns null when takesBack sees a wish to undo something, then works out which
 * numbers are meant and builds an asset_action operation. A change to a shared pattern can
 * therefore shift both what is recognised and what is sent.
 */
import { exactly, likely, surely, told } from "../cue.ts";
import type { Description } from "../description.ts";
import { operation } from "../intents.ts";
import { choice, days, price } from "../slots.ts";
import type { Utterance } from "../utterance.ts";
import { THE_NUMBER, WANT } from "../vocabulary.ts";
import { anyOf, mentions } from "../words.ts";
import { numbersIn, numbersMeant, numbersOfTwo, onlyOne } from "../zumiNumbers.ts";

const HEIR = "heirs?|inherit(s|ance|or)?|beneficiary|successor|next (of kin|in line)|继承的?人?|传承|受益人";
const APPOINT = anyOf(
  "set( up)?|name|add|choose|pick|make|put|appoint|designate|register|arrange",
  "设置?|指定|添加|安排|办理?|登记|[加填写让由]",
);
/**
 * Works in three places: as a part of the inheritance cues, as the pattern behind the death_cert
 * choice of trigger_mode, and in speaksOfInheritance. A phrase added here changes all three.
 */
const AFTER_DEATH = anyOf(
  "(when|if|after|once) i (die|pass( away| on)?|am (gone|dead|no longer \\w+))",
  "(some|any)thing (ever )?happens? to me|my (will|death)",
  "去世|我.{0,3}(走了|不在了|没了|死)|过世|百年之?后|身后|三长两短|有个?(什么)?(意外|万一)",
);
/**
 * Is no part of a cue. It picks inactive_365d for trigger_mode and counts as talk of inheritance,
 * so "没有再登录" affects the answer but not which cue fits.
 */
const WHEN_INACTIVE = anyOf(
  "inactive|inactivity|(have|has) not (logged|signed) in|(stop|do not) (log|sign)(ging|ning)? ?in|do not (use|open) (it|the app|zumi)",
  "不活跃|[不没]有?再?(登[录陆]|上线|使用)",
);
/**
 * Needed only by speaksOfInheritance. "Leave everything to 21150005678" ends in its single number
 * just as a forwarded file does, and "leave everything" is what keeps passesOn from turning it
 * down.
 */
const ESTATE = "leave .*(everything|account|estate|zumi)|[财財]产|遗产|资产|账户|(全部|一切|东西)都?留给";
/**
 * One hit from any of these groups is enough. The text has to come in lower case, as passesOn
 * hands it over, because the patterns are written that way.
 */
const speaksOfInheritance = mentions(anyOf("numbers?|号", HEIR, ESTATE, AFTER_DEATH, WHEN_INACTIVE));
/** "Pass the file on to 21150005678" leaves nobody a number. */
const passesOn = (utterance: Utterance) =>
  numbersIn(utterance).length === 1 &&
  /(?:\bto|给) ?\d+$/i.test(utterance.words) &&
  !speaksOfInheritance(utterance.words.toLowerCase());
/**
 * Broad on purpose of the first cue: "pass .* on" also fits "pass the file on to", which passesOn
 * sorts out afterwards in the answer.
 */
const HAND_DOWN = "leave .+ to|pass(es|ed)? .*(on|down|to)|hand .*down|bequeath|[留传]给";

/**
 * The lookaheads keep lending apart from borrowing. "Loan out", "loan it" and "loan my" are left
 * to the subgrant cues, and 借 does not count before 给, 用, 出, 他 or 她. So "把我的号码借给朋友用" holds no
 * loan, while "借我1000" still does, since 我 is only excluded before words such as 的 or 朋.
 */
const LOAN = anyOf(
  "loan(?! (out|it|my))",
  "borrow(ing)?",
  "borrow (against|on|\\$?\\d{1,5})|collateral|mortgage|pledg(e|ing)|pawn(ing)?|raise (some )?(money|cash)|as security|guarantee",
  "lend me|advance",
  "抵押|质押|担保|典当|当了|[贷押]",
  "借(?![给用出他她])(?!我[的弟妹哥姐爸妈爷奶朋同])",
  "放点?款",
);
const LOAN_TERMS = anyOf(
  "take out|apply|get|borrow|use|using|against|with|on|as|for|money|cash|how much",
  "申请|办理?|多少|周转|[用拿换点些钱笔做作弄办款]",
);

const USE = "use|using|operate|access|borrow|make calls|使用?(权限?)?|用";
/**
 * 给 permits something except after 打, because "打给" is to phone somebody.
 */
const PERMIT = "let|allow|authori[sz]e|give|grant|permi(t|ssion)|can|able|授权|允许|开通|权限|让|(?<!打)给";
/**
 * Wider than what can be counted in days: "for 30 days" and "一个月" fit, but so do "until friday",
 * "临时" and "while i am". The subgrant answer relies on that width through namesTime.
 */
const TIME = anyOf(
  "(for )?(\\d{1,3}|an?|one|two|three|six|ten|a few|a couple of) (days?|weeks?|fortnight|months?|while|bit)",
  "temp(orar(y|ily))?|(until|till) [a-z]+( [a-z]+)?",
  "(for|over) the (weekend|week|month|summer|holidays)|while \\w+ (am|is)",
  "(\\d{1,3}|[一两二三四五六七几半十]+)个?(天|周|星期|礼拜|月|年|阵子?|段时间)|临时|暂时",
);
const namesTime = mentions(TIME);
/**
 * The keys are the scope values that are sent. The expressions carry no g flag, so test() keeps no
 * position between utterances; with one, the result would depend on the call before.
 */
const SCOPE_WORDS = { call: /call|通话|电话/i, message: /messag|消息/i, share_qr: /\bqr\b|二维码/i };
/** "Calls only, no messages" */
const WITHHELD = /\b(?:no|not|without|except|but not)\b[^,.;]{0,30}|(?:不|别|禁止|除了)[^,.;]{0,8}/gi;
const SCOPES = "for|with|be|only|calls?|messages?|qr sharing|打电话|发消息";

/** The deed of a clause is an end. "Borrow 100 to repay a friend" and "还想借" have another one. */
const ENDS = new RegExp(
  "^(?:(?:please|can|could|would|you|i|we|want|need|like|have|to|how|when|do|help|me|just|now) )*" +
    "(?:cancel|revoke|undo|withdraw(?! \\$)|stop|remove|delete|end|repay|pay (?:off|back))\\b" +
    "|(?<!自动|到期|[被后再] ?)(?:取消|撤[销回]|收回|解除|删|终止|停止)" +
    "|[款贷债钱][都全]?还[了清掉完上]|^[我要想把]*(?:提前)?(?:偿还|还(?!.*[想要能可是有差缺得没需不请申办用])).*[款贷债钱]",
);

/**
 * What was granted or borrowed cannot be taken back here, and the card would do it once more. "Cancel the heir, make it
 * 21150001234" is corrected, and so does name one.
 */
const takesBack = ({ words, clauses, correction }: Utterance) =>
  (!correction && clauses.some((clause) => ENDS.test(clause.words))) ||
  (/^(do not|don't|never|不[要许准想]|别|禁止)/i.test(words) &&
    clauses.every(({ manner }) => manner === "refusal"));

/**
 * Slot names double as parameter names. The first two answers spread their slots straight into the
 * operation, so renaming a slot there renames what is sent.
 */
export const assetActions: Description[] = [
  {
    name: "assets.inheritance.setup",
    about: "name an heir for their Zumi number",
    examples: ["Leave my number to 21150005678", "给我的号码设置继承人"],
    slots: { trigger_mode: choice({ inactive_365d: WHEN_INACTIVE, death_cert: AFTER_DEATH }) },
    cues: [
      surely([THE_NUMBER, `${HEIR}|${HAND_DOWN}`], {
        may: [APPOINT, AFTER_DEATH, "as|of|for|以后|将来|[给为是成来]"],
      }),
      told([THE_NUMBER, "should (go to|inherit|get)|goes to|[留传]给|归|(?<=以后号码?)给"]),
      surely([THE_NUMBER, AFTER_DEATH, "gets?|go(es)?|have|take over|to|[归给]|接[手管]"]),
      likely([HEIR, APPOINT], {
        may: ["as|[为成]|遗产"],
      }),
    ],
    // "Leave my number to 21150005678" gets past passesOn although it ends in "to" and a lone
    // number, because "number" speaks of inheritance. numbersOfTwo then decides which number is
    // handed down and which one is the heir's.
    answer(slots, utterance) {
      if (takesBack(utterance) || passesOn(utterance)) return null;
      const { own, other } = numbersOfTwo(utterance);
      return operation("asset_action", "assets.inheritance.setup", "设置号码继承人", {
        zumi_number: own,
        heir_zumi_number: other,
        ...slots,
      });
    },
  },
  {
    name: "assets.loan.apply",
    about: "borrow dollars against their Zumi number",
    examples: ["Borrow $1,000 against my number", "用我的号码抵押贷款 1000 美元"],
    slots: { loan_amount_usd: price },
    cues: [
      surely([THE_NUMBER, LOAN], {
        may: [LOAN_TERMS],
      }),
      exactly(["loan|贷款?|借款", `apply|take out|get|${WANT}|申请|办理?`], {
        may: [LOAN_TERMS],
      }),
      exactly(["borrow (some )?(money|cash)|借[点些笔]钱", WANT]),
      exactly(["(borrow|lend me|借我?) ?\\$?[\\d]+ ?(quon|usd|dollars|美[元金])?"]),
    ],
    // The first number that numbersMeant finds wins. Only when there is none does onlyOne look
    // among speaker.spare.
    answer(slots, utterance) {
      if (takesBack(utterance)) return null;
      return operation("asset_action", "assets.loan.apply", "号码抵押借款", {
        zumi_number: numbersMeant(utterance)[0] ?? onlyOne(utterance.speaker.spare, utterance),
        ...slots,
      });
    },
  },
  {
    name: "assets.subgrant.create",
    about: "let another person use their Zumi number for a while",
    examples: ["Let my brother use my number for 30 days", "把我的号码借给朋友用 7 天"],
    slots: { duration_days: days },
    cues: [
      surely(
        [
          THE_NUMBER,
          anyOf(
            "lend( out)?|rent (my .+ )?out|(borrow|use) mine|authori[sz]e|loan (out|it|my)|sub-?grant",
            "出[借租]|借(给|用|出去?)?|授权给?|使用权",
          ),
        ],
        { may: [TIME, USE, PERMIT, SCOPES] },
      ),
      surely([THE_NUMBER, USE, PERMIT]),
      surely([THE_NUMBER, `${USE}|share|have (it|my)|give|hand|共享`, TIME]),
      told([THE_NUMBER, "needs|(wants|would like) to (borrow|use)|[想要]借?用", TIME]),
      likely(["sub-?grant|(子|临时)授权", "create|set up|add|创建|添加|设置|[开办]"], {
        may: [THE_NUMBER, TIME],
      }),
    ],
    // Scopes are read after the withheld parts are cut out. "Calls only, no messages" shrinks to
    // "Calls only, " and yields ["call"]. "No calls" leaves nothing, but the text has changed, so
    // an empty list is sent; when no scope is mentioned or withheld, the field stays undefined.
    answer({ duration_days }, utterance) {
      const { words } = utterance;
      if (takesBack(utterance)) return null;
      const { own, other } = numbersOfTwo(utterance);
      const permitted = words.replace(WITHHELD, "");
      const scopes = Object.entries(SCOPE_WORDS).flatMap(([scope, said]) =>
        said.test(permitted) ? scope : [],
      );
      return operation("asset_action", "assets.subgrant.create", "授权他人使用号码", {
        zumi_number: own,
        grantee_zumi_number: other,
        // "Until Friday" is a time too, if none that can be read.
        duration_days: duration_days ?? (namesTime(words.toLowerCase()) ? "" : undefined),
        // After "no calls" its user chooses. Without a word about it, the card does.
        scopes: scopes.length > 0 || permitted !== words ? scopes : undefined,
      });
    },
  },
];
