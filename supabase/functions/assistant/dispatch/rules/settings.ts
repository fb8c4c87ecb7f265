import { cue, mentions, named } from "../cue.ts";
import type { Description } from "../description.ts";
import { cannotServe, operation } from "../intents.ts";
import { choice } from "../slots.ts";
import { HOW, WANT } from "../vocabulary.ts";

const SWITCH = "switch|change|go|切换?|更?换|设置?|调整?|改用";
const SET = `${SWITCH}|set|put|turn|make|use|enable|activate|toggle|(i )?prefer|[修更]?改|变|打开|开启?|启用|进入|使?用`;
const INTO = "into|in|as|on|back|over|instead|[到成为回]";
const THE_APP =
  "(this |the )?(whole )?(app|interface|ui|screen|menus?|display)|everything|界面|应用|软件|屏幕|菜单|系统|app";

const THEME = "modes?|themes?|appearance|background|look|主题|模式|背景|外观|皮肤";
const SHADES = {
  light: "light(er)?|day|white|bright(er)?|浅色|白昼|白天|日间|白色|亮色|明亮",
  dark: "dark(er)?|night|black|深色|黑夜|夜间|夜晚|暗夜|暗黑|黑暗|黑色|暗色",
};
const SHADE = `${SHADES.light}|${SHADES.dark}`;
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

const shade = choice(SHADES);
const turnsOff = mentions(OFF);

const theme: Description = {
  name: "settings.theme.set",
  about: "switch the app to its light or dark theme",
  examples: ["Switch to the light theme", "把主题改成深色"],
  slots: {
    mode: {
      ...shade,
      find(request) {
        const mode = shade.find(request);
        if (!turnsOff(request.clause)) return mode;
        return mode === "dark" ? "light" : "dark";
      },
    },
  },
  cues: [
    cue([SHADE, `${THEME}|${THE_APP}`, `${OFF}|${SET}|${WANT}|on|back`], { may: [INTO, HOW, "it"] }),
    cue([SHADE, "(switch|change)( back)? to|切换?|换|调"], { may: [INTO] }),
    cue(["go (dark|light)"]),
    cue([`(${SHADE}) ?(mode|theme|模式|主题)`], { may: ["please|吧"], plain: true }),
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
  slots: { lang: choice(LANGUAGE_NAMES) },
  cues: [
    cue([LANGUAGE_NAME, `${LANGUAGE}|${THE_APP}`, `${SET}|${WANT}|show|display|in|显示`], {
      may: [INTO, HOW, "for|be|see|have|版本?"],
    }),
    cue([LANGUAGE_NAME, `${SWITCH}|use|使用`], { may: ["back|over|[到成为回]|版|模式", HOW] }),
    cue([LANGUAGE, "switch|change|set|切换|更?换|[修更]?改|设置"], { may: [THE_APP, HOW] }),
    named(`language settings?|(${LANGUAGE_NAME}) ?(interface|ui|界面)|language: ?(${LANGUAGE_NAME})`),
  ],
  answer: ({ lang }, utterance) =>
    lang
      ? operation("inline_complete", "settings.language.set", "切换语言", { lang })
      : cannotServe("settings.language.set", WHICH_LANGUAGE, utterance),
};

export const settings = [theme, language];
