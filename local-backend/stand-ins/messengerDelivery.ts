import { z } from "zod";
import { isSigned, sign } from "../../supabase/functions/_shared/adapters/signature.ts";
import { type IncomingText, MESSENGER_PLATFORMS } from "../../supabase/functions/_shared/ports/messenger.ts";
import { Refusal } from "../../supabase/functions/_shared/Refusal.ts";

const SIGNATURE_HEADER = "x-messenger-signature";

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

/** A delivery as the platform's side sends it. */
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
