import { figuresIn } from "../../../_shared/catalogues/figures/figures.ts";
import type { MUSIC_IN_WORDS } from "../../../_shared/catalogues/musicTracks.ts";
import { isChinese } from "../../../_shared/catalogues/simplified.ts";
import { anyOf, compile } from "../words.ts";
import { contentBeside } from "./smallWords.ts";
import { DEED } from "./vocabulary.ts";

export type Draft = Record<string, unknown>;

/** For each field of a draft, its values and the words that choose them. The first that fits wins. */
type Choices<Value> = [Value, RegExp][];

/** Said by itself, the word is the frame. "A landscape with a lake" is what is to be shown. */
const byItself = (word: string) =>
  `\\b${word} (mode|format|orientation|video|clip)\\b|(^|[,.;:!?] ?|\\b(it|in|to|but|not) )${word}(?=$|[,.;:!?]| (please|instead)\\b)|\\b(it|to) ${word} (and|with|but)\\b`;
const turned = (way: string) => `${way}([屏版图向]|着?拍)|(^|[,要成])${way}的(?=$|[,吧])`;
const RATIOS: Choices<string> = [
  ["9:16", new RegExp(`9:16|${turned("竖")}|vertical|portrait(?! of\\b)`, "i")],
  ["16:9", new RegExp(`16:9|${turned("横")}|宽屏|horizontal|widescreen|${byItself("landscape")}`, "i")],
  ["1:1", new RegExp(`\\b1:1\\b|方屏|正方形|${byItself("square")}`, "i")],
];
const SETTING =
  "9:16|16:9|1:1|vertical|portrait|horizontal|landscape|widescreen|square|[竖横方][屏版图向的]|正方形|\\d+ ?(?:s|sec(?:ond)?s?|秒钟?)";
/** What is not wanted, or no longer: "landscape, not portrait", "5 seconds is too short". */
const UNWANTED = new RegExp(
  ` ?(?:\\b(?:not|from|instead of|rather than|(?:do not|don't) want)(?: it| in| an?)* |不[要用是]|别用?|从)(?:${SETTING})(?![a-z])|(?:${SETTING})(?=[改换变]成|太| (?:is|was) too| (?:in)?to )`,
  "gi",
);
const VOICE_OVER: Choices<boolean> = [
  [
    false,
    /(不[想需]?[要用]|(?<!特)别|无|去掉)([用加]上?)?(配音|旁白|我(自己)?的声音)|(no|without( a)?) (voice-? ?over|narration)/i,
  ],
  // "找回我的声音" is a story.
  [
    true,
    /配音(?!乐)|旁白|[用加配放要有]上?我(自己)?的(克隆)?声音|我(自己)?的(克隆)?声音[加配放]|voice-? ?over|narrat(e|ion)|\bmy (own |cloned )?voice\b/i,
  ],
];
const PRIORITIES: Choices<string> = [
  ["quality", /高清|高质量|画质优先|(high|best) quality/i],
  ["speed", /尽快|越快越好|速度优先|asap|as (fast|soon) as possible/i],
];
const KIND = "(爵士|古典|浪漫|抒情|摇滚|流行|电子|民谣|史诗|伤感|放松)";
/** A rock band or a classical instrument is to be seen. */
const KIND_ALONE = `${KIND}乐(?![队手团器迷坛园])`;
const NO_MUSIC = new RegExp(
  `(不[想需]?[要用加配带]{1,2}上?|别[加配要带]?|[去删]掉)([^,。太]{1,4}的)?(背景)?(${KIND}?(音乐|配乐|钢琴|bgm)|${KIND_ALONE})|[没无]有?(背景)?(音乐|配乐)|\\b(not?|without|remove|drop|(do not|don't) (want|add|need))( any| the)?( (background|piano|warm|soft|gentle|calm|happy|upbeat|sad))? music`,
  "gi",
);
const MUSIC: Choices<keyof typeof MUSIC_IN_WORDS> = [
  [
    "piano",
    /钢琴(曲|配乐|音乐)|配[上点个]?([^,。]{1,4}的)?钢琴|温[暖馨柔]的?(背景)?(音乐|配乐)|(piano|warm) music|(soft|gentle|warm) piano\b/i,
  ],
  [
    "upbeat",
    /(欢快|轻快|动感)(一?点)?的?(背景)?(音乐|配乐)|(音乐|配乐)要?(欢快|轻快|动感)|(upbeat|happy) music/i,
  ],
  ["calm", /(舒缓|安静|轻)(一?点)?的?(背景)?(音乐|配乐)|(calm|soft|gentle) music/i],
  [
    "any",
    new RegExp(
      `(?<!热)[加配要来带](有|一?[点些个段上首])?([^,。]{1,4}的)?(背景)?(${KIND}?(音乐(?![家厅剧节老课室学盒]|会(?![不更好]))|配乐|bgm)|${KIND_ALONE})|\\b(add|with|want)( some| a bit of)?( background)? music|(^|[,.;] ?|\\band |\\w \\w+ (?=with (?!(the|this|that|your)\\b)))(add|with)( some)?( (?!making|playing)\\w+){1,2} music(?! (?!to|in|and|at|for|please)\\w)`,
      "i",
    ),
  ],
];
const LANGUAGES: Choices<string> = [
  ["en", /英[文语](配音|旁白)|in english|english (voice|narration)/i],
  ["zh", /中文(配音|旁白)|in chinese|chinese (voice|narration)/i],
];

const STYLE =
  /cinematic|anime|cartoon|realistic|vintage|cyberpunk|电影感|动漫|卡通|写实|复古|赛博朋克|温馨/gi;
/** A longer time is a part of the story. */
const LONGEST_SECONDS = 600;
/** A clip is 5 or 10 seconds long. */
export const lengthOf = (seconds?: number) =>
  seconds ? { duration: seconds > 7 ? 10 : 5, requested_duration: seconds } : {};

const choose = <Value>(choices: Choices<Value>, text: string) =>
  choices.find(([, words]) => words.test(text))?.[0];

export const withoutGaps = (fields: Draft): Draft =>
  Object.fromEntries(Object.entries(fields).filter(([, value]) => value !== undefined));

function secondsIn(text: string) {
  // A figure within a word or a code is no length.
  const isApart = (start: number) => !/[\w-]/.test(text.charAt(start - 1));
  const spans = figuresIn(text).filter(({ kind, start }) => kind === "seconds" && isApart(start));
  return spans.find(({ value = Infinity }) => value <= LONGEST_SECONDS)?.value;
}

export function framingOf(text: string): Draft {
  const wanted = text.replace(UNWANTED, ",");
  const named = choose(RATIOS, text);
  // Whoever only says "not vertical" wants the other one.
  const other = named && (named === "9:16" ? "16:9" : "9:16");
  return withoutGaps({
    aspect_ratio: choose(RATIOS, wanted) ?? other,
    ...lengthOf(secondsIn(wanted) ?? secondsIn(text)),
  });
}

/** "No piano music" wishes for none, unless another kind is named. */
const musicIn = (text: string) =>
  choose(MUSIC, text.replace(NO_MUSIC, ",")) ?? (text.search(NO_MUSIC) < 0 ? undefined : "none");

export function settingsIn(text: string, draft: Draft): Draft {
  const styles = text.toLowerCase().match(STYLE);
  const earlierStyles = Array.isArray(draft.style_keywords) ? draft.style_keywords : [];
  return withoutGaps({
    ...framingOf(text),
    voiceover_needed: choose(VOICE_OVER, text),
    quality_priority: choose(PRIORITIES, text),
    music_type: musicIn(text),
    language: choose(LANGUAGES, text),
    style_keywords: styles ? [...new Set([...earlierStyles, ...styles])] : undefined,
  });
}

/** Whether a short clause sets something, such as "make it 10 seconds" or "a cartoon cat". */
export function setsSomething(clause: string): boolean {
  const isShort = isChinese(clause) ? clause.length <= 8 : clause.split(" ").length <= 4;
  return isShort && Object.keys(settingsIn(clause, {})).length > 0;
}

/** Words that may stand beside a style, a format or a length. */
const FORM = compile(
  anyOf(
    "style|format|mode|screen|shape|ratio|orientation|long|length|around|only|exactly|most",
    "draw|pictures?|images?|photos?|一?[张幅个]|图片?|照片",
    "风格?|格式|模式|比例|长度?|时长|左右|以内|不?超过|大概|大约|差不多|氛围|画[风面]?|[做设变]成",
  ),
);

/** Beside the look and the length, a clause may tell what is to be shown: "a cartoon cat", "10秒的海浪". */
function namesSubject(clause: string): boolean {
  const { aspect_ratio, duration, requested_duration, style_keywords, ...others } = settingsIn(clause, {});
  if (Object.keys(others).length > 0) return false;
  const length = figuresIn(clause).find(({ kind }) => kind === "seconds");
  const timeless = length ? clause.slice(0, length.start) + clause.slice(length.end) : clause;
  const rest = [STYLE, ...RATIOS.map(([, words]) => words)].reduce(
    (text, words) => text.replace(words, " "),
    timeless,
  );
  return contentBeside(rest.toLowerCase(), DEED, FORM) > 0;
}

/** Such a clause tells no story. */
export const isOnlySetting = (clause: string) => setsSomething(clause) && !namesSubject(clause);
