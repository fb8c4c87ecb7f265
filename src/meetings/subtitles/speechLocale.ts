/** An interface language as the locale of a subtitle. "uk-UK" would leave it open whether Ukrainian or British is meant. */
export function speechLocale(lang: string) {
  const { language, region } = new Intl.Locale(lang || "en").maximize();
  return `${language}-${region}`;
}
