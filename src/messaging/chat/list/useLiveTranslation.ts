import { useEffect, useState, useSyncExternalStore } from "react";
import { useObservable } from "@/core/async/useObservable";
import { isBurnMessage, readTextForm } from "@/core/chat/conventions";
import type { ChatMessage } from "@/core/chat/messages";
import { createTranslations } from "@/core/language/keptTranslations";
import { useLanguage } from "@/core/language/LanguageProvider";
import type { ChatStore } from "../timeline/chatStore";
import { writtenText } from "../timeline/deviceCopy";

/** For so long, a text that was not translated is not asked for again, unless the network was away meanwhile. */
const REST_MS = 60_000;

/** Chinese often follows it without a space. */
const ADDRESS = /https?:\/\/[!-~]+/gi;

/**
 * A translation could break a link, and the ids and addresses that the other forms carry. Emoji and figures alone say the
 * same to everybody.
 */
const isTranslatable = ({ content_type, content }: ChatMessage) =>
  content_type === "text" &&
  /\p{L}/u.test(content?.replace(ADDRESS, "") ?? "") &&
  readTextForm(content ?? "").form === "plain";

const NOT_IN_CHINESE = /^(?!.*\p{Script=Han}).*\p{L}/su;

/** By the reader's script, a text that they could not even spell out. A Chinese one may well hold Latin letters. */
const UNREADABLE: Partial<Record<string, RegExp>> = {
  Latn: /[^\P{L}\p{Script=Latin}]/u,
  Hans: NOT_IN_CHINESE,
  Hant: NOT_IN_CHINESE,
};

function followEyes(onChange: () => void) {
  document.addEventListener("visibilitychange", onChange);
  return () => document.removeEventListener("visibilitychange", onChange);
}

/**
 * Gives another person's text in the reader's language, if that differs, and null while nothing else can be read.
 * A failed translation is tried again at a later change.
 */
export function useLiveTranslation(
  { translations: lasting, reads, membership: { user_id: me } }: ChatStore,
  messages: ChatMessage[],
  enabled: boolean,
): (message: ChatMessage) => string | null | undefined {
  const { lang: target } = useLanguage();
  const { script = "" } = new Intl.Locale(target).maximize();
  // What a burn message says must not outlive the screen.
  const [fleeting] = useState(() => createTranslations());
  const [failures] = useState(() => new Map<string, number>());
  const outages = useObservable(reads);
  useObservable(lasting);
  useObservable(fleeting);
  // A busy group may stand in a tab to which nobody ever returns, and each text is paid for.
  const isInView = useSyncExternalStore(followEyes, () => !document.hidden);
  const translationsFor = (message: ChatMessage) => (isBurnMessage(message) ? fleeting : lasting);

  // biome-ignore lint/correctness/useExhaustiveDependencies: asking again at every answer would repeat what fails
  useEffect(() => {
    if (!enabled || !isInView) return;
    // The newest first: they are the ones in view.
    for (const message of messages.toReversed()) {
      if (message.sender_id === me || !isTranslatable(message)) continue;
      const attempt = `${outages}:${target}:${message.id}`;
      if (Date.now() - (failures.get(attempt) ?? 0) < REST_MS) continue;
      void translationsFor(message)
        .ask(writtenText(message), "auto", target)
        .then((translated) => translated === null && failures.set(attempt, Date.now()));
    }
  }, [messages, enabled, isInView, target, outages]);

  return (message) => {
    if (!enabled || message.sender_id === me || !isTranslatable(message)) return;
    const written = writtenText(message);
    const translated = translationsFor(message).find(written, target);
    if (translated === null && UNREADABLE[script]?.test(written.text)) return null;
    return translated && translated !== written.text ? translated : undefined;
  };
}
