import { useEffect, useEffectEvent, useState } from "react";
import { useObservable } from "@/core/async/useObservable";
import { useAuth } from "@/core/auth/AuthProvider";
import type { Row } from "@/core/backend/client";
import { useLanguage } from "@/core/language/LanguageProvider";
import { onRows } from "@/core/realtime/feeds";
import { useRealtime } from "@/core/realtime/useRealtime";
import { keepRecognising, type SttError } from "@/core/voice/keepRecognising";
import { createSpeechRecognizer } from "@/core/voice/speechRecognizer";
import { saySubtitle } from "./api";
import { Interpreter } from "./Interpreter";
import { speechLocale } from "./speechLocale";

const LINES_SHOWN = 3;

interface Translation {
  sessionId: string;
  enabled: boolean;
  /** The user's uid in the media room. */
  uid: number;
  /** The microphone of a host or co-host who is not muted. Without it, nothing is recognised. */
  voice: MediaStreamTrack | null;
}

function useSpeaking({ sessionId, enabled, uid, voice }: Translation, lang: string) {
  const [sttRunning, setSttRunning] = useState(false);
  const [sttError, setSttError] = useState<SttError | null>(null);
  const [isUntranslated, setUntranslated] = useState(false);
  const say = useEffectEvent(async (source_text: string, source_lang: string) => {
    const phrase = { session_id: sessionId, speaker_uid: uid, source_lang, source_text };
    try {
      setUntranslated(!(await saySubtitle(phrase)).is_translated);
    } catch (error) {
      console.warn("[meetings/subtitles] a phrase did not go out:", error);
      setUntranslated(true);
    }
  });

  useEffect(() => {
    if (!enabled || !voice) return;
    const recognizer = createSpeechRecognizer((phrase) => {
      setSttError(null);
      void say(phrase, speechLocale(lang));
    });
    const unsubscribe = recognizer.status.subscribe(() =>
      setSttRunning(recognizer.status.get() === "listening"),
    );
    // Many mute themselves right after their last word, which is meant for the others.
    const lasting = { ...recognizer, stop: recognizer.finish };
    const stop = keepRecognising(lasting, lang, new MediaStream([voice]), setSttError);
    return () => {
      unsubscribe();
      stop();
      setSttRunning(false);
      setSttError(null);
      setUntranslated(false);
    };
  }, [enabled, voice, lang]);
  return { sttRunning, sttError, isUntranslated };
}

function useListening({ sessionId, enabled }: Translation, lang: string) {
  const ownNumber = useAuth().profile?.zumi_number;
  const [interpreter] = useState(() => new Interpreter());

  const phrases = { table: "act_subtitles", filter: `session_id=eq.${sessionId}` } as const;
  function hear({ new: phrase }: { new: Row<"act_subtitles"> }) {
    if (phrase.speaker_zumi_number !== ownNumber) interpreter.hear(phrase, speechLocale(lang));
  }
  useRealtime(enabled ? `subs:${sessionId}` : null, {
    // Not "*": deletions pass every filter, and each meeting's phrases are soon deleted.
    feeds: [onRows({ ...phrases, event: "INSERT" }, hear), onRows({ ...phrases, event: "UPDATE" }, hear)],
  });
  useEffect(() => {
    if (enabled) return () => interpreter.hush();
  }, [enabled, interpreter]);
  return useObservable(interpreter.lines);
}

/** A room's live subtitles: this device's phrases go out, and the other speakers' come in translated. */
export function useMeetingTranslation(translation: Translation) {
  const { lang } = useLanguage();
  const speaking = useSpeaking(translation, lang);
  const recent = useListening(translation, lang).slice(-LINES_SHOWN);
  // What has just been said is still being translated.
  const last = recent.findLast((line) => line.is_exhausted || line.translated_text);
  return { recent, isExhausted: last?.translated_text === null, ...speaking };
}
