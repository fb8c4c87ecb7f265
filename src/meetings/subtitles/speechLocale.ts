const LOCALES: Partial<Record<string, string>> = {
  "": "en-US",
  en: "en-US",
  zh: "zh-CN",
  ja: "ja-JP",
  ko: "ko-KR",
};

/** An interface language as the locale of a subtitle. */
export const speechLocale = (lang: string) =>
  LOCALES[lang] ?? (lang.includes("-") ? lang : `${lang}-${lang.toUpperCase()}`);
