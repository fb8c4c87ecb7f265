import { useEffect, useMemo } from "react";
import { observable } from "@/core/async/observable";
import { useObservable } from "@/core/async/useObservable";
import { readTextForm } from "@/core/chat/conventions";
import type { ChatMessage } from "@/core/chat/messages";
import { translateText } from "@/core/language/api";
import { useLanguage } from "@/core/language/LanguageProvider";

function createTranslator(target: string) {
  const translations = observable<ReadonlyMap<string, string>>(new Map());
  const asked = new Set<string>();

  async function translate({ id, content }: ChatMessage) {
    if (asked.has(id)) return;
    asked.add(id);
    // A translation would break the ids and addresses that the other forms carry.
    const form = readTextForm(content ?? "");
    if (form.form !== "plain" || !form.text.trim()) return;

    const { data } = await translateText(form.text.trim(), "auto", target);
    if (!data?.translated) asked.delete(id);
    else if (data.translated !== form.text)
      translations.set(new Map(translations.get()).set(id, data.translated));
  }

  return { translations, translate };
}

/** Other people's texts in the reader's language, by message id. A failed one is tried at the next change. */
export function useLiveTranslation(messages: ChatMessage[], me: string, enabled: boolean) {
  const target = useLanguage().lang === "zh" ? "zh" : "en";
  const { translations, translate } = useMemo(() => createTranslator(target), [target]);

  useEffect(() => {
    if (!enabled) return;
    // The newest first: they are the ones in view.
    for (const message of messages.toReversed()) {
      if (message.content_type === "text" && message.sender_id !== me) void translate(message);
    }
  }, [messages, me, enabled, translate]);

  const known = useObservable(translations);
  return enabled ? known : null;
}
