const UNITS: [seconds: number, words: string][] = [
  [1, "s|secs?|seconds?|秒钟?"],
  [60, "mins?|minutes?|分钟"],
  [3600, "h|hrs?|hours?|小时|钟头"],
  [86_400, "d|days?|nights?|天|晚"],
  [7 * 86_400, "wks?|weeks?|星期|礼拜|周(?!年)"],
  [14 * 86_400, "fortnights?"],
  [30 * 86_400, "mos?|months?|(?<=[个半])月"],
  [365 * 86_400, "yrs?|years?|年(?!级)"],
];
const YEAR = 365 * 86_400;
const HALF_YEAR = 180 * 86_400;

/** A unit of time behind its number. "3 days ago" is a moment. */
const UNIT = new RegExp(
  `^(?: of)?[ -]?个?(半)?(?:${UNITS.map(([, words]) => `(${words})`).join("|")})(?![a-z])( and a half|半)?` +
    "(?! (?:ago|later|from now|before|after|old)|[之以]?[前后]|大)",
);

/** The time that a count and the words behind it make, and how many signs of them it takes. */
export function spanAfter(count: number, rest: string): { length: number; seconds: number } | undefined {
  const [found, halfBefore, ...words] = UNIT.exec(rest) ?? [];
  const unit = UNITS[words.findIndex(Boolean)]?.[0];
  if (!found || !unit) return undefined;
  const whole = Math.trunc(count);
  const part = halfBefore || words[UNITS.length] ? 0.5 : count - whole;
  // Half a year is as long as six months.
  const seconds = whole * unit + (unit === YEAR && part === 0.5 ? HALF_YEAR : part * unit);
  return { length: found.length, seconds };
}
