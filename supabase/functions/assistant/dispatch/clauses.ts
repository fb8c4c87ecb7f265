/** Each traditional character that the common requests use, followed by its simplified form. */
const PAIRS =
  "開开錢钱餘余額额詢询還还帳账賬账戶户轉转給给買买記记錄录實实認认證证驗验綁绑機机號号碼码電电話话撥拨盤盘" +
  "頭头換换編编輯辑設设傳传聲声語语題题淺浅間间麼么裡里會会員员級级訂订單单進进個个為为導导幫帮請请問问" +
  "視视頻频圖图張张畫画賣卖貸贷繼继權权團团隊队積积紹绍製制體体嗎吗這这靚靓佈布現现";
const SIMPLIFIED = new Map(PAIRS.match(/../g)?.map((pair) => [pair.charAt(0), pair.charAt(1)]));

const SHORT_FORMS: [RegExp, string][] = [
  [/\bcan'?t\b/g, "can not"],
  [/\b(do|does|did|is)n'?t\b/g, "$1 not"],
  [/\blet'?s\b/g, "let us"],
  [/\b(what|where|how|who)'?s\b|\b(it|that)'s\b/g, "$1$2 is"],
  [/\bi'?m\b/g, "i am"],
  [/'d\b/g, " would"],
  [/'ll\b/g, " will"],
  [/'ve\b/g, " have"],
  [/\bwanna\b/g, "want to"],
  [/\bgimme\b/g, "give me"],
  [/\bu\b/g, "you"],
  [/\bur\b/g, "your"],
  [/\b(pls|plz)\b/g, "please"],
  [/\b(rn|atm)\b/g, "now"],
  [/\bppl\b/g, "people"],
  [/^(so|um+|hmm+|ugh|oh|btw) /g, ""],
  [/\bi (wonder|(was|am) wondering)\b/g, "tell me"],
  [/\b(help( me)? with|about) (making|creating|doing)\b/g, "make"],
  [/咋/g, "怎么"],
  [/[瞅瞧]一?[眼瞅瞧]?|看一[眼看]/g, "看"],
  // Typed in haste, a wish loses its subject.
  [/(?<=^|[,.!] )(?=(need|want|would like) )/g, "i "],
];

/** What stands in a clause for a quotation, whose words are not the speaker's own. */
const QUOTATION = "…";
const QUOTED = /"[^"]*"|“[^”]*”|「[^」]*」|《[^》]*》|(?<!\w)'[^']*'(?!\w)/g;

/** Whatever follows is another's words, or a text to work on. */
const REPORTED =
  /(\b(said|says|asked|told \w+|wrote|translate|for example)\b|(说|问我|写着|比如)[,:]|翻译[这下一成:]).*/;

const CLAUSE_END =
  /[;!?。]|,(?!\d{3}\b)|\.(?!\w)| - | (?:so that|so|because|since|but) |(?<!what|else|things|how|where) (?=(?:can|could) you )|(?<=了)(?=[帮请]|我[想要]|能不能|怎么)/;

/** The speaker's own clauses, in one spelling: lower case, simplified characters and no short forms. */
export function clausesOf(text: string): string[] {
  const simplified = text.toLowerCase().replace(/\p{Script=Han}/gu, (sign) => SIMPLIFIED.get(sign) ?? sign);
  return SHORT_FORMS.reduce((words, [short, long]) => words.replace(short, long), simplified)
    .replace(QUOTED, QUOTATION)
    .replace(REPORTED, "$1")
    .split(CLAUSE_END)
    .map((clause) => clause.trim())
    .filter(Boolean);
}
