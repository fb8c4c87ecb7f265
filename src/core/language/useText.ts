import { useCallback } from "react";
import { useLanguage } from "./LanguageProvider";
import { pickText, type Text, type TextRule } from "./text";

/** `const t = useText()`, then `t(texts.verify)`. */
export function useText(rule?: TextRule): (text: Text) => string {
  const { lang, tx } = useLanguage();
  // `tx` is renewed with every translation that arrives; only a picker that translates follows it.
  const translate = rule === "translated" ? tx : null;
  return useCallback(
    (text) => (translate ? translate(text.en, { zh: text.zh }) : pickText(text, rule, lang)),
    [rule, lang, translate],
  );
}
