import { createAudioContext, resumeAudioContext } from "@/platform/audio/audioContext";
import { startTone } from "@/platform/audio/tone";

const BUSY_TONE_MS = 3000;
const RINGBACK = { frequencies: [440, 480], seconds: 1, everyMs: 3000 };

let ringbackContext: AudioContext | undefined;
let ringbackTimer: ReturnType<typeof setInterval> | undefined;

/** One fading beep of what a caller hears while the other side rings. */
function playRingbackBeep(): void {
  try {
    ringbackContext ??= createAudioContext();
    resumeAudioContext(ringbackContext);
    const start = ringbackContext.currentTime;
    const end = start + RINGBACK.seconds;
    const volume = new GainNode(ringbackContext);
    volume.gain.setValueAtTime(0.15, start).exponentialRampToValueAtTime(0.001, end);
    volume.connect(ringbackContext.destination);
    for (const frequency of RINGBACK.frequencies) {
      const tone = new OscillatorNode(ringbackContext, { frequency });
      tone.connect(volume);
      tone.start(start);
      tone.stop(end);
    }
  } catch {
    // A call can do without its tone.
  }
}

export function startRingbackTone(): void {
  if (ringbackTimer) return;
  playRingbackBeep();
  ringbackTimer = setInterval(playRingbackBeep, RINGBACK.everyMs);
}

export function stopRingbackTone(): void {
  clearInterval(ringbackTimer);
  ringbackTimer = undefined;
}

export function playBusyTone(): void {
  setTimeout(startTone({ frequencies: [480, 620], onSeconds: 0.5, offSeconds: 0.5 }), BUSY_TONE_MS);
}
