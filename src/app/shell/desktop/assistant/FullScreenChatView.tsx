import { useState } from "react";
import { toast } from "sonner";
import { ChatBubble } from "@/assistant/bubble/ChatBubble";
import { detectCompanionLanguage, myAIGreeting } from "@/assistant/companion/language";
import { useMyAICompanion } from "@/assistant/companion/MyAICompanionProvider";
import { ChatComposer } from "@/messaging/composer/ChatComposer";
import { ScrollingLog } from "@/ui/content/ScrollingLog";
import { Spinner } from "@/ui/frame/Spinner";
import { LONGEST_COMPANION_TURN } from "../../../../../supabase/functions/_shared/catalogues/textLimits";
import { askForReply } from "./api";
import { texts } from "./texts";
import type { useCompanionThread } from "./useCompanionThread";

const ROLES = { user: "user", ai: "assistant" } as const;

interface FullScreenChatViewProps {
  thread: ReturnType<typeof useCompanionThread>;
  /** A text from one of the shell's composers still waits for its answer. */
  answering: boolean;
}

/** The home page once the user has written to My AI. Like the companion, it speaks the browser's language. */
export function FullScreenChatView({ thread: { messages, say }, answering }: FullScreenChatViewProps) {
  const language = detectCompanionLanguage();
  const name = useMyAICompanion().auth.displayName || texts.friend[language];
  const [sending, setSending] = useState(false);

  async function send(message: string) {
    if (sending) return;
    setSending(true);
    const history = messages.map(({ from, text }) => ({ role: ROLES[from], content: text }));
    say("user", message);
    const { data, error } = await askForReply("chat-completion", { message, history, language });
    setSending(false);
    if (!error) return say("ai", data.response || texts.tellMore[language]);
    console.error("[app/shell] chat-completion failed:", error);
    toast.error(texts.networkHiccup[language]);
  }

  return (
    <div className="flex h-full flex-col bg-aurora">
      <ScrollingLog label="My AI" revision={messages.length} className="flex-1">
        <div className="mx-auto flex w-full max-w-190 flex-col gap-4 px-6 py-8">
          <h1 className="mb-2 text-headline">{myAIGreeting(language, name)}</h1>
          {messages.map(({ id, from, text }) => (
            <ChatBubble key={id} role={ROLES[from]} content={text} />
          ))}
          {(sending || answering) && (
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
          onSend={send}
          onAction={() => toast.info(texts.noAttachments[language])}
          className="rounded-4xl border-t-0 bg-surface shadow-card"
        />
      </div>
    </div>
  );
}
