import { exactly, likely, named, surely } from "../cue.ts";
import type { Description } from "../description.ts";
import { cannotServe, operation } from "../intents.ts";
import { choice, type Request, type Slot } from "../slots.ts";
import { HOW, SOMEONE, WANT } from "../vocabulary.ts";
import { anyOf, mentions } from "../words.ts";

const SWITCH =
  "switch(ing)?|chang(e|ing)|go(?= back| to| dark| light)|revert|切换?|更?换|设置?|调整?|改用|改(?=回)";
const SET = anyOf(
  `${SWITCH}|set|put(ting)?|turn(ing)?|make|use|get|have|do|try|be (made|set|changed|switched|shown)`,
  "enable|activate|toggle|flip|swap|apply|bring|show|display|on$|back$",
  `${WANT}|[修更]?改|变|转(?=[成为])|[弄搞整]|打开|开启?|启用|进入|使?用|显示|恢复|还原`,
);
const INTO = "into|in|as|on|back|instead|from|be|all|whole|its|version|[到成为回从去来版]|全部|整个|版本";
const THE_APP = anyOf(
  "(this|the|my|your|whole) app('s)?|app(?= to| language| in)|interface|ui",
  "(the|my|this) (screens?|display)|menus?|buttons|labels|everything|this (whole )?thing|zumi( chat)?",
  "界面|应用|软件|屏幕|菜单|页面|系统|按钮|(?<![a-z] )app(?! )",
);
/** Things that have a theme or a language of their own. */
const ANOTHER_THING = anyOf(
  "on (?!(this|the|my|for|light|please|now|again|here|in|so|at|tonight|dark|night|day|zumi)\\b)[a-z]+$",
  "on my (?!(phone|app|account|screen)\\b)",
  "essay('s)?|poem|story|party|wedding|room|walls?|photo|website|keyboard|subtitles?|document|sentence",
  "paragraph|email|letter|complaint|text|course|lessons?|skills?",
  "作文|诗|文章|婚礼|派对|房间|卧室|墙|照片|网[站页]|电脑|电视|游戏|剧情|键盘|输入法|字幕|文档|[句段]话",
  "邮件|衣服|头发",
);

const THEME = anyOf(
  "modes?|themes?|appearance|background|look|colou?r scheme|colou?rs|skin",
  "主题|模式|背景|外观|皮肤|配色|底色?|风格",
);
const SHADES = {
  light: anyOf(
    "light(er)?|day(time)?|white|bright(er|en)?",
    "浅色|白昼|白天|日间|白色|亮色|明亮|[白亮](?=[的底])|[亮浅]一?[点些]|(?<=调)亮",
  ),
  dark: anyOf(
    "dark(er|en)?|night(time)?|black",
    "深色|黑夜|夜间|夜晚|暗夜|暗黑|黑暗|黑色|暗色|[黑暗](?=[的底])|[暗深]一?[点些]|(?<=调)暗",
  ),
};
const SHADE = `${SHADES.light}|${SHADES.dark}`;
const NAMED_THEME = `(${SHADE})( |-|的)?(mode|theme|background|appearance|colou?r scheme|模式|主题|界面|背景|皮肤|外观|底)`;
const OFF = "off|disable|exit|no more|get rid of|关[闭掉了]?|退出|取消";

const LANGUAGE_NAMES = {
  zh: "(simplified |traditional )?chinese|mandarin|[简繁]体(中文|字)?|简中|中文|汉[语字]",
  en: "english|英[文语]",
  ja: "japanese|日[文语]|日本語",
  ko: "korean|韩[文语]|한국어",
  es: "spanish|西班牙[文语]|español",
  fr: "french|法[文语]|français",
  de: "german|德[文语]|deutsch",
  pt: "portuguese|葡萄牙[文语]|português",
  ru: "russian|俄[文语]|русский",
  ar: "arabic|阿拉伯[文语]",
  hi: "hindi|印地[文语]",
  it: "italian|意大利[文语]|italiano",
  th: "thai|泰[文语]",
  vi: "vietnamese|越南[文语]",
  id: "indonesian|印尼[文语]",
  ms: "malay|马来[文语]",
  tr: "turkish|土耳其[文语]",
  nl: "dutch|荷兰[文语]",
  pl: "polish|波兰[文语]",
};

const LANGUAGE_NAME = Object.values(LANGUAGE_NAMES).join("|");
const LANGUAGE = "languages?|语言";

const WHICH_THEME = {
  en: 'Which theme? Say "light theme" or "dark theme".',
  zh: "想用哪个主题？对我说「浅色模式」或「深色模式」。",
};
const WHICH_LANGUAGE = {
  en: 'Which language? Say, for example, "Switch to Chinese".',
  zh: "想用哪种语言？例如对我说「切换到英文」。",
};

const BEFORE_TARGET = /^.*(?:\b(?:to|into|use) |[成为到])/;
const turnsOff = mentions(OFF);
const isComplaint = mentions(
  anyOf(
    "hate|ugly|enough|too|hurts?|blinding|can ?not|can'?t|don'?t|wrong|mistake",
    "不[惯想喜清懂]|不习惯|[腻错]|太(?!阳)|费劲",
  ),
);

const complains = ({ words }: Request) => isComplaint(words.toLowerCase());

/** The one that the asking clause names. Of two, as in "from Chinese to English", the one to go to. */
function targetOf(slot: Slot, request: Request) {
  const within = (clause: string) => slot.find({ ...request, clause, clauses: [] });
  return within(request.clause.replace(BEFORE_TARGET, "")) ?? within(request.clause);
}

const shade = choice(SHADES);
const mode: Slot = {
  ...shade,
  find(request) {
    const target = targetOf(shade, request);
    const meant = target ?? shade.find(request);
    const isUnwanted = turnsOff(request.clause.replace(/.* and /, "")) || (!target && complains(request));
    if (!meant || !isUnwanted) return meant;
    return meant === "dark" ? "light" : "dark";
  },
};

const languageName = choice(LANGUAGE_NAMES);
const lang: Slot = {
  ...languageName,
  find: (request) =>
    targetOf(languageName, request) ?? (complains(request) ? undefined : languageName.find(request)),
};

const theme: Description = {
  name: "settings.theme.set",
  about: "switch the app to its light or dark theme",
  examples: ["Switch to the light theme", "把主题改成深色"],
  slots: { mode },
  cues: [
    surely([NAMED_THEME, `${OFF}|${SET}|please|吧$|好不好`], {
      may: [INTO, HOW, THE_APP, SHADE, "turn"],
      unless: ANOTHER_THING,
    }),
    likely([`${THEME}|${THE_APP}`, SHADE, `${OFF}|${SET}|darken|brighten|能不能|可以`], {
      may: [INTO, HOW, "something|a bit|little"],
      unless: ANOTHER_THING,
    }),
    exactly([SHADE, `${SWITCH}|(make|have) (it|everything)|put (me|it)|go|还原|我要|改`], {
      may: [INTO, "side|again|好了"],
      unless: ANOTHER_THING,
    }),
    exactly(["themes?|主题|皮肤", "switch|change|toggle|切换|更?换|[修更]?改|设置"], {
      may: [THE_APP, HOW],
      unless: ANOTHER_THING,
    }),
    named(NAMED_THEME),
  ],
  answer: ({ mode }, utterance) =>
    mode
      ? operation("inline_complete", "settings.theme.set", "切换主题", { mode })
      : cannotServe("settings.theme.set", WHICH_THEME, utterance),
};

// "改成英文", "change it to English" and "in English" are left out: after an answer, they ask for its translation.
const language: Description = {
  name: "settings.language.set",
  about: "change the language of the app's interface (not to translate a text)",
  examples: ["Change the language to Chinese", "把语言设置为日语"],
  slots: { lang },
  cues: [
    surely(
      [
        `${THE_APP}|(my|the|display) language|(?<![程c门种])语言`,
        LANGUAGE_NAME,
        `${SET}|(?<=be |everything |menus )in|please`,
      ],
      {
        may: [INTO, HOW, SOMEONE, LANGUAGE],
        unless: ANOTHER_THING,
      },
    ),
    exactly([LANGUAGE_NAME, `${SWITCH}|use|使用|显示|改(?=[中英简繁])|要用`], {
      may: ["back|from|version|[到成为回从]|版本?|模式", HOW],
      unless: ANOTHER_THING,
    }),
    likely(
      [
        `(${LANGUAGE_NAME}) ?(interface|ui|menus|界面|菜单)|[中英日韩][文语]版本?`,
        `${SWITCH}|use|使?用|please`,
      ],
      { may: [INTO, HOW] },
    ),
    likely([LANGUAGE, "switch|change|set|fix|different|another|切换|更?换|[修更]?改|设置"], {
      may: [THE_APP, HOW, INTO, LANGUAGE_NAME, "get|show|display", "different|another|别的|其他|一?种"],
      unless: `${ANOTHER_THING}|programming|编程`,
    }),
    likely(["看不懂|can not read", `[弄换改调切]成(${LANGUAGE_NAME})`], { unless: ANOTHER_THING }),
    named(
      anyOf(
        `language settings?|(${LANGUAGE_NAME}) please`,
        `(${LANGUAGE_NAME}) ?(interface|ui|界面)|(app )?language:? ?(${LANGUAGE_NAME})`,
      ),
    ),
  ],
  answer: ({ lang }, utterance) =>
    lang
      ? operation("inline_complete", "settings.language.set", "切换语言", { lang })
      : cannotServe("settings.language.set", WHICH_LANGUAGE, utterance),
};

export const settings = [theme, language];
