import * as z from "zod/mini";
import { observable } from "@/core/async/observable";
import type { Row } from "@/core/backend/client";
import { createSpeechOutput } from "@/core/voice/speechOutput";

const LINES_KEPT = 20;
/** A voice that has fallen this far behind the speaker skips ahead. */
const STALE_MS = 20_000;

type Subtitle = Row<"act_subtitles">;

/** `translated_text` is null while there is none in the listener's language. */
export type SubtitleLine = Subtitle & { translated_text: string | null };

const byLanguage = z.record(z.string(), z.string());

/** Shows what the speakers say in the listener's language, and says it, one phrase after the other. */
export class Interpreter {
  readonly lines = observable<SubtitleLine[]>([]);
  /** Another speaker's words, said on this device, must not go out again as those of its user. */
  readonly #voice = createSpeechOutput({ pausesRecognition: true });
  /** The phrases that were said, or will be in their turn. More may come of them for other listeners. */
  readonly #said = new Set<string>();
  #listening = new AbortController();
  #lastSpoken: Promise<unknown> = Promise.resolve();

  /** Takes a phrase as it is said, and again whenever more has come of it. */
  hear(phrase: Subtitle, locale: string) {
    const translated_text = byLanguage.parse(phrase.translations)[locale] || null;
    const others = this.lines.get().filter(({ id }) => id !== phrase.id);
    const inOrder = [...others, { ...phrase, translated_text }].sort(
      (one, other) => Date.parse(one.created_at) - Date.parse(other.created_at),
    );
    this.lines.set(inOrder.slice(-LINES_KEPT));

    if (!translated_text || translated_text === phrase.source_text) return;
    const recording = phrase.voices ? byLanguage.parse(phrase.voices)[locale] : "";
    // The speaker's own voice is still being made.
    if (recording === undefined || this.#said.has(phrase.id)) return;
    this.#said.add(phrase.id);
    this.#speakInTurn(translated_text, locale, recording);
  }

  /** Silences it. The lines stay. */
  hush() {
    this.#listening.abort();
    this.#listening = new AbortController();
    this.#voice.stop();
  }

  #speakInTurn(text: string, locale: string, recording: string) {
    const { signal } = this.#listening;
    const readyAt = Date.now();
    this.#lastSpoken = this.#lastSpoken.then(async () => {
      const mayBegin = () => !signal.aborted && Date.now() - readyAt < STALE_MS;
      if (!mayBegin()) return;
      const mp3 = recording ? await fetch(recording, { signal }).catch(() => null) : null;
      if (mp3?.ok) await this.#voice.play(mp3);
      else if (mayBegin()) await this.#voice.sayBySystem(text, locale);
    });
  }
}
