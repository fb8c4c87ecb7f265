import { HOW, RELATION, WHERE } from "./vocabulary.ts";
import { anyOf, mentions } from "./words.ts";

/** What a clause does, whatever it is about. A bare one shows no sign: "dark mode on", "号码上架". */
export type Manner = "wish" | "howTo" | "question" | "bare" | "telling" | "refusal";

const REFUSES = anyOf(
  "no wish|(?<!\\b(the|a|any|my|those) [\\w ]{1,20}\\b(i|you) )(do|does|did|will|would|should|may|must) not(?! (you|mind|know|remember|recall)\\b)",
  "(am|are|is) not|^(i )?(am |would |will )?(not|never)|no (need|longer)|rather not|leave .+ alone",
  "(?<![特分级类告区性识个])别(?![人的])|(?<!要)不要(?![太带])",
  "(?<![用要想])不(用|必|需要?|想|打算|准备|愿|敢|再)|没(打算|想|必要|说)",
  "(才|从来?|先|暂时|今天|绝|我可?)不(?![记知懂太])|(?<![卖买])不[卖买]|不会(?!还?是)|不[准许](?![确时])|无需|甭|不[^错见清懂].{0,2}了$",
);

/** Turns to the assistant in so many words. */
const ADDRESSES = anyOf(
  "please|(is|are) what i (need|want|would like)|if you (would|could|do not mind)",
  "i (need|want|would like) you to",
  "^((can|could|would|will) you|(can|could) (it|everything|(this|the) app)|(can|could|may|shall) (i|we)|help|let (me|us))",
  "^(is there (a|any) way|is it possible|any chance|time to|go ahead)",
  "帮(我|忙|帮)(?!.{1,3}[了过].{2})|麻烦(?![了的]|$)|劳驾|拜托|^请(?!问)|^[给替]我",
  "^你(就|先|直接|快|再)?(来|把|[给替带帮]我)|带我去|交给你|[把就].+吧$|(可以|得先?)[关开换充]",
);

const ASKS = anyOf(
  "^(what(ever)?|which|who(m|se)?|whe(n|re|ther)|why|how|is|are|am|was|were|does|did|ha(s|ve)|should|got any|any(one|body|thing)?|can|could|will)",
  "^do (i|you|we|they|people)|\\?$|or not$|how (much|many)",
  "吗|有没有|了没|没有$|是不是|算不算|够不够|多[少高大久远]|什么|干[嘛吗]|哪|谁|怎么?样|[没呢]$|[的对行]不$|来着",
  "(?<![这那前好十把找荐来借用请挑喊]|想拉)几|还是.+[啊呀]$",
);

/** Stays a wish even if it speaks of the past. */
const PLAINLY_WANTS = "^我[想要]|^把.+[给发]我|决定把";

/** It is about someone else, or over. */
const NARRATES = anyOf(
  "^(he|she|they|his|her|their|some(one|body)|every(one|body)|people)",
  `^([他她你]|那个?[人主]|有人|大家|邻居|隔壁|(我们?的?家?)?[表堂]?(${RELATION}))`,
  // "只能打电话" limits what was wished for before.
  "^只[能可许准]",
  "昨[天晚]|上回|往往|才发现|去年|当年|以前|曾经|小时候|已经|刚(?![好才])|一直|总是|老是|天天|经常|终于",
  "总算|听说|被|[又正]在|没有?人",
  "了..|(?<![通不超])过(?![来去期户程年])",
);

/** The verbs with which an English command begins. */
export const COMMAND = anyOf(
  "add|allow|animate|apply|appoint|arrange|ask|authori[sz]e|begin|bind|book|borrow|bring|browse|build|bump",
  "buy|call|cancel|cap|change|check|choose|clone|come|compile|complete|confirm|convert|count|craft|create",
  "darken|delist|design(ate)?|dial|dig|disable|display|do|download|draw|enable|enter|explain|export|find",
  "finish|fire|flip|generate|get|give|go|grab|grant|head|hop|host|hunt|introduce|invite|jump|kick|kill",
  "knock|launch|leave|lend|let|list|load|loan|log|look|lower|make|manage|move|name|offer|open|paint|pass",
  "pawn|pay|pick|place|pledge|post|prepare|print|produce|pull|purchase|put|raise|read|record|register",
  "remind|remove|render|replace|report|request|reset|ring|run|save|search|see|sell|send|set|share|shoot",
  "show|sketch|start|stop|submit|sum|swap|switch|take|tell|thank|throw|toggle|top|transfer|turn",
  "unlist|update|upload|use|verify|view|walk|whip|wire|wish|withdraw|write",
);

const WANTS = anyOf(
  `^(${COMMAND})`,
  "^(i|we) (really |just |also |still |urgently |finally )?(want|need|would|prefer|fancy|feel like|have to|will (take|have|buy))",
  "^i (am (trying|ready|looking|hoping|after|interested|buying|curious)|have decided|am going to (take|buy)|could use)",
  "想|要|我?需要",
  "^(我?(还是)?(准备|打算|决定|得|希望)|求|不如|干脆|我还是)|把|给我|一下|[吧呗]$|赶紧|赶快",
  "^(马上|立[刻即]|快|现在|直接)",
  "^我?先?再?(去|来|进入?|打开|开[启始通]|查|看看|找|搜|切|换|转|充|生成|制作|创建|发起|申请|设置|修改|导出|下载|授权|取消|购买|画)",
  "^[做整搞弄出拍画建写发]一?[个张份条段部套只幅场]",
);

/** Has a subject and a verb of its own, or passes a judgement. */
const STATES = anyOf(
  "^(i|you|we|it|that|this|there)|is|are|was|were|has|had|did|been|used to|should(?! go)|always",
  "ago|yesterday|last (night|year)",
  "^([a-z]+ed|sold|bought|made|lost|paid|sent|took|got|went|saw)",
  "^(my|our|the) (\\w+ ){1,3}([a-z]{3,}(ed|s)|made|lost|sold|sent|took|got|went|lent|gave) ",
  "是|就是|(?<![人刚])才|没有|容易|其实|真|居然",
  "[很太挺超]|特别|比较|越来越|有点|好[难累烦贵看听玩多吵无]|死[了我]|不[错好]|[^记觉懂舍]得",
  "是.+的$|(?<![删卖买撤关开要掉收播好])了$|不习?惯",
);

/** "能…吗" asks for a deed, and not about a fact. */
const ASKS_FOR = "能不能|可不可以|能否|(能|可以).+([吗不么嘛]|不能)\\??$|[行好成][吗不]\\??$";

/** The first sign that a clause shows decides. */
const SIGNS = (
  [
    ["refusal", REFUSES],
    ["wish", anyOf(ADDRESSES, ASKS_FOR, WHERE)],
    ["howTo", `(${HOW})`],
    ["question", ASKS],
    ["wish", PLAINLY_WANTS],
    ["telling", NARRATES],
    ["wish", WANTS],
    ["telling", STATES],
  ] satisfies [Manner, string][]
).map(([manner, words]) => ({ manner, isShownBy: mentions(words) }));

export const mannerOf = (clause: string): Manner =>
  SIGNS.find(({ isShownBy }) => isShownBy(clause))?.manner ?? "bare";
