import { useLanguage } from "./LanguageProvider";
import { useUiDictionary } from "./uiDictionary";

/** Looks keys up among the stored strings only: the caller's fallback stands in, never a machine's text. */
export function useUiTranslations() {
  const { lang } = useLanguage();
  const dictionary = useUiDictionary(lang);
  return { lang, t: (key: string, fallback?: string) => dictionary?.get(key) || fallback || key };
}
