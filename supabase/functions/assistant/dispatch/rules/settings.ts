/*
 * Recognizes wishes to change the app's theme or the language of its interface, and answers with
 * an operation or with a question back. Word lists are combined into cues, which tell whether a
 * text is such a wish, while the slots `mode` and `lang` find the value it means. Both slots first
 * drop phrases about what the app has turned into, then prefer the name behind words such as "to".
 * A complaint turns a shade into its opposite, but makes a language that is not clearly asked for
 * count as unnamed. Without a value, the answer asks which one is meant.
 */
import { exactly, likely, named, surely } from "../cue.ts";
import type { Description } from "../description.ts";
import { askBack, operation } from "../intents.ts";
import { choice, type Request, type Slot } from "../slots.ts";
import { WANT } from "../vocabulary.ts";
import { anyOf, mentions } from "../words.ts";

/**
 * The narrow list of verbs, for cues where little else is said. "go" counts only before "back".
 */
const SWITCH = "switch(ing)?|chang(e|ing)|go(?= back)|revert|切换?|更?换|设置?|调整?|改用|改";
/**
 * Holds everyday verbs such as "do" and "have", so it is used only in cues that also demand a
 * theme, a shade or a language.
 */
const SET = anyOf(
  `${SWITCH}|is there|有|set|put(ting)?|turn(ing)?|make|use|get|take|have|do|try|talk|speak|be (made|set|changed|switched|shown)|read(ing)?|should be`,
  "enable|activate|toggle|flip|swap|apply|bring|show|display|on$|back$",
  `${WANT}|[修更]?改|[变说讲]|转|[弄搞整]|打开|开启?|启用|进入|使?用|显示|恢复|还原`,
);
/**
 * The lookahead demands a "to": "take me back to English" fits, while "get me English lessons"
 * does not.
 */
const BRING_BACK =
  "(get|take|bring|switch) me( back)?(?= to)|(put|set|turn) (it|this|everything) back|make (it|this) (speak|talk)";
const INTO =
  "into|in|as|on|back|instead|from|be|all|whole|its|version|[到成为回从去来版]|全部|整个|版本|过[去来]";
/**
 * isForAThing reads this list too, so a word added here also makes more wishes of the form
 * "我要法语的…" count as being about the app.
 */
const THE_APP = anyOf(
  "(this|the|my|your|whole) app('s)?|app|interface|ui",
  "(the|my|this) (screens?|display)|menus?|buttons|labels|everything|all this|this (whole )?thing|this(?= should)|zumi( chat)?",
  "界面|应用|软件|屏幕|菜单|页面|系统|按钮|app",
);
/** Things that have a theme or a language of their own. */
const ANOTHER_THING = "on my (?!phone|app|screen)|essay|photo|party|room|website|作文|诗|照片|房间|网站|电视";

/**
 * Words like "look" or "background" are too general by themselves; the cues accept them only
 * beside a shade.
 */
const THEME = anyOf(
  "modes?|themes?|version|appearance|background|look|colou?r scheme|colou?rs|skin",
  "主题|模式|护眼|背景|外观|皮肤|配色|底色?|风格",
);
/**
 * The keys are the values that the `mode` slot gives. choice takes the first that fits, so where
 * one text holds words of both, "light" wins. The lookbehind before 亮 keeps 漂亮一点, "prettier", from
 * meaning brighter.
 */
const SHADES = {
  light: anyOf(
    "light(er|en)?|day(time)?|white|bright(er|en)?",
    "浅色|白昼|白天|日间|白色|亮色|明亮|[白亮](?=[的底])|(?<!漂)[亮浅]一?[点些]|(?<=[调太])亮",
  ),
  dark: anyOf(
    "dark(er|en)?|night(time)?|black|dim(mer)?",
    "深色|黑夜|夜间|夜晚|暗夜|暗黑|黑暗|黑色|暗色|[黑暗](?=[的底])|[黑暗深]一?[点些]|暗",
  ),
};
const SHADE = `${SHADES.light}|${SHADES.dark}`;
/**
 * SHADE is a bare alternation and needs the parentheses, or the theme word would attach to its
 * last word only. "dark mode", "dark-mode" and 深色的主题 all fit, and 夜间 is enough alone.
 */
const NAMED_THEME = `(${SHADE})( |-|的)?(${THEME}|界面)|夜间`;
const OFF = "off|disable|exit|no more|get rid of|关[闭掉了]?|退出|取消";

/**
 * The codes are the values of the `lang` slot and also go to Intl.DisplayNames while the module
 * loads. A malformed code would throw there.
 */
const LANGUAGE_NAMES = {
  zh: "(simplified |traditional )?chinese|mandarin|[简繁]体(中文|字)?|简中|中文|汉[语字]",
  en: "english|英[文语]",
  ja: "japanese|日文|日本?语",
  ko: "korean|韩[文语]|한국어",
  es: "spanish|西班牙[文语]|español",
  fr: "french|法[文语]|français",
  de: "german|德[文语]|deutsch",
  pt: "portuguese|葡萄牙[文语]|português",
  ru: "russian|俄[文语]|русский",
  ar: "arabic|阿拉伯[文语]",
  hi: "hindi|印地[文语]",
  it: "italian|[意义]大利[文语]|italiano",
  th: "thai|泰[文语]",
  vi: "vietnamese|越南[文语]",
  id: "indonesian|印尼[文语]",
  ms: "malay|马来[文语]",
  tr: "turkish|土耳其[文语]",
  nl: "dutch|荷兰[文语]",
  pl: "polish|波兰[文语]",
};

/** Known only where a text also names the app or its language. */
const RARE_LANGUAGE_NAMES = {
  bn: "bengali|孟加拉[文语]",
  ur: "urdu|乌尔都[文语]",
  fa: "persian|farsi|波斯[文语]",
  tl: "filipino|tagalog|菲律宾[文语]",
  my: "burmese|缅甸[文语]",
  km: "khmer|cambodian|(高棉|柬埔寨)[文语]",
  lo: "lao|老挝[文语]",
  si: "sinhala|sinhalese|僧伽罗[文语]",
  ne: "nepali|nepalese|尼泊尔[文语]",
  mn: "mongolian|蒙古[文语]",
  ka: "georgian|格鲁吉亚[文语]",
  sv: "swedish|瑞典[文语]",
  no: "norwegian|挪威[文语]",
  da: "danish|丹麦[文语]",
  fi: "finnish|芬兰[文语]",
  cs: "czech|捷克[文语]",
  sk: "slovak|斯洛伐克[文语]",
  hu: "hungarian|匈牙利[文语]",
  ro: "romanian|罗马尼亚[文语]",
  bg: "bulgarian|保加利亚[文语]",
  hr: "croatian|克罗地亚[文语]",
  sr: "serbian|塞尔维亚[文语]",
  uk: "ukrainian|乌克兰[文语]",
  el: "greek|希腊[文语]",
  he: "hebrew|希伯来[文语]",
  lt: "lithuanian|立陶宛[文语]",
  lv: "latvian|拉脱维亚[文语]",
  et: "estonian|爱沙尼亚[文语]",
  is: "icelandic|冰岛[文语]",
  ca: "catalan|加泰罗尼亚[文语]",
  sw: "swahili|斯瓦希里[文语]",
  am: "amharic|阿姆哈拉[文语]",
  so: "somali|索马里[文语]",
  af: "afrikaans|阿非利卡[文语]",
  zu: "zulu|祖鲁[文语]",
  ha: "hausa|豪萨[文语]",
  yo: "yoruba|约鲁巴[文语]",
  ig: "igbo|伊博[文语]",
  ht: "haitian|creole|海地[文语]",
  haw: "hawaiian|夏威夷[文语]",
  cy: "welsh|威尔士[文语]",
  ga: "irish|爱尔兰[文语]",
  eu: "basque|巴斯克[文语]",
  eo: "esperanto|世界语(?!言)",
};

const LANGUAGE_NAME = Object.values(LANGUAGE_NAMES).join("|");
/**
 * Only the first cue of `language` uses the wide list, as it also demands the app or the word
 * "language". The narrower cues keep to LANGUAGE_NAME.
 */
const ANY_LANGUAGE_NAME = `${LANGUAGE_NAME}|${Object.values(RARE_LANGUAGE_NAMES).join("|")}`;
const LANGUAGE = "languages?|语言";

/**
 * The replies suggested here must stay within what the cues know: "light theme" fits NAMED_THEME.
 * The same goes for the question about the language.
 */
const WHICH_THEME = {
  en: 'Which theme? Say "light theme" or "dark theme".',
  zh: "想用哪个主题？对我说「浅色模式」或「深色模式」。",
};
const WHICH_LANGUAGE = {
  en: 'Which language? Say, for example, "Switch to Chinese".',
  zh: "想用哪种语言？例如对我说「切换到英文」。",
};

/**
 * The greedy start cuts up to the last such word: "from chinese to english" leaves "english", and
 * 切换到英文 leaves 英文.
 */
const BEFORE_TARGET = /^.*(?:\b(?:to|into|use) |[成为到])/;
const turnsOff = mentions(OFF);
const isComplaint = mentions(
  anyOf(
    "hate|ugly|enough|too|hurts?|blinding|can ?not|can'?t|don'?t|wrong|mistake",
    "不[惯想喜清懂]|不习惯|[腻错]|太|费劲",
  ),
);

/** What is too bright is to become darker. */
const TOO_MUCH = /\b(?:too|less) \w+|太[亮暗]/gi;

/** "Everything turned into Chinese, help!" names what is not wanted. */
const HAS_BECOME =
  /\b(?:turned|changed|switched|went|gone)(?: back)?(?: (?:in)?to)? \w+|(?<!\b(?:sure|want)\b.*)\b(?:is|are) (?:all |now |suddenly |only )*in \w+|(?<!把.*)(?:变成了?[^,]{1,4}了|变.了)|(?<![想希要].*)[都全]是.{0,2}[语文]/g;
/**
 * The other clauses are cleaned too, because choice falls back on them and would find the unwanted
 * name there again. `words` stays whole, so that complains still sees the full text.
 */
const withoutPlight = (request: Request): Request => ({
  ...request,
  clause: request.clause.replace(HAS_BECOME, ""),
  clauses: request.clauses.map((clause) => ({ ...clause, words: clause.words.replace(HAS_BECOME, "") })),
});

const complains = ({ words }: Request) => isComplaint(words.toLowerCase());

/** The one that the asking clause names. Of two, as in "from Chinese to English", the one to go to. */
function targetOf(slot: Slot, request: Request) {
  // Without the other clauses, undefined means that this very clause names nothing.
  const within = (clause: string) => slot.find({ ...request, clause, clauses: [] });
  // The second try is for a target word with no name behind it: "put english in use now" leaves
  // only "now", so the whole clause is read.
  return within(request.clause.replace(BEFORE_TARGET, "")) ?? within(request.clause);
}

const shade = choice(SHADES);
/**
 * Only `find` differs from the plain slot. `verify` remains that of choice, which checks just that
 * a proposal is "light" or "dark".
 */
const mode: Slot = {
  ...shade,
  find(text) {
    const request = withoutPlight(text);
    // In "it is too bright" this removes the only shade, so `target` stays undefined. `meant` then
    // comes from the uncut request as "light", and because the clause was shortened, the result is
    // "dark".
    const clause = request.clause.replace(TOO_MUCH, "");
    const target = targetOf(shade, { ...request, clause });
    const meant = target ?? shade.find(request);
    // The shade inside the "too …" phrases alone. In "the light theme is too bright" both target
    // and blamed are "light", so the answer is "dark".
    const blamed = targetOf(shade, { ...request, clause: request.clause.match(TOO_MUCH)?.join() ?? "" });
    // Only what follows the last "and" can switch off: "get rid of dark mode and use light" keeps
    // "light". The guard on `target` matters, since two shades that were not found would otherwise
    // be equal.
    const isUnwanted =
      turnsOff(request.clause.replace(/.* and /, "")) ||
      (target && target === blamed) ||
      (!target && (clause !== request.clause || complains(request)));
    if (!meant || !isUnwanted) return meant;
    return meant === "dark" ? "light" : "dark";
  },
};

/** With what its own speakers call each: "ไทย" for Thai. */
const withOwnNames = (names: Record<string, string>) =>
  Object.fromEntries(
    Object.entries(names).map(([code, pattern]) => {
      // The code is both the language to speak and the one to name, so "de" gives "Deutsch", added
      // in lower case.
      const ownName = new Intl.DisplayNames(code, { type: "language" }).of(code);
      return [code, `${pattern}|${ownName?.toLowerCase()}`];
    }),
  );

/**
 * The common languages come first and so win over a rare one named in the same clause.
 */
const languageName = choice(withOwnNames({ ...LANGUAGE_NAMES, ...RARE_LANGUAGE_NAMES }));
/**
 * `verify` ignores the proposal and returns the language that the text names: "fr" proposed for a
 * text that names only German becomes "de".
 */
const lang: Slot = {
  ...languageName,
  find(text) {
    const request = withoutPlight(text);
    // A language has no opposite to turn to. If the clause names none and the user complains, one
    // named elsewhere may be the unwanted one, so none is given.
    return targetOf(languageName, request) ?? (complains(request) ? undefined : languageName.find(request));
  },
  // The app switches at once, and whoever has not named the language may not find the way back.
  verify: (_, utterance) => languageName.find({ ...utterance, clause: utterance.words }),
};

/**
 * The cue for "switch the theme" demands no shade, so `mode` may be undefined in the answer.
 * ANOTHER_THING keeps a darker photo or a brighter room from changing the app.
 */
const theme: Description = {
  name: "settings.theme.set",
  about: "switch the app to its light or dark theme",
  examples: ["Switch to the light theme", "把主题改成深色"],
  slots: { mode },
  cues: [
    surely([NAMED_THEME, `${OFF}|${SET}|please|吧$|好不好`], {
      unless: ANOTHER_THING,
    }),
    likely([`${THEME}|${THE_APP}`, SHADE, `${OFF}|${SET}|be|version|dim|darken|brighten|能不能|可以`], {
      may: [INTO, "something|a bit|little"],
      unless: ANOTHER_THING,
    }),
    exactly(
      [
        SHADE,
        `${SWITCH}|(make|have) (it|everything)|put (me|it)|can it be|(dim|darken|lighten)|go|还原|恢复|我要|改`,
      ],
      {
        may: [INTO, "side|again|to|something|a bit|好了"],
        unless: ANOTHER_THING,
      },
    ),
    exactly(["themes?|主题|皮肤", "switch|change|toggle|切换|更?换|[修更]?改|设置"], {
      may: [THE_APP],
    }),
    named(NAMED_THEME),
  ],
  answer: ({ mode }, utterance) =>
    mode
      ? operation("inline_complete", "settings.theme.set", "切换主题", { mode })
      : askBack("settings.theme.set", WHICH_THEME, utterance),
};

/** A wish for something else in a language: "我要法语的课程", but not "我要法语的" or "我要法语的界面". */
const isForAThing = (said: string) =>
  /^我?想?要.{1,6}[语文]的(?=\p{Script=Han})(?![版吧呢])/u.test(said) && !mentions(THE_APP)(said);

// "改成英文", "change it to English" and "in English" are left out: after an answer, they ask for its translation.
const language: Description = {
  name: "settings.language.set",
  about: "change the language of the app's interface (not to translate a text)",
  examples: ["Change the language to Chinese", "把语言设置为日语"],
  slots: { lang },
  cues: [
    {
      ...surely([
        `${THE_APP}|languages?|语言`,
        ANY_LANGUAGE_NAME,
        `${SET}|in(?! (?:the|this|my|your) app\\b)|please`,
      ]),
      // "Is the app available in French?" only asks whether it is.
      leeway: { wish: 12, howTo: 2, bare: 4, referring: 3 },
    },
    exactly([LANGUAGE_NAME, `${SWITCH}|${BRING_BACK}|use|使用|显示|[改调]|要用`], {
      may: [INTO, "模式"],
    }),
    exactly([LANGUAGE_NAME, "要"], { may: ["想", "的$"] }),
    exactly([`^(${LANGUAGE_NAME}) please`]),
    likely([LANGUAGE, "switch|change|set|fix|different|another|切换|更?换|[修更]?改|设置"], {
      may: [THE_APP, INTO, LANGUAGE_NAME, "get|show|display", "different|another|别的|其他|一?种"],
    }),
    named(
      anyOf(
        `language settings?|(${LANGUAGE_NAME}) please`,
        `(${LANGUAGE_NAME}) ?(interface|ui|界面)|(app )?language:? ?(${LANGUAGE_NAME})`,
      ),
    ),
  ],
  // This check comes first, since `lang` may well be found in such a wish: "我想要法语的书" asks for a
  // book and gives null, while "我想要法语的版本" goes on because 版 is exempt.
  answer({ lang }, utterance) {
    if (isForAThing(utterance.said)) return null;
    return lang
      ? operation("inline_complete", "settings.language.set", "切换语言", { lang })
      : askBack("settings.language.set", WHICH_LANGUAGE, utterance);
  },
};

export const settings = [theme, language];
