/*
 * Fits the general chat composer to the shell, with the companion's length limit and a translated
 * placeholder. Both the welcome page and the bar below other pages use it.
 */
import { useLanguage } from "@/core/language/LanguageProvider";
import { readsChinese } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { ChatComposer } from "@/messaging/composer/ChatComposer";
import { LONGEST_COMPANION_TURN } from "../../../../../supabase/functions/_shared/catalogues/textLimits";
import { textRule, texts } from "./texts";

/** The shell's own composer. It draws no frame, and leaves that to its place. */
export function MyAIComposer({ onSend }: { onSend: (text: string) => void }) {
  const t = useText(textRule);
  // Passed to `readsChinese` so that the composer's own wording follows the same language as the
  // placeholder.
  const { lang } = useLanguage();
  return (
    <ChatComposer
      longest={LONGEST_COMPANION_TURN}
      isCn={readsChinese(textRule, lang)}
      placeholder={t(texts.messageMyAI)}
      onSend={onSend}
      className="border-t-0 bg-transparent"
    />
  );
}
