export const anyOf = (...alternatives: string[]) => `(?:${alternatives.join("|")})`;

const MONTH =
  "(?:jan(?:uary)?|feb(?:ruary)?|mar(?:ch)?|apr(?:il)?|may|june?|july?|aug(?:ust)?|sept?(?:ember)?|oct(?:ober)?|nov(?:ember)?|dec(?:ember)?)\\.?";
const HOUR = "(?:1?\\d|2[0-4])";
const HOUR_IN_WORDS = "(?:one|two|three|four|five|six|seven|eight|nine|ten|eleven|twelve|noon|midnight)";
const COUNT = "[\\d一二三四五六七八九十廿卅]{1,3}";
const NO_MONEY = "(?! ?(?:\\$|k\\b|usd|dollars?|bucks?|quons?))";
/** "The twenty-fifth". A "twenty second clip" is no date, and "the twenty-second" is one. */
const ORDINAL =
  "(?:twenty|thirty)(?:[- ](?:first|third|fourth|fifth|sixth|seventh|eighth|ninth)|-second)(?![a-z])";

/** Dates and times that show by themselves. The mail assistant counts none of them as a sum, so none may be one. */
export const MOMENT = new RegExp(
  anyOf(
    `(?<![\\p{Script=Latin}\\p{N}\\p{Sc}.,:/-])${anyOf(
      "20\\d\\d[-.][01]?\\d[-.][0-3]?\\d",
      "[0-3]?\\d/[0-3]?\\d(?:/(?:20)?\\d\\d)?",
      "[0-3]?\\d\\.[01]?\\d\\.20\\d\\d",
      `${MONTH} [0-3]?\\d(?:st|nd|rd|th)?(?:,? 20\\d\\d)?`,
      `[0-3]?\\d(?:st|nd|rd|th)?(?: of)? ${MONTH}(?:,? 20\\d\\d)?`,
      ORDINAL,
      "\\d*(?:1st|2nd|3rd|\\dth)",
      `${HOUR}:[0-5]\\d(?: ?[ap]m)?`,
      `${HOUR}h[0-5]\\d`,
      `${HOUR} ?(?:[ap]m|o'clock)`,
      `at ${HOUR}(?= *(?:[?!.;)\\n]|$|(?:tonight|tomorrow|today|in the)\\b))`,
      `(?:five|ten|quarter|twenty|twenty-five|half|\\d{1,2}) (?:minutes )?(?:to|past) ${HOUR_IN_WORDS}(?= *(?:$|[,.;!?)\\n]))`,
      `(?:in|by|before|after|since|until|till|during|year|mid|end of|start of|beginning of)[ -](?:19|20)\\d\\d${NO_MONEY}`,
    )}(?![\\p{N}\\p{Sc}]|[.,:/-]\\d)`,
    "(?<![\\p{N}\\p{Sc}.,])(?:(?:19|20)\\d\\d|二[〇零一二三四五六七八九]{3}|[两二]千零?[一二三四五六七八九十]{1,3})年",
    `(?<![\\p{N}\\p{Sc}.,第])${COUNT}(?:月(?:份|${COUNT}[日号]?)?|[日号](?!码)|[点时](?!${COUNT}[百千万亿]|[间候光])(?:半|钟|${COUNT}分?)?|周?岁)`,
    `(?:周|星期|礼拜)[一二三四五六日天]|(?:[本这下]个?月|[正腊]月|大年)${COUNT}(?![\\d百千万亿块元美刀])`,
  ),
  "gu",
);

/** What leads to a date: "before Friday 25", "once I am 40". */
const MOMENT_BEFORE = new RegExp(
  "\\b(?:before|until|till|by|after|since|on|once|when|week|q[1-4]|turn(?:ing|s)?|i'?m|am|christmas|easter|new year(?:'?s)?|spring|summer|autumn|fall|winter" +
    "|(?:mon|tues|wednes|thurs|fri|satur|sun)day|tonight|tomorrow)(?: (?:the|my|i|am|i'm|turn|next|this|end|of|around|about|at|day|eve|week|year|\\w+day))* $",
);
/** "明天二十前", "50生日之前". */
const MOMENT_AFTER = /^\p{Script=Han}{0,4}?(?:[之以]?前(?![天年面任])|之后|以后)/u;

/** Whether a number that nothing else explains is more likely a date, a time or an age than a price. */
export const mayBeMoment = (before: string, value: number, rest: string) =>
  (value <= 100 || (value >= 1900 && value < 2100)) &&
  (MOMENT_BEFORE.test(before.toLowerCase()) || MOMENT_AFTER.test(rest));
