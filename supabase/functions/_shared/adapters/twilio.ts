import type { SmsPort } from "../ports/sms.ts";
import type { Settings } from "../settings.ts";
import { vendorFetch } from "./vendorFetch.ts";

/** Text messages through Twilio's Messages API. */
export function twilioAdapters({ TWILIO_ACCOUNT_SID, TWILIO_AUTH_TOKEN, TWILIO_FROM }: Settings) {
  if (!TWILIO_ACCOUNT_SID || !TWILIO_AUTH_TOKEN || !TWILIO_FROM) return null;

  const url = `https://api.twilio.com/2010-04-01/Accounts/${TWILIO_ACCOUNT_SID}/Messages.json`;
  const sms: SmsPort = {
    isStandIn: false,
    async send({ to, text }) {
      await vendorFetch("text message", url, {
        method: "POST",
        headers: { authorization: `Basic ${btoa(`${TWILIO_ACCOUNT_SID}:${TWILIO_AUTH_TOKEN}`)}` },
        body: new URLSearchParams({ To: to, From: TWILIO_FROM, Body: text }),
      });
    },
  };
  return { sms };
}
