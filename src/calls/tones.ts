import { startTone } from "@/platform/audio/tone";

const BUSY_TONE_MS = 3000;

let stopRingback: (() => void) | undefined;

export function startRingbackTone(): void {
  stopRingback ??= startTone({ frequencies: [440, 480], onSeconds: 1.5, offSeconds: 3 });
}

export function stopRingbackTone(): void {
  stopRingback?.();
  stopRingback = undefined;
}

export function playBusyTone(): void {
  setTimeout(startTone({ frequencies: [480, 620], onSeconds: 0.5, offSeconds: 0.5 }), BUSY_TONE_MS);
}
