import { useEffect, useEffectEvent, useRef, useState } from "react";
import { toast } from "sonner";
import { useExclusive } from "@/core/async/useExclusive";
import { useObservable } from "@/core/async/useObservable";
import { useLanguage } from "@/core/language/LanguageProvider";
import { useText } from "@/core/language/useText";
import { createDictation } from "@/core/voice/dictation";
import { captureSpeech, isMicUnsupportedBrowser, stopMediaStream } from "@/platform/microphone/capture";
import { describeMicError } from "@/platform/microphone/micError";
import { texts } from "./texts";

/** Listens until it is stopped, or the service hangs up, and then hands over every phrase that it heard. */
export function useDictation(onHeard: (words: string) => void) {
  const t = useText();
  const { lang } = useLanguage();
  const phrases = useRef<string[]>([]);
  const [recognizer] = useState(() => createDictation((phrase) => phrases.current.push(phrase)));
  const status = useObservable(recognizer.status);
  const [wanted, setWanted] = useState(false);
  const [error, setError] = useState<string | null>(null);
  const [finishing, run] = useExclusive();

  function handOver() {
    const words = phrases.current.splice(0).join(" ");
    setWanted(false);
    setError(words ? null : t(texts.noSpeech));
    if (!words) return void toast(t(texts.noSpeech));
    onHeard(words);
    toast.success(t(texts.captured));
  }
  const onHangUp = useEffectEvent(handOver);

  /** Gives why it could not, or null. The microphone is released when the signal is aborted. */
  const listen = useEffectEvent(async (signal: AbortSignal) => {
    if (isMicUnsupportedBrowser()) return t(texts.micUnsupported);
    try {
      const stream = await captureSpeech();
      signal.addEventListener("abort", () => stopMediaStream(stream));
      if (signal.aborted) return void stopMediaStream(stream);
      return (await recognizer.start(lang, stream)) ? null : t(texts.notConnected);
    } catch (refusal) {
      return describeMicError(refusal).message;
    }
  });

  useEffect(() => {
    if (!wanted) return;
    const session = new AbortController();
    void listen(session.signal).then((failure) => {
      if (session.signal.aborted) return;
      if (!failure)
        return session.signal.addEventListener(
          "abort",
          recognizer.status.subscribe(() => onHangUp()),
        );
      setWanted(false);
      setError(failure);
      toast.error(failure);
    });
    return () => {
      session.abort();
      recognizer.stop();
    };
  }, [wanted, recognizer]);

  /** Starts afresh, listening or not, and forgets what was heard. */
  function reset(listening: boolean) {
    phrases.current = [];
    setError(null);
    setWanted(listening);
  }

  const isListening = wanted && status === "listening" && !finishing;
  return {
    isListening,
    isRequesting: wanted && !isListening,
    error,
    start: () => reset(true),
    discard: () => reset(false),
    stop: () => run(recognizer.finish),
  };
}
