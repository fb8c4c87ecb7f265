import { closeAudioContext, createAudioContext } from "@/platform/audio/audioContext";

/** The two tones of a telephone's dial tone. */
const TONES_HZ = [350, 440];

export function playConnectBeep(durationMs = 800): void {
  try {
    const context = createAudioContext();
    setTimeout(closeAudioContext, durationMs + 100, context);
    for (const frequency of TONES_HZ) {
      const tone = new OscillatorNode(context, { frequency });
      tone.connect(new GainNode(context, { gain: 0.08 })).connect(context.destination);
      tone.start();
      tone.stop(context.currentTime + durationMs / 1000);
    }
  } catch {
    // The call works without its beep.
  }
}
