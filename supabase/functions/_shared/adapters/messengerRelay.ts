import { z } from "zod";
import { type IncomingText, MESSENGER_PLATFORMS, type MessengerPort } from "../ports/messenger.ts";
import { Refusal } from "../Refusal.ts";
import type { Settings } from "../settings.ts";
import { isSigned, sign } from "./signature.ts";
import { vendorFetch } from "./vendorFetch.ts";

const SIGNATURE_HEADER = "x-relay-signature";

/** Telegram and Discord give numbers. */
const outsideId = z.union([z.string().regex(/^[^\0]{1,200}$/), z.int().transform(String)]);

const deliverySchema = z.object({
  platform: z.enum(MESSENGER_PLATFORMS),
  account: outsideId,
  contact: outsideId,
  id: outsideId,
  // PostgreSQL reads neither a NUL nor half an emoji out of JSON.
  text: z.string().transform((text) => text.replace(/[\0\p{Surrogate}]/gu, "")),
  timestamp: z.number(),
});

/** A request of either side to the other. */
export async function signedPost(message: object, secret: string): Promise<RequestInit> {
  const body = JSON.stringify(message);
  const headers = { "content-type": "application/json", [SIGNATURE_HEADER]: await sign(body, secret) };
  return { method: "POST", headers, body };
}

export async function readDelivery(
  body: string,
  headers: Headers,
  secret: string,
): Promise<IncomingText | null> {
  if (!(await isSigned(body, headers.get(SIGNATURE_HEADER) ?? "", secret))) return null;
  try {
    return deliverySchema.parse(JSON.parse(body));
  } catch {
    throw new Refusal("VALIDATION_ERROR", "The delivery is not a text message.");
  }
}

/** The five messengers through one relay, which holds their credentials and speaks their protocols. */
export function messengerRelayAdapters({
  MESSENGER_RELAY_URL: url,
  MESSENGER_RELAY_SECRET: secret,
}: Settings) {
  if (!url || !secret) return null;

  const messenger: MessengerPort = {
    async send(message) {
      await vendorFetch("messenger", url, await signedPost(message, secret));
    },
    readIncoming: (body, headers) => readDelivery(body, headers, secret),
  };
  return { messenger };
}
