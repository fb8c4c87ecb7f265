import { z } from "zod";
import { parseJson } from "../parseJson.ts";
import type { SmsPort } from "../ports/sms.ts";
import { UnreachableRecipient, VendorRefusal } from "../ports/VendorRefusal.ts";
import type { Settings } from "../settings.ts";
import { vendorFetch } from "./vendorFetch.ts";

const refusalSchema = z.object({ code: z.number() });

const UNREACHABLE =
  "Our texts cannot reach this number. Please check it, or use another way. · 该号码无法接收我们的短信，请检查号码或改用其他方式。";
/** By the service's codes. */
const REASONS: Record<number, string> = {
  // Whoever answers a code that they did not ask for with "STOP" gets none later on either.
  21610:
    "This number has opted out of our texts. Answer our last one with START, and try again. · 该号码已退订我们的短信。请用 START 回复我们最近一条短信，然后重试。",
  21211: UNREACHABLE,
  // A country that the operator's account does not send to.
  21408: UNREACHABLE,
  21612: UNREACHABLE,
  // A landline.
  21614: UNREACHABLE,
};

export function twilioAdapters({ TWILIO_ACCOUNT_SID, TWILIO_AUTH_TOKEN, TWILIO_FROM }: Settings) {
  if (!TWILIO_ACCOUNT_SID || !TWILIO_AUTH_TOKEN || !TWILIO_FROM) return null;

  const url = `https://api.twilio.com/2010-04-01/Accounts/${TWILIO_ACCOUNT_SID}/Messages.json`;
  const senderField = /^MG[\da-f]{32}$/.test(TWILIO_FROM) ? "MessagingServiceSid" : "From";

  const sms: SmsPort = {
    isStandIn: false,
    async send({ to, text }) {
      try {
        const response = await vendorFetch("text message", url, {
          method: "POST",
          headers: { authorization: `Basic ${btoa(`${TWILIO_ACCOUNT_SID}:${TWILIO_AUTH_TOKEN}`)}` },
          // Auth keeps numbers without their plus.
          body: new URLSearchParams({ To: to.replace(/^\+?/, "+"), [senderField]: TWILIO_FROM, Body: text }),
        });
        await response.body?.cancel();
      } catch (failure) {
        const reply = failure instanceof VendorRefusal && failure.reply;
        const refusal = reply && parseJson(reply.text, refusalSchema);
        const reason = refusal && REASONS[refusal.code];
        throw reason ? new UnreachableRecipient(reason) : failure;
      }
    },
  };
  return { sms };
}
