import { startTone } from "@/platform/audio/tone";

/** One stroke of a telephone's dial tone. */
export function playConnectBeep(durationMs = 800): void {
  const stop = startTone({ frequencies: [350, 440], onSeconds: durationMs / 1000, offSeconds: 2 });
  setTimeout(stop, durationMs + 100);
}
