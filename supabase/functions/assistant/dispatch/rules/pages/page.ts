import { askedExactly, type Cue, exactly, named } from "../../cue.ts";
import type { Description } from "../../description.ts";
import { jump } from "../../intents.ts";
import type { Utterance } from "../../utterance.ts";
import { OPEN, PAGE } from "../../vocabulary.ts";

export interface Page {
  route: string;
  /** What the page is called. The first name in each language is plain words, and stands on its card. */
  en: string;
  zh: string;
  /** What people go there to do or to find out. */
  cues?: Cue[];
  /** What the text already tells of the page's form. */
  fill?(utterance: Utterance): Record<string, string>;
}

/** What is done on a page, in just these words. */
export const deed = (needs: string[], ...may: string[]) => exactly(needs, { may: [...may] });

export const MY_AI = "(my ?ai|ai|assistant)('s)?";

/** The card has only Chinese words of its own, so for a request in English its name speaks both. */
export function open(route: string, en: string, zh: string, { chinese }: Utterance) {
  return jump("page.open", chinese ? `打开${zh}` : `Open ${en} · 打开${zh}`, route);
}

export function describePage({ route, en, zh, cues = [], fill = () => ({}) }: Page): Description {
  const [nameEn = en] = en.split("|");
  const [nameZh = zh] = zh.split("|");
  // A name that begins a longer one must not be taken first.
  const called = `(?:${en}|${zh})`.toLowerCase();
  return {
    name: `page.open:${route}`,
    about: `open the page "${nameEn}", or do what is done there`,
    examples: [`Open my ${nameEn}`, `打开${nameZh}`],
    cues: [
      askedExactly(
        [called, `${OPEN}|set up|(what (is|are)|get|give me|send me)(?= my)|发给?我|是(多少|什么)`],
        { may: [PAGE, "settings|info"] },
      ),
      named(called),
      ...cues,
    ],
    answer(_, utterance) {
      const filled = String(new URLSearchParams(fill(utterance)));
      return open(filled ? `${route}?${filled}` : route, nameEn, nameZh, utterance);
    },
  };
}
