import { inPlainSigns } from "../../_shared/catalogues/figures/figures.ts";
import { NUMERAL, readNumeral } from "../../_shared/catalogues/figures/numerals.ts";

// Each reader brings a typed answer, and the true one, to the one form in which they are compared.

export const readName = (text: string) => text.replace(/^zumi:?\s*(?=\d)|\s/g, "");

/** "1.500" is more in one country than in another, and stays as it is. */
export function readAmount(text: string) {
  const numerals = inPlainSigns(text).match(new RegExp(NUMERAL, "g")) ?? [];
  const [amount, ...others] = numerals.some((numeral) => /\d/.test(numeral))
    ? numerals.filter((numeral) => /\d/.test(numeral))
    : numerals;
  return amount && others.length === 0 ? String(readNumeral(amount) ?? amount) : "";
}

export const readCount = (text: string) =>
  /^(none|zero|no|没有|无|零)$/.test(text) ? "0" : readAmount(text);

/** "2026-03-09", "2026/3/9", "20260309" and "2026年3月9日" are one day. */
export function readDate(text: string) {
  const parts = text.match(/^(\d{4})(\d\d)(\d\d)$/) ?? text.match(/^(\d{4})\D+(\d\d?)\D+(\d\d?)\D*$/);
  return parts?.slice(1).map(Number).join("-") ?? "";
}

/** Gives the option that the answer names. Naming several is naming none. */
export function choiceReader(options: Record<string, RegExp>) {
  return (text: string) => {
    const [named, ...others] = Object.entries(options).filter(([, words]) => words.test(text));
    return named && others.length === 0 ? named[0] : "";
  };
}

/** The dates that clocks around the world showed at that moment. */
export function datesAt(moment: Date) {
  return [-12, 0, 14].map((hours) =>
    new Date(moment.getTime() + hours * 3_600_000).toISOString().slice(0, 10),
  );
}
