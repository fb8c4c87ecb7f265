/*
 * Draws the buttons of a call and passes each press on to the call, its room or the screen. Mute,
 * camera and volume are shown from the view handed in, so a press becomes visible once the room
 * has changed that view. The speaker choice is the exception: it lives here, and an effect sends
 * it to the device. The volume button opens a panel whose state the screen owns.
 */
import { clsx } from "clsx";
import { Mic, MicOff, PhoneOff, Speaker, Video, VideoOff, Volume1, Volume2, VolumeX } from "lucide-react";
import { useEffect, useState } from "react";
import { CallControl } from "@/core/callScreen/CallControl";
import { isAndroidShell, setSpeakerphone } from "@/platform/native/callServices";
import type { Call } from "../Call";
import type { PickText } from "../requestMicrophone";
import type { RoomView } from "../room/RtcCall";
import { texts } from "./texts";

/**
 * 0 gives the crossed-out icon, 1 to 69 the quiet one, and 70 or more the loud one.
 */
function volumeIcon(level: number) {
  if (level === 0) return VolumeX;
  return level < 70 ? Volume1 : Volume2;
}

interface CallControlsProps {
  call: Call;
  view: RoomView;
  voicePanelOpen: boolean;
  onToggleVoicePanel: () => void;
  t: PickText;
}

export function CallControls({ call, view, voicePanelOpen, onToggleVoicePanel, t }: CallControlsProps) {
  const { state, muted, videoEnabled } = view;
  const [speakerOn, setSpeakerOn] = useState(false);
  // Applied again on connecting, since the media service may have changed the route.
  useEffect(() => {
    // Skipped in the other states, so an ended call no longer sets the route.
    if (state === "calling" || state === "connected") setSpeakerphone(speakerOn);
  }, [state, speakerOn]);

  const isVideo = call.params.mode === "video";
  // True when at least two of the three hold, since each brings a button besides mute and end.
  // Outside the Android shell a translated video call counts 2 and is compact, while a plain video
  // call counts 1 and is not. Translation counts from the start, though its button comes only on
  // connecting, so the spacing does not jump then.
  const compact = [call.translation, isAndroidShell(), isVideo].filter(Boolean).length > 1;

  return (
    <div className={clsx("sticky bottom-0 flex max-w-full", compact ? "gap-1.5" : "gap-3")}>
      {call.translation && state === "connected" && (
        <CallControl
          compact={compact}
          icon={volumeIcon(view.remoteVolume)}
          caption={t(texts.theirVoice)}
          label={t(texts.theirVoiceVolume)}
          pressed={voicePanelOpen}
          look={voicePanelOpen ? "lit" : "plain"}
          onClick={onToggleVoicePanel}
        />
      )}
      <CallControl
        compact={compact}
        icon={muted ? MicOff : Mic}
        caption={t(muted ? texts.unmute : texts.mute)}
        label={t(texts.muteMicrophone)}
        pressed={muted}
        look={muted ? "off" : "plain"}
        onClick={() => call.room.toggleMute()}
      />
      {isAndroidShell() && (
        <CallControl
          compact={compact}
          icon={Speaker}
          caption={t(speakerOn ? texts.speaker : texts.earpiece)}
          label="Toggle speakerphone"
          pressed={speakerOn}
          look={speakerOn ? "lit" : "plain"}
          onClick={() => setSpeakerOn(!speakerOn)}
        />
      )}
      <CallControl
        compact={compact}
        icon={PhoneOff}
        caption={t(texts.end)}
        look="danger"
        onClick={call.hangUp}
      />
      {isVideo && (
        <CallControl
          compact={compact}
          icon={videoEnabled ? Video : VideoOff}
          caption={t(texts.camera)}
          pressed={videoEnabled}
          look={videoEnabled ? "plain" : "off"}
          onClick={() => call.room.toggleVideo()}
        />
      )}
    </div>
  );
}
