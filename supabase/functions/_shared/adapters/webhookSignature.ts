import { toBase64 } from "../encoding.ts";
import { hmacOf, isFreshlySigned } from "./hmac.ts";

// The convention "Standard Webhooks", in which the sign-in service signs what it sends. A secret is "v1,whsec_" and the
// key in base64.

const fromBase64 = (text: string) => Uint8Array.from(atob(text), (byte) => byte.charCodeAt(0));
const keyIn = (secret: string) => fromBase64(secret.replace(/^v1,whsec_/, ""));

/** The headers that `isSignedWebhook` accepts with this body during the next five minutes. */
export async function signWebhook(body: string, secret: string) {
  const [id, time] = [crypto.randomUUID(), String(Math.floor(Date.now() / 1000))];
  return {
    "webhook-id": id,
    "webhook-timestamp": time,
    "webhook-signature": `v1,${toBase64(await hmacOf(`${id}.${time}.${body}`, keyIn(secret)))}`,
  };
}

export async function isSignedWebhook(body: string, headers: Headers, secret: string) {
  const partOf = (name: string) => headers.get(`webhook-${name}`) ?? "";
  const [id, time] = [partOf("id"), partOf("timestamp")];
  const signatures = Array.from(
    partOf("signature").matchAll(/\bv1,([A-Za-z\d+/]{43}=)/g),
    ([, signature = ""]) => fromBase64(signature),
  );
  return isFreshlySigned(`${id}.${time}.${body}`, { time, signatures }, keyIn(secret));
}
