/*
 * Draws the row of buttons under a member's meeting. Presses on the microphone and camera go to
 * the visit, whose wishes come back through the observable and redraw the buttons. Leaving and
 * ending are left to the callbacks.
 */
import { LogOut, Mic, MicOff, PhoneOff, ScreenShare, Video, VideoOff } from "lucide-react";
import { toast } from "sonner";
import { useObservable } from "@/core/async/useObservable";
import { CallControl } from "@/core/callScreen/CallControl";
import { useText } from "@/core/language/useText";
import type { Visit } from "@/core/onAir/visit";
import { ControlBar } from "./RoomFrame";
import { textRule, texts } from "./texts";

interface MemberControlsProps {
  visit: Visit;
  onLeave: () => void;
  /** The host's, in place of leaving. */
  onEnd: (() => void) | undefined;
}

/**
 * The last button is one or the other: with `onEnd` given it ends the meeting, and `onLeave` is
 * then not offered in this bar.
 */
export function MemberControls({ visit, onLeave, onEnd }: MemberControlsProps) {
  const t = useText(textRule);
  // These are wishes, not what is really being sent, so a button can show the microphone as on
  // while no track exists.
  const { microphone, camera } = useObservable(visit.wishes);

  return (
    <ControlBar>
      <CallControl
        compact
        icon={microphone ? Mic : MicOff}
        look={microphone ? "plain" : "off"}
        caption={t(microphone ? texts.mute : texts.unmute)}
        onClick={() => visit.toggle("microphone")}
      />
      <CallControl
        compact
        icon={camera ? Video : VideoOff}
        look={camera ? "plain" : "off"}
        caption={t(camera ? texts.stopVideo : texts.startVideo)}
        onClick={() => visit.toggle("camera")}
      />
      <CallControl
        compact
        icon={ScreenShare}
        caption={t(texts.share)}
        onClick={() => toast(t(texts.shareSoon))}
      />
      {onEnd ? (
        <CallControl compact icon={PhoneOff} look="danger" caption={t(texts.end)} onClick={onEnd} />
      ) : (
        <CallControl compact icon={LogOut} look="danger" caption={t(texts.leave)} onClick={onLeave} />
      )}
    </ControlBar>
  );
}
