export const DIGITS = "0123456789";

/** A code that a person types and nobody can guess. */
export function randomCode(alphabet: string, length: number): string {
  return Array.from(crypto.getRandomValues(new Uint32Array(length)), (random) =>
    alphabet.charAt(random % alphabet.length),
  ).join("");
}
