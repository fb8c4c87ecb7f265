import { currentLanguage } from "../language/currentLanguage";

/**
 * What the user is taken to speak with My AI or another persona. Readers of other languages, and those of English on a device
 * that is in another, may answer in their own: the service finds out which it is.
 */
export function languageHeard() {
  const lang = currentLanguage();
  const isOwn = lang === "zh" || (lang === "en" && navigator.language.startsWith("en"));
  return isOwn ? lang : "any";
}
