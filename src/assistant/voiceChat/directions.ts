const CHINESE = {
  code: "zh",
  locale: "zh-CN",
  tag: { en: "ZH", zh: "中文" },
  entryTag: { en: "ZH", zh: "中文" },
};
const ENGLISH = {
  code: "en",
  locale: "en-US",
  tag: { en: "EN", zh: "英文" },
  entryTag: { en: "EN", zh: "EN" },
};

export type SpokenLanguage = typeof CHINESE;

export interface Direction {
  source: SpokenLanguage;
  target: SpokenLanguage;
}

const TRANSLATE_DIRECTIONS = [
  { source: CHINESE, target: ENGLISH },
  { source: ENGLISH, target: CHINESE },
] as const;

/** The user is taken to speak the browser's language. */
export const firstDirection = (): Direction =>
  TRANSLATE_DIRECTIONS[navigator.language.startsWith("zh") ? 0 : 1];

export const swapped = ({ source, target }: Direction): Direction => ({ source: target, target: source });
