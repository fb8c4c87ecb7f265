import { isZumiNumber, ZUMI_NUMBER_LENGTH } from "@/core/identity/zumiNumber";
import { LOWEST_MARKET_NUMBER } from "../listings/rules";

const MOST_SUGGESTIONS = 6;

/** Whole numbers that hold the digits: padded at the end, or, for eight digits, after an open prefix. */
export function suggestNumbers(digits: string): string[] {
  const padded = ["0", "5", "8"].map((filler) => digits.padEnd(ZUMI_NUMBER_LENGTH, filler));
  const luckyEndings =
    digits.length <= ZUMI_NUMBER_LENGTH - 4
      ? ["888", "999"].map((ending) => digits.padEnd(ZUMI_NUMBER_LENGTH - ending.length, "0") + ending)
      : [];
  const prefixed = ["211", "888", "999"].map((prefix) => prefix + digits);

  return [...new Set([...padded, ...luckyEndings, ...prefixed])]
    .filter((number) => isZumiNumber(number) && number >= LOWEST_MARKET_NUMBER)
    .slice(0, MOST_SUGGESTIONS);
}

/** The request that My AI answers with a number's card, in whichever language the user reads. */
export const lookUpRequest = (number: string) => `查 Zumi:${number}`;
