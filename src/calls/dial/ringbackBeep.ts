const TONES_HZ = [440, 480];
const SECONDS = 1;

let audio: AudioContext | undefined;

/**
 * One fading beep of the tone that a caller hears while the other side rings.
 * @public
 */
export function playRingbackBeep(): void {
  audio ??= new AudioContext();
  const start = audio.currentTime;
  const volume = audio.createGain();
  volume.gain.setValueAtTime(0.15, start).exponentialRampToValueAtTime(0.001, start + SECONDS);
  volume.connect(audio.destination);

  for (const frequency of TONES_HZ) {
    const tone = new OscillatorNode(audio, { frequency });
    tone.connect(volume);
    tone.start(start);
    tone.stop(start + SECONDS);
  }
}
