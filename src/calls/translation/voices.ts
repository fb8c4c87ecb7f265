const CALL_SPEECH_LOCALES: Record<string, string> = {
  zh: "zh-CN",
  "zh-CN": "zh-CN",
  "zh-TW": "zh-TW",
  en: "en-US",
  ja: "ja-JP",
  ko: "ko-KR",
  fr: "fr-FR",
  de: "de-DE",
  es: "es-ES",
  pt: "pt-BR",
  ar: "ar-SA",
  hi: "hi-IN",
  th: "th-TH",
  vi: "vi-VN",
  id: "id-ID",
  uk: "uk-UA",
  ms: "ms-MY",
  tr: "tr-TR",
  ru: "ru-RU",
  it: "it-IT",
  nl: "nl-NL",
  pl: "pl-PL",
  sv: "sv-SE",
  he: "he-IL",
};

/** The locale in which a speaker of the language is recognised. A language without one must not be taken for English. */
export const speechLocaleOf = (language: string) => CALL_SPEECH_LOCALES[language] ?? language;

const STOCK_TTS_VOICES = {
  male: { zh: "onwK4e9ZLuTAKqWW03F9", ja: "pqHfZKP75CvOlQylNhV4", other: "pNInz6obpgDQGcFmaJgB" },
  female: { zh: "XB0fDUnXU5powFXDhCwa", ja: "pFZP5JQG7iQjIQuC4Bku", other: "EXAVITQu4vr4xnSDxMaL" },
};

/** The voice that stands for a speaker of that gender to a listener of that language. */
export function stockVoice(gender: string, language: string): string {
  const voices = STOCK_TTS_VOICES[gender === "female" ? "female" : "male"];
  if (language === "zh" || language === "zh-CN") return voices.zh;
  return language === "ja" || language === "ja-JP" ? voices.ja : voices.other;
}
