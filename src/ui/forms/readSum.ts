import { plainDigits } from "@/platform/text/plainDigits";

/**
 * What a field for a sum keeps of a typed text. The signs of a Chinese or Arabic keyboard stay as they are: whoever changes
 * a text that is being composed gets it twice. A very small number is shown as "1e-7".
 */
export const keepFigure = (typed: string) =>
  typed.match(/\de[+-]?(?=\d|$)|[\p{Nd}.,．，。٫٬،]/giu)?.join("") ?? "";

/** The number that such a figure stands for, as a plain text; empty if it is none. A comma may be a decimal one. */
export function readSum(figure: string): string {
  const plain = plainDigits(figure).replace(/[。٫]/g, ".").replace(/[٬،]/g, ",");
  const [, whole, decimals = ""] =
    /^([1-9]\d{0,2}(?:,\d{3})+)(\.\d*)?$/.exec(plain) ??
    /^([1-9]\d{0,2}(?:\.\d{3})+)(,\d*)$/.exec(plain) ??
    [];
  const sum = whole ? whole.replace(/\D/g, "") + decimals.replace(",", ".") : plain.replace(",", ".");
  return Number.isFinite(Number(sum)) ? sum : "";
}
