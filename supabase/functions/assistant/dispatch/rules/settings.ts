import { cannotServe, operation } from "../intents.ts";
import { HOW, rule } from "../rule.ts";

const SWITCH_EN = "(switch|change|set|put|turn)";
const SWITCH_ZH = "(切换?|更?换|[修更]?改|调整?|设置?|变)(到|成|为|回)?";
const THE_APP = "(it|(the |this |my )?(app|interface|ui|screen))";

const COMPLAINT =
  "(((it's|it is) )?too (bright|dark)[,.!] (please )?|(屏幕)?太(亮|暗|黑|刺眼)了?[,。!](帮我)?)?";

/** Phrasings may follow a complaint, or a question about how it is done. */
const withHow = (phrasings: string[]) => phrasings.map((words) => `${COMPLAINT}${HOW.en}${HOW.zh}(${words})`);

const THEME = {
  en: "(the |my )?(app )?(theme|mode|appearance|background)",
  zh: "(主题|界面|背景|模式|外观|皮肤|屏幕)",
};

const THEME_NAMES = {
  light: { en: "light(er)?|day|white|bright", zh: "浅色|白昼|白天|日间|白色|亮色|明亮" },
  dark: { en: "dark(er)?|night|black", zh: "深色|黑夜|夜间|夜晚|暗夜|暗黑|黑暗|黑色|暗色" },
};

function themeRule(mode: keyof typeof THEME_NAMES) {
  const { en, zh } = THEME_NAMES[mode];
  const other = THEME_NAMES[mode === "light" ? "dark" : "light"];
  const named = `(the |a )?(${en}) ?(mode|theme|background)`;
  return rule(
    withHow([
      `((switch|change|go)( me)?( back| over)?( to| into)? |back to |use |(turn|switch) on |enable |activate |set |get |have |i prefer )?${named}( on| again| instead| back)?`,
      `${SWITCH_EN} (${THEME.en}|${THE_APP})( back)? (to|in|into) (${named}|${en})`,
      `(switch|change)( back)? to (${en})|turn ${named} on|go ${mode}`,
      `make (the app|the screen|${THEME.en}) (${en})`,
      `((turn|switch) off|disable|exit|leave|no more) (the )?(${other.en}) (mode|theme)|(turn )?(${other.en}) (mode|theme) off`,
      `(${SWITCH_ZH}|打开|开启?|启用|进入|使用|用)?个?(${zh})的?${THEME.zh}`,
      `(切换?|换|调)(到|成|为|回)?(${zh})`,
      `${SWITCH_ZH}${THEME.zh}(到|成|为)(${zh})(模式)?`,
      `把?(${THEME.zh}|app|应用)${SWITCH_ZH}(${zh})的?(模式|主题)?`,
      `(关闭|关掉?|退出|取消)(${other.zh})(模式|主题)|把?(${other.zh})(模式|主题)关[闭掉了]`,
    ]),
    () => operation("inline_complete", "settings.theme.set", "切换主题", { mode }),
  );
}

const LANGUAGE = {
  en: "(the |my )?((app|interface|display|system|ui) )?language",
  zh: "((界面|系统|显示|应用|app)的?)?语言",
};

const LANGUAGE_NAMES = {
  zh: "(simplified )?chinese|mandarin|(简体)?中文|汉语",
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

// "改成英文", "change it to English" and "in English" are left out: after an answer, they ask for its translation.
function languageRule([lang, names]: [string, string]) {
  const app = "(the |this |my )?(app|interface|ui|menus?)";
  return rule(
    withHow([
      `((switch|change|go back)( back| over)? to|use) ?(${names})( language)?`,
      `(${SWITCH_EN} )?(${LANGUAGE.en}|${app})( back)?( to| into| in|:) ?(${names})`,
      `(use|show|see|have|display) ${app} in (${names})|make ${app} (${names})`,
      `(use )?(the |an? )?(${names}) (interface|ui)|(set|use) (${names}) as ${LANGUAGE.en}`,
      `(切换?|换|设置?|调|使用|改用)(到|成|为|回)?(${names})(版|模式)?`,
      `把?(${LANGUAGE.zh}|界面|应用|app)${SWITCH_ZH}(${names})`,
      `(${SWITCH_ZH}|使?用)?(${names})界面`,
      `${SWITCH_ZH}(${LANGUAGE.zh}|界面)(到|成|为)(${names})`,
    ]),
    () => operation("inline_complete", "settings.language.set", "切换语言", { lang }),
  );
}

const WHICH_THEME = {
  en: 'Which theme? Say "light theme" or "dark theme".',
  zh: "想用哪个主题？对我说「浅色模式」或「深色模式」。",
};
const WHICH_LANGUAGE = {
  en: 'Which language? Say, for example, "Switch to Chinese".',
  zh: "想用哪种语言？例如对我说「切换到英文」。",
};

export const settingRules = [
  themeRule("light"),
  themeRule("dark"),
  ...Object.entries(LANGUAGE_NAMES).map(languageRule),
  rule(
    withHow(["(switch|change|toggle) (the |my )?(app )?themes?", `(切换|更?换|[修更]改|设置)个?(主题|皮肤)`]),
    (_, utterance) => cannotServe("settings.theme.set", WHICH_THEME, utterance),
  ),
  rule(
    withHow([
      `(switch|change|set) ${LANGUAGE.en}s?|language settings?`,
      `${SWITCH_ZH}个?${LANGUAGE.zh}|语言设置`,
    ]),
    (_, utterance) => cannotServe("settings.language.set", WHICH_LANGUAGE, utterance),
  ),
];
