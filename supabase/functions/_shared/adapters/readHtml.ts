import { Parser } from "htmlparser2";

/** Nested tags take ever longer to read. */
const LONGEST_HTML = 100_000;

/** What begins a new line. Any other tag may stand within a word. */
const BLOCKS = new Set(
  (
    "address article aside blockquote br center dd div dl dt fieldset figure footer form h1 h2 h3 h4 h5 h6 header hr " +
    "li main nav ol p pre section table td th tr ul"
  ).split(" "),
);
const UNSEEN = /^(?:script|style|title)$/;
const PICTURES = /^(?:img|svg|video|audio|canvas|object|embed|iframe|input|button|select|textarea|link)$/;
/** Styles that hide words, move them or bring a picture. */
const DISGUISES =
  /(?<![\w-])(?:(?:visibility|position|opacity|float|clip|clip-path|transform|text-indent|content|mso-hide)\s*:|display\s*:(?!\s*(?:inline-)?block)|direction\s*:\s*rtl|font-size\s*:\s*[0-3](?!\d)|color\s*:\s*(?:white|transparent|#fff|rgba?\(255, ?255, ?255))|url\(/i;

/** The words of an HTML text, and whether they are all that its reader sees. */
export function readHtml(html: string): { text: string; isAll: boolean } {
  const words: string[] = [];
  let isAll = html.length <= LONGEST_HTML;
  let unseen = "";
  const parser = new Parser({
    onopentag(name, { style = "", hidden }) {
      if (BLOCKS.has(name)) words.push("\n");
      if (UNSEEN.test(name)) unseen = name;
      else if (PICTURES.test(name) || hidden !== undefined || DISGUISES.test(style)) isAll = false;
    },
    ontext(text) {
      if (!unseen) words.push(text);
      else if (unseen === "style" && DISGUISES.test(text)) isAll = false;
    },
    onclosetag(name) {
      if (name === unseen) unseen = "";
      else if (BLOCKS.has(name)) words.push("\n");
    },
  });
  parser.end(html.slice(0, LONGEST_HTML));
  return { text: words.join(""), isAll };
}
