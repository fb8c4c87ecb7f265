/*
 * Draws a running AI call from the view that useAICall gives, and passes taps on to the call
 * object. The minimised flag lives in gestureMicStore, not in this component, and chooses between
 * the full screen and the capsule. Both are drawn by the same component, so the hook that holds
 * the call stays mounted when the screen shrinks. The microphone and speaker buttons keep no state
 * here: a tap goes to the call, and the new view comes back through the hook.
 */
import { Mic, MicOff, Minimize2, PhoneOff, Volume1, Volume2 } from "lucide-react";
import { useSyncExternalStore } from "react";
import { useElapsedSeconds } from "@/core/async/useElapsedSeconds";
import { CallControl } from "@/core/callScreen/CallControl";
import { CallFrame, CallTitle } from "@/core/callScreen/CallFrame";
import { formatMmSs } from "@/core/format/durations";
import { useText } from "@/core/language/useText";
import { useConversation } from "@/core/onAir/useConversation";
import { gestureMicStore } from "@/core/voice/gestureMic";
import { IconButton } from "@/ui/actions/IconButton";
import { AssistantOrb } from "./AssistantOrb";
import { AICallCapsule } from "./capsule/AICallCapsule";
import { MicErrorBanner } from "./MicErrorBanner";
import { texts } from "./texts";
import { useAICall } from "./useAICall";

interface AICallScreenProps {
  onClose: () => void;
  /** The screen gives way, by minimising or hanging up. Gets the id of the My AI chat once that is known. */
  onMinimize?: (chatId: string | null) => void;
  avatarName?: string;
  avatarUrl?: string;
}

export function AICallScreen({ onClose, onMinimize, avatarName = "My AI", avatarUrl }: AICallScreenProps) {
  const t = useText();
  useConversation(true, gestureMicStore.close);
  // The default covers only a missing name; one of spaces alone is replaced here.
  const { call, view, chatId } = useAICall(avatarName.trim() || "My AI");
  const { state, activity, micOn, speakerOn, micError } = view;
  // The snapshot is a plain boolean, so other changes in the store do not redraw the screen
  // through this hook.
  const minimized = useSyncExternalStore(gestureMicStore.subscribe, () => gestureMicStore.get().minimized);

  const connected = state.status === "connected";
  const elapsed = useElapsedSeconds(connected ? state.since : null);
  // The clock counts from the moment of connecting; before and after, the same label is the status
  // word, here and in the capsule.
  const duration = connected ? formatMmSs(elapsed) : t(texts[state.status]);

  function minimize() {
    gestureMicStore.setMinimized(true);
    // chatId is asked at the tap rather than at render, as the id may become known later without a
    // redraw.
    onMinimize?.(chatId());
  }

  function hangUp() {
    // The call is ended before the callbacks, so microphone and voice are let go even if the
    // parent removes the screen in them.
    call?.end();
    onMinimize?.(chatId());
    onClose();
  }

  // Has to stay below the hooks, which React needs to run in the same order on each render.
  if (minimized) {
    return (
      <AICallCapsule
        durationLabel={duration}
        ariaLabel={t(texts.returnToCall)}
        onOpen={() => gestureMicStore.setMinimized(false)}
      />
    );
  }

  return (
    <CallFrame className="z-call pt-safe-4 low:pb-safe-4 pb-safe-10" onEscape={minimize}>
      <IconButton
        label={t(texts.minimize)}
        icon={Minimize2}
        variant="secondary"
        className="z-sticky self-end"
        onClick={minimize}
      />
      {micError && (
        <div className="z-sticky mt-3 w-full max-w-narrow">
          <MicErrorBanner error={micError} micOn={micOn} onRetry={() => call?.retryMic()} />
        </div>
      )}

      <div className="flex flex-1 flex-col items-center justify-center py-6">
        <AssistantOrb activity={activity} connected={connected} avatarUrl={avatarUrl} />
        <CallTitle className="relative mt-12 text-display">{avatarName}</CallTitle>
        <p className="relative mt-2 text-base text-muted tabular-nums">
          {/* Only the words are announced: a clock would speak every second. */}
          <span role="status">{activity !== "idle" && t(texts[activity])}</span>
          {activity === "idle" && duration}
        </p>
      </div>

      <div className="relative low:sticky low:bottom-0 flex max-w-full gap-3 sm:gap-6 sm:pb-6">
        <CallControl
          icon={micOn ? Mic : MicOff}
          caption={t(micOn ? texts.micOn : texts.micOff)}
          label={t(micOn ? texts.micOnLabel : texts.micOffLabel)}
          look={micOn ? "lit" : "plain"}
          onClick={() => call?.toggleMic()}
        />
        <CallControl icon={PhoneOff} caption={t(texts.hangUp)} look="danger" onClick={hangUp} />
        <CallControl
          icon={speakerOn ? Volume2 : Volume1}
          caption={t(speakerOn ? texts.speaker : texts.earpiece)}
          look={speakerOn ? "lit" : "plain"}
          onClick={() => call?.toggleSpeaker()}
        />
      </div>
    </CallFrame>
  );
}
