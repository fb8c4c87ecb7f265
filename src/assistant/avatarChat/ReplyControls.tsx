/*
 * Draws the sound buttons under a persona's reply, one for the audio that came with it and one for
 * the user's cloned voice. The sound itself belongs to the panel's shared `ReplyAudio`, and each
 * row only derives its own status from it.
 */
import { AudioLines, Pause } from "lucide-react";
import { Button } from "@/ui/actions/Button";
import { WaveformIndicator } from "../voiceChat/WaveformIndicator";
import { texts } from "./texts";
import type { AvatarChatMessage } from "./useAvatarChat";
import type { ReplyAudio } from "./useReplyAudio";

interface ReplyControlsProps {
  entry: AvatarChatMessage;
  audio: ReplyAudio;
  lang: "zh" | "en";
}

export function ReplyControls({ entry: { id, content, audio_base64 }, audio, lang }: ReplyControlsProps) {
  // The panel has one sound at a time, so a row whose id does not match gets null and looks idle.
  // Entries from the stored history carry no audio and show only the cloned voice button. Pressing
  // the reply button during playback starts the reply again, while the cloned voice button stops
  // its own.
  const status = audio.sound?.entryId === id ? audio.sound.status : null;
  return (
    <div className="mt-1.5 ml-10 flex items-center gap-2">
      {audio_base64 && (
        <Button
          variant="secondary"
          size="sm"
          aria-label={status === "reply" ? undefined : texts.play[lang]}
          onClick={() => audio.playReply(id, audio_base64)}
        >
          {status === "reply" ? texts.playing[lang] : "🔊"}
        </Button>
      )}
      {status === "reply" && <WaveformIndicator className="text-accent text-lg" />}
      {/* The tip is on a wrapper, because a disabled button gets no pointer events. */}
      <span title={audio.hasVoice ? undefined : texts.cloneFirstTip[lang]} className="flex">
        <Button
          variant={status === "myVoice" ? "soft" : "ghost"}
          size="sm"
          icon={status === "myVoice" ? Pause : AudioLines}
          disabled={!audio.hasVoice}
          loading={status === "loadingMyVoice"}
          onClick={() => audio.toggleMyVoice(id, content)}
        >
          {texts.myVoice[lang]}
        </Button>
      </span>
      {status === "myVoice" && <WaveformIndicator className="text-accent text-lg" />}
    </div>
  );
}
