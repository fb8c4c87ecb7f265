import { z } from "zod";
import { LONGEST_MAIL_REPLY } from "../_shared/catalogues/textLimits.ts";
import { Refusal } from "../_shared/Refusal.ts";
import { type Context, userFunction } from "../_shared/serverFunction.ts";
import { classify } from "./classification.ts";
import { findMailboxes, openMailbox } from "./mailboxes.ts";
import { writeReply } from "./prompts.ts";
import { type OpenThread, replyTo } from "./replyTo.ts";
import { storeClassification } from "./threads.ts";

const noSuchMail = () => new Refusal("NOT_FOUND", "This email no longer exists.");

async function openOwnThread(context: Context, userId: string, threadId: string): Promise<OpenThread> {
  const { sql, port } = context;
  const [thread] = await sql<{ mailbox_id: string | null; gmail_thread_id: string }[]>`
    select mailbox_id, gmail_thread_id from email_threads where id = ${threadId} and user_id = ${userId}`;
  if (!thread) throw noSuchMail();
  const closed = (await findMailboxes(sql, userId)).find(({ id }) => id === thread.mailbox_id);
  if (!closed) throw new Refusal("mailbox_disconnected");

  const mailbox = await openMailbox(context, closed);
  const mails = await port("gmail").readThread({
    accessToken: mailbox.accessToken,
    threadId: thread.gmail_thread_id,
  });
  return { mailbox, gmailThreadId: thread.gmail_thread_id, mails };
}

export const gmailAiAssist = userFunction({
  name: "gmail-ai-assist",
  input: z.object({ thread_id: z.guid(), mode: z.enum(["summary", "draft"]) }),
  rateLimit: { calls: 20, seconds: 60 },
  async handle(call) {
    const { input, user, sql, port } = call;
    const { mailbox, mails } = await openOwnThread(call, user.id, input.thread_id);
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
    const [draft] = await sql<{ thread_id: string; created_at: Date }[]>`
      select thread_id, created_at from private.email_drafts where id = ${input.draft_id}`;
    if (!draft) throw noSuchMail();
    const thread = await openOwnThread(call, user.id, draft.thread_id);
    const reply = replyTo(thread, input.final_content);

    const claim = await sql`
      update private.email_drafts set selected_option = ${input.selected_option}
      where id = ${input.draft_id} and selected_option is null`;
    // A try whose answer was lost gave the draft free again, though Gmail may have sent it.
    const wentOut = thread.mails.some(
      (mail) =>
        mail.isOutgoing && mail.receivedAt >= draft.created_at && mail.text.trim() === reply.text.trim(),
    );
    if (claim.count === 0 || wentOut) throw new Refusal("already_sent");

    try {
      await port("gmail").sendReply(reply);
    } catch (error) {
      await sql`update private.email_drafts set selected_option = null where id = ${input.draft_id}`;
      throw error;
    }
    return { ok: true };
  },
});
