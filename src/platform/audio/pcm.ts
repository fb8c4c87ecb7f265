/**
 * Prepares audio samples for speech recognition: `resampleTo16k` changes their rate, and
 * `floatToPcm16Base64` packs them as text. The packed form does not carry the rate, so resampling
 * has to come first.
 */
export const SPEECH_SAMPLE_RATE = 16_000;

/** Linear interpolation without a filter, which is good enough for speech recognition. */
export function resampleTo16k(samples: Float32Array, sampleRate: number): Float32Array {
  if (sampleRate === SPEECH_SAMPLE_RATE) return samples;
  const ratio = sampleRate / SPEECH_SAMPLE_RATE;
  // Rounds down: 4096 samples at 48 kHz give 1365. Empty input still gives one sample, a zero.
  const length = Math.max(1, Math.floor(samples.length / ratio));
  return Float32Array.from({ length }, (_, index) => {
    const position = index * ratio;
    const before = Math.floor(position);
    const after = Math.min(samples.length - 1, before + 1);
    const share = position - before;
    return (samples[before] ?? 0) * (1 - share) + (samples[after] ?? 0) * share;
  });
}

/** Signed 16-bit little-endian samples without a header. */
export function floatToPcm16Base64(samples: Float32Array): string {
  let bytes = "";
  for (const sample of samples) {
    const clamped = Math.max(-1, Math.min(1, sample));
    // The negative side reaches one step further: -1 becomes -32768, but 1 becomes 32767.
    const value = Math.floor(clamped * (clamped < 0 ? 32_768 : 32_767));
    bytes += String.fromCharCode(value & 0xff, (value >> 8) & 0xff);
  }
  return btoa(bytes);
}
