import { clsx } from "clsx";
import { ArrowLeftRight, Mic, MicOff, PhoneOff, TriangleAlert } from "lucide-react";
import { useEffect, useState } from "react";
import { useElapsedSeconds } from "@/core/async/useElapsedSeconds";
import { useObservable } from "@/core/async/useObservable";
import { CallControl } from "@/core/callScreen/CallControl";
import { CallFrame, CallTitle } from "@/core/callScreen/CallFrame";
import { formatMmSs } from "@/core/format/durations";
import { useText } from "@/core/language/useText";
import { useConversation } from "@/core/onAir/useConversation";
import { Button } from "@/ui/actions/Button";
import { Alert, AlertDescription } from "@/ui/content/Alert";
import type { VoicePartner } from "./api";
import { AssistantStage, TranslationStage } from "./Stage";
import { Transcript } from "./Transcript";
import { callTitle, statusLine, texts } from "./texts";
import { VoiceChat, type VoiceChatOptions, type VoiceStatus } from "./VoiceChat";

const STATUS_COLOURS: Partial<Record<VoiceStatus, string>> = {
  listening: "text-success",
  speaking: "text-success",
  translating: "text-warning",
};

interface AIVoiceOverlayProps extends Partial<Omit<VoicePartner, "contestantName">>, VoiceChatOptions {
  onClose: () => void;
  avatarName?: string;
  avatarEmoji?: string;
}

/** A full-screen voice conversation. Who answers is settled when it opens. */
export function AIVoiceOverlay({
  onClose,
  onUserTurn,
  waits,
  avatarName = "AI Translator",
  avatarEmoji = "🌐",
  mode = "translate",
  voiceId,
  contestantPersonality,
  contestantCountry,
}: AIVoiceOverlayProps) {
  const t = useText();
  const [chat] = useState(() => {
    const contestant = { contestantName: avatarName, contestantPersonality, contestantCountry };
    return new VoiceChat({ mode, voiceId, ...(mode === "contestant" && contestant) }, { waits, onUserTurn });
  });
  useEffect(() => {
    chat.open();
    return () => chat.close();
  }, [chat]);

  const view = useObservable(chat.view);
  const { status, muted, micError } = view;
  const elapsed = useElapsedSeconds(view.startedAt);
  const { emoji, label } = statusLine(mode, view);
  const modeColour = mode === "contestant" ? "text-info" : "text-success";

  function end() {
    chat.close();
    onClose();
  }
  useConversation(status !== "waiting", end);

  return (
    <CallFrame className="z-call gap-4 pt-safe-8 pb-safe-4" onEscape={end}>
      <div className="flex flex-col items-center gap-1">
        <CallTitle className="flex items-center gap-2 text-title">
          <span
            className={clsx(
              "size-2 shrink-0 animate-pulse rounded-full bg-current",
              STATUS_COLOURS[status] ?? modeColour,
            )}
          />
          {t(callTitle(mode, avatarName))}
        </CallTitle>
        <p className="text-muted text-sm tabular-nums">{formatMmSs(elapsed)}</p>
      </div>

      <div className="flex w-full max-w-narrow flex-1 flex-col items-center justify-center gap-3 pt-4">
        {mode === "translate" ? (
          <TranslationStage view={view} />
        ) : (
          <AssistantStage view={view} name={avatarName} emoji={avatarEmoji} colorClassName={modeColour} />
        )}
        <p role="status" className="relative text-muted">
          <span aria-hidden>{emoji}</span> {t(label)}
        </p>
        {status === "waiting" && (
          <Button size="sm" onClick={() => chat.begin()}>
            {t(texts.begin)}
          </Button>
        )}
        {micError && (
          <Alert variant="warning" icon={TriangleAlert} className="relative">
            <AlertDescription>{micError.message}</AlertDescription>
          </Alert>
        )}
        {micError?.blockedByPolicy && (
          <Button
            variant="secondary"
            size="sm"
            onClick={() => window.open(location.href, "_blank", "noopener,noreferrer")}
          >
            {t(texts.openInNewTab)}
          </Button>
        )}
      </div>

      <Transcript entries={view.transcript} mode={mode} />

      <div className="flex max-w-full gap-3 pt-2 sm:gap-6">
        <div className="relative min-w-0">
          <CallControl
            icon={muted ? MicOff : Mic}
            caption={t(muted ? texts.unmute : texts.mute)}
            look={muted ? "danger" : "plain"}
            onClick={() => chat.toggleMute()}
          />
          {status === "listening" && (
            <span className="pointer-events-none absolute top-0.5 right-4.5 size-3 animate-pulse rounded-full bg-success" />
          )}
        </div>
        <CallControl icon={PhoneOff} caption={t(texts.end)} look="danger" onClick={end} />
        {mode === "translate" && (
          <CallControl icon={ArrowLeftRight} caption={t(texts.swap)} onClick={() => chat.swapDirection()} />
        )}
      </div>
      <p className="text-2xs text-subtle">Powered by Zumi AI ✦</p>
    </CallFrame>
  );
}
