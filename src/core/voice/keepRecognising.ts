import { liveAudioTracks } from "@/platform/microphone/capture";
import { RetryWaits } from "./RetryWaits";
import { getSharedMicStream } from "./sharedMic";
import type { SpeechRecognizer } from "./speechRecognizer";
import { sttPaused } from "./sttPause";

const FIRST_WAIT_MS = 600;

export type SttError = "denied" | "unavailable";

/**
 * Keeps the recogniser on a stream, or without one on a running call's microphone, until the returned stop is
 * called. It waits ever longer after each failure in a row, and a refusal ends the attempts. `onError` hears of
 * a refusal, and of failures that do not cease.
 */
export function keepRecognising(
  recognizer: SpeechRecognizer,
  language: string,
  stream: MediaStream | null,
  onError?: (error: SttError) => void,
): () => void {
  const waits = new RetryWaits(FIRST_WAIT_MS);
  let timer: ReturnType<typeof setTimeout> | undefined;

  function start() {
    const source = stream ?? getSharedMicStream();
    // Without a live one, the recogniser would open a microphone of its own, which no mute reaches.
    if (source?.active) void recognizer.start(language, source);
    // The call's is still to be opened, or to be replaced.
    else if (!stream) timer = setTimeout(start, FIRST_WAIT_MS);
  }

  /** The service hangs up when it hears nothing for long, as from a muted user or while this device speaks. That is no failure. */
  function startAgain() {
    const tracks = liveAudioTracks(stream ?? getSharedMicStream());
    const isHeard = !sttPaused.get() && tracks.some((track) => track.enabled);
    if (tracks.length === 0 || isHeard) return start();
    waits.noteHealth();
    timer = setTimeout(startAgain, FIRST_WAIT_MS);
  }

  const unsubscribe = recognizer.status.subscribe(() => {
    const status = recognizer.status.get();
    if (status === "requesting") waits.noteStart();
    if (status === "denied") onError?.("denied");
    if (status !== "idle") return;
    timer = setTimeout(startAgain, waits.next());
    if (waits.failuresPersist) onError?.("unavailable");
  });
  start();

  return () => {
    unsubscribe();
    clearTimeout(timer);
    recognizer.stop();
  };
}
