export const anyOf = (alternatives: Iterable<string>) => `(?:${[...alternatives].join("|")})`;

/** What people say in place of the words that `Intl` knows. */
const COLLOQUIAL =
  /(?<!\p{L})(?:hundreds?|k|mil|thou|lakhs?|crores?|grands?|figures|bucks?|quid|dollar|eur|gbp|chf|rmb|quon|btc|bitcoins?|usdt)(?!\p{L})|hundert|tausend|元(?!旦)|[塊块百佰千仟萬]/iu;

const CURRENCIES = Intl.supportedValuesOf("currency");
/** Only in capitals: "all" and "try" are words too. */
const CODES = new RegExp(`\\b${anyOf(CURRENCIES)}\\b`);

const ALPHABET = [..."abcdefghijklmnopqrstuvwxyz"];
/** Every language that `Intl` knows by two letters. */
const languages = () =>
  Intl.NumberFormat.supportedLocalesOf(ALPHABET.flatMap((a) => ALPHABET.map((b) => a + b)));

function wordsIn(language: string, number: number, options: Intl.NumberFormatOptions) {
  const parts = new Intl.NumberFormat(language, options).formatToParts(number);
  const names = parts.filter(({ type }) => type === "compact" || type === "currency");
  return names.flatMap(({ value }) => value.match(/[\p{L}\p{M}]+/gu) ?? []);
}

const LARGE_NUMBERS = [1e3, 2e3, 5e3, 1e4, 1e5, 1e6, 5e6, 1e7, 1e9, 5e9];
/** What the names of each pair share is the currency without its country: "US dollars", "Canadian dollars". */
const NAMESAKES = [
  ["EUR", "EUR"],
  ["USD", "CAD"],
  ["GBP", "EGP"],
  ["CHF", "XOF"],
  ["MXN", "ARS"],
  ["INR", "PKR"],
  ["RUB", "BYN"],
  ["SEK", "DKK"],
] as const;

const currencyWords = (language: string, currency: string) =>
  wordsIn(language, 5, { style: "currency", currency, currencyDisplay: "name" });

/** The words for large numbers and the common currencies in every language, and for all currencies in English. */
function buildVocabulary() {
  const words = new Set([
    ...languages().flatMap((language) => [
      ...LARGE_NUMBERS.flatMap((number) =>
        wordsIn(language, number, { notation: "compact", compactDisplay: "long" }),
      ),
      ...NAMESAKES.flatMap(([one, other]) => {
        const others = currencyWords(language, other);
        return currencyWords(language, one).filter((word) => others.includes(word));
      }),
    ]),
    // "Swiss francs": the last word is the currency.
    ...CURRENCIES.flatMap((currency) => currencyWords("en", currency).slice(-1)),
  ]);
  const isLatin = (word: string) => /^\p{Script=Latin}/u.test(word);
  // Short ones are words of other languages. Many scripts do not part their words, so those are found anywhere.
  const latin = anyOf([...words].filter((word) => isLatin(word) && word.length > 3));
  const others = anyOf([...words].filter((word) => !isLatin(word)));
  return new RegExp(`(?<!\\p{L})${latin}(?!\\p{L})|${others}`, "iu");
}
let vocabulary: RegExp | undefined;

/** Whether a text has a word, in any language, for a currency or for a large number. */
export function namesMoney(text: string) {
  if (COLLOQUIAL.test(text) || CODES.test(text)) return true;
  vocabulary ??= buildVocabulary();
  return vocabulary.test(text);
}
