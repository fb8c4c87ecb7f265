import { useEffect, useState } from "react";
import { useObservable } from "../async/useObservable";
import { createDictation } from "./dictation";

/**
 * Dictation that ends with its screen. `transcript` is the last finished phrase, so the same words
 * twice in a row are seen once; a state machine that needs every phrase uses `createSpeechRecognizer`.
 */
export function useSpeechToText() {
  const [transcript, setTranscript] = useState("");
  const [{ start, stop, finish, status }] = useState(() => createDictation(setTranscript));
  const micStatus = useObservable(status);
  useEffect(
    () => () => {
      stop();
      // After a call that has hidden the page, its effects run again, and the last phrase would be handed on again.
      setTranscript("");
    },
    [stop],
  );
  return {
    transcript,
    isListening: micStatus === "listening",
    micStatus,
    start(language: string) {
      // Whoever says the same again later means it.
      setTranscript("");
      return start(language);
    },
    stop,
    finish,
  };
}
