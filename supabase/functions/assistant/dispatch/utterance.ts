import { isChinese } from "../../_shared/catalogues/simplified.ts";
import { type Clause, clausesOf } from "./clauses.ts";
import { inCommonWords } from "./spelling.ts";

/** What is known of the user who speaks. */
export type Speaker = {
  /** Their Zumi numbers: those that they keep, of these the ones that can be sold, and those that are for sale. */
  owned: string[];
  spare: string[];
  listed: string[];
  quonPerUsd: number;
  /** They read the app in another language than English and Chinese, and mostly write in it. */
  isForeign?: boolean;
  /** The number that their chat spoke of last. */
  spokenOf?: string;
};

const STRANGER: Speaker = { owned: [], spare: [], listed: [], quonPerUsd: 1 };

/** What the user said, prepared for the rules. */
export type Utterance = {
  /** As it was typed. */
  typed: string;
  /** The same in the characters and words that the rules know, each in its place. */
  said: string;
  /** The text without its opening and closing courtesies, and without blanks beside Chinese characters. */
  words: string;
  /** None for a text that is too long to be a request. */
  clauses: Clause[];
  chinese: boolean;
  speaker: Speaker;
  /** What replaces a detail that was said before: "for ten days, no, two weeks". */
  correction?: Utterance;
  /** The text was typed in answer to the options card. */
  answersOptions: boolean;
};

/** Requests are short. The bound also keeps a long text from costing the patterns much time. */
const LONGEST_REQUEST = 300;

const OPTIONS_ANSWER = /^(?:我想表达 |I want to express: )/;
/** Between two runs of Chinese, people type a blank for a comma. */
const BLANK_AS_COMMA = /(?<=\p{Script=Han}) (?=\p{Script=Han})/gu;
const BLANK_BESIDE_CHINESE = /(?<=\p{Script=Han}) | (?=\p{Script=Han})/gu;

/** Only after "please" is "好吗" a courtesy; elsewhere it asks for an opinion. */
const POLITE_QUESTION = /^((?:请(?!问)|帮我|麻烦).+)(?:好|行|可以)吗\??$/;

const OPENING = new RegExp(
  "^(?:(?:你好|请[问你]?|麻烦你?|[你我]?(?:能不能|可不可以|可以|能(?![量源力]))|帮[我忙]|给我|替我|我?想(?!象)要?|我要|我需要)[ ,]*" +
    "|(?:hi|hey|hello|ok|please|pls|just|(?:can|could|would|will) you|(?:can|could|may) i|help me(?: to)?|let me|let's|i wanna|i(?: want| need| would like|'d like)(?: to)?)[ ,]+)+",
  "i",
);
const CLOSING =
  /(?:[ ,.!?。~吧呢啊呀吗嘛呗]|,谢谢|,[好行]吗|,?可以吗|\bplease|\bpls|\b(?:right )?now|\bfor me|, ?thanks|, ?thank you){1,12}$/i;

export function readUtterance(message: string, speaker = STRANGER): Utterance {
  // The compatibility form turns full-width letters, digits and marks into their plain ones.
  const whole = message.normalize("NFKC").replaceAll("’", "'").replace(/\s+/g, " ").trim();
  const text = inCommonWords(whole);
  const said = text.replace(OPTIONS_ANSWER, "");
  const compact = said.replace(BLANK_AS_COMMA, ",").replace(BLANK_BESIDE_CHINESE, "");
  return {
    typed: whole.slice(text.length - said.length),
    said,
    words: compact
      .replaceAll("一下", "")
      .replace(POLITE_QUESTION, "$1")
      .replace(OPENING, "")
      .replace(CLOSING, ""),
    clauses: compact.length > LONGEST_REQUEST ? [] : clausesOf(compact),
    chinese: isChinese(said),
    speaker,
    answersOptions: OPTIONS_ANSWER.test(text),
  };
}

/** What the rules quote of a text, in the characters in which it was typed. */
export function asTyped(words: string, { typed, said }: Utterance): string {
  if (typed.includes(words)) return words;
  let place = 0;
  // Signs that stand together are looked for together: in 「影片，主題是視力」, 影 and 視 are the same to the rules.
  function quote(run: string): string {
    const found = said.includes(run, place) ? said.indexOf(run, place) : said.indexOf(run);
    if (found < 0) return Array.from(run, (sign) => (sign === run ? sign : quote(sign))).join("");
    place = found + run.length;
    return typed.slice(found, place);
  }
  return words.replace(/\p{Script=Han}+/gu, quote);
}

/** The same for all texts among some details. */
export function detailsAsTyped(details: Record<string, unknown>, utterance: Utterance) {
  function quote(value: unknown): unknown {
    if (typeof value === "string") return asTyped(value, utterance);
    if (Array.isArray(value)) return value.map(quote);
    return value && typeof value === "object" ? detailsAsTyped({ ...value }, utterance) : value;
  }
  return Object.fromEntries(Object.entries(details).map(([name, value]) => [name, quote(value)]));
}
