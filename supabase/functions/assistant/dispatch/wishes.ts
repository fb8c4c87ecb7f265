import { callsOff } from "../../_shared/catalogues/callingOff.ts";
import { NUMERAL } from "../../_shared/catalogues/figures/numerals.ts";
import { COMMAND } from "./manner.ts";
import { TASK_KINDS } from "./taskKinds.ts";
import { anyOf } from "./words.ts";

const A_FIGURE = `\\$|${NUMERAL}`;
/** Does without something, and takes nothing back: "start a meeting, no video". */
const WITHOUT =
  "(?:phone |voice )?(?:rush|hurry|worries|problem|text|words|music|sound|people|pictures?|images?|photos?" +
  "|videos?|cameras?|calls?|messages?|notes?|comments?|recording|passwords?|subtitles|captions|animations?|logos?)";
const MADE = ["draw", "paint", "sketch", ...TASK_KINDS.map(({ thing }) => thing.en)].join("|");
/** A thing is made without what is named after a mere "no": "slides about bees, no charts", but "draw a cat, no a dog". */
const MADE_WITHOUT = `(?<=\\b(?:${MADE})\\b.{0,200}) (?!(?:an?|the|my|our|one|it|i|not|don't|please|just|rather|sorry|wait|${COMMAND})\\b|${A_FIGURE})\\w`;
/** Takes back what was said before it: "dark mode, no wait, light mode". */
const TAKES_BACK = anyOf(
  `\\b(?:no,? wait|wait,? no|no,? actually|actually,? no|no,? sorry|sorry,? no(?!${MADE_WITHOUT})|scratch that|i meant?|or rather|on second thoughts?|forget (?:it|that)|no,? make (?:it|that))\\b`,
  `(?<=[,.!?] ?)(?:no(?! ${WITHOUT}\\b|${MADE_WITHOUT})|nah|nope|wait|sorry|actually|rather)\\b(?= ?[,.]| (?!thanks?\\b|need\\b|one\\b))`,
  `(?<=[,.!?] ?)(?:or )?(?:make|call) (?:it|that) (?=${A_FIGURE})|(?<=[,.!?] ?)or let'?s say (?=${A_FIGURE})`,
  `(?<=[,.。!?] ?)(?:改成|换成)(?=${A_FIGURE})`,
  // "不是500" tells what is not meant, and nothing else.
  `[说搞]错了|哦不|(?<=[,。!?] ?)(?:不(?=[,。! ])|不(?!是 ?(?:${A_FIGURE}))[对是不]+|错了|算了|等等|等下|还是)(?=[,。! ]|.{2})`,
);
/** Stands between two wishes. */
const NEXT = anyOf(
  "[;!?。]|\\.(?!\\w)|,(?!\\d{3}\\b|(?<=\\b\\d{1,3},)\\d\\d?\\b)",
  ` (?:and then|and also|then|also|plus) (?=(?:please |can you |i (?:want|need) )?(?:${COMMAND}|what|how|who|where)\\b)`,
  // "How to open a wallet and send money" is one subject.
  "(?<!\\bhow to [^,.;]{1,60}) and (?:also |then )?(?=\\w)",
  "(?<=.{2})(?:然后|接着|顺便|另外|还有就是|还有|以及|并且?|同时|和|跟|再(?=帮|把|给|买|打开|看看))",
);
/** With what leads to the right detail: "不对，是600". */
const BACK = new RegExp(`,? ?(?:${TAKES_BACK})[,.! ]*(?:(?:应该)?是(?!不是|否))?`, "gi");
const BETWEEN = new RegExp(NEXT, "gi");

/** Where each part begins and what it says. */
function split(text: string, at: RegExp) {
  const ends = [...text.matchAll(at), { 0: "", index: text.length }];
  return ends
    .map(({ index }, place) => {
      const before = ends[place - 1];
      const part = text.slice(before ? before.index + before[0].length : 0, index);
      return { start: index - part.trimStart().length, words: part.trim() };
    })
    .filter(({ words }) => words);
}

/** The parts of a text that may each be a wish. */
export const partsOf = (said: string) => split(said, BETWEEN);

/** What was said before and after the last change of mind; undefined if there was none. */
export function changeOfMind(said: string): { before: string; after: string } | undefined {
  const parts = split(said, BACK).map(({ words }) => words);
  const after = parts.pop();
  return after && parts.length > 0 ? { before: parts.join(", "), after } : undefined;
}

const REFUSES_IT =
  /^(?:please |i )?(?:do not|don't)(?: want(?: to)?)?(?: (?:do|sell|buy|call|lend|leave|borrow|make|send|list|change|switch))?(?: (?:it|that|this|them|\d{5,11}))?(?: please)?[.!]*$|^先?[别不][要想用]?[卖买借打转发送做画拍换切留给]?[了。!]*$/i;

/** Whether a change of mind leaves nothing to do: "sell my number, no wait, don't". */
export const isRefusal = (after: string) => REFUSES_IT.test(after);

/** Only before another wish: "don't draw a cat, draw a dog". */
const MAKES_NOT =
  /^(?:please )?(?:do not|don'?t) (?:draw|make|paint|film|write) |^(?:别|不要|不用)再?[画做拍写]/i;

/** Leaves what is going on, and takes back nothing that was said before it: "turn on dark mode and go back". */
const GOES_BACK = /\bback\b|返回/i;

/** What is left of a text after the last thing that it calls off: "forget the video, draw a cat". Undefined if none is. */
export function afterCallingOff(said: string): string | undefined {
  const parts = partsOf(said);
  const last = parts.findLastIndex(
    ({ words }, place) =>
      (callsOff(words) && !GOES_BACK.test(words)) || (place < parts.length - 1 && MAKES_NOT.test(words)),
  );
  return last < 0 ? undefined : said.slice(parts[last + 1]?.start ?? said.length);
}
