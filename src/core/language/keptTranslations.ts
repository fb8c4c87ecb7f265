import * as z from "zod/mini";
import { delay } from "../async/delay";
import { observable } from "../async/observable";
import { readLocalCache, writeLocalCache } from "../cache/localCache";
import { translateText } from "./api";

/** What a user wrote, and the id of its row. */
export interface WrittenText {
  id: string;
  text: string;
}

const translationSchema = z.object({
  id: z.string(),
  text: z.string(),
  to: z.string(),
  translated: z.string(),
});
type Translation = z.infer<typeof translationSchema>;

const CACHE_NAME = "translations";
/** A text does not change its meaning, so its translation is kept longer than other copies. */
const MAX_AGE_MS = 90 * 24 * 60 * 60 * 1000;

const TOGETHER_MS = 100;

const keyOf = ({ id, to }: Pick<Translation, "id" | "to">) => `${to}:${id}`;

/**
 * What users wrote, in their reader's language. Each text is asked for once, since each is paid for. A translation
 * counts only for the very text that it was made of. Without `save`, it goes with this object.
 */
export function createTranslations(kept: Translation[] = [], save?: (translations: Translation[]) => void) {
  const known = observable<ReadonlyMap<string, Translation>>(new Map(kept.map((one) => [keyOf(one), one])));
  const underWay = new Map<string, Promise<string | null>>();
  /** The text of each row that is still there; null until someone has said which are. */
  let present: ReadonlyMap<string, string> | null = null;
  /** The ids of the rows that the device keeps too; null for all. In a long chat, all would take longer at each answer. */
  let lasting: ReadonlySet<string> | null = null;
  let isSaved = true;
  const arrived: Translation[] = [];
  let shown: Promise<void> | undefined;

  const isPresent = ({ id, text }: WrittenText) => !present || present.get(id) === text;

  function replace(translations: Translation[]) {
    known.set(new Map(translations.map((one) => [keyOf(one), one])));
    if (isSaved) save?.(translations.filter(({ id }) => lasting?.has(id) ?? true));
  }

  const find = ({ id, text }: WrittenText, to: string): string | null => {
    const translation = known.get().get(keyOf({ id, to }));
    return translation?.text === text ? translation.translated : null;
  };

  /** Those that arrive together are shown together, since each time a long chat is drawn anew. */
  function show(translation: Translation): Promise<void> {
    arrived.push(translation);
    shown ??= delay(TOGETHER_MS).then(() => {
      shown = undefined;
      // A row may have gone meanwhile.
      replace([...known.get().values(), ...arrived.splice(0).filter(isPresent)]);
    });
    return shown;
  }

  async function fetchTranslation({ id, text }: WrittenText, from: string, to: string) {
    const { data, error } = await translateText(text, from, to);
    if (error) console.warn("[core/language] a text was not translated:", error);
    const translated = data?.translated;
    if (!translated) return null;
    await show({ id, text, to, translated });
    return translated;
  }

  return {
    get: known.get,
    subscribe: known.subscribe,
    find,

    /** Null when there is none to be had. */
    async ask(written: WrittenText, from: string, to: string): Promise<string | null> {
      const found = find(written, to);
      if (found !== null) return found;
      const key = JSON.stringify([written.id, written.text, to]);
      const reply = underWay.get(key) ?? fetchTranslation(written, from, to);
      underWay.set(key, reply);
      await reply;
      underWay.delete(key);
      return reply;
    },

    /**
     * Forgets the translations of whatever else there was: a text that has been deleted, changed or cleared. Those of the
     * `saved` rows outlive this page.
     */
    keepOnly(texts: WrittenText[], saved: { id: string }[] = texts): void {
      present = new Map(texts.map(({ id, text }) => [id, text]));
      lasting = new Set(saved.map(({ id }) => id));
      const translations = [...known.get().values()];
      const left = translations.filter(isPresent);
      if (isSaved && left.length === translations.length) return;
      isSaved = true;
      replace(left);
    },

    /** Removes them from the device. Those of texts that are still on a screen stay there. */
    unsave(): void {
      isSaved = false;
      save?.([]);
    },
  };
}

export type Translations = ReturnType<typeof createTranslations>;

const opened = new Map<string, Translations>();

/** Those of one place, such as a chat, which the device keeps for one reader. */
export function translationsOf(place: string, userId: string | null): Translations {
  const owner = `${userId ?? "guest"}:${place}`;
  let translations = opened.get(owner);
  if (!translations) {
    const kept = readLocalCache(CACHE_NAME, owner, z.array(translationSchema), MAX_AGE_MS) ?? [];
    translations = createTranslations(kept, (left) => writeLocalCache(CACHE_NAME, owner, left));
    opened.set(owner, translations);
  }
  return translations;
}
