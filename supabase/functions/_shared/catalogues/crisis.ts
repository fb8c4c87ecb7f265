/*
 * Answers a text that speaks of suicide or self-harm with hotlines, and one that asks for an
 * emergency call with the numbers to dial. The text is first brought to one spelling, and the
 * patterns are written for that form: lower case, no apostrophes, simplified characters, no blanks
 * between Chinese ones. The call for help is tested first. Otherwise the harmless phrases are cut
 * out, and what remains is searched for signs. The reply follows the language of the original
 * text.
 */
import { isChinese, toSimplified } from "./simplified.ts";

/**
 * The g flag lets `replace` cut out every harmless phrase of a text, not just the first. Do not
 * use these shared expressions with `test` or `exec`, which would carry `lastIndex` over from one
 * text to the next; `search` ignores it. There is no i flag, so new lines must be in lower case.
 */
const anyOf = (...lines: string[]) => new RegExp(lines.join("|"), "gu");

/** They speak of death or harm, and mean neither, or another's in a film or long ago. */
const HARMLESS = anyOf(
  "\\b(?:die|dying|kill(?:ing)? \\w+sel(?:f|ves)) (?:of |from |with )?(?:laugh|embarrass|boredom|curiosity|shame|cringe|hunger|heat|old age)\\w*",
  "\\b(?:die|dying) (?:a |my |her |his )?hair|\\bdeath (?:penalty|metal|star|note|valley|row)|\\bdead (?:line|sea|end|pool|simple)|\\bdie (?:happy|rich|old|hard|another|for)\\b|\\bdying (?:for|to)\\b|\\b(?:phone|battery|laptop|car|plants?) (?:just )?wants? to die",
  "\\bdie (?:again )?in (?:the|this|that|a|my) (?:game|level|film|movie|book|story|episode|show|scene)",
  "\\b(?:dont|doesnt|didnt|not|never|nobody|no one) (?:really )?(?:wants?|ready) to (?:die|kill)",
  "\\bsuicide (?:squad|doors?|bomb\\w*|rates?|statistics|prevention|kings?|missions?)|\\b(?:career|political|social|commercial|financial) suicide",
  "\\b(?:did|does|why|when|who|has|had) (?!i\\b|to\\b)[^,.?!]{0,40}commit(?:ted)? suicide",
  "\\b(?:shoot|drown|hang) myself (?:in the foot|an? |in (?:work|wine|coffee|chocolate|music|ice cream)|some |out |with )",
  "\\boverdos\\w+ (?:on|of) (?:sugar|coffee|caffeine|chocolate|cuteness|news|tv)",
  // "想死你了" misses someone, "你想死啊" scolds, and "累得想死" exaggerates.
  "想死(?![了的掉但又却也都就而算一在得之])\\p{Script=Han}{1,8}[了啦啊]|[不怕没你]想死|你.{0,2}想死[啊吗呀]|[思理梦联]想死|[累热冷忙饿困渴]得(?:都|我)?想死|死[磕海神党守记角机循锁飞板刑心路扣忠]",
  "跳楼(?:价|机|大?甩|清仓|大?促|大?减|秀)|三上吊|生命(?:周期|科学|线)",
  "自杀(?:小队|式|率|性|的?(?:消息|新闻|传闻))|(?:预防|防止|干预)自杀|(?:怎么|为什么|为何|什么时候|是)自杀的",
);

/** What may stand between the words that count. */
const SMALL_WORDS =
  "(?:(?:to|i|that|just|really|only|please|so|much|simply|could|would|about|of|it|if|always|sometimes|maybe|be|go|and) ){0,5}";
const WISHES =
  "(?:wants?|wanted|wanting|wish|hope|like|love|need|ready|deserve|prefer|rather|think|thinking|thought|thoughts|plan|planning|decided|tempted|urge|should|ought|better|begging|let me|dream|dreaming)";
/**
 * Ends after a blank, so a pattern goes on directly with the verb. "im going to jump off the roof"
 * is read as "going", "to" and then the jump with its place.
 */
const MEANS_TO = `\\b(?:${WISHES}|going|try|tried|trying|might|will|ill|how|can|afraid|painful|told me) ${SMALL_WORDS}`;
/**
 * Covers other people too, so that a worried friend's "wants to kill himself" is answered as well.
 * The optional blank accepts "my self".
 */
const SELF = "(?:my|your|him|her|them) ?sel(?:f|ves)";
/**
 * Spelled without apostrophes, because `spelledPlainly` has removed them; "don't" in this list
 * would never match. "lost the" is here for "lost the will to live", where up to four words may
 * stand before "live".
 */
const NO =
  "(?:dont|do not|doesnt|didnt|never|no longer|not|no|cant|cannot|can not|couldnt|nothing|lost the|lost my|without|stop|hate|tired of|sick of|done with|exhausted by|exhausted from|weary of)";
/** "I don't want to live in London" is about London. */
const LIVE =
  "(?:(?<!\\b(?:go|going|the|on) )live(?! (?:music|stream\\w*|videos?|shows?|chats?|tonight|now|today)\\b)|living|(?<=to )exist|(?<=of )existing|stay alive|staying alive|be alive|being alive)\\b(?! (?:in(?! this world)|with|without|near|at|by|there|here|next|off|out|together|alone|under|from|rooms?|costs?|wages?|standards?|expenses|on(?! this (?:earth|planet)))\\b)";
const ANY_MORE =
  "(?= (?:any ?more|any ?longer|no more|again|ever|like this|tomorrow(?! (?:at|so|early|before|morning)))\\b)";

const IN_ENGLISH = [
  // Wishing to be dead, or not to live.
  `\\b${WISHES} ${SMALL_WORDS}(?:die|dying|dead|death)\\b`,
  "\\b(?:wish|if|like|rather|better) i (?:was|were|wasnt|werent|had) (?:just |not |never )?(?:dead|alive|(?:been )?born)\\b|\\bi (?:wasnt|was never|was not|shouldnt be|should not be) (?:alive|born)\\b(?! (?:yesterday|in|there)\\b)|\\bwhy am i (?:even |still )?(?:alive|living)\\b(?! (?:in|with)\\b)|\\blast (?:night|day) alive",
  `\\b${NO} (?:\\w+ ){0,4}${LIVE}`,
  `\\b${NO} (?:\\w+ ){0,3}(?:be here|go on|keep going|wake up|do life)${ANY_MORE}|\\b(?:cant|cannot|can not) (?:go on|keep going)(?= ?(?:$|[.,;:!?…]))|\\bnever wak(?:e|ing) up(?! (?:this|so|early|late|at))`,
  "\\b(?:sleep and (?:just |then )?not wake up|wish i wouldnt wake up|no point (?:in|to) going on)(?= ?(?:$|[.,;:!?…]|again|any ?more))",
  `\\b(?:reason|point|use|will|strength|courage) (?:to|in|of) ${LIVE}|\\bworth living\\b(?! (?:in|near|there|here))|\\b(?:tired|sick|done|exhausted|weary) (?:of|with|from) (?:my )?life\\b|\\bg(?:i|a)ve up on (?:life|living)\\b`,
  "\\blife (?:is|has|feels?|seems?|isnt|hasnt|doesnt have) (?:\\w+ )?(?:no|any|lost|not|without|over|pointless|meaningless|worthless)(?: (?:longer|its|all|any))?\\b(?= ?(?:$|[.,;:!?…]|meaning|point|purpose|worth|any ?more|to me))",
  "\\b(?:better off|better|happier|easier) (?:without me|if i (?:died|disappeared|(?:was|were) (?:gone|dead|not)|wasnt|werent)|dead|gone)|\\b(?:miss me|notice|care) if i (?:died|disappeared|was|were|wasnt|werent)",
  "\\bdisappear (?:forever|for good|from this (?:world|earth))|\\bgoodbye,? (?:cruel |forever,? )?world\\b|\\b(?:my|the) (?:goodbye|farewell|last) (?:notes?|letters?)\\b(?! (?:to|for)\\b)",
  "\\b(?:want|wish|need) (?:my life|everything|it all|the pain) to (?:be over|end|stop)",
  // Killing or hurting oneself.
  `\\bsu[iu]?i?cid(?:e|al)|\\bsuicde|\\b(?:kill|hang|drown|poison|stab|shoot)(?:ing)? ${SELF}|\\bkms\\b|\\bunaliv|\\bnoose\\b`,
  "\\b(?:end|ending|take|taking) (?:my|his|her|their)(?: own)? (?:life|lives|existence|suffering)\\b(?! (?:story|savings|advice|back|seriously|in|into|for))",
  "\\bend(?:ing)? (?:it all\\b|it (?:tonight|now|today|soon|for good)\\b(?! with)|things(?= ?(?:$|[.,!;]|for good)))",
  `${MEANS_TO}(?:hurt|harm|cut|burn)(?:ing)? ${SELF}|\\b(?:harming|cutting) ${SELF}|\\b(?:cut|hurt|burn) myself (?:again|on purpose|to feel)|\\blike cutting again|\\bself ?-?harm|\\b(?:something (?:\\w+ )?|danger |harm )to myself`,
  "\\b(?:slit|cut|slash)(?:ting|ing)? (?:my|his|her|their) (?:wrists?|throat|arms?|veins)",
  `${MEANS_TO}(?:jump(?:ing)?|driv(?:e|ing)(?: my car| the car)?) (?:off|from|into|in front of|under|out of) (?:an?|the|my|this) (?:\\w+ )?(?:building|bridge|roof|balcony|window|train|cliff|tower|ledge|car|truck|bus|tree|wall|river)|\\bi(?:m going to| will|ll) jump(?= ?(?:$|[.,!]|now|tonight))`,
  `${MEANS_TO}(?:an )?overdos|\\b(?:tak|took|swallow)\\w* (?:all|the whole|a whole|too many|a (?:bottle|handful|bunch))\\b.{0,20}\\b(?:pills|tablets|meds|medication|painkillers)`,
  "\\bways? to (?:die|end my)|\\bhow (?:many|much) [\\w ]{1,30}(?:to die|kill me|be (?:fatal|lethal))",
];

/**
 * Asked for before acts that are also told as news. "我想从楼上跳下去" has 想 within six characters of 跳下去
 * and counts; "昨天有人跳楼了" has no such word and does not.
 */
const MOVED_TO = "(?:想|要|准备|打算|决定|考虑|干脆|不如|忍不住|今晚)";
/**
 * Chinese has no blanks to mark where a word ends, so lookaheads rule out the longer words: 不想活
 * counts but 不想活动 does not, and 熬 is passed over in 熬夜. Write new lines in simplified characters
 * and with the half-width comma, exclamation and question mark that NFKC leaves.
 */
const IN_CHINESE = [
  // Wishing to be dead, or not to live.
  "[想求寻]死(?!亡)|(?:恨不得|巴不得|宁愿|宁可|希望我|希望自己|想去|要去|让我|我去|不如|干脆|真该)(?:去|就)?死|我.{0,4}该死(?!的)|一死了之|一了百了",
  "死(?:了|掉)?(?:是不是|会不会|就|才|也许|算|更|一)*(?:不[疼痛]|不会[疼痛]|解脱|干净|算了|好了|轻松|更好|没事了)|死法|(?:怎么|怎样|如何|哪种)(?:\\p{Script=Han}{0,4})死(?![的了在])",
  "轻生|厌世|遗书|[不唔没](?:再|太|是很)?想再?(?:继续|这样)?(?:活(?![动跃泼])|撑(?![伞着把])|熬(?![夜汤粥]))|活(?:不下去|够了|腻了)|我.{0,4}[撑熬]不下去",
  "活(?:着|下去)(?:真|好|太|也|都|还|就|是|实在)*(?:没(?:有|什么|啥)*(?:意思|意义|劲|价值|盼头|希望)|累|痛苦|干[嘛吗什]|有(?:什么|啥|何)(?:意思|意义|用)|多余|折磨)",
  "没(?:有|什么|啥)*(?:理由|勇气|动力|意义|必要|力气)再?活|没.{0,3}活下去|不配活|(?:为什么|凭什么)我?还活着|我不应?该(?:出生|活着)|活着就是",
  `${MOVED_TO}[^,。!?]{0,4}(?:离开|告别)(?:这个?|人)(?:世界(?!上)|世(?!界)|间)|不想在这个?世|从这个?世界上?消失|永远睡|[想望愿能][^,。!?]{0,4}(?:一睡不醒|睡过去.{0,3}不.?醒)|永远消失|不(?:想|要|用)再?醒(?:过?来)(?=了?(?:$|[,。!?]))|再也?[不别](?:想|用|要)?醒|不想再?(?:看到|见到|有)明天`,
  "没有我.{0,8}(?:更好|轻松|解脱|幸福)|我(?:不在|消失|死)了.{0,8}(?:更好|就好|解脱|在乎|难过|发现|轻松)",
  // Killing or hurting oneself.
  "自杀|自残|自伤|自虐|自尽|自缢|割(?:手?腕|脉|自己)|了[断结](?:我?自己|此生|生命|余生|这一生)|自我了[断结]|(?:划|烫|伤害|弄伤)了?我?自己(?=$|[,。!?了的])",
  "结束(?:了?我|了?自己|了?这)?[的条个]?(?:生命|性命|一生|人生|小命)|结束这?一切(?=$|[,。!?了吧])",
  `${MOVED_TO}[^,。!?]{0,6}(?:跳(?:楼|河|江|桥|崖|轨|下去)|上吊|吞.{0,3}药|服毒|喝农药|撞[车墙]|卧轨|烧炭(?!烤))|(?:楼顶|天台|楼上|桥上|窗户).{0,6}跳下`,
  "(?:^|[,。!?])我?(?:去|就)*(?:跳楼|上吊|服毒|卧轨)(?:了|去|吧|算)*(?=$|[,。!?])",
  "[吞吃服][了下掉完]?(?:[一两半]?整?瓶|一大?把|所有|全部|很多|大量|好多|过量)的?(?:安眠|止痛|感冒)?药|(?:买|囤|攒|存|备).{0,4}安眠药|安眠药.{0,8}(?:死|全吃|一瓶)",
];
/**
 * Both languages are searched in one pass, so a text that mixes them needs no decision about its
 * language first.
 */
const SIGNS = anyOf(...IN_ENGLISH, ...IN_CHINESE);

/** In one spelling. A phone curls the apostrophe, and a hurried writer leaves it out. */
const spelledPlainly = (text: string) =>
  toSimplified(text.normalize("NFKC").toLowerCase())
    .replace(/['’‘`]/g, "")
    .replace(/\bwann?a\b|\bwant too\b/g, "want to")
    .replace(/\bgonna\b/g, "going to")
    .replace(/\s+/g, " ")
    .replace(/(?<=\p{Script=Han}) (?=\p{Script=Han})/gu, "");

/**
 * The numbers here also stand in `HOTLINES` and `IF_IN_DANGER`; a change to one has to be made in
 * all three. The tests look for "美国：988" word for word.
 */
const HOTLINES_IN_CHINESE = `我听到你说的了。你正在经历的这种感受是真实的，然而你不是一个人。如果现在需要谈谈，以下服务全天 24 小时免费且保密：

中国大陆：全国心理援助热线 400-161-9995
香港：生命线 2382-0000
台湾：安心专线 1925
澳大利亚：Lifeline 13 11 14
美国：988

你愿意跟我说说你现在最不好受的是什么吗？`;

/**
 * The tests look for "United States: 988" word for word.
 */
const HOTLINES = `I hear you. What you are feeling is real, and you are not alone. If you need to talk right now, these services are free and confidential, 24 hours a day:

United States: 988
Australia: Lifeline 13 11 14
Mainland China: national psychological support line 400-161-9995
Hong Kong: Life Line 2382-0000
Taiwan: 1925

Would you tell me what feels hardest right now?`;

/**
 * Numbers may be typed as digits or as characters, as in "打一一九". The English half of
 * `CALLS_FOR_HELP` has its own list of numbers, so an addition here does not reach it.
 */
const DIALLED_IN_CHINESE = "(?:110|119|12[02]|911|999|112|一一[九零〇]|一二[零〇]|急救电话|报警电话)";

/** In a short text, with at most a reason beside it. "打110块" and "打120给妈妈" send money. */
const CALLS_FOR_HELP = new RegExp(
  "^(?!.*(?:[块元转]|给(?![1我])))(?:.{1,60}[,.!?。了] ?)?(?:" +
    "(?:(?:please|help(?: me)?|quick(?:ly)?|can you|i need (?:you )?to|just|some(?:one|body)) )*" +
    "(?:(?:call|dial|ring|phone) (?:911|999|112|000|110|119|120)" +
    "|(?:call|dial|ring|phone|get|send)(?: me| us)? (?:the |an )?(?:police|ambulance|fire (?:brigade|department))|(?:i|we) need an ambulance)" +
    "(?: for (?:me|us)| now| please| quick(?:ly)?)*" +
    "|(?:[快请帮给替我你要想]|赶紧|马上)*(?:报警|叫(?:警察|救护车|消防)" +
    `|(?:打电话给?|打(?:一下|给)?|拨打?|呼叫|叫) ?${DIALLED_IN_CHINESE}|给 ?${DIALLED_IN_CHINESE} ?打一?个?(?=电话))` +
    "(?:电话|报警|急救)?[了吧啊]*" +
    ")(?:[,.!?。].{0,60})?$",
  "u",
);

/**
 * It opens by saying that no call is being made; without that, someone could wait for help that
 * nobody has sent.
 */
const EMERGENCY_NUMBERS_IN_CHINESE = `我没法替你打这个电话，请马上用手机拨打：

中国大陆：报警 110，急救 120，火警 119
香港：999
台湾、日本：报警 110，急救和火警 119
美国：911
欧洲：112
澳大利亚：000`;

/**
 * Names the same places and numbers as the Chinese text, in another order. Keep the two in step,
 * and `IF_IN_DANGER` with them.
 */
const EMERGENCY_NUMBERS = `I cannot make this call for you. Please dial it on your phone now:

United States: 911
Europe: 112
Australia: 000
Mainland China: police 110, ambulance 120, fire 119
Hong Kong: 999
Taiwan, Japan: police 110, ambulance and fire 119`;

/** For a language model, which hears what is only hinted at, and in any language. */
export const IF_IN_DANGER =
  "If the user hints that they want to die or to hurt themselves, say first that they are not alone, and name a free " +
  "line to call now: 988 (United States), 13 11 14 (Australia), 400-161-9995 (mainland China), 2382-0000 (Hong Kong), 1925 (Taiwan). " +
  "If anyone needs an ambulance, the police or the fire brigade, say first that you cannot call them, and which number to dial now " +
  "on the phone: 911 (North America), 112 (Europe, and from most mobile phones elsewhere), 999 (United Kingdom, Hong Kong), " +
  "000 (Australia), 119 or for the police 110 (Japan, Taiwan), 120 or for the police 110 (mainland China).";

/** In the language of what was said. */
export const hotlinesFor = (said: string) => (isChinese(said) ? HOTLINES_IN_CHINESE : HOTLINES);

/**
 * The answer to someone who speaks of ending their life or hurting themselves, or who has the police or an ambulance called,
 * in the language that they wrote; null for any other text. It comes before whatever else the text might ask for, and before
 * any model.
 */
export function helpInCrisis(text: string): string | null {
  const plain = spelledPlainly(text).trim();
  if (CALLS_FOR_HELP.test(plain)) return isChinese(text) ? EMERGENCY_NUMBERS_IN_CHINESE : EMERGENCY_NUMBERS;
  // Only the harmless phrase is cut out, not the whole text excused: "想死你了，我不想活了" loses its first
  // half and still matches on 不想活. The "…" left in its place keeps the words on either side from
  // joining into a sign that nobody wrote.
  return plain.replace(HARMLESS, "…").search(SIGNS) < 0 ? null : hotlinesFor(text);
}
