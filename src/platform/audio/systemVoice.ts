import type { PlaybackOptions, PlaybackOutcome } from "./playback";

/** Some browsers never announce the end of an utterance, so the wait has a limit. */
const longestWaitMs = (text: string) => Math.max(3000, text.length * 140);

/** Speaks with the platform's own speech synthesis, in a locale such as "zh-CN". Never rejects. */
export function speakWithSystemVoice(
  text: string,
  locale: string,
  { signal, volume = 1 }: PlaybackOptions,
): Promise<PlaybackOutcome> {
  if (!("speechSynthesis" in window)) return Promise.resolve("failed");
  const utterance = new SpeechSynthesisUtterance(text);
  utterance.lang = locale;
  utterance.volume = volume;

  return new Promise((resolve) => {
    setTimeout(resolve, longestWaitMs(text), "finished");
    utterance.addEventListener("end", () => resolve("finished"));
    utterance.addEventListener("error", () => resolve("failed"));
    signal.addEventListener("abort", () => {
      resolve("stopped");
      speechSynthesis.cancel();
    });
    speechSynthesis.cancel();
    speechSynthesis.speak(utterance);
  });
}
