const LIFETIME_SECONDS = 300;

type Bytes = Uint8Array<ArrayBuffer>;

export const utf8 = (text: string) => new TextEncoder().encode(text);

const keyOf = (secret: Bytes) =>
  crypto.subtle.importKey("raw", secret, { name: "HMAC", hash: "SHA-256" }, false, ["sign", "verify"]);

export const hmacOf = async (text: string, secret: Bytes) =>
  new Uint8Array(await crypto.subtle.sign("HMAC", await keyOf(secret), utf8(text)));

/**
 * Whether one of the signatures is the text's, and its time, in seconds, is less than five minutes away. There are
 * several while the secret is being replaced.
 */
export async function isFreshlySigned(
  text: string,
  { time, signatures }: { time: string; signatures: Bytes[] },
  secret: Bytes,
) {
  if (!(Math.abs(Date.now() / 1000 - Number(time || Number.NaN)) <= LIFETIME_SECONDS)) return false;
  const key = await keyOf(secret);
  for (const signature of signatures)
    if (await crypto.subtle.verify("HMAC", key, signature, utf8(text))) return true;
  return false;
}
