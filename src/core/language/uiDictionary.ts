/*
 * Turns the keys of interface strings into text. `useUiDictionary` loads a language's stored
 * strings and keeps them in a cache that all components share; `uiString` then tries the Chinese
 * navigation labels, the stored string, the English one and at last the key itself. An empty
 * dictionary means that nothing was found, which allows machine translation, while null means
 * still loading and gives plain English.
 */
import { useEffect, useState } from "react";
import { settings } from "../settings";
import { readUiStrings } from "./api";
import { ENGLISH_STRINGS } from "./englishStrings";
import { storageCode } from "./languageCodes";
import { runtimeTranslation } from "./runtimeTranslation";
import { readsChinese } from "./text";

type UiDictionary = ReadonlyMap<string, string>;

const NO_STRINGS: UiDictionary = new Map();

const NAV_LABELS_ZH: Record<string, string> = {
  "nav.profile": "我",
  "nav.home": "首页",
  "nav.messages": "消息",
  "nav.apps": "应用",
  "nav.myai": "My AI",
  "nav.settings": "设置",
  "nav.arena": "竞技场",
  "nav.meeting": "会议",
  "nav.livestream": "直播",
  "nav.classroom": "课堂",
};

const uiTranslationCache = new Map<string, UiDictionary>();

/** The strings stored for a language. Finding none is not remembered. */
async function loadStoredStrings(lang: string): Promise<UiDictionary> {
  const code = storageCode(lang);
  const cached = uiTranslationCache.get(code);
  if (cached) return cached;

  const { data } = await readUiStrings(code);
  if (!data?.length) return NO_STRINGS;
  const dictionary = new Map(data.map((row) => [row.key, row.value.replace("{code}", settings.kycTestCode)]));
  uiTranslationCache.set(code, dictionary);
  return dictionary;
}

/** The dictionary of `lang`, or null while it loads; never that of an earlier language. */
export function useUiDictionary(lang: string) {
  const [loaded, setLoaded] = useState({ lang: "en", dictionary: NO_STRINGS });

  useEffect(() => {
    if (lang === "en") return;
    // Replies may come out of order. After a switch from "fr" to "de", a late "fr" would replace
    // the loaded "de", and the hook would then stay at null.
    let wanted = true;
    loadStoredStrings(lang)
      .catch((error) => {
        console.error("[core/language] a translation failed:", error);
        return NO_STRINGS;
      })
      .then((dictionary) => {
        if (wanted) setLoaded({ lang, dictionary });
      });
    return () => {
      wanted = false;
    };
  }, [lang]);

  if (lang === "en") return NO_STRINGS;
  return loaded.lang === lang ? loaded.dictionary : null;
}

/** A language without stored strings has each one machine-translated when it is first shown. */
export function uiString(lang: string, dictionary: UiDictionary | null, key: string): string {
  // These labels win over stored strings and show even while the dictionary loads.
  const navLabel = readsChinese("zhAndTw", lang) ? NAV_LABELS_ZH[key] : undefined;
  const stored = navLabel ?? dictionary?.get(key);
  const english = ENGLISH_STRINGS[key];
  if (stored || !english) return stored || key;
  // If a dictionary has other strings but lacks this key, the text stays English.
  return dictionary?.size === 0 ? runtimeTranslation(lang, english) : english;
}
