import { operation } from "../intents.ts";
import { rule } from "../rule.ts";

const SWITCH_ZH = "(切换|换|改|调|设置?|变)(到|成|为|回)?";

const THEME_NAMES = {
  light: { en: "light|day|white|bright", zh: "浅色|白昼|白天|日间|白色|亮色|明亮" },
  dark: { en: "dark|night|black", zh: "深色|黑夜|夜间|暗黑|黑暗|黑色|暗色" },
};

function themeRule(mode: keyof typeof THEME_NAMES) {
  const { en, zh } = THEME_NAMES[mode];
  const other = THEME_NAMES[mode === "light" ? "dark" : "light"];
  return rule(
    [
      `((switch|change|go)( back)?( to)? |use |turn on |enable |set )?(the |a )?(${en}) (mode|theme)`,
      `(switch|change|set) (the |my )?(theme|mode|appearance) to (${en})`,
      `(switch|change)( back)? to (${en})`,
      `make (the app|the theme|the screen) (${en})`,
      `(${SWITCH_ZH}|打开|开启|使用|用)?(${zh})(模式|主题)`,
      `${SWITCH_ZH}(主题|模式)(到|成|为)(${zh})(模式)?`,
      `(turn off|disable) (the )?(${other.en}) (mode|theme)|(关闭|关掉|退出)(${other.zh})(模式|主题)`,
      `把?(主题|界面|背景|模式)${SWITCH_ZH}(${zh})(模式|主题)?`,
    ],
    () => operation("inline_complete", "settings.theme.set", "切换主题", { mode }),
  );
}

const LANGUAGE_NAMES = {
  zh: "(simplified )?chinese|mandarin|(简体)?中文|汉语",
  en: "english|英[文语]",
  ja: "japanese|日[文语]",
  ko: "korean|韩[文语]",
  es: "spanish|西班牙[文语]",
  fr: "french|法[文语]",
  de: "german|德[文语]",
  pt: "portuguese|葡萄牙[文语]",
  ru: "russian|俄[文语]",
  ar: "arabic|阿拉伯[文语]",
  hi: "hindi|印地[文语]",
  it: "italian|意大利[文语]",
  th: "thai|泰[文语]",
  vi: "vietnamese|越南[文语]",
};

// "改成英文" and "in English" are left out: after an answer, they ask for its translation.
function languageRule([lang, names]: [string, string]) {
  return rule(
    [
      `switch( back)? to ?(${names})`,
      `(switch|change|set) (the |my )?((app|interface)( language)?|language) to ?(${names})`,
      `切换?(到|成|为|回)?(${names})(界面|版)?`,
      `把?(界面语言|语言|界面)${SWITCH_ZH}(${names})`,
      `(${SWITCH_ZH}|使用)(${names})界面`,
      `${SWITCH_ZH}语言(到|成|为)(${names})`,
    ],
    () => operation("inline_complete", "settings.language.set", "切换语言", { lang }),
  );
}

export const settingRules = [
  themeRule("light"),
  themeRule("dark"),
  ...Object.entries(LANGUAGE_NAMES).map(languageRule),
];
