import { useLanguage } from "./LanguageProvider";
import { loadStoredStrings, useUiDictionary } from "./uiDictionary";

/** Looks keys up among the stored strings only: the caller's fallback stands in, never a machine's text. */
export function useUiTranslations() {
  const { lang } = useLanguage();
  const dictionary = useUiDictionary(lang, loadStoredStrings);
  return { lang, t: (key: string, fallback?: string) => dictionary?.get(key) || fallback || key };
}
