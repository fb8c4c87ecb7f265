/*
 * Sorts a mail by sender role, zone and priority, with a summary and an intent. Fixed patterns on
 * the sender's address and the text give a first guess; `classify` then asks the language model
 * about the thread and lays its answer over that guess. The schema comes last and turns a value it
 * does not know into null instead of throwing. The test for machine senders also serves the
 * delegate's rules, which refuse to answer such mail.
 */
import { z } from "zod";
import { askForJson } from "../_shared/askForJson.ts";
import { bareAddress } from "../_shared/catalogues/bareAddress.ts";
import type { Mail } from "../_shared/ports/gmail.ts";
import type { LanguageModelPort } from "../_shared/ports/languageModel.ts";
import type { Mailbox } from "./mailboxes.ts";
import { dayOf, threadPrompt } from "./prompts.ts";
import { oneLine, snippetOf } from "./threads.ts";

const ROLES = ["company", "business", "professional", "personal", "privacy", "notification"] as const;
const PRIORITIES = ["need_action", "high", "informational", "medium", "low"] as const;
/** The kinds of mail that a user's type filters name. */
export const ZONES = ["business", "privacy", "emotional", "notification"] as const;

/** A value that the columns do not know becomes null. */
const oneOf = <const Values extends readonly string[]>(values: Values) =>
  z.enum(values).nullable().catch(null);
/**
 * Text that `oneLine` leaves empty becomes null, as does a value that is no string.
 */
const line = (length: number) =>
  z
    .string()
    .transform((text) => oneLine(text, length) || null)
    .nullable()
    .catch(null);

const classificationSchema = z.object({
  sender_role: oneOf(ROLES),
  zone: oneOf(ZONES),
  ai_priority: oneOf(PRIORITIES),
  ai_summary: line(1000),
  ai_intent: line(64),
});

export type Classification = z.infer<typeof classificationSchema>;

/**
 * Without an i flag this needs a lower-case address. The closing \b lets noreply-shop@ match, but
 * not notificationsteam@.
 */
const NO_REPLY_SENDER = /^(no[-_.]?reply|do[-_.]?not[-_.]?reply|mailer-daemon|postmaster|notifications?)\b/;
const BOUNCE_SENDER = /^(mailer-daemon|postmaster|microsoftexchange)/;
const PRIVATE_PROVIDER = /@(gmail|outlook|hotmail|icloud|yahoo|qq|163|126)\.com$/;
const ASKS_FOR_SOMETHING = /[?？]|\b(please|urgent|asap|deadline)\b|[请請]|[紧緊]急|[尽盡儘]快/i;

export const isFromMachine = (mail: Mail) =>
  mail.isAutomatic || NO_REPLY_SENDER.test(bareAddress(mail.from) ?? "");

/** An answer that did not arrive, which its owner takes for sent. No filter for notices hides that. */
const bounced = (mail: Mail) =>
  mail.isAutoReply &&
  BOUNCE_SENDER.test(bareAddress(mail.from) ?? "") &&
  ({ zone: "privacy", ai_priority: "need_action" } as const);

/** What a mail tells without the language model. It stands wherever the model is not asked or says nothing. */
export function firstGuess(mail: Mail): Classification {
  const unsummarised = { ai_summary: null, ai_intent: null };
  if (isFromMachine(mail)) {
    const notice = { sender_role: "notification", zone: "notification", ai_priority: "low" } as const;
    // The order matters: for a bounce the last spread turns low into need_action and the zone into
    // privacy, while the role stays notification. For other mail `bounced` gives false, which
    // spreads to nothing.
    return { ...unsummarised, ...notice, ...bounced(mail) };
  }
  const isPrivate = PRIVATE_PROVIDER.test(bareAddress(mail.from) ?? "");
  return {
    ...unsummarised,
    sender_role: isPrivate ? "personal" : "business",
    zone: isPrivate ? "privacy" : "business",
    ai_priority: ASKS_FOR_SOMETHING.test(`${mail.subject} ${mail.text}`) ? "need_action" : "informational",
  };
}

/**
 * Roles and zones come from the lists above, but the priorities are spelt out, so a change to
 * PRIORITIES has to be made here too.
 */
const instruction = (language: string, day: string) => `Classify the thread. Answer with one JSON object.
Go by the newest mail and by those before it that the owner has not answered. What the owner's assistant wrote answers none,
nor does an answer of the owner's that only asks for time.
"sender_role": one of ${ROLES.join(", ")};
"zone": one of ${ZONES.join(", ")}, where privacy means personal mail, and emotional a personal one about feelings;
"ai_priority": need_action while the owner has something to do about one of these mails, such as answering a question,
else informational or low;
"ai_summary": who wrote, what they say and what they want until when, in at most two sentences, in the language
"${language}". The newest mail is of ${day} and may be read days later, so name the date that it means by a "tomorrow"
or "Friday". The owner sees nothing else of the thread, so begin with the sender's name, and before it warn of a mail
that looks like fraud;
"ai_intent": what the sender wants as a short code, such as schedule_meeting.`;

/** What the thread says and wants up to its `head`. */
export async function classify(
  model: LanguageModelPort,
  mails: Mail[],
  head: Mail,
  mailbox: Pick<Mailbox, "language" | "time_zone">,
) {
  const task = instruction(mailbox.language ?? "en", dayOf(head.receivedAt, mailbox));
  // `indexOf` compares by identity, so `head` must be an element of `mails` itself: a copy gives
  // -1 and thus an empty thread.
  const prompt = threadPrompt(mails.slice(0, mails.indexOf(head) + 1), task);
  // Later spreads win. A key that the model leaves out keeps the first guess or the snippet, but
  // one with an unknown value, say a priority of "urgent", replaces the guess and becomes null. A
  // bounce stays need_action whatever the model says.
  return classificationSchema.parse({
    ...firstGuess(head),
    ai_summary: snippetOf(head),
    ...(await askForJson(model, prompt, z.looseObject({}))),
    ...bounced(head),
  });
}
