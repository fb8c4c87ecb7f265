import { plainDigits } from "../../../supabase/functions/_shared/catalogues/plainDigits";

/**
 * What a field for a sum keeps of a typed text. The signs of a Chinese or Arabic keyboard stay as they are: whoever changes
 * a text that is being composed gets it twice. A very small number is shown as "1e-7". Some write "12'5" or "12/5", of which
 * nothing may make 125.
 */
export const keepFigure = (typed: string) =>
  typed.match(/\de[+-]?(?=\d|$)|['’/](?=\p{Nd}|$)|[\p{Nd}.,．，。٫٬،]/giu)?.join("") ?? "";

/** As on this device, whose signs the app's own figures have too. */
const DECIMAL_SIGN = (1.5).toLocaleString().includes(",") ? "," : ".";

/** A plain number as the field shows it. */
export const asFigure = (sum: string) => sum.replace(".", DECIMAL_SIGN);

/**
 * The number that such a figure stands for, as a plain text; empty if it is none. "1.250" is a thousand and more where the
 * app shows it so, and else a little more than one.
 */
export function readSum(figure: string, decimalSign = DECIMAL_SIGN): string {
  const plain = plainDigits(figure)
    .replace(/[。٫]/g, ".")
    .replace(/[٬،]/g, ",")
    .replace(/(?<!^0)['’](?=\d{3}(?!\d))/g, "");
  const [, groupSign] = /^[1-9]\d{0,2}([.,])(?:\d{2,3}\1)*\d{3}(?:(?!\1)[.,]\d*)?$/.exec(plain) ?? [];
  const isGrouped = groupSign && (groupSign !== decimalSign || /[.,].*[.,]/.test(plain));
  const sum = (isGrouped ? plain.replaceAll(groupSign, "") : plain).replace(",", ".");
  return Number.isFinite(Number(sum)) ? sum : "";
}
