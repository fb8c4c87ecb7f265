/*
 * Words a code and link for their reader and hands them to the SMS or mail port, depending on the
 * purpose.
 */
import { hasMailbox } from "../../supabase/functions/accounts/findAccount.ts";
import type { HostContext } from "../context.ts";
import type { User } from "./users.ts";

export type Purpose = "signup" | "magiclink" | "recovery" | "sms";

type Challenge = { code: string; link: string; lifetime: string };

/**
 * Has no "sms" entry: deliver handles that purpose first, which also narrows the type for the
 * lookup.
 */
const mails = {
  signup: {
    subject: "Verify your email",
    lead: "Welcome to Zumi Chat! Verify your email to finish signing up.",
  },
  magiclink: { subject: "Your sign-in code", lead: "Sign in to Zumi Chat with this code or link." },
  recovery: { subject: "Reset your password", lead: "Follow the link to choose a new Zumi Chat password." },
};

export async function deliver(context: HostContext, user: User, purpose: Purpose, challenge: Challenge) {
  const { mail, sms } = context.ports;
  const { code, link, lifetime } = challenge;
  const validity = `It works once, within ${lifetime}.`;
  if (purpose === "sms") {
    // Numbers are kept without the plus sign, so it is put back here.
    await sms.send({ to: `+${user.phone}`, text: `Your Zumi Chat code is ${code}. ${validity}`, code });
  } else if (user.email && hasMailbox(context.settings, user.email)) {
    // An address without a mailbox is passed over silently, and the caller sees no error.
    const { subject, lead } = mails[purpose];
    const text = `${lead} ${validity}\n\nCode: ${code}\n${link}`;
    await mail.send({ to: user.email, subject, text, link, code });
  }
}
