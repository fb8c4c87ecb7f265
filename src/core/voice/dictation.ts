import { onNextConversation } from "../onAir/conversation";
import { createSpeechRecognizer } from "./speechRecognizer";

/**
 * Recognises what is to be written down. Whatever the user says once they talk to somebody, in whichever tab, or
 * have turned to another app, is not meant for it: then it stops without the last words.
 */
export function createDictation(onPhrase: (phrase: string) => void) {
  const recognizer = createSpeechRecognizer(onPhrase);
  const { status, stop } = recognizer;
  let stopWatching: (() => void) | null = null;

  function watch() {
    const stopWhenHidden = () => document.hidden && stop();
    document.addEventListener("visibilitychange", stopWhenHidden);
    const release = onNextConversation(stop);
    return () => {
      document.removeEventListener("visibilitychange", stopWhenHidden);
      release();
    };
  }

  status.subscribe(() => {
    const isOn = status.get() === "requesting" || status.get() === "listening";
    if (isOn) stopWatching ??= watch();
    else {
      stopWatching?.();
      stopWatching = null;
    }
  });
  return recognizer;
}
