import * as z from "zod/mini";
import { observable } from "@/core/async/observable";
import { withTimeout } from "@/core/async/withTimeout";
import type { Row } from "@/core/backend/client";
import { createSpeechOutput } from "@/core/voice/speechOutput";

const LINES_KEPT = 20;
/** A voice that has fallen this far behind the speaker skips ahead. */
const STALE_MS = 20_000;
/** Longer than a phrase takes to be translated and said in its speaker's voice. */
const LATE_MS = 15_000;

type Subtitle = Row<"act_subtitles">;

/** `translated_text` is null while there is none in the listener's language. */
export type SubtitleLine = Subtitle & { translated_text: string | null };

interface Speech {
  text: string;
  locale: string;
  /** The address of the speaker's own voice. Empty where there is none. */
  recording: string;
  readyAt: number;
}

const byLanguage = z.record(z.string(), z.string());

/** Shows what the speakers say in the listener's language, and says it, one phrase after the other. */
export class Interpreter {
  readonly lines = observable<SubtitleLine[]>([]);
  /** Another speaker's words, said on this device, must not go out again as those of its user. */
  readonly #voice = createSpeechOutput({ pausesRecognition: true });
  /** By phrase, takes what is to be said of it, once. More may come of it for other listeners. */
  readonly #turns = new Map<string, (speech: Speech | null) => void>();
  #listening = new AbortController();
  #lastSpoken: Promise<unknown> = Promise.resolve();

  /** Takes a phrase as it is said, and again whenever more has come of it. */
  hear(phrase: Subtitle, locale: string) {
    const text = byLanguage.parse(phrase.translations)[locale];
    const translated_text = text || null;
    const others = this.lines.get().filter(({ id }) => id !== phrase.id);
    const inOrder = [...others, { ...phrase, translated_text }].sort(
      (one, other) => Date.parse(one.created_at) - Date.parse(other.created_at),
    );
    this.lines.set(inOrder.slice(-LINES_KEPT));

    const isNew = !this.#turns.has(phrase.id);
    const give = this.#turns.get(phrase.id) ?? this.#takeTurn(phrase.id);
    if (isNew && text === undefined) return;
    if (!text || text === phrase.source_text) return give(null);
    const recording = phrase.voices ? byLanguage.parse(phrase.voices)[locale] : "";
    // The speaker's own voice is still being made.
    if (recording !== undefined) give({ text, locale, recording, readyAt: Date.now() });
  }

  /** Silences it. The lines stay. */
  hush() {
    this.#listening.abort();
    this.#listening = new AbortController();
    this.#voice.stop();
    for (const give of this.#turns.values()) give(null);
  }

  /** In the order in which they were said, since a long phrase takes longer than the "But not Lisa" behind it. */
  #takeTurn(id: string) {
    const { signal } = this.#listening;
    let give = (_speech: Speech | null) => {};
    const given = new Promise<Speech | null>((resolve) => {
      give = resolve;
    });
    this.#turns.set(id, give);
    const inTime = withTimeout(given, LATE_MS, null);
    this.#lastSpoken = this.#lastSpoken.then(async () => {
      const speech = await inTime;
      if (!speech) return;
      const mayBegin = () => !signal.aborted && Date.now() - speech.readyAt < STALE_MS;
      if (!mayBegin()) return;
      const mp3 = speech.recording ? await fetch(speech.recording, { signal }).catch(() => null) : null;
      if (mp3?.ok) await this.#voice.play(mp3);
      else if (mayBegin()) await this.#voice.sayBySystem(speech.text, speech.locale);
    });
    return give;
  }
}
