import { Trash2 } from "lucide-react";
import { Fragment, useEffect, useEffectEvent, useState } from "react";
import { toast } from "sonner";
import { useObservable } from "@/core/async/useObservable";
import { Button } from "@/ui/actions/Button";
import { Chip } from "@/ui/actions/Chip";
import { ScrollingLog } from "@/ui/content/ScrollingLog";
import { Spinner } from "@/ui/frame/Spinner";
import { confirm } from "@/ui/overlays/confirm";
import { LONGEST_COMPANION_TURN } from "../../../supabase/functions/_shared/catalogues/textLimits";
import { ChatBubble } from "../bubble/ChatBubble";
import { AskBox } from "../companion/AskBox";
import { GUEST_TURN_LIMIT } from "../companion/guestCounter";
import type { CompanionLanguage } from "../companion/language";
import { useMyAICompanion } from "../companion/MyAICompanionProvider";
import { GuestOpening } from "./GuestOpening";
import { createGuestChat } from "./guestChat";
import { companionSoftGate } from "./softGate";
import { texts } from "./texts";

const WARN_FROM_TURNS_LEFT = 3;

interface MyAICompanionGuestProps {
  lang: CompanionLanguage;
  refCode?: string;
  inviterName?: string;
  onSwitchToLogin?: () => void;
}

export function MyAICompanionGuest({ lang, refCode, inviterName, onSwitchToLogin }: MyAICompanionGuestProps) {
  const { triggerGate, queuedGuestMessage, clearGuestMessage } = useMyAICompanion();
  const [chat] = useState(() => createGuestChat(triggerGate));
  const { turns, isSending, count } = useObservable(chat);
  const [draft, setDraft] = useState("");
  const turnsLeft = GUEST_TURN_LIMIT - count;
  const started = turns.length > 0;

  async function send(text: string) {
    if (await chat.send(text, lang)) return;
    toast.error(texts.networkHiccup[lang]);
    setDraft((typed) => (typed ? `${text} ${typed}` : text));
  }

  async function clear() {
    const question = { title: texts.clearQuestion[lang], confirmLabel: texts.clear[lang], danger: true };
    if (!(await confirm(question)) || chat.get().isSending) return;
    if (await chat.clear()) toast.success(texts.cleared[lang]);
    else toast.error(texts.clearFailed[lang]);
  }

  useEffect(() => void chat.open(), [chat]);

  const sendQueued = useEffectEvent((text: string) => {
    clearGuestMessage();
    void send(text);
  });
  useEffect(() => {
    if (queuedGuestMessage && !isSending) sendQueued(queuedGuestMessage.text);
  }, [queuedGuestMessage, isSending]);

  return (
    <div className="flex min-h-0 grow flex-col">
      {(started || onSwitchToLogin) && (
        <div className="flex shrink-0 items-center justify-end gap-3 border-b px-2 py-0.5">
          {started && (
            <Button
              variant="ghost"
              size="sm"
              icon={Trash2}
              aria-label={texts.clearChat[lang]}
              title={texts.clearChat[lang]}
              disabled={isSending}
              onClick={clear}
            >
              {texts.clear[lang]}
            </Button>
          )}
          {onSwitchToLogin && (
            <Button variant="link" size="sm" className="mr-2" onClick={onSwitchToLogin}>
              {texts.toLogin[lang]}
            </Button>
          )}
        </div>
      )}

      <ScrollingLog
        label="My AI"
        revision={`${turns.length}:${isSending}`}
        className="gap-2.5 px-4 pt-4 pb-4"
      >
        <GuestOpening lang={lang} refCode={refCode} inviterName={inviterName} />
        {!started && (
          <div className="mt-2 ml-10 flex flex-col items-start gap-2">
            {texts.suggestions.map(({ emoji, [lang]: label }) => (
              <Chip key={emoji} disabled={isSending} onClick={() => send(label)}>
                <span aria-hidden>{emoji}</span>
                {label}
              </Chip>
            ))}
          </div>
        )}
        {turns.map(({ id, role, content, softGate }) => (
          <Fragment key={id}>
            <ChatBubble compact role={role} content={content} />
            {softGate && (
              <div className="ml-10 flex flex-wrap gap-2">
                <Button size="sm" onClick={triggerGate}>
                  {companionSoftGate(softGate, lang).primary}
                </Button>
                <Button size="sm" variant="outline" onClick={() => chat.declineGate(softGate, lang)}>
                  {companionSoftGate(softGate, lang).secondary}
                </Button>
              </div>
            )}
          </Fragment>
        ))}
        {isSending && (
          <div className="ml-10 flex h-8 items-center gap-2 text-muted text-sm">
            <Spinner size="sm" />
            {texts.thinking[lang]}
          </div>
        )}
      </ScrollingLog>

      {started && turnsLeft > 0 && turnsLeft <= WARN_FROM_TURNS_LEFT && (
        <p className="px-4 py-2 text-center text-subtle text-xs">{texts.remaining(turnsLeft)[lang]}</p>
      )}
      <AskBox
        value={draft}
        onValueChange={setDraft}
        placeholder={texts.placeholder[lang]}
        longest={LONGEST_COMPANION_TURN}
        busy={isSending}
        onSend={() => {
          setDraft("");
          void send(draft.trim());
        }}
        className="mx-4 mb-4"
      />
    </div>
  );
}
