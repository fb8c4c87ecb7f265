/*
 * Turns text into a short tune, encoded as mono MP3. The length of the text sets how many notes
 * there are and its characters set their pitch, so equal texts sound alike. Each request is
 * recorded before any sound is made, and one encoder serves all notes of a tune.
 */
import { Mp3Encoder } from "@breezystack/lamejs";
import type { Sql } from "postgres";
import type { SpeechPort } from "../../../supabase/functions/_shared/ports/speech.ts";
import { record } from "../records.ts";

const SAMPLE_RATE = 22_050;
const NOTE_SAMPLES = SAMPLE_RATE / 5;
const SCALE_HZ = [262, 294, 330, 392, 440];
const CHARACTERS_PER_NOTE = 8;
const MOST_NOTES = 10;

function note(hertz: number) {
  return Int16Array.from({ length: NOTE_SAMPLES }, (_, index) => {
    // The swell starts at zero and fades back towards it, so notes join without a click.
    const swell = Math.sin((Math.PI * index) / NOTE_SAMPLES);
    return 5000 * swell * Math.sin((2 * Math.PI * hertz * index) / SAMPLE_RATE);
  });
}

function* hum(text: string) {
  const encoder = new Mp3Encoder(1, SAMPLE_RATE, 48);
  // 20 characters give 2 + 2 = 4 notes, or 0.8 seconds; from 64 characters on it stays at 10.
  const notes = Math.min(MOST_NOTES, 2 + Math.floor(text.length / CHARACTERS_PER_NOTE));
  for (let index = 0; index < notes; index++) {
    // For an empty text the index is NaN, no pitch is found, and 440 steps in.
    const hertz = SCALE_HZ[text.charCodeAt(index % text.length) % SCALE_HZ.length] ?? 440;
    yield Uint8Array.from(encoder.encodeBuffer(note(hertz)));
  }
  // The encoder holds back samples until a frame is full, so without this the end of the tune
  // would be lost.
  yield Uint8Array.from(encoder.flush());
}

/**
 * Hums in place of speaking: real MP3 of at most two seconds, longer for a longer text. For one with "[spoilt]" it
 * gives an empty file.
 */
export function speechStandIn(sql: Sql): SpeechPort {
  return {
    async speak(request) {
      await record(sql, "speech", request);
      return new Blob(request.text.includes("[spoilt]") ? [] : [...hum(request.text)]).stream();
    },
  };
}
