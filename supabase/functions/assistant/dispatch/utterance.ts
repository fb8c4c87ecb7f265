/** What the user said, prepared for the rules. */
export type Utterance = {
  /** The request itself, without courtesies, closing marks, or blanks beside Chinese characters. */
  words: string;
  chinese: boolean;
  /** The number that the client appended from earlier in the conversation. */
  numberInContext: string | undefined;
  /** The text was typed in answer to the options card. */
  answersOptions: boolean;
};

const OPTIONS_ANSWER = /^我想表达 /;
const APPENDED_NUMBER = /\(号码 (\d{11})\)$/;
const BLANK_BESIDE_CHINESE = /(?<=\p{Script=Han}) | (?=\p{Script=Han})/gu;

const OPENING = new RegExp(
  "^(?:(?:你好|请问|请你?|麻烦你?|你?(?:能不能|可不可以|可以|能)|帮我|帮忙|给我|替我|我想要?|我要|我需要)[ ,]*" +
    "|(?:hi|hey|hello|ok|please|(?:can|could|would) you|help me|let me|i(?: want| need| would like|'d like)(?: to)?)[ ,]+)+",
  "i",
);
const CLOSING = /(?:[ ,.!?。~吧呢啊呀吗]|,谢谢|\bplease|\bfor me|, ?thanks|, ?thank you){1,12}$/i;

export const isChinese = (text: string) => /\p{Script=Han}/u.test(text);

export function readUtterance(message: string): Utterance {
  // The compatibility form turns full-width letters, digits and marks into their plain ones.
  const text = message.normalize("NFKC").replaceAll("’", "'").replace(/\s+/g, " ").trim();
  const said = text.replace(OPTIONS_ANSWER, "").replace(APPENDED_NUMBER, "");
  return {
    words: said
      .replace(BLANK_BESIDE_CHINESE, "")
      .replaceAll("一下", "")
      .replace(OPENING, "")
      .replace(CLOSING, ""),
    chinese: isChinese(said),
    numberInContext: APPENDED_NUMBER.exec(text)?.[1],
    answersOptions: OPTIONS_ANSWER.test(text),
  };
}
