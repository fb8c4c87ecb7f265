import { toBase64 } from "../encoding.ts";

// The convention "Standard Webhooks", in which the sign-in service signs what it sends. A secret is "v1,whsec_" and the
// key in base64.

const LIFETIME_SECONDS = 300;

const fromBase64 = (text: string) => Uint8Array.from(atob(text), (byte) => byte.charCodeAt(0));

const keyOf = (secret: string) =>
  crypto.subtle.importKey(
    "raw",
    fromBase64(secret.replace(/^v1,whsec_/, "")),
    { name: "HMAC", hash: "SHA-256" },
    false,
    ["sign", "verify"],
  );

const signedBytes = (id: string, time: string, body: string) =>
  new TextEncoder().encode(`${id}.${time}.${body}`);

/** The headers that `isSignedWebhook` accepts with this body during the next five minutes. */
export async function signWebhook(body: string, secret: string) {
  const [id, time] = [crypto.randomUUID(), String(Math.floor(Date.now() / 1000))];
  const signature = await crypto.subtle.sign("HMAC", await keyOf(secret), signedBytes(id, time, body));
  return {
    "webhook-id": id,
    "webhook-timestamp": time,
    "webhook-signature": `v1,${toBase64(new Uint8Array(signature))}`,
  };
}

/** There are several signatures while the secret is being replaced. */
export async function isSignedWebhook(body: string, headers: Headers, secret: string) {
  const [id, time, signatures] = ["id", "timestamp", "signature"].map(
    (name) => headers.get(`webhook-${name}`) ?? "",
  ) as [string, string, string];
  if (!(Math.abs(Date.now() / 1000 - Number(time || Number.NaN)) <= LIFETIME_SECONDS)) return false;

  const key = await keyOf(secret);
  for (const [, signature = ""] of signatures.matchAll(/\bv1,([A-Za-z\d+/]{43}=)/g)) {
    if (await crypto.subtle.verify("HMAC", key, fromBase64(signature), signedBytes(id, time, body)))
      return true;
  }
  return false;
}
