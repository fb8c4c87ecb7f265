/**
 * Holds the table of languages, the regions that group them and a lookup by code. Each key here is
 * one allowed value of a language's `region`, so an entry with a misspelt region does not compile;
 * the values name the region in English and Chinese. `languageOf` searches the table and falls
 * back to the same English object that stands first in it, so it gives an entry for any string.
 */
export const LANGUAGE_REGIONS = {
  asia: { en: "Asia", zh: "亚洲" },
  europe: { en: "Europe", zh: "欧洲" },
  mideast_africa: { en: "Middle East & Africa", zh: "中东 / 非洲" },
  americas_other: { en: "Americas & Other", zh: "美洲 / 其他" },
};

/**
 * All fields but `isMain` are required, so an entry without a flag, a region or either name does
 * not compile. Nothing checks that `code` is unique: of two entries with the same code,
 * `languageOf` gives the first.
 */
export interface Language {
  /**
   * Compared letter for letter, so case and region count: "zh-TW" has its own entry, while "zh-tw"
   * and "pt-BR" match none and give English.
   */
  code: string;
  /**
   * Does not identify a language: Spanish, Catalan and Basque share one, and so do Hausa, Yoruba
   * and Igbo.
   */
  flag: string;
  name: string;
  /**
   * Written as its own speakers write it, so they can recognise it whatever language the interface
   * is in. It may equal `name`, as for Afrikaans.
   */
  nativeName: string;
  /**
   * Each language falls in a single group. The grouping is loose: `americas_other` also takes
   * Welsh, Irish, Basque and Esperanto, so it does not tell where a language is spoken.
   */
  region: keyof typeof LANGUAGE_REGIONS;
  /**
   * Set on the first six entries and left out of the others, so undefined has to be read as false.
   */
  isMain?: boolean;
}

/**
 * Has a name of its own because it is used twice, as the first entry and as the fallback. An
 * unknown code therefore gives the very object that "en" gives.
 */
const ENGLISH: Language = {
  code: "en",
  flag: "🌐",
  name: "English",
  nativeName: "English",
  region: "europe",
  isMain: true,
};

/**
 * The main languages come first, then the others region by region. An entry here does not make a
 * device start in that language: one set to "lt" starts in English until Lithuanian is picked,
 * since `detectSupportedLanguage` has its own, shorter set. A tag added to that set needs an entry
 * here too, or `languageOf` would describe the language as English.
 */
export const SUPPORTED_LANGUAGES: readonly Language[] = [
  ENGLISH,
  {
    code: "zh",
    flag: "🇨🇳",
    name: "Chinese (Simplified)",
    nativeName: "中文（简体）",
    region: "asia",
    isMain: true,
  },
  {
    code: "zh-TW",
    flag: "🇹🇼",
    name: "Chinese (Traditional)",
    nativeName: "中文（繁體）",
    region: "asia",
    isMain: true,
  },
  { code: "es", flag: "🇪🇸", name: "Spanish", nativeName: "Español", region: "europe", isMain: true },
  { code: "ar", flag: "🇸🇦", name: "Arabic", nativeName: "العربية", region: "mideast_africa", isMain: true },
  { code: "hi", flag: "🇮🇳", name: "Hindi", nativeName: "हिन्दी", region: "asia", isMain: true },
  { code: "ja", flag: "🇯🇵", name: "Japanese", nativeName: "日本語", region: "asia" },
  { code: "ko", flag: "🇰🇷", name: "Korean", nativeName: "한국어", region: "asia" },
  { code: "th", flag: "🇹🇭", name: "Thai", nativeName: "ไทย", region: "asia" },
  { code: "vi", flag: "🇻🇳", name: "Vietnamese", nativeName: "Tiếng Việt", region: "asia" },
  { code: "id", flag: "🇮🇩", name: "Indonesian", nativeName: "Bahasa Indonesia", region: "asia" },
  { code: "ms", flag: "🇲🇾", name: "Malay", nativeName: "Bahasa Melayu", region: "asia" },
  { code: "bn", flag: "🇧🇩", name: "Bengali", nativeName: "বাংলা", region: "asia" },
  { code: "ur", flag: "🇵🇰", name: "Urdu", nativeName: "اردو", region: "asia" },
  { code: "fa", flag: "🇮🇷", name: "Persian", nativeName: "فارسی", region: "asia" },
  { code: "tl", flag: "🇵🇭", name: "Filipino", nativeName: "Filipino", region: "asia" },
  { code: "my", flag: "🇲🇲", name: "Burmese", nativeName: "မြန်မာ", region: "asia" },
  { code: "km", flag: "🇰🇭", name: "Khmer", nativeName: "ខ្មែរ", region: "asia" },
  { code: "lo", flag: "🇱🇦", name: "Lao", nativeName: "ລາວ", region: "asia" },
  { code: "si", flag: "🇱🇰", name: "Sinhala", nativeName: "සිංහල", region: "asia" },
  { code: "ne", flag: "🇳🇵", name: "Nepali", nativeName: "नेपाली", region: "asia" },
  { code: "mn", flag: "🇲🇳", name: "Mongolian", nativeName: "Монгол", region: "asia" },
  { code: "ka", flag: "🇬🇪", name: "Georgian", nativeName: "ქართული", region: "asia" },
  { code: "fr", flag: "🇫🇷", name: "French", nativeName: "Français", region: "europe" },
  { code: "de", flag: "🇩🇪", name: "German", nativeName: "Deutsch", region: "europe" },
  { code: "pt", flag: "🇧🇷", name: "Portuguese", nativeName: "Português", region: "europe" },
  { code: "it", flag: "🇮🇹", name: "Italian", nativeName: "Italiano", region: "europe" },
  { code: "ru", flag: "🇷🇺", name: "Russian", nativeName: "Русский", region: "europe" },
  { code: "pl", flag: "🇵🇱", name: "Polish", nativeName: "Polski", region: "europe" },
  { code: "nl", flag: "🇳🇱", name: "Dutch", nativeName: "Nederlands", region: "europe" },
  { code: "sv", flag: "🇸🇪", name: "Swedish", nativeName: "Svenska", region: "europe" },
  { code: "no", flag: "🇳🇴", name: "Norwegian", nativeName: "Norsk", region: "europe" },
  { code: "da", flag: "🇩🇰", name: "Danish", nativeName: "Dansk", region: "europe" },
  { code: "fi", flag: "🇫🇮", name: "Finnish", nativeName: "Suomi", region: "europe" },
  { code: "cs", flag: "🇨🇿", name: "Czech", nativeName: "Čeština", region: "europe" },
  { code: "sk", flag: "🇸🇰", name: "Slovak", nativeName: "Slovenčina", region: "europe" },
  { code: "hu", flag: "🇭🇺", name: "Hungarian", nativeName: "Magyar", region: "europe" },
  { code: "ro", flag: "🇷🇴", name: "Romanian", nativeName: "Română", region: "europe" },
  { code: "bg", flag: "🇧🇬", name: "Bulgarian", nativeName: "Български", region: "europe" },
  { code: "hr", flag: "🇭🇷", name: "Croatian", nativeName: "Hrvatski", region: "europe" },
  { code: "sr", flag: "🇷🇸", name: "Serbian", nativeName: "Српски", region: "europe" },
  { code: "uk", flag: "🇺🇦", name: "Ukrainian", nativeName: "Українська", region: "europe" },
  { code: "el", flag: "🇬🇷", name: "Greek", nativeName: "Ελληνικά", region: "europe" },
  { code: "tr", flag: "🇹🇷", name: "Turkish", nativeName: "Türkçe", region: "europe" },
  { code: "he", flag: "🇮🇱", name: "Hebrew", nativeName: "עברית", region: "europe" },
  { code: "lt", flag: "🇱🇹", name: "Lithuanian", nativeName: "Lietuvių", region: "europe" },
  { code: "lv", flag: "🇱🇻", name: "Latvian", nativeName: "Latviešu", region: "europe" },
  { code: "et", flag: "🇪🇪", name: "Estonian", nativeName: "Eesti", region: "europe" },
  { code: "is", flag: "🇮🇸", name: "Icelandic", nativeName: "Íslenska", region: "europe" },
  { code: "ca", flag: "🇪🇸", name: "Catalan", nativeName: "Català", region: "europe" },
  { code: "sw", flag: "🇰🇪", name: "Swahili", nativeName: "Kiswahili", region: "mideast_africa" },
  { code: "am", flag: "🇪🇹", name: "Amharic", nativeName: "አማርኛ", region: "mideast_africa" },
  { code: "so", flag: "🇸🇴", name: "Somali", nativeName: "Soomaali", region: "mideast_africa" },
  { code: "af", flag: "🇿🇦", name: "Afrikaans", nativeName: "Afrikaans", region: "mideast_africa" },
  { code: "zu", flag: "🇿🇦", name: "Zulu", nativeName: "isiZulu", region: "mideast_africa" },
  { code: "ha", flag: "🇳🇬", name: "Hausa", nativeName: "Hausa", region: "mideast_africa" },
  { code: "yo", flag: "🇳🇬", name: "Yoruba", nativeName: "Yorùbá", region: "mideast_africa" },
  { code: "ig", flag: "🇳🇬", name: "Igbo", nativeName: "Igbo", region: "mideast_africa" },
  { code: "ht", flag: "🇭🇹", name: "Haitian Creole", nativeName: "Kreyòl Ayisyen", region: "americas_other" },
  { code: "haw", flag: "🌺", name: "Hawaiian", nativeName: "ʻŌlelo Hawaiʻi", region: "americas_other" },
  { code: "cy", flag: "🏴󠁧󠁢󠁷󠁬󠁳󠁿", name: "Welsh", nativeName: "Cymraeg", region: "americas_other" },
  { code: "ga", flag: "🇮🇪", name: "Irish", nativeName: "Gaeilge", region: "americas_other" },
  { code: "eu", flag: "🇪🇸", name: "Basque", nativeName: "Euskara", region: "americas_other" },
  { code: "eo", flag: "🌐", name: "Esperanto", nativeName: "Esperanto", region: "americas_other" },
];

/** The list's entry for a code, or English for a code that it lacks. */
export function languageOf(code: string): Language {
  // Expects the interface code, not the result of `storageCode`: "zh" finds Simplified Chinese,
  // but "zh-CN" is not in the list and would give English.
  return SUPPORTED_LANGUAGES.find((language) => language.code === code) ?? ENGLISH;
}
