import type { Intent } from "./intents.ts";
import type { Utterance } from "./utterance.ts";

export type Rule = (utterance: Utterance) => Intent | null;

export type Slots = Partial<Record<string, string | number>>;

const SLOT = /\{(number|amount|text):(\w+)\}/g;

const SLOT_FORMS: Record<string, (name: string) => string> = {
  number: (name) => `(?:zumi:? ?)?(?<number_${name}>\\d{5,11})(?!\\d)`,
  amount: (name) => `\\$?(?<amount_${name}>-?\\d+(?:,\\d{3})*(?:\\.\\d+)?)(?: ?(?:usd|dollars?)|美元|美金)?`,
  text: (name) => `["“「《]?(?<text_${name}>.+?)["”」》]?`,
};

function compile(phrasing: string): RegExp {
  const source = phrasing.replace(
    SLOT,
    (slot, kind: string, name: string) => `(?:${SLOT_FORMS[kind]?.(name) ?? slot})`,
  );
  return new RegExp(`^(?:${source})$`, "i");
}

function slotsOf(groups: Record<string, string | undefined> = {}): Slots {
  const slots: Slots = {};
  for (const [group, value] of Object.entries(groups)) {
    const name = group.slice(group.indexOf("_") + 1);
    if (value) slots[name] = group.startsWith("amount_") ? Number(value.replaceAll(",", "")) : value;
  }
  return slots;
}

/**
 * A phrasing is a regular expression that must cover the whole request, so a sentence that only
 * mentions a wallet or a theme stays ordinary talk. Its slots reach `answer` by name:
 * `{number:name}` is a Zumi number, `{amount:name}` a quantity and `{text:name}` any words.
 */
export function rule(
  phrasings: string[],
  answer: (slots: Slots, utterance: Utterance) => Intent | null,
): Rule {
  const patterns = phrasings.map(compile);
  return (utterance) => {
    const match = patterns.map((pattern) => pattern.exec(utterance.words)).find(Boolean);
    return match ? answer(slotsOf(match.groups), utterance) : null;
  };
}

/** Openings that rules of several topics share. */
export const ASK = {
  en: "((show|tell|give)( me)? |check |see |know |view |list |look (at|up) |what('?s| is| are) )?",
  zh: "(查看|查询|查查?|看看?|显示|告诉我|知道)?下?",
};
export const OPEN = {
  en: "(open( up)?|(go|get|jump|navigate|switch|(take|bring) me)( back)? to|bring up|show( me)?|see|view|check|find|enter|visit|access) (the |my )?",
  zh: "(打开|进入?|前往|带我[去到]|去|回到|跳转?到|切换到|查[看询查]?|看看?|显示|找到?)下?(我的)?",
};
/** Who asks how or where to do a thing wants to do it. */
export const HOW = {
  en: "((how|where) (to|do i|can i) )?",
  zh: "(我?(要|应?该)?(怎么样?|如何|怎样|[在去]?哪[里儿]?)(才?能|才?可以)?)?",
};
