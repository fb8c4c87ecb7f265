import { useLanguage } from "../language/LanguageProvider";
import { langCodeOf, readsChinese, type TextRule } from "../language/text";
import { DATE_LOCALE, type DateForm, formatDate, type Instant } from "./dates";

/** Writes dates in the language of the words around them: give it the rule of the screen's `useText`. */
export function useFormatDate(rule?: TextRule): (instant: Instant, form: DateForm) => string {
  const { lang } = useLanguage();
  const locale = DATE_LOCALE[langCodeOf(readsChinese(rule, lang))];
  return (instant, form) => formatDate(instant, form, locale);
}
