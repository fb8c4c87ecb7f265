import { ZUMI_NUMBER_LENGTH } from "@/core/identity/zumiNumber";

/** The numbers that can be issued lie between these two, compared as text. */
const FIRST_OPEN = "21150000000";
const LAST_OPEN = "21999999999";

/** Whole numbers of the open range that hold the digits: padded at the end, or after an open prefix. */
export function completions(digits: string): string[] {
  const padding = ZUMI_NUMBER_LENGTH - digits.length;
  const padded = ["0", "5", "8"].map((filler) => digits.padEnd(ZUMI_NUMBER_LENGTH, filler));
  const luckyEndings = ["888", "999"].map(
    (ending) => digits.padEnd(ZUMI_NUMBER_LENGTH - ending.length, "0") + ending,
  );
  const prefixed = ["8", "6", "5", "9", "7", "3"].map((filler) => "21".padEnd(padding, filler) + digits);

  return [...new Set([...padded, ...luckyEndings, ...prefixed])].filter(
    (number) => number.length === ZUMI_NUMBER_LENGTH && number >= FIRST_OPEN && number <= LAST_OPEN,
  );
}

/** The request that My AI answers with a number's card, in whichever language the user reads. */
export const lookUpRequest = (number: string) => `查 Zumi:${number}`;
