import { z } from "zod";
import { LONGEST_MAIL_REPLY } from "../_shared/catalogues/textLimits.ts";
import { Refusal } from "../_shared/Refusal.ts";
import { userFunction } from "../_shared/serverFunction.ts";
import { classify } from "./classification.ts";
import { noSuchMail, openThread } from "./openThread.ts";
import { writeReply } from "./prompts.ts";
import { replyTo } from "./replyTo.ts";
import { storeClassification } from "./threads.ts";

export const gmailAiAssist = userFunction({
  name: "gmail-ai-assist",
  input: z.object({ thread_id: z.guid(), mode: z.enum(["summary", "draft"]) }),
  rateLimit: { calls: 20, seconds: 60 },
  async handle(call) {
    const { input, user, sql, port } = call;
    const { mailbox, mails } = await openThread(call, user.id, input.thread_id);
    const newest = mails.findLast(({ isOutgoing }) => !isOutgoing) ?? mails.at(-1);
    if (!newest) throw noSuchMail();
    const model = port("languageModel");

    if (input.mode === "summary") {
      const classification = await classify(model, mails, newest, mailbox.language);
      await storeClassification(sql, input.thread_id, classification);
      return { summary: classification.ai_summary, priority: classification.ai_priority };
    }

    const [agree, decline, hold] = await Promise.all([
      writeReply(model, mails, "agree"),
      writeReply(model, mails, "decline"),
      writeReply(model, mails, "hold"),
    ]);
    const [draft] = await sql`
      insert into private.email_drafts (thread_id, option_agree, option_decline, option_hold)
      values (${input.thread_id}, ${agree}, ${decline}, ${hold})
      returning id, option_agree, option_decline, option_hold`;
    return { draft };
  },
});

export const gmailSendReply = userFunction({
  name: "gmail-send-reply",
  input: z.object({
    draft_id: z.guid(),
    final_content: z.string().max(LONGEST_MAIL_REPLY).regex(/\S/, "A reply cannot be blank"),
    selected_option: z.enum(["agree", "decline", "hold", "custom"]),
  }),
  rateLimit: { calls: 20, seconds: 60 },
  async handle(call) {
    const { input, user, sql, port } = call;
    const [draft] = await sql<{ thread_id: string; created_at: Date; sent_at: Date | null }[]>`
      select thread_id, created_at, sent_at from private.email_drafts where id = ${input.draft_id}`;
    if (!draft) throw noSuchMail();
    const thread = await openThread(call, user.id, draft.thread_id);
    const reply = replyTo(thread, input.final_content);

    // A try whose answer was lost, or which died, may have sent this very text.
    const wentOut = thread.mails.some(
      (mail) =>
        mail.isOutgoing && mail.receivedAt >= draft.created_at && mail.text.trim() === reply.text.trim(),
    );
    if (!wentOut) {
      const claim = await sql`
        update private.email_drafts set selected_option = ${input.selected_option}, claimed_at = now()
        where id = ${input.draft_id} and sent_at is null and claimed_at < now() - interval '3 minutes'`;
      if (claim.count === 0) throw new Refusal(draft.sent_at ? "already_sent" : "still_sending");
      try {
        await port("gmail").sendReply(reply);
      } catch (error) {
        await sql`update private.email_drafts set claimed_at = default where id = ${input.draft_id}`;
        throw error;
      }
    }
    await sql`update private.email_drafts set sent_at = coalesce(sent_at, now()) where id = ${input.draft_id}`;
    return { ok: true };
  },
});
