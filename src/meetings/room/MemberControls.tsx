import { LogOut, Mic, MicOff, PhoneOff, ScreenShare, Video, VideoOff } from "lucide-react";
import { toast } from "sonner";
import { useExclusiveMutation } from "@/core/async/useExclusiveMutation";
import { useObservable } from "@/core/async/useObservable";
import { explainFailure } from "@/core/backend/explainFailure";
import { CallControl } from "@/core/callScreen/CallControl";
import { useText } from "@/core/language/useText";
import { endSession } from "./api";
import { ControlBar } from "./RoomFrame";
import type { RoomStay } from "./RoomStay";
import { textRule, texts } from "./texts";
import { refreshSession } from "./useActivitySession";

interface MemberControlsProps {
  sessionId: string;
  stay: RoomStay;
  isHost: boolean;
  onLeave: () => void;
}

export function MemberControls({ sessionId, stay, isHost, onLeave }: MemberControlsProps) {
  const t = useText(textRule);
  const { micOn, cameraOn } = useObservable(stay.view);
  const end = useExclusiveMutation({
    mutationFn: endSession,
    onSuccess() {
      void refreshSession(sessionId);
      onLeave();
    },
    onError: (error) => toast.error(t(texts.endFailed), { description: explainFailure(error) }),
  });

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
      {isHost ? (
        <CallControl
          compact
          icon={PhoneOff}
          look="danger"
          caption={t(texts.end)}
          onClick={() => end.mutate(sessionId)}
        />
      ) : (
        <CallControl compact icon={LogOut} look="danger" caption={t(texts.leave)} onClick={onLeave} />
      )}
    </ControlBar>
  );
}
