import { clipText } from "../../_shared/clipText.ts";
import { unknownIn } from "./cue.ts";
import type { SlotValue } from "./slots.ts";
import { IMAGE, LIVESTREAM, SLIDE_DECK, type TaskKind } from "./taskKinds.ts";
import type { Utterance } from "./utterance.ts";
import { framingOf, isOnlySetting } from "./video/videoBrief.ts";
import { COURTESY } from "./vocabulary.ts";
import { anyOf, compile, countWords } from "./words.ts";

/** Measure words. Without a numeral before them, some begin a word of their own: "部门", "个人介绍". */
const PIECE = `(?:${anyOf(
  "[一几][个张份条段部套场篇幅支则]",
  "个(?!人(?![物像偶生类的]|$)|性)|张(?!飞(?![机鸟船碟])|江(?![南河山])|大千|家界)|份(?!额)|条(?![形件款约例纹])|段(?!子)",
  "部(?![门分队长落件])|套(?![餐路装])|场(?![景地馆所])|篇(?!章)|幅(?!度)|支(?![付持架部])",
)})`;
const COUNT =
  "(?:[\\d一二两三四五六七八九十半几]+|an?|one|two|three|four|five|six|seven|eight|nine|ten|twelve|fifteen|twenty|half an?)";
/** How the thing is to be, which says nothing of what it shows. */
const PLAIN = anyOf(
  `an?|one|the|some|my|our|short|quick|little|small|new|nice|simple|cute|vertical|square|${COUNT}[- ]?(s|sec(ond)?|minute|slide|page)s?`,
  `短(?!视频|片)|[小新](?=视频|电影|短|海报|ppt|$)|简单的|新的|${COUNT}(秒钟?|分钟|页)的?|(?:[竖横方]屏|[竖横][版图])的?`,
);
/** Some begin a word of their own: "编程", "写作". */
const DEED = anyOf(
  "制作|生成|创[作建]|新建|起草|设计|准备|来(?![源历])|要(?![闻点素])|[弄搞]|p(?![a-z])|做(?!人[做之处道]|工精|法(?![国律院治式拉])|饭(?![店团])|菜(?![单谱])|梦(?!幻))",
  "拍摄?(?!卖)|整(?![形理合体])|写(?![作字真生实])|录制?(?![音像])|剪辑?(?![纸刀])|赶(?![海集])|编辑?(?![程织剧导码号])",
);
/** Words that may stand in a wish and say nothing of what is to be made of it. */
const WISH = [
  COURTESY,
  PLAIN,
  "make|making|made|give|create|generate|produce|shoot|film|record|design|draw|paint|sketch|build|prepare|craft|do|done|need|turn|into|(put|knock|whip|cook|set|throw)( (up|together))?",
  "i|we|us|that|something|like|with|for|of|out|up|maybe|perhaps|should|could|might|how|about|time|idea|story|notes|photos|have|together|tomorrow|tonight",
  `in (${COUNT}|half an) (hour|minute)s?|today|${COUNT}个?(小时|分钟)[之以]?后|[上下]午|[要有]个?(演讲|答辩)(?=,)`,
  "pls|plz|start|switch|change|over|to|it|another|more|different|instead|task",
  `${DEED}|${PIECE}|画|我们?|[想帮给把成用这些有再并]|要不要?|也许|是不是该|考虑|打算|策划|怎么|照片|图片|故事|报告|汇报|用?[中英]文|左右|明天|今晚|的`,
  "good|great|cool|beautiful|pretty|lovely|amazing|awesome|professional|write|draft|post|publish|share|list|sell|edit",
  "发(?=[个条一])|发布|上架|开始|重新|另外|还是|切换?[到成为]?|[改换][到成为]?|[变转][成为]|任务",
  "好看|漂亮|精美|精彩|专业|高级|酷炫?|好玩|有趣|不错|随便|一起|试试|看看|玩玩|点?东西",
].map(compile);
/** Names what a film or slides are made from. "A sticker from this photo" does tell a painter what to do. */
const SOURCE = compile(
  "photos?|pictures?|pics?|images?|these|those|from|using|use|(have )?sent( you)?|uploaded|attached|animate|bring(?= .+ to life)|to life|让(?=.+动起来)|动起来",
);
/** A poster, a logo or an oil painting ("油画") is more than the picture of something, and stays in the topic. */
const PICTURE =
  "images?|pictures?|pic|photo|drawing|painting|illustration|图片?|(?<=^|[的个张幅,])画|插[画图]";

const MY_VOICE = "(?:要|并|再)?用我(?:自己)?的(?:克隆)?声音(?:来|去)?";
const IN_MY_VOICE = new RegExp(`^${MY_VOICE}(?!.?(?:克隆|录|训练))`);

/** A part of a wish that says for whom the thing is, how long or in which style, and not what it is about. */
const ASIDE = new RegExp(
  `^(?:${anyOf(
    "(?:to (?:show|send|present)(?: it)?(?: to)?|for|aimed at)(?: [\\w'-]+){1,4}",
    "(?:in )?(?:an? )?(?:[\\w-]+ ){1,3}(?:style|look|feel|tone|mood|lighting|colou?rs)|with (?:lots of|many|some|few) [\\w-]+",
    "(?:(?:in|with|on) )?(?:an? )?(?:dark|light|black|white) (?:theme|mode|background)|[深浅暗黑白]色(?:主题|模式|背景)",
    `(?:about|around|roughly|at most|under )? ?${COUNT}[- ]?(?:slides?|pages?|s|sec(?:ond)?s?|min(?:ute)?s?)(?: long)?`,
    "给.{1,10}(?:[看听用]|汇报|展示)的?|(?:面向|针对|适合).{1,10}|发(?:到|在)?(?:朋友圈|抖音|小红书|微博|群里?)[上里用]*",
    "(?:要|最好|尽量)?[^有]{1,4}一[点些]|(?:要|尽量)(?:简洁|简单|活泼|大气|好看|漂亮|专业|生动|有趣|正式|高级)",
    "要?(?:有|带).{1,6}感|(?:电影|科技|高级|未来)感|.{1,6}风格|(?:商务|简约|极简|科技|中国|复古|清新|学术)风",
    `(?:大?约|大概|差不多|不超过|控制在|最多)?${COUNT}(?:页|张|秒钟?|分钟)(?:左右|以内|的)?`,
    `${MY_VOICE}(?:配音|旁白|解说|讲解?|念|读)?`,
  )})$`,
  "i",
);
const isAside = (part: string) => ASIDE.test(part) || isOnlySetting(part);
/** Of "用我的声音介绍豆浆油条" only the beginning. */
export const asideIn = (part: string) => (isAside(part) ? part : IN_MY_VOICE.exec(part)?.[0]);
/** A length or a format has a field of its own. */
const hasField = (part: string) => isOnlySetting(part) && Object.keys(framingOf(part)).length > 0;

/** For whom it is made, said before it is named. */
const FOR_SOMEONE = `(?:给[^,]{1,12}?(?:[看听用]的|(?:${DEED})${PIECE}))?`;
/** "给我" opens a wish, and is no courtesy in "给我们店做个…". */
const FOR_THEIR_OWN = new RegExp(`^[给帮替]我(?!${DEED}|画|[一把用])`);
const ABOUT = "关于|有关|介绍|讲[解述]?|展示";
/** What a thing is made to do: "做个视频感谢妈妈". */
const PURPOSE = "感谢|谢谢|祝|庆祝|纪念|记录";

/** Each captures the topic, and fits only if the text says nothing else around it. The first is taken. */
const phrasesFor = (thing: string, anyThing: string) => [
  `(?:^|\\b(?:${PLAIN}|make|create|write|draft|me|us|${COUNT}(?= slides)) )(?:${thing})(?: together)?(?:: ?| (?:of|about|on|showing|featuring|explaining|introducing|called|titled) )(?<topic>.+)$`,
  `\\b(?:${thing}) for [^,]{1,40}? (?:about|showing|explaining|called|titled) (?<topic>.+)$`,
  `\\b(?:topic|theme|subject)(?: is|:) (?<topic>.+)$`,
  `\\bturn (?<topic>.+) into (?:(?:${PLAIN}) )*(?:${thing})$`,
  `\\b(?:draw|paint|sketch)(?: up(?! and )| me| us)? (?<topic>.+)$`,
  `\\b(?<topic>(?:an?|some|my|our|\\d+) (?:[\\w'-]+ ){0,5}?(?:${anyThing})\\b.+|(?:an?|some|my|our) (?!(?:${PLAIN}) ?(?:${anyThing}))(?:[\\w'-]+ ){1,5}?(?:${anyThing}))$`,
  `把(?<topic>[^,]+?)(?:[做拍弄变转画]成|生成)${PIECE}?(?:${thing})$`,
  `${FOR_SOMEONE}(?:${thing}),?(?:主题|内容)[是:,](?<topic>.+)$`,
  `${FOR_SOMEONE}(?:${thing})(?:,?${MY_VOICE})?(?:[,:]?(?:${ABOUT})|[,:] ?|(?=${PURPOSE}))(?<topic>.+)$`,
  // In "关于恐龙的小学课件" it may be about either.
  `${FOR_SOMEONE}(?:${ABOUT})(?<topic>[^,的]+|[^,]+(?=的(?:${thing})))的?(?:${thing})$`,
  ...[
    // "做成长视频" is about growing up.
    [`(?:${DEED}|画)(?:成(?=[一几个会]))?`, " ,"],
    ["^", "a-z ,"],
  ].flatMap(([start, no]) => [
    `(?:${start})${PIECE}?(?:${PLAIN})*(?!${ABOUT})(?<topic>[^${no}的][^,的]*|[^${no}][^,]*?(?=的(?:${thing})))的?(?:${thing})$`,
    `(?:${start})${PIECE}?(?<topic>[^${no}][^,]*(?:${anyThing}))$`,
  ]),
  `画(?:一?下|[只朵]|${PIECE})?,?(?<topic>.+)$`,
  `^(?:(?:make|create|generate|design|prepare|put together)(?: me| us)? |(?:${DEED})${PIECE})(?<topic>.+)$`,
];

/** Whatever is named so is the topic: "slides about design" are about a word that stands in many a wish. */
const namingFor = (anyThing: string) =>
  new RegExp(
    `\\b(?:${anyThing}) (?:of|about|on|called|titled) (?!(?:it|this|that|these|those|them|some|any|you|me|us|my|our|the (?:photo|picture|pic|image)s?)\\b)\\w|关于(?![它这])`,
    "i",
  );

/** "给妈妈做一个感谢" is half a wish, and no topic. */
const HALF_A_WISH = /[做拍弄搞写画]一?[个张份条段部套]|把.+[做拍]成$/;

/** Not that of "$1,000,000". */
const COMMA = /,(?!\d{3}\b) ?/g;

/** What a text wants the thing to show or to be about. Undefined when it only wishes for the thing. */
export function wishedTopic(
  kind: TaskKind,
  { said, words, clauses, chinese }: Utterance,
): string | undefined {
  const anyThing = `${kind.thing.en}|${kind.thing.zh}`;
  const familiar = [
    // Anywhere else these begin a word of their own: "发型", "修理", "开心".
    compile(`(?:(?:[发修]|打?开)${PIECE}?)?(?:${anyThing})`),
    ...WISH,
    ...(kind === IMAGE ? [] : [SOURCE]),
  ];
  const saysMore = (part: string) => countWords(unknownIn(part.toLowerCase(), familiar)) > 0;
  const naming = namingFor(anyThing);
  const tellsMore = (part: string) => naming.test(part) || saysMore(part);
  if (kind === LIVESTREAM || !clauses.some((clause) => tellsMore(clause.words))) return;

  const text = FOR_THEIR_OWN.test(said) ? said : words;
  const comma = chinese ? "," : ", ";
  const parts = text.split(COMMA);
  const without = (isLeftOut: (part: string) => boolean) =>
    parts.filter((part) => !isLeftOut(part)).join(comma);
  const told = [isAside, isOnlySetting].map(without).find(tellsMore);
  if (!told) return;

  const phrases = phrasesFor(kind.type === "image" ? PICTURE : anyThing, anyThing);
  const found = phrases
    .map((phrase) => new RegExp(phrase, "i").exec(told))
    .find(
      (match) =>
        match &&
        (naming.test(match[0]) || saysMore(match.groups?.topic ?? "")) &&
        !saysMore(told.replace(match[0], " ")),
    );
  const named = found?.groups?.topic;
  const topic = !named || HALF_A_WISH.test(named) ? told : named;
  // Slides are called by their topic. Whatever else is made shows the style, too.
  const beside = kind === SLIDE_DECK ? [] : parts.filter((part) => isAside(part) && !hasField(part));
  return [topic, ...beside.filter((part) => !told.includes(part))]
    .flatMap((part) => part.split(COMMA))
    .join(chinese ? "，" : ", ");
}

/** What a task's draft keeps of a wish: the topic, and the words of which that was made, with what corrects them. */
export function draftOfWish(topic: SlotValue | undefined, { said, chinese, correction }: Utterance) {
  const words = [said, ...(correction ? [correction.said] : [])].join(chinese ? "，不对，" : ", no, ");
  return { topic, wish: topic && { topic, words: clipText(words, 500) } };
}
