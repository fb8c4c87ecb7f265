import { allowAccess, deliverMail, gmailStandIn } from "../../local-backend/stand-ins/gmail.ts";
import type { Classification } from "../functions/letterloom/classification.ts";
import { bindMailbox } from "../functions/letterloom/mailboxes.ts";
import { pushMail } from "../functions/letterloom/pushes.ts";
import { storeClassification, storeThread } from "../functions/letterloom/threads.ts";
import type { SeedContext } from "./context.ts";
import { demoUsers } from "./core.ts";

const { alice } = demoUsers;
/**
 * Names the mailbox in each delivery and also stands as the access token when the thread is read
 * back, so both uses must keep the same value.
 */
const ADDRESS = "alice.morgan@gmail.example";
const HOUR_MS = 3_600_000;
/**
 * Counted from the newest mail: ages 0 to 4 are unread, and the seven older ones are read.
 */
const UNREAD_MAILS = 5;

type DemoMail = [
  from: string,
  subject: string,
  text: string,
  Classification["sender_role"],
  Classification["ai_priority"],
];

/** Newest first. */
// biome-ignore format: a table
const MAILS: DemoMail[] = [
  ["Maya Chen <maya@studio.example>", "Design review on Thursday?", "Can we move the review to Thursday at 3 pm? The prototype needs one more day.", "professional", "need_action"],
  ["Mum <helen@family.example>", "Sunday lunch", "Are you coming on Sunday? Dad is making his lasagne.", "personal", "need_action"],
  ["Northwind Billing <billing@northwind.example>", "Invoice 2041 is due on Friday", "Invoice 2041 over $480 is due on Friday. Please confirm the payment date.", "business", "high"],
  ["People Team <people@acme.example>", "Holiday calendar", "Next year's holiday calendar is out. The office closes for the last week of December.", "company", "informational"],
  ["Skyways <no-reply@skyways.example>", "Your flight to Osaka", "Check-in for your flight to Osaka opens 24 hours before departure.", "notification", "low"],
  ["Tom Baker <tom@friends.example>", "Photos from the hike", "The photos from Saturday are in our shared album. The sunrise ones came out well.", "personal", "informational"],
  ["Priya Nair <priya@conference.example>", "Your talk is accepted", "Your talk is accepted for the spring conference. The schedule follows next month.", "professional", "medium"],
  ["Lumen Print <orders@lumen.example>", "Proofs for the brochure", "The proofs are ready, and printing starts on Monday.", "business", "informational"],
  ["City Library <no-reply@library.example>", "Your reservation is ready", "Your book waits at the front desk until the end of the week.", "notification", "low"],
  ["Daniel Ortiz <daniel@acme.example>", "Quarterly numbers", "The quarter closed eight percent above plan. Thanks, everyone.", "company", "medium"],
  ["Dr. Lee's Office <desk@dental.example>", "Your appointment", "Your check-up is confirmed for the 14th at 9:30.", "privacy", "informational"],
  ["Design Weekly <news@weekly.example>", "Issue 212: Quiet interfaces", "This week: quiet interfaces, variable fonts and three new tools.", "notification", "low"],
];

export async function seedLetterloom({ sql, settings }: SeedContext) {
  // Always the stand-in, whatever the settings choose, and inside this seed's transaction.
  const gmail = gmailStandIn(sql, "");
  await sql`update users set kyc_status = 'verified' where user_id = ${alice.id}`;
  // The code from allowAccess is traded for a grant. If there is none, bindMailbox is skipped and
  // the check below stops the seed.
  const grant = await gmail.exchangeCode({ code: await allowAccess(sql, ADDRESS), returnUrl: "" });
  const mailboxId = grant && (await bindMailbox(sql, gmail, alice.id, grant));
  if (!mailboxId) throw new Error("The demo mailbox could not be bound.");

  for (const [age, [from, subject, text, sender_role, ai_priority]] of MAILS.entries()) {
    // Index 0 arrives one hour ago, index 1 eight hours ago and index 11 seventy-eight hours ago,
    // so the order of the table becomes the order of arrival.
    const receivedAt = new Date(Date.now() - (1 + age * 7) * HOUR_MS);
    const delivery = { mailbox: ADDRESS, from, subject, text, receivedAt, isUnread: age < UNREAD_MAILS };
    const gmailThreadId = await deliverMail(sql, delivery);
    const [mail] = await gmail.readThread({ accessToken: ADDRESS, threadId: gmailThreadId });
    // A thread that reads back empty is passed over, and the remaining mails are still stored.
    if (!mail) continue;

    const mailbox = { id: mailboxId, user_id: alice.id };
    const { threadId, added } = await storeThread(sql, mailbox, gmailThreadId, [mail]);
    // Role and priority come straight from the table, and the summary is the mail's own text, so
    // no model has to be asked.
    await storeClassification(sql, threadId, {
      head_id: mail.id,
      sender_role,
      ai_priority,
      ai_summary: text,
      zone: null,
      ai_intent: null,
    });
    // Looks up the stored message by the mail's id. There may be no entry, hence the check before
    // the push.
    const messageId = added.get(mail.id);
    if (age === 0 && messageId) await pushMail({ sql, settings }, messageId);
  }

  // Fixed figures: the table above holds one mail from each of these senders, not six, four and
  // two.
  const stressors = [
    { sender: "billing@northwind.example", count: 6 },
    { sender: "maya@studio.example", count: 4 },
    { sender: "daniel@acme.example", count: 2 },
  ];
  // The values go in by position, so they must follow the column order of the table. The week is
  // the previous one, cut to its Monday: on a Wednesday that is the Monday nine days before.
  await sql`
    insert into email_health_metrics values (
      ${alice.id}, date_trunc('week', now() - interval '1 week'), 64, 51, 46, ${sql.json(stressors)},
      ${"Most of your urgent mail is about invoices: settle them in one sitting.\nWeekend mode would give you two quiet days."}
    )`;
}
