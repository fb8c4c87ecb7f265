import { toHex } from "../encoding.ts";

const LIFETIME_SECONDS = 300;

const utf8 = (text: string) => new TextEncoder().encode(text);

const keyOf = (secret: string) =>
  crypto.subtle.importKey("raw", utf8(secret), { name: "HMAC", hash: "SHA-256" }, false, ["sign", "verify"]);

/** The header that `isSigned` accepts for this body during the next five minutes. */
export async function sign(body: string, secret: string) {
  const time = Math.floor(Date.now() / 1000);
  const signature = await crypto.subtle.sign("HMAC", await keyOf(secret), utf8(`${time}.${body}`));
  return `t=${time},v1=${toHex(new Uint8Array(signature))}`;
}

/** The header is "t=<seconds>,v1=<HMAC>", with a second "v1" while the secret is being replaced. */
export async function isSigned(body: string, header: string, secret: string) {
  const time = header.match(/\bt=(\d+)/)?.[1];
  if (!time || Math.abs(Date.now() / 1000 - Number(time)) > LIFETIME_SECONDS) return false;

  const key = await keyOf(secret);
  for (const [hex] of header.matchAll(/(?<=\bv1=)[0-9a-f]{64}/g)) {
    const signature = Uint8Array.from(hex.matchAll(/../g), ([pair]) => Number.parseInt(pair, 16));
    if (await crypto.subtle.verify("HMAC", key, signature, utf8(`${time}.${body}`))) return true;
  }
  return false;
}
