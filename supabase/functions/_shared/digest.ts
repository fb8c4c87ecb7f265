import { toHex } from "./encoding.ts";

/** SHA-256 in hexadecimal, for a secret that is stored only to be recognised. */
export async function digest(text: string) {
  const hash = await crypto.subtle.digest("SHA-256", new TextEncoder().encode(text));
  return toHex(new Uint8Array(hash));
}
