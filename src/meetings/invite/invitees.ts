import { plainDigits } from "../../../supabase/functions/_shared/catalogues/plainDigits";

export const MOST_INVITEES = 50;

/** The numbers in what was typed, then those picked from the contacts, each once. */
export function listInvitees(typed: string, picked: string[]): string[] {
  const numbers = plainDigits(typed)
    .split(/[\s\p{Cf},،、;؛]+/u)
    .filter((piece) => /^\d{8,15}$/.test(piece));
  return [...new Set([...numbers, ...picked])];
}
