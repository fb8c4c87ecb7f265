import { cue, mentions, named, wishFor } from "../cue.ts";
import type { Description } from "../description.ts";
import { cannotServe, operation } from "../intents.ts";
import { choice, type Slot } from "../slots.ts";
import { HOW, IT, SOMEONE, WANT } from "../vocabulary.ts";

const SWITCH = "switch|change|go|切换?|更?换|设置?|调整?|改用";
const SET = `${SWITCH}|set|put|turn|make|use|enable|activate|toggle|flip|swap|(i )?prefer|[修更]?改|变|[弄搞整]|打开|开启?|启用|进入|使?用`;
const INTO = "into|in|as|on|back|over|instead|from|[到成为回从]";
const THE_APP =
  "(this |the )?(whole )?(app|interface|ui|screen|menus?|display)|everything|zumi( chat)?|界面|应用|软件|屏幕|菜单|系统|app";

const THEME = "modes?|themes?|appearance|background|look|主题|模式|背景|外观|皮肤";
const SHADES = {
  light: "light(er)?|day|white|bright(er)?|浅色|白昼|白天|日间|白色|亮色|明亮|白(?=的)|亮一?[点些]",
  dark: "dark(er)?|night|black|深色|黑夜|夜间|夜晚|暗夜|暗黑|黑暗|黑色|暗色|黑(?=的)|暗一?[点些]",
};
const SHADE = `${SHADES.light}|${SHADES.dark}`;
const NAMED_THEME = `(${SHADE}) ?(mode|theme|模式|主题)`;
const OFF = "off|disable|exit|leave|no more|get rid of|关[闭掉了]?|退出|取消";

const LANGUAGE_NAMES = {
  zh: "(simplified |traditional )?chinese|mandarin|([简繁]体)?中文|汉语",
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

/** Of two that are named, as in "from Chinese to English", the one to go to. */
function target(options: Record<string, string>): Slot {
  const slot = choice(options);
  return {
    ...slot,
    find: ({ words, clause }) =>
      slot.find({ words, clause: clause.replace(BEFORE_TARGET, "") }) ?? slot.find({ words, clause }),
  };
}

const shade = target(SHADES);
const mode: Slot = {
  ...shade,
  find({ words, clause }) {
    const meant = shade.find({ words, clause }) ?? shade.find({ words, clause: words.toLowerCase() });
    if (!turnsOff(clause.replace(/.* and /, ""))) return meant;
    return meant === "dark" ? "light" : "dark";
  },
};

const theme: Description = {
  name: "settings.theme.set",
  about: "switch the app to its light or dark theme",
  examples: ["Switch to the light theme", "把主题改成深色"],
  slots: { mode },
  cues: [
    cue([SHADE, `${THEME}|${THE_APP}`, `${OFF}|${SET}|${WANT}|on|back`], { may: [INTO, HOW, "it"] }),
    cue([NAMED_THEME, `${OFF}|${SET}|${WANT}`], { may: [INTO], lenient: true }),
    cue(["(make|turn) (it|everything) (dark|light)"]),
    cue(["(turn|switch) it (on|off)|把它(打开|关[闭掉了])"], { refersTo: NAMED_THEME }),
    cue([SHADE, "(switch|change)( me| it)?( back| over)? to|切换?|换|调"], {
      may: [INTO, "one|version|side"],
    }),
    cue([SHADE, SET], { may: [INTO, IT, "的"], refersTo: `${NAMED_THEME}|(${SHADE})的?(背景|界面)` }),
    cue([SHADE, THE_APP, "can|能不能|可不可以|能|可以"], { may: [INTO, "be"] }),
    cue(["go (dark|light)"]),
    wishFor([`${NAMED_THEME}|(${SHADE})的?(界面|背景|皮肤)`], INTO),
    cue([NAMED_THEME], { may: ["please|吧"], plain: true }),
    cue(["themes?|主题|皮肤", "switch|change|toggle|切换|更?换|[修更]?改|设置"], { may: [THE_APP, HOW] }),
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
  slots: { lang: target(LANGUAGE_NAMES) },
  cues: [
    cue([LANGUAGE_NAME, `${LANGUAGE}|${THE_APP}`, `${SET}|${WANT}|show|display|in|显示`], {
      may: [INTO, HOW, SOMEONE, "can|for|be|see|have|get|版本?"],
    }),
    cue([LANGUAGE_NAME, `${SWITCH}|use|使用|显示`], {
      may: ["back|over|from|version|[到成为回从]|版本?|模式", HOW],
    }),
    cue([`(${LANGUAGE_NAME}) ?(interface|ui|界面)|[中英日韩]文版本?`, `${SWITCH}|use|使?用`], {
      may: [INTO, HOW],
    }),
    cue([LANGUAGE_NAME, SET], {
      may: [INTO, IT],
      refersTo: `${LANGUAGE}|app|interface|menus?|界面|菜单|软件`,
    }),
    cue([LANGUAGE, "switch|change|set|切换|更?换|[修更]?改|设置"], { may: [THE_APP, HOW] }),
    wishFor([LANGUAGE_NAME, "(my|the|app) language|(this|the) (app|interface|menus)|语言|界面|菜单"], INTO),
    named(`language settings?|(${LANGUAGE_NAME}) ?(interface|ui|界面)|language: ?(${LANGUAGE_NAME})`),
  ],
  answer: ({ lang }, utterance) =>
    lang
      ? operation("inline_complete", "settings.language.set", "切换语言", { lang })
      : cannotServe("settings.language.set", WHICH_LANGUAGE, utterance),
};

export const settings = [theme, language];
