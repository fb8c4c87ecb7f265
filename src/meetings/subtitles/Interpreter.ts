import { observable } from "@/core/async/observable";
import type { Row } from "@/core/backend/client";
import { translateText } from "@/core/language/api";
import { createSpeechOutput } from "@/core/voice/speechOutput";
import { speakWithSystemVoice } from "@/platform/audio/systemVoice";
import { isSameLanguage } from "./speechLocale";

const LINES_KEPT = 20;
/** A voice that has fallen this far behind the speaker skips ahead. */
const STALE_MS = 20_000;

type Subtitle = Row<"act_subtitles">;

/** `translated_text` is null while the translation is under way, and after it has failed. */
export type SubtitleLine = Subtitle & { translated_text: string | null };

/** Turns the speakers' phrases into lines in the listener's language, and says them one after the other. */
export class Interpreter {
  readonly lines = observable<SubtitleLine[]>([]);
  readonly #voice = createSpeechOutput();
  #listening = new AbortController();
  #lastSpoken: Promise<unknown> = Promise.resolve();

  async hear(phrase: Subtitle, locale: string) {
    const { id, source_text, source_lang, voice_id } = phrase;
    const { signal } = this.#listening;
    const understood = isSameLanguage(source_lang, locale);
    const line = { ...phrase, translated_text: understood ? source_text : null };
    this.lines.set([...this.lines.get(), line].slice(-LINES_KEPT));
    if (understood) return;

    const { data, error } = await translateText(source_text, source_lang, locale);
    if (error) console.warn("[meetings/subtitles] a phrase was not translated:", error.message);
    const translated_text = data?.translated;
    if (!translated_text || signal.aborted) return;
    this.lines.set(this.lines.get().map((each) => (each.id === id ? { ...each, translated_text } : each)));
    this.#speakInTurn(translated_text, locale, voice_id, signal);
  }

  /** Silences it and drops the translations under way. The lines stay. */
  hush() {
    this.#listening.abort();
    this.#listening = new AbortController();
    this.#voice.stop();
  }

  #speakInTurn(text: string, locale: string, voiceId: string | null, signal: AbortSignal) {
    const readyAt = Date.now();
    this.#lastSpoken = this.#lastSpoken.then(() => {
      if (signal.aborted || Date.now() - readyAt > STALE_MS) return;
      return voiceId
        ? this.#voice.say(text, { voiceId, fallbackLocale: locale, timeoutMs: STALE_MS })
        : speakWithSystemVoice(text, locale, { signal });
    });
  }
}
