import { closeAudioContext, createAudioContext, resumeAudioContext } from "./audioContext";

const LEVEL = 0.08;
/** A tone that starts or stops at once clicks. */
const FADE_SECONDS = 0.01;

interface Tone {
  frequencies: number[];
  /** The tone sounds this long, rests, and begins again. */
  onSeconds: number;
  offSeconds: number;
}

function drawCycle({ frequencies, onSeconds, offSeconds }: Tone, sampleRate: number): AudioBuffer {
  const cycle = new AudioBuffer({ length: Math.round((onSeconds + offSeconds) * sampleRate), sampleRate });
  const samples = cycle.getChannelData(0);
  for (let index = 0; index < onSeconds * sampleRate; index++) {
    const time = index / sampleRate;
    const level = LEVEL * Math.min(1, time / FADE_SECONDS, (onSeconds - time) / FADE_SECONDS);
    samples[index] = level * frequencies.reduce((sum, hz) => sum + Math.sin(2 * Math.PI * hz * time), 0);
  }
  return cycle;
}

/** Repeats a telephone's signal tone, and returns its stop. Where the platform refuses, it stays silent. */
export function startTone(tone: Tone): () => void {
  try {
    const context = createAudioContext();
    const buffer = drawCycle(tone, context.sampleRate);
    const source = new AudioBufferSourceNode(context, { buffer, loop: true });
    source.connect(context.destination);
    source.start();
    resumeAudioContext(context);
    return () => closeAudioContext(context);
  } catch {
    return () => {};
  }
}
