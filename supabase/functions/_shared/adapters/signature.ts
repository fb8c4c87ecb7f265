import { toHex } from "../encoding.ts";
import { hmacOf, isFreshlySigned, utf8 } from "./hmac.ts";

/** The header that `isSigned` accepts for this body during the next five minutes. */
export async function sign(body: string, secret: string) {
  const time = Math.floor(Date.now() / 1000);
  return `t=${time},v1=${toHex(await hmacOf(`${time}.${body}`, utf8(secret)))}`;
}

/** The header is "t=<seconds>,v1=<HMAC>", with a second "v1" while the secret is being replaced. */
export function isSigned(body: string, header: string, secret: string) {
  const time = header.match(/\bt=(\d+)/)?.[1] ?? "";
  const signatures = Array.from(header.matchAll(/(?<=\bv1=)[0-9a-f]{64}/g), ([hex]) =>
    Uint8Array.from(hex.matchAll(/../g), ([pair]) => Number.parseInt(pair, 16)),
  );
  return isFreshlySigned(`${time}.${body}`, { time, signatures }, utf8(secret));
}
