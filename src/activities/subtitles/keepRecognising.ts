import type { SpeechRecognizer } from "@/core/voice/speechRecognizer";

const FIRST_WAIT_MS = 600;
const LONGEST_WAIT_MS = 60_000;
/** A session that lasted this long was closed by the service in the ordinary way. */
const HEALTHY_MS = 30_000;

/**
 * Keeps the recogniser on a stream until the returned stop is called. Each failure in a row doubles the wait,
 * and a refusal ends the attempts.
 */
export function keepRecognising(
  recognizer: SpeechRecognizer,
  language: string,
  stream: MediaStream,
): () => void {
  let failures = 0;
  let startedAt = 0;
  let timer: ReturnType<typeof setTimeout> | undefined;

  function start() {
    startedAt = Date.now();
    // Given a dead stream, the recogniser would open a microphone of its own, which no mute reaches.
    if (stream.active) void recognizer.start(language, stream);
  }

  const unsubscribe = recognizer.status.subscribe(() => {
    if (recognizer.status.get() !== "idle") return;
    if (Date.now() - startedAt >= HEALTHY_MS) failures = 0;
    timer = setTimeout(start, Math.min(FIRST_WAIT_MS * 2 ** failures++, LONGEST_WAIT_MS));
  });
  start();

  return () => {
    unsubscribe();
    clearTimeout(timer);
    recognizer.stop();
  };
}
