import { type Manner, mannerOf } from "./manner.ts";
import { respell } from "./spelling.ts";

export type Clause = { words: string; manner: Manner };

/** What stands in a clause for a quotation, whose words are not the speaker's own. */
const QUOTATION = "…";
const QUOTED = /"[^"]*"|“[^”]*”|「[^」]*」|《[^》]*》|(?<!\w)'[^']*'(?!\w)/g;

/** Whatever follows is another's words, a text to work on, or for another day. */
const REPORTED =
  /(\b(said|says|asked|wrote)[,:]|\bremind \w+( [\w:]+){0,4}? to(?= )|\breminder\b|提醒我(?!.*[哪几什多])|\b(translate|for example)\b|(?<!直接|简单)(说|问我|写着|比如)[,:]|翻译[这下一成:]).*/;

/** Another's wish, told without a mark: "she said can you make a video". */
const REPORTED_WISH =
  /((?<!\bit? )\b(said|says|asked|asks|told|wrote)( me| us)? (?=(can|could|would) (you|i)|please|help me|let |give me|make me|i (want|need|would))|(?<![我说单接])(说|问我|叫我)(?=帮|请|麻烦|能不能|可不可以|我[想要]|把|给我)).*/;

const CLAUSE_END = new RegExp(
  [
    // A mark or a conjunction.
    "[;!。]|(?<=\\?)|,(?!\\d{3}\\b)|\\.(?!\\w)|: (?=wh|how)| [-–] |—",
    " (?:so that|so(?! far| kind)|because|since|but|and(?= (?:i|we) (?:want|need|would|am|have)|please )) ",
    // The start of a wish that was typed without either.
    "(?<!what|that|how|if|when|whether|where|which|who|thing|think|[a-z]s|her|him|them|tell \\w+|say|know|level|tier) (?=i (?:am|want|need|would) )",
    "(?<!what|all|else|things?|how|where|numbers?|much|of) (?=(?:can|could) (?:you|i) )",
    "(?<!you|to|please|not|can|and|or) (?=(?:help me|let me|let us|give me|how do i|where do i|make me an?) )",
    "(?<=了)(?=[帮请]|我?[想要]|能不能|怎么|就把|现在|还是)",
    "(?<=.{3}[^让叫问说劝是的])(?=我(?:想|要[^了]|得|还是)|你(?:就|直接)?(?:[帮带给替]我|把)|不如|干脆|麻烦(?![了的])|能不能麻烦)",
  ].join("|"),
);

const OPENING_NOISE =
  /^(嗯+|那个(?=[把帮我\d])|(so|um+|uh+|hmm+|ugh|oh|btw|yo|hey|hi|ok(ay)?|well|and|now|just|actually|wait|omg|bro|bruh|ngl|nvm|also|quickly) )+/;

/** The speaker's own clauses, each with what it does. */
export function clausesOf(text: string): Clause[] {
  return respell(text)
    .replace(QUOTED, QUOTATION)
    .replace(REPORTED, "$1")
    .replace(REPORTED_WISH, "$1")
    .split(CLAUSE_END)
    .map((clause) => clause.trim().replace(OPENING_NOISE, ""))
    .map((clause) => ({ words: clause.replace(/一下|\?/g, ""), manner: mannerOf(clause) }))
    .filter(({ words }) => words);
}
