import {
  createContext,
  type ReactNode,
  use,
  useEffect,
  useLayoutEffect,
  useMemo,
  useSyncExternalStore,
} from "react";
import { onAppEvent } from "@/platform/appEvents";
import { KitTextsContext } from "@/ui/KitTextsContext";
import { useObservable } from "../async/useObservable";
import { watchSession } from "../auth/session";
import {
  currentLanguage,
  setLang,
  switchLanguage,
  syncProfileLanguage,
  watchLanguage,
} from "./currentLanguage";
import { translateKitTexts } from "./kitTexts";
import { storageCode } from "./languageCodes";
import { runtimeTranslation, translationRevision } from "./runtimeTranslation";
import { pickText } from "./text";
import { uiString, useUiDictionary } from "./uiDictionary";

interface LanguageContextValue {
  lang: string;
  /** Switches at once, stores the choice in the profile of a signed-in user, and tells whether that worked. */
  setLang: (code: string) => Promise<boolean>;
  /** The UI string of a key such as "nav.home". */
  t: (key: string) => string;
  /** An English text in the interface language; it shows in English until its translation arrives. */
  tx: (text: string, options?: { zh?: string }) => string;
  isTranslating: boolean;
}

const LanguageContext = createContext<LanguageContextValue | null>(null);

export function LanguageProvider({ children }: { children: ReactNode }) {
  const lang = useSyncExternalStore(watchLanguage, currentLanguage);
  const revision = useObservable(translationRevision);
  const dictionary = useUiDictionary(lang);

  useEffect(
    () =>
      watchSession((session) => {
        if (session) setTimeout(() => syncProfileLanguage(session.user.id));
      }),
    [],
  );

  useEffect(() => onAppEvent("zumi:lang-change", (detail) => switchLanguage(detail.lang)), []);

  // Before the paint, because the fonts follow it.
  useLayoutEffect(() => {
    document.documentElement.lang = storageCode(lang);
  }, [lang]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new value is what redraws the screens when a translation arrives
  const value = useMemo<LanguageContextValue>(
    () => ({
      lang,
      setLang,
      t: (key) => uiString(lang, dictionary, key),
      tx: (en, { zh } = {}) =>
        en && zh ? pickText({ en, zh }, "translated", lang) : runtimeTranslation(lang, en),
      isTranslating: dictionary === null,
    }),
    [lang, dictionary, revision],
  );

  const kitTexts = useMemo(() => translateKitTexts(value.tx), [value]);

  return (
    <LanguageContext value={value}>
      <KitTextsContext value={kitTexts}>{children}</KitTextsContext>
    </LanguageContext>
  );
}

export function useLanguage(): LanguageContextValue {
  const value = use(LanguageContext);
  if (!value) throw new Error("useLanguage must be used within LanguageProvider");
  return value;
}
