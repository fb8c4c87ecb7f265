/** Throws when the text is not Base64. */
export function decodeBase64(text: string) {
  return Uint8Array.from(atob(text), (byte) => byte.charCodeAt(0));
}
