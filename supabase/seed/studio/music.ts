import { Mp3Encoder } from "@breezystack/lamejs";
import type { BgmTrack } from "../../functions/_shared/catalogues/musicTracks.ts";

const SAMPLE_RATE = 16_000;
const STEPS = 16;

const MAJOR = [0, 4, 7, 12];
const MINOR = [0, 3, 7, 12];
const PENTATONIC = [0, 2, 7, 9];

/** The strengths of a note's overtones, and how fast it dies away. */
const VOICES = {
  keys: { overtones: [1, 0.4, 0.15], decay: 4 },
  plucked: { overtones: [1, 0.6, 0.4, 0.2], decay: 8 },
  bowed: { overtones: [1, 0.5, 0.3, 0.2], decay: 1 },
  synth: { overtones: [1, 0, 0.33, 0, 0.2], decay: 5 },
};

/** `root` is a MIDI note. */
type Style = [bpm: number, root: number, chord: number[], voice: keyof typeof VOICES, drum?: "drum"];

const STYLES: Record<BgmTrack["key"], Style> = {
  "warm-piano": [84, 60, MAJOR, "keys"],
  "upbeat-pop": [124, 64, MAJOR, "synth", "drum"],
  "cinematic-hope": [80, 55, MAJOR, "bowed"],
  "light-acoustic": [108, 62, MAJOR, "plucked"],
  "emotional-strings": [76, 57, MINOR, "bowed"],
  "lofi-chill": [82, 58, MINOR, "keys", "drum"],
  "phonk-drift": [136, 49, MINOR, "plucked", "drum"],
  "city-pop": [112, 65, MAJOR, "keys", "drum"],
  "kpop-instrumental": [128, 61, MINOR, "synth", "drum"],
  "edm-future-bass": [150, 54, MAJOR, "synth", "drum"],
  "anime-style": [160, 69, MAJOR, "keys", "drum"],
  "chinese-classical": [88, 67, PENTATONIC, "plucked"],
  "trap-beat": [140, 46, MINOR, "keys", "drum"],
  "indie-folk-young": [100, 55, MAJOR, "plucked", "drum"],
  "synthwave-retro": [104, 52, MINOR, "synth", "drum"],
};

/** The bass of each bar, in semitones from the root. */
const PROGRESSION = [0, 5, -2, -5];

const wave = (hertz: number, time: number) => Math.sin(2 * Math.PI * hertz * time);
const hertzOf = (note: number) => 440 * 2 ** ((note - 69) / 12);

/** A short loop as an MP3: a broken chord over a bass, and for some a drum. It is our own, so it needs no licence. */
export function synthesiseTrack(key: BgmTrack["key"]): Blob {
  const [bpm, root, chord, voice, drum] = STYLES[key];
  const { overtones, decay } = VOICES[voice];
  const stepSeconds = 30 / bpm;
  const encoder = new Mp3Encoder(1, SAMPLE_RATE, 32);

  const steps = Array.from({ length: STEPS }, (_, step) => {
    const bass = root + (PROGRESSION[Math.floor(step / chord.length)] ?? 0);
    const [low, high] = [hertzOf(bass - 12), hertzOf(bass + (chord[step % chord.length] ?? 0))];
    const samples = new Int16Array(Math.round(stepSeconds * SAMPLE_RATE)).map((_sample, index) => {
      const time = index / SAMPLE_RATE;
      const note = overtones.reduce(
        (sum, strength, order) => sum + strength * wave(high * (order + 1), time),
        0,
      );
      const kick = drum && step % 2 === 0 ? 2 * wave(60, time) * Math.exp(-20 * time) : 0;
      // Without the ramps every step would click.
      const ramp = Math.min(1, time * 200, (stepSeconds - time) * 50);
      return 5000 * ramp * (note * Math.exp(-decay * time) + 0.6 * wave(low, time) + kick);
    });
    return Uint8Array.from(encoder.encodeBuffer(samples));
  });
  return new Blob([...steps, Uint8Array.from(encoder.flush())], { type: "audio/mpeg" });
}
