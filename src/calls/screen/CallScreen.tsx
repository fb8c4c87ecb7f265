/*
 * Lays out a whole call: its label, state and duration, the pictures or a figure, notices,
 * subtitles and controls. The room's view drives it, and a change there draws the screen again;
 * the screen itself keeps only whether the voice panel is open. Presses go the other way, through
 * CallControls and TheirVoicePanel to the call, and show their effect in the next view. A call
 * without translation has no translation status and no subtitles.
 */
import { clsx } from "clsx";
import { useState, useSyncExternalStore } from "react";
import { useElapsedSeconds } from "@/core/async/useElapsedSeconds";
import { useObservable } from "@/core/async/useObservable";
import { CallFrame, CallTitle } from "@/core/callScreen/CallFrame";
import { formatMmSs } from "@/core/format/durations";
import { pickText, type Text } from "@/core/language/text";
import type { Call } from "../Call";
import { CallControls } from "./CallControls";
import { CallFigure } from "./CallFigure";
import { STATE_COLOURS, VARIANT_LOOKS } from "./looks";
import { Subtitles } from "./Subtitles";
import { TheirVoicePanel } from "./TheirVoicePanel";
import { TranslationStatus } from "./TranslationStatus";
import { textRule, texts } from "./texts";
import { VideoView } from "./VideoView";

/**
 * The subscription for a call without translation, with nothing to hear and nothing to undo. It
 * stands outside the component so that it is the same function at each render;
 * useSyncExternalStore subscribes anew when it is given another.
 */
const neverChanges = () => () => {};

export default function CallScreen({ call }: { call: Call }) {
  const { params, room, translation } = call;
  const view = useObservable(room.view);
  const { state, remoteVideoTrack, localVideoTrack, errorMsg } = view;
  // connectedAt is null until the call connects, and the duration is drawn only while it is
  // connected.
  const callDuration = useElapsedSeconds(view.connectedAt);
  // Kept here because it affects more than the panel: the subtitles are cut to the newest, the
  // figure can give way and the volume button lights up. It can still be true after the call has
  // ended, so the panel is drawn only if connected holds too.
  const [voicePanelOpen, setVoicePanelOpen] = useState(false);

  // A translated call's screen speaks the language that the user speaks in the call.
  const ownLanguage = useSyncExternalStore(
    translation?.languages.subscribe ?? neverChanges,
    () => translation?.languages.get()?.own ?? "",
  );
  // Without a translation, or before its languages are set, undefined is passed and textRule alone
  // decides.
  const t = (text: Text) => pickText(text, textRule, ownLanguage || undefined);

  const look = VARIANT_LOOKS[params.callVariant];
  // An untranslated video call has a caption of its own; a translated one keeps the kind of its
  // variant, as audio calls do.
  const kind = params.mode === "video" && !translation ? "📹 Video Call" : look.kind;
  const connected = state === "connected";

  // Their picture, when there is one, lies behind everything else and takes the place of
  // CallFigure; the user's own is mirrored, as people know themselves from a mirror. Both can come
  // and go during the call as the tracks in the view turn null. errorMsg is shown whatever the
  // state, so a connected call can carry a notice too.
  return (
    <CallFrame className="z-modal pt-safe-5 pb-safe-4">
      {remoteVideoTrack && (
        <div className="fixed inset-0 -z-10 bg-canvas">
          <VideoView track={remoteVideoTrack} className="size-full" />
          <div className="absolute inset-x-0 top-0 h-80 bg-linear-to-b from-canvas/90 via-canvas/60" />
          <div className="absolute inset-x-0 bottom-0 h-64 bg-linear-to-t from-canvas/95 via-canvas/70" />
        </div>
      )}

      <div className="flex w-full max-w-page items-center justify-between gap-3 text-xs">
        <p className="rounded-full border bg-fill px-3 py-1.5 font-medium">{look.badge}</p>
        <p className="flex items-center gap-2 pr-1 text-muted">
          <span className="size-2 rounded-full" style={{ background: STATE_COLOURS[state] }} />
          {kind}
        </p>
      </div>

      <header
        className={clsx(
          "flex flex-col items-center text-center",
          remoteVideoTrack ? "low:mt-0 mt-4" : "low:mt-0 mt-[6dvh]",
        )}
      >
        <CallTitle className="wrap-anywhere font-bold low:text-xl text-[min(1.875rem,8vw)]/tight tabular-nums">
          {params.label}
        </CallTitle>
        <p className="low:mt-0 mt-2 flex gap-2 text-base text-muted tabular-nums">
          <span role="status">{t(texts[state])}</span>
          {connected && (
            <span role="timer" className="text-fg">
              {formatMmSs(callDuration)}
            </span>
          )}
        </p>
        {translation && (
          <TranslationStatus
            translation={translation}
            state={state}
            muted={view.muted}
            colour={look.colour}
            t={t}
          />
        )}
      </header>

      <div
        className={clsx(
          "relative grid w-full max-w-page flex-1 place-items-center",
          voicePanelOpen ? "min-h-28" : "low:min-h-20 min-h-48",
        )}
      >
        {!remoteVideoTrack && (
          // In a low window it gives way to the panel, so that the controls stay on the screen.
          <div className={clsx(voicePanelOpen && "short:hidden")}>
            <CallFigure look={look} connected={connected} />
          </div>
        )}
        <div className="absolute inset-x-0 bottom-4 flex flex-col items-end gap-3">
          {errorMsg && (
            <p
              role="alert"
              className="self-center rounded-full bg-warning-soft px-4 py-2 text-sm text-warning"
            >
              ⚠️ {errorMsg}
            </p>
          )}
          <div className="flex w-full items-end justify-end gap-3">
            {translation && <Subtitles translation={translation} onlyNewest={voicePanelOpen} />}
            {localVideoTrack && (
              <VideoView
                track={localVideoTrack}
                className="low:h-20 h-35 low:w-28 w-25 shrink-0 overflow-hidden rounded-card border border-line-strong bg-raised shadow-float [&_video]:transform-[scaleX(-1)]"
              />
            )}
          </div>
        </div>
      </div>

      {voicePanelOpen && connected && (
        <TheirVoicePanel
          level={view.remoteVolume}
          onChange={(level) => call.setTheirVolume(level)}
          onClose={() => setVoicePanelOpen(false)}
          t={t}
        />
      )}
      <CallControls
        call={call}
        view={view}
        voicePanelOpen={voicePanelOpen}
        onToggleVoicePanel={() => setVoicePanelOpen(!voicePanelOpen)}
        t={t}
      />
      <p className={clsx("low:hidden mt-6 text-2xs text-subtle", voicePanelOpen && "short:hidden")}>
        Powered by Zumi · Agora
      </p>
    </CallFrame>
  );
}
