import { type Figure, figuresIn } from "../../_shared/catalogues/figures/figures.ts";
import { isChinese, toSimplified } from "../../_shared/catalogues/simplified.ts";
import { COMMAND } from "./manner.ts";

/** What people type in haste, and the words that the cues know. */
const SPELLED_OUT = new Map(
  Object.entries({
    u: "you",
    ur: "your",
    r: "are",
    n: "and",
    w: "with",
    em: "them",
    abt: "about",
    pls: "please",
    plz: "please",
    rn: "now",
    atm: "now",
    rq: "quickly",
    til: "until",
    ppl: "people",
    wanna: "want to",
    tryna: "want to",
    gotta: "need to",
    gimme: "give me",
    lemme: "let me",
    bal: "balance",
    lvl: "level",
    vid: "video",
    gen: "generate",
    pfp: "avatar",
    pw: "password",
    gc: "group chat",
    noms: "nominations",
    notif: "notification",
    notifs: "notifications",
    nite: "night",
    photograph: "photo",
    footage: "video",
    application: "app",
  }),
);

/** Words on which a request hangs, and so must be known with a slip of the finger in them. */
const WEIGHTY =
  "balance wallet language theme dark light mode turn switch change number market password avatar picture video " +
  "settings level english chinese spanish french german transfer history statement quon profile " +
  "verify livestream presentation invite friends recharge notifications";

const VOWELS = ["a", "e", "i", "o", "u"];

/** Two letters swapped, one doubled, or in a longer word one left out or a wrong vowel. The first letter is always right. */
const slipsOf = (word: string) =>
  Array.from(word.slice(1), (letter, index) => {
    const [before, after] = [word.slice(0, index + 1), word.slice(index + 2)];
    return [
      before + after.charAt(0) + letter + after.slice(1),
      before + letter + letter + after,
      ...(word.length > 5 ? [before + after] : []),
      ...(word.length > 5 && VOWELS.includes(letter) ? VOWELS.map((vowel) => before + vowel + after) : []),
    ];
  }).flat();
const MISTYPED = new Map(
  WEIGHTY.split(" ").flatMap((word) => slipsOf(word).map((slip) => [slip, word] as const)),
);

/** Words of Taiwan and Hong Kong, and those that the rules know: as long, so that each sign keeps its place. */
const REGIONAL = new Map(
  Object.entries({
    // One of the others stands in these by chance.
    电影片: "电影片",
    垂直式: "垂直式",
    影片: "视频",
    视讯: "视频",
    直式: "竖屏",
    横式: "横屏",
    投影片: "幻灯片",
    设定: "设置",
    储值: "充值",
    档案: "文件",
    纪录: "记录",
    身分: "身份",
    回馈: "反馈",
    回覆: "回复",
    电邮: "邮件",
    信箱: "邮箱",
    讯息: "消息",
    登入: "登录",
    连结: "链接",
    软体: "软件",
    新增: "添加",
    荧幕: "屏幕",
    介面: "界面",
    华文: "中文",
    几多: "多少",
    结余: "余额",
  }),
);
const REGIONAL_WORD = new RegExp([...REGIONAL.keys()].join("|"), "g");

/** The text in the characters and words that the rules know, each in its place. */
export const inCommonWords = (text: string) =>
  toSimplified(text).replace(REGIONAL_WORD, (word) => REGIONAL.get(word) ?? word);

/** Everyday words, and those that the cues know. */
const EVERYDAY = new Map(
  Object.entries({
    简报: "幻灯片",
    大头贴: "头像",
    康康: "看看",
    咋: "怎么",
    啥: "什么",
    俺: "我",
    咱: "我",
    本人: "我",
    贵平台: "你们平台",
    俩: "两个",
    推荐码: "邀请码",
    部落格: "博客",
    一支: "一个",
  }),
);
const EVERYDAY_WORD = new RegExp([...EVERYDAY.keys()].join("|"), "g");

/** Short forms, and roundabout ways of asking. */
const REWORDINGS: [RegExp, string][] = [
  [/\bcan(no|')?t\b/g, "can not"],
  [/\bwon'?t\b/g, "will not"],
  [/\b(do|does|did|is|are|would|should|could|have|has)n'?t\b/g, "$1 not"],
  [/\blet'?s\b/g, "let us"],
  [/\b(what|where|how|who|that|there)'?s\b|\b(it)'s\b/g, "$1$2 is"],
  [/\bi'?m\b/g, "i am"],
  [/'d\b|(?<=\bi)d(?= (like|love|rather))/g, " would"],
  [/'ll\b/g, " will"],
  [/'re\b/g, " are"],
  [/'ve\b/g, " have"],
  [/\bi (wonder|(was|am) wondering) if (you|i) (can|could)\b/g, "could $3"],
  [/\bi (wonder|(was|am) wondering) (how|where) i( can| could)?\b/g, "$3 do i"],
  [/\bi (wonder|(was|am|keep) wondering)\b|\bi (\w+ )?can not remember(?= wh| how)/g, "tell me"],
  [
    /\b(i )?would be (\w+ )?(grateful|pleased|glad|obliged) (if you (could|would)|for)\b|\bi would appreciate( it if you could)?\b/g,
    "i would like",
  ],
  [/\bshould like\b|(?<=\b(?:i|we|and) )wish(?= to )/g, "would like"],
  [/\bhow about( we)?\b|\bshall we\b|\bwhy (do )?not( you| we)?\b/g, "can we"],
  [/\b(i )?(have )?no (idea|clue) (?=what|how)|\bjust checking\b/g, ", tell me "],
  // In haste, a wish loses its subject.
  [/(?<=^|[,.!] |\b(?:and|but|so) )(?=(need|want|fancy|would (like|love)) )/g, "i "],
  [/\bkindly\b|\bif you would be so kind\b/g, "please"],
  [/\bhow (may|might) i\b|\bwhat (do|should|must|can) i (press|tap|click|do) to\b/g, "how do i"],
  [/\b(that|this|a) ((\w+ )?number) (of mine|i own)\b/g, "my $2"],
  [/\bun-list\b/g, "unlist"],
  // A contract that is drawn up is no picture.
  [/\bdraw(ing)? up\b/g, "write up"],
  [/\b(\w+) for me (?=an? |one )/g, "$1 me "],
  [/[瞅瞧]一?[眼瞅瞧]?|看一[眼看]/g, "看看"],
  // In Taiwan, files are exported with the word that also sends money.
  [/汇出(?!\$?\d|钱(?!包)|款)/g, "导出"],
  // A verb said twice asks for a little of it.
  [/(\p{Script=Han}{2})\1/gu, "$1"],
];

const DAY = 86_400;

const IS_COMMAND = new RegExp(`^(${COMMAND})$`);
const IRREGULAR = new Map(
  Object.entries({
    made: "make",
    done: "do",
    built: "build",
    drawn: "draw",
    sold: "sell",
    bought: "buy",
    lent: "lend",
    sent: "send",
    taken: "take",
  }),
);

function plainVerb(form: string): string | undefined {
  const stem = form.replace(/(ing|ed)$/, "");
  return IRREGULAR.get(form) ?? [stem, `${stem}e`, stem.slice(0, -1)].find((verb) => IS_COMMAND.test(verb));
}

const PARTICIPLE = `[a-z]+ed|${[...IRREGULAR.keys()].join("|")}`;
const THING = "(?<thing>(?:an?|my|the|some|it|this|\\d+)\\b(?: (?!i |you |to |that |never )[\\w'-]+){0,5}?)";

/** Wishes whose deed is not in its plain form: "mind opening", "get my number listed", "my avatar needs changing". */
const ROUNDABOUT = [
  "\\b(?:^mind|you mind|any chance of|go about|help(?: me)?(?: with)?|can we|feel like|fancy|interested in|thinking of) (?<deed>\\w+ing)\\b",
  `\\b(?:(?:i|we) (?:want|need|would like|would love)|(?:you|i|we|us|please) (?:get|have)) ${THING} (?<deed>${PARTICIPLE})\\b`,
  `\\b(?:can|could) ${THING} be (?<deed>${PARTICIPLE})\\b`,
  `\\b${THING} needs (?:to be )?(?<deed>\\w+ing|${PARTICIPLE})\\b`,
].map((pattern) => new RegExp(pattern));

function askPlainly(text: string, roundabout: RegExp): string {
  const found = roundabout.exec(text);
  const { deed = "", thing = "" } = found?.groups ?? {};
  const verb = plainVerb(deed);
  return found && verb ? text.replace(found[0], `please ${verb} ${thing}`.trim()) : text;
}

/** Every sum as "300", "$300" or "300 quon", or "$0" if it is unclear, and every span of days as "10 days" or "10天". */
function respellFigures(text: string): string {
  const respelled = ({ kind, value, start, end }: Figure) => {
    const words = text.slice(start, end);
    if (kind === "quon" && value) return `${value} quon`;
    if (kind === "usd" || kind === "price")
      return value && kind === "price" && !/k$|grand/i.test(words) ? String(value) : `$${value ?? 0}`;
    if (kind !== "seconds" || !value || value < DAY) return words;
    return `${Math.round(value / DAY)}${isChinese(words) ? "天" : " days"}`;
  };
  return figuresIn(text).reduceRight(
    (words, figure) => words.slice(0, figure.start) + respelled(figure) + words.slice(figure.end),
    text,
  );
}

/** The text in the one spelling that the cues know: lower case and no short forms. */
export function respell(text: string): string {
  const spelled = respellFigures(text)
    .toLowerCase()
    .replace(EVERYDAY_WORD, (word) => EVERYDAY.get(word) ?? word)
    .replace(/(?<!['\w])[a-z]+/g, (word) => SPELLED_OUT.get(word) ?? MISTYPED.get(word) ?? word);
  const reworded = REWORDINGS.reduce((words, [short, long]) => words.replace(short, long), spelled);
  return ROUNDABOUT.reduce(askPlainly, reworded);
}
