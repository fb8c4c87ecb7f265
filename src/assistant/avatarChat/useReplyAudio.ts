/*
 * Plays one sound at a time for a whole panel and reports which entry it belongs to. Each start or
 * stop goes through `switchTo`, which silences the previous sound and returns a check that later
 * async steps use to see whether they still matter.
 */
import { useEffect, useRef, useState } from "react";
import { toast } from "sonner";
import { createLatest } from "@/core/async/latest";
import { createSpeechOutput } from "@/core/voice/speechOutput";
import type { Mp3 } from "@/platform/audio/playback";
import { requestVoicePreview } from "../voiceClone/api";
import { useVoiceCloneStatus } from "../voiceClone/useVoiceCloneStatus";
import { texts } from "./texts";

/** The one entry that sounds, or is about to. */
interface Sound {
  entryId: string;
  status: "reply" | "loadingMyVoice" | "myVoice";
}

export type ReplyAudio = ReturnType<typeof useReplyAudio>;

/** Plays a panel's replies: as they came, or read out in the user's cloned voice. */
export function useReplyAudio(lang: "zh" | "en") {
  const { voiceId } = useVoiceCloneStatus();
  const [output] = useState(createSpeechOutput);
  const [latest] = useState(createLatest);
  const [sound, setSound] = useState<Sound | null>(null);
  const [muted, setMuted] = useState(false);
  // Mirrors `muted` for callers holding a `playReply` from an earlier render, such as one waiting
  // on a request, who would otherwise see an old value.
  const mutedNow = useRef(false);

  useEffect(
    () => () => {
      latest.cancel();
      output.stop();
    },
    [latest, output],
  );

  function switchTo(next: Sound | null) {
    output.stop();
    setSound(next);
    return latest.begin();
  }

  // Playback may end because another sound replaced it. The check keeps this ending from clearing
  // the newer sound's state.
  async function play(next: Sound, mp3: Mp3) {
    const isCurrent = switchTo(next);
    await output.play(mp3);
    if (isCurrent()) setSound(null);
  }

  return {
    sound,
    muted,
    hasVoice: voiceId !== null,
    stop: () => void switchTo(null),

    toggleMute() {
      // Muting cuts off a reply but leaves the cloned voice playing, since the user asked for that
      // one explicitly.
      if (sound?.status === "reply") switchTo(null);
      mutedNow.current = !muted;
      setMuted(!muted);
    },

    playReply(entryId: string, base64: string) {
      if (!mutedNow.current) void play({ entryId, status: "reply" }, { base64 });
    },

    async toggleMyVoice(entryId: string, text: string) {
      if (!voiceId) return void toast.error(texts.cloneFirst[lang]);
      if (sound?.entryId === entryId && sound.status === "myVoice") return void switchTo(null);

      const isCurrent = switchTo({ entryId, status: "loadingMyVoice" });
      const { data, error } = await requestVoicePreview(text, voiceId, lang);
      // The user may have started or stopped something while the preview was loading; its result,
      // even an error, is then dropped.
      if (!isCurrent()) return;
      if (!error) return play({ entryId, status: "myVoice" }, data);
      setSound(null);
      toast.error((error.code === "UNAUTHORIZED" ? texts.logInFirst : texts.playbackFailed)[lang]);
    },
  };
}
