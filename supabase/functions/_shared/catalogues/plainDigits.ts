const isDigit = (code: number) => /\p{Nd}/u.test(String.fromCodePoint(code));

/** "١٢" and "１２" as "12": an Arabic, Persian or Hindi keyboard may have no other digits. */
export const plainDigits = (text: string) =>
  text.normalize("NFKC").replace(/(?!\d)\p{Nd}/gu, (digit) => {
    const code = digit.codePointAt(0) ?? 0;
    // The digits of a script follow each other, from zero.
    let value = 0;
    while (isDigit(code - value - 1)) value++;
    return String(value % 10);
  });

/** The digits of a text and nothing else, such as those of a phone number. */
export const digitsOf = (text: string) => plainDigits(text).replace(/\D/g, "");

/**
 * "+61 (400) 000-000" and "0061 400 000 000" as "+61400000000". Phone books add invisible signs. Cards and signatures have
 * the zero that is dialled at home, "+49 (0)170 0000000" or "+61 0400 000 000". Without the brackets it may belong to the
 * number, but not in these countries. A Zumi number may begin with two zeros too, and has only eleven digits.
 */
export const withoutPunctuation = (number: string) =>
  plainDigits(number)
    .replace("(0)", "")
    .replace(/[\s().\p{Pd}\p{Cf}]/gu, "")
    .replace(/^00(?=[1-9]\d{9})/, "+")
    .replace(/^\+(1|44|61|65|81|82|86|852)0+/, "+$1");

/** Screens write "Zumi:21150000001" and "Zumi 21150000001", and both are copied. */
export const withoutZumi = (number: string) => number.replace(/^zumi(:\s*|\s*(?=\d))/i, "");

/** Who is named at a sign-in or sign-up. A Chinese keyboard writes an address as "alice＠example。com". */
export const plainIdentifier = (typed: string) => typed.normalize("NFKC").replaceAll("。", ".").trim();
