/*
 * Shows the running conversation with My AI as a scrolling list of bubbles above a composer.
 * Messages, the waiting state and the send function come from the `chat` prop, and the companion
 * supplies the user's name and takes the outcomes of cards. Typed text and text that a card sends
 * for the user go through the same `desktopComposerSend`, so both appear as messages and get an
 * answer.
 */
import { lazy } from "react";
import { toast } from "sonner";
import { ChatBubble } from "@/assistant/bubble/ChatBubble";
import { detectCompanionLanguage, myAIGreeting } from "@/assistant/companion/language";
import { useMyAICompanion } from "@/assistant/companion/MyAICompanionProvider";
import { OnDemand } from "@/core/shell/OnDemand";
import { ChatComposer } from "@/messaging/composer/ChatComposer";
import { ScrollingLog } from "@/ui/content/ScrollingLog";
import { Spinner } from "@/ui/frame/Spinner";
import { LONGEST_COMPANION_TURN } from "../../../../../supabase/functions/_shared/catalogues/textLimits";
import { texts } from "./texts";
import type { useHomeChat } from "./useHomeChat";

/** With its cards it is much code, which the shell must not wait for. */
const IntentResultBubble = lazy(async () => {
  // `lazy` needs a default export, and this module is read for a named one, so it is wrapped anew.
  const { IntentResultBubble } = await import("@/assistant/intents/IntentResultBubble");
  return { default: IntentResultBubble };
});

/** The home page once the user has written to My AI. Like the companion, it speaks the browser's language. */
export function FullScreenChatView({ chat }: { chat: ReturnType<typeof useHomeChat> }) {
  // Handed down and not fetched with `useHomeChat` again, because `started` and the count of
  // pending answers are state of each hook call. A second call would begin with no answer pending
  // and never show the spinner for messages sent through the first.
  const { messages, answering, desktopComposerSend } = chat;
  const { auth, addOutcome } = useMyAICompanion();
  // Indexes the texts directly, as in `texts.thinking[language]`, so it bypasses `useText` and the
  // shell's language setting.
  const language = detectCompanionLanguage();
  // An empty display name falls back to "friend" as well, because of `||`.
  const name = auth.displayName || texts.friend[language];

  // A message with an intent has empty text, and its card fills the bubble as a child. One spinner
  // stands for all pending answers: after two quick messages it stays until both are settled. The
  // composer's actions only show a notice that attachments are to come.
  return (
    <div className="flex h-full flex-col bg-aurora">
      <ScrollingLog label="My AI" revision={messages.length} className="flex-1">
        <div className="mx-auto flex w-full max-w-190 flex-col gap-4 px-6 py-8">
          <h1 className="mb-2 text-headline">{myAIGreeting(language, name)}</h1>
          {messages.map(({ id, from, text, intent }) => (
            <ChatBubble key={id} role={from === "user" ? "user" : "assistant"} content={text}>
              {intent && (
                <OnDemand>
                  <IntentResultBubble
                    result={intent}
                    onResult={(text) => addOutcome(id, text)}
                    onUserText={desktopComposerSend}
                  />
                </OnDemand>
              )}
            </ChatBubble>
          ))}
          {answering && (
            <div className="flex h-8 items-center gap-2 pl-2 text-muted text-sm">
              <Spinner size="sm" />
              {texts.thinking[language]}
            </div>
          )}
        </div>
      </ScrollingLog>
      <div className="mx-auto w-full max-w-190 px-4 pb-4">
        <ChatComposer
          longest={LONGEST_COMPANION_TURN}
          isCn={language === "zh"}
          placeholder={texts.askAnything[language]}
          onSend={desktopComposerSend}
          onAction={() => toast.info(texts.noAttachments[language])}
          className="rounded-4xl border-t-0 bg-surface shadow-card"
        />
      </div>
    </div>
  );
}
