import { plainDigits } from "../../../supabase/functions/_shared/catalogues/plainDigits";

export const MOST_INVITEES = 50;

/** Screens show a number as "Zumi:21150000001", and it is copied from there. */
const piecesOf = (typed: string) => plainDigits(typed).split(/(?:[\s\p{Cf},،、;؛]|zumi:)+/iu);
const isNumber = (piece: string) => /^\d{8,15}$/.test(piece);

/** The numbers in what was typed, then those picked from the contacts, each once. */
export function listInvitees(typed: string, picked: string[]): string[] {
  return [...new Set([...piecesOf(typed).filter(isNumber), ...picked])];
}

/** What was probably meant for a number, unlike a name or the "12." of a list. Whoever typed it must learn that it is none. */
export function listMisspelt(typed: string): string[] {
  return [...new Set(piecesOf(typed).filter((piece) => /\d{4}/.test(piece) && !isNumber(piece)))];
}
