/** Where translation rows name a language differently from the interface. */
const TRANSLATION_LANGUAGE_CODES: Record<string, string> = { zh: "zh-CN" };

/** The code under which a language's translations are stored; also its tag for `<html lang>`. */
export function storageCode(lang: string): string {
  return TRANSLATION_LANGUAGE_CODES[lang] ?? lang;
}

/** The languages that the app starts in unasked; the others have to be picked. */
const DEVICE_LANGUAGE_TAGS = new Set(
  `zh ja ko en fr de es pt it ru ar hi th vi id ms tr nl pl sv da fi no cs sk hu ro bg hr sr uk el he fa
   bn ur tl my km ne si mn ka am sw af zu ha yo ig`.split(/\s+/),
);

/** The device's language without its region, so every Chinese device starts in "zh". */
export function detectSupportedLanguage(): string {
  const [base = ""] = (navigator.language || navigator.languages?.[0] || "en").split("-");
  return DEVICE_LANGUAGE_TAGS.has(base) ? base : "en";
}
