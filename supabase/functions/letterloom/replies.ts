import type { Sql } from "postgres";
import { z } from "zod";
import { LONGEST_MAIL_REPLY } from "../_shared/catalogues/textLimits.ts";
import { deedKey } from "../_shared/deedKey.ts";
import { onceOutside } from "../_shared/onceOutside.ts";
import type { Mail } from "../_shared/ports/gmail.ts";
import { VendorRefusal } from "../_shared/ports/VendorRefusal.ts";
import { Refusal } from "../_shared/Refusal.ts";
import { userFunction } from "../_shared/serverFunction.ts";
import { classify } from "./classification.ts";
import { noSuchMail, openThread } from "./openThread.ts";
import { dayOf, draftReply } from "./prompts.ts";
import {
  ANSWERERS,
  answererOf,
  headOf,
  knownToRecipient,
  mailToAnswer,
  recipientOf,
  replyTo,
} from "./replyTo.ts";
import { noteAnswer, snippetOf, storeClassification } from "./threads.ts";

export const gmailAiAssist = userFunction({
  name: "gmail-ai-assist",
  input: z.object({ thread_id: z.guid(), mode: z.enum(["summary", "draft"]) }),
  rateLimit: { calls: 20, seconds: 60 },
  async handle(call) {
    const { input, user, sql, port } = call;
    const { mailbox, mails } = await openThread(call, user.id, input.thread_id);
    const head = headOf(mails) ?? mails.at(-1);
    if (!head) throw noSuchMail();

    if (input.mode === "summary") {
      const classification = await classify(port("languageModel"), mails, head, mailbox);
      await storeClassification(sql, input.thread_id, classification);
      return { summary: classification.ai_summary, priority: classification.ai_priority };
    }

    const answered = mailToAnswer(mails);
    const recipient = answered && recipientOf(answered);
    if (!recipient) throw new Refusal("no_recipient");
    const known = knownToRecipient(mails, answered);
    const days = `The mail is of ${dayOf(answered.receivedAt, mailbox)}, and today is ${dayOf(new Date(), mailbox)}.`;
    const [agree, decline, hold] = await Promise.all([
      draftReply(call, known, "agree", days),
      draftReply(call, known, "decline", days),
      draftReply(call, known, "hold", days),
    ]);
    const [draft] = await sql`
      insert into private.email_drafts (thread_id, gmail_message_id, option_agree, option_decline, option_hold)
      values (${input.thread_id}, ${answered.id}, ${agree}, ${decline}, ${hold})
      returning id, option_agree, option_decline, option_hold`;
    const answered_by = await answererOf(sql, input.thread_id, mails, answered);
    const mail = { id: answered.id, snippet: snippetOf(answered) };
    return { draft: { ...draft, recipient, answered_by, mail } };
  },
});

/** Another device may be sending its answer, which Gmail does not show yet. If none is, this one is. */
async function answererOnTheWay(sql: Sql, draftId: string) {
  const [{ is_claimed }] = await sql<[{ is_claimed: boolean }]>`
    select private.claim_mail_answer(${draftId}) as is_claimed`;
  return is_claimed ? null : "owner";
}

export const gmailSendReply = userFunction({
  name: "gmail-send-reply",
  input: z.object({
    draft_id: z.guid(),
    final_content: z.string().max(LONGEST_MAIL_REPLY).regex(/\S/, "A reply cannot be blank"),
    selected_option: z.enum(["agree", "decline", "hold", "custom"]),
    /** As the draft said. */
    answered_by: z.enum(ANSWERERS).nullish(),
    idempotency_key: deedKey,
  }),
  rateLimit: { calls: 20, seconds: 60 },
  async handle(call) {
    const { input, user, sql, port } = call;
    const { draft_id, final_content, selected_option } = input;
    const [draft] = await sql<{ thread_id: string; gmail_message_id: string; created_at: Date }[]>`
      select thread_id, gmail_message_id, created_at from private.email_drafts where id = ${draft_id}`;
    if (!draft) throw noSuchMail();
    const thread = await openThread(call, user.id, draft.thread_id);
    const answered = thread.mails.find(({ id }) => id === draft.gmail_message_id);
    if (!answered) throw noSuchMail();
    const reply = replyTo(thread, answered, final_content);
    const isReply = (mail: Mail) =>
      mail.isOutgoing &&
      mail.receivedAt >= draft.created_at &&
      mail.to.includes(reply.to) &&
      mail.text.trim() === reply.text.trim();

    await onceOutside(call, {
      key: input.idempotency_key,
      terms: `reply ${draft_id} ${final_content}`,
      async act() {
        const answered_by =
          (await answererOf(sql, draft.thread_id, thread.mails, answered)) ??
          (await answererOnTheWay(sql, draft_id));
        if (answered_by && answered_by !== input.answered_by) {
          throw new Refusal("answered_meanwhile", undefined, { answered_by });
        }
        try {
          await port("gmail").sendReply(reply);
        } catch (error) {
          // What Gmail has refused did not leave. The delegate still stays silent.
          if (error instanceof VendorRefusal)
            await sql`update private.email_drafts set sending_at = '-infinity' where id = ${draft_id}`;
          throw error;
        }
        return { ok: true };
      },
      find: async () => (thread.mails.some(isReply) ? { ok: true } : null),
    });
    await sql`update private.email_drafts set selected_option = ${selected_option} where id = ${draft_id}`;
    const head = headOf(thread.mails);
    // Behind the mail, a notice may stand for the thread, such as that the last answer did not arrive.
    const gmail_message_id = head?.isAutoReply ? head.id : answered.id;
    const answeredBy = selected_option === "hold" ? "postponed" : "owner";
    await noteAnswer(sql, { thread_id: draft.thread_id, gmail_message_id }, answeredBy);
    return { ok: true };
  },
});
