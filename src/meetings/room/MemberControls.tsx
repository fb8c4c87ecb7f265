import { LogOut, Mic, MicOff, PhoneOff, ScreenShare, Video, VideoOff } from "lucide-react";
import { toast } from "sonner";
import { useObservable } from "@/core/async/useObservable";
import { CallControl } from "@/core/callScreen/CallControl";
import { useText } from "@/core/language/useText";
import { ControlBar } from "./RoomFrame";
import type { RoomStay } from "./RoomStay";
import { textRule, texts } from "./texts";

interface MemberControlsProps {
  stay: RoomStay;
  onLeave: () => void;
  /** The host's, in place of leaving. */
  onEnd: (() => void) | undefined;
}

export function MemberControls({ stay, onLeave, onEnd }: MemberControlsProps) {
  const t = useText(textRule);
  const { micOn, cameraOn } = useObservable(stay.view);

  return (
    <ControlBar>
      <CallControl
        compact
        icon={micOn ? Mic : MicOff}
        look={micOn ? "plain" : "off"}
        caption={t(micOn ? texts.mute : texts.unmute)}
        onClick={stay.toggleMic}
      />
      <CallControl
        compact
        icon={cameraOn ? Video : VideoOff}
        look={cameraOn ? "plain" : "off"}
        caption={t(cameraOn ? texts.stopVideo : texts.startVideo)}
        onClick={stay.toggleCamera}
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
