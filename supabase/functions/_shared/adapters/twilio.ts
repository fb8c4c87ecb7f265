import type { SmsPort } from "../ports/sms.ts";
import type { Settings } from "../settings.ts";
import { vendorFetch } from "./vendorFetch.ts";

export function twilioAdapters({ TWILIO_ACCOUNT_SID, TWILIO_AUTH_TOKEN, TWILIO_FROM }: Settings) {
  if (!TWILIO_ACCOUNT_SID || !TWILIO_AUTH_TOKEN || !TWILIO_FROM) return null;

  const url = `https://api.twilio.com/2010-04-01/Accounts/${TWILIO_ACCOUNT_SID}/Messages.json`;
  const senderField = /^MG[\da-f]{32}$/.test(TWILIO_FROM) ? "MessagingServiceSid" : "From";

  const sms: SmsPort = {
    isStandIn: false,
    async send({ to, text }) {
      const response = await vendorFetch("text message", url, {
        method: "POST",
        headers: { authorization: `Basic ${btoa(`${TWILIO_ACCOUNT_SID}:${TWILIO_AUTH_TOKEN}`)}` },
        // Auth keeps numbers without their plus.
        body: new URLSearchParams({ To: to.replace(/^\+?/, "+"), [senderField]: TWILIO_FROM, Body: text }),
      });
      await response.body?.cancel();
    },
  };
  return { sms };
}
