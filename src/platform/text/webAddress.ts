/**
 * The only kind of outside text that may become a link. "Zumi:…" parses as a URL too, "javascript:…" must
 * never be opened, and the app's own scheme can sign the device in as someone else.
 */
export function webAddress(text: string): URL | null {
  try {
    const url = new URL(text);
    return url.protocol === "http:" || url.protocol === "https:" ? url : null;
  } catch {
    return null;
  }
}
