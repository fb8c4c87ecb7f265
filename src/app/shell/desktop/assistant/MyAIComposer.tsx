import { useLanguage } from "@/core/language/LanguageProvider";
import { readsChinese } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { ChatComposer } from "@/messaging/composer/ChatComposer";
import { texts } from "./texts";

/** The shell's own composer. It draws no frame, and leaves that to its place. */
export function MyAIComposer({ onSend }: { onSend: (text: string) => void }) {
  const t = useText("zhAndTw");
  const { lang } = useLanguage();
  return (
    <ChatComposer
      isCn={readsChinese("zhAndTw", lang)}
      placeholder={t(texts.messageMyAI)}
      onSend={onSend}
      className="border-t-0 bg-transparent"
    />
  );
}
