import { getSharedMicStream } from "./sharedMic";
import type { SpeechRecognizer } from "./speechRecognizer";

const FIRST_WAIT_MS = 600;
const LONGEST_WAIT_MS = 60_000;
/** A session that lasted this long was closed by the service in the ordinary way. */
const HEALTHY_MS = 30_000;
/** So many failures in a row are more than a hiccup. */
const FAILURES_TO_REPORT = 3;

export type SttError = "denied" | "unavailable";

/**
 * Keeps the recogniser on a stream, or without one on a running call's microphone, until the returned stop is
 * called. Each failure in a row doubles the wait, since every attempt spends the user's budget, and a refusal
 * ends the attempts. `onError` hears of a refusal, and of failures that do not cease.
 */
export function keepRecognising(
  recognizer: SpeechRecognizer,
  language: string,
  stream: MediaStream | null,
  onError?: (error: SttError) => void,
): () => void {
  let failures = 0;
  let startedAt = 0;
  let timer: ReturnType<typeof setTimeout> | undefined;

  function start() {
    startedAt = Date.now();
    const source = stream ?? getSharedMicStream();
    // Without a live one, the recogniser would open a microphone of its own, which no mute reaches.
    if (source?.active) void recognizer.start(language, source);
    // The call's is still to be opened, or to be replaced.
    else if (!stream) timer = setTimeout(start, FIRST_WAIT_MS);
  }

  const unsubscribe = recognizer.status.subscribe(() => {
    const status = recognizer.status.get();
    if (status === "denied") onError?.("denied");
    if (status !== "idle") return;
    if (Date.now() - startedAt >= HEALTHY_MS) failures = 0;
    timer = setTimeout(start, Math.min(FIRST_WAIT_MS * 2 ** failures++, LONGEST_WAIT_MS));
    if (failures >= FAILURES_TO_REPORT) onError?.("unavailable");
  });
  start();

  return () => {
    unsubscribe();
    clearTimeout(timer);
    recognizer.stop();
  };
}
