import type { BackendClient } from "../../supabase/functions/_shared/clients.ts";
import { visitorClient } from "./backend.ts";
import { callFunction } from "./functions.ts";

type Contact = { email: string } | { phone: string };

/** Signs the client in with the digits of a mail or a text, as the app does. */
export async function enterCode(client: BackendClient, contact: Contact, code: string) {
  const recipient = "email" in contact ? contact.email : contact.phone;
  const { body } = await callFunction(client, "exchange-sign-in-code", { recipient, code });
  const token = body.data?.code ?? code;
  return client.auth.verifyOtp(
    "email" in contact ? { ...contact, token, type: "email" } : { ...contact, token, type: "sms" },
  );
}

/** What a press on the page does to which a mailed link leads. */
export async function followLink(link: string, client = visitorClient()) {
  const token_hash = new URLSearchParams(new URL(link).hash.slice(1)).get("token_hash") ?? "";
  return client.auth.verifyOtp({ token_hash, type: "email" });
}
