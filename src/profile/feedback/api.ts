/*
 * Turns a feedback draft into a ticket and delivers it as a chat message to the feedback centre's
 * account. The deed works out the ticket id and the severity, merges the draft with the
 * circumstances it was written in, and hands the whole to the function that looks up the centre
 * and stores the message. That function then reads the ticket id back from the stored message.
 */
import { supabase } from "@/core/backend/client";
import { refusal, unwrap } from "@/core/backend/outcome";
import { defineDeed } from "@/core/deeds/defineDeed";
import { findByNumber } from "@/core/identity/findByNumber";
import { FEEDBACK_CENTER_NUMBER } from "@/core/identity/zumiNumber";
import { collectDeviceInfo } from "./device";
import { buildFeedbackReport, type Feedback, feedbackSeverity, feedbackTicketId } from "./report";

/** Gives the id of the ticket: for a repeated key, the first one's. */
async function sendFeedback(senderId: string, feedback: Feedback, key: string) {
  const centre = await findByNumber(FEEDBACK_CENTER_NUMBER);
  if (!centre) throw refusal("no_feedback_centre", "反馈中心账号不存在");

  const { ticketId, type, severity, source, path } = feedback;
  const messageId = await unwrap(
    supabase.rpc("send_feedback_message", {
      p_sender_id: senderId,
      p_recipient_id: centre.user_id,
      p_ticket_id: ticketId,
      p_content: buildFeedbackReport(feedback),
      p_metadata: { type, severity, source: source || "manual", path },
      p_idempotency_key: key,
    }),
  );
  // The ticket id is made anew on each run and holds the clock's second, so a repeat can carry
  // another id than the message stored under its key. The user has to hear the stored one; the
  // fresh id serves if the row or its ticket id is not there.
  const message = await unwrap(
    supabase.from("chat_messages").select("ticket:metadata->>ticket_id").eq("id", messageId).maybeSingle(),
  );
  return message?.ticket ?? ticketId;
}

export type FeedbackDraft = Pick<Feedback, "type" | "title" | "description"> & {
  attachesOperations: boolean;
};

type Circumstances = Pick<Feedback, "source" | "path" | "zumiNumber" | "device" | "operations">;

/**
 * A function, so that the window's size and the language are read when the deed runs, not when the
 * module loads.
 */
const nothingKnown = (): Circumstances => ({
  source: null,
  path: "",
  zumiNumber: null,
  device: collectDeviceInfo(),
  operations: [],
});

export const feedbackReport = defineDeed("feedback", () => ({
  act(
    { senderId, attachesOperations, ...report }: FeedbackDraft & { senderId: string },
    key,
    known: Circumstances = nothingKnown(),
  ) {
    const ticketId = feedbackTicketId(report.type);
    const severity = feedbackSeverity(report.type, report.description);
    const operations = attachesOperations ? known.operations : [];
    // Later fields win: `operations` stands after `known`, so an empty list replaces the log of a
    // user who chose not to attach it.
    return sendFeedback(senderId, { ...known, ...report, ticketId, severity, operations }, key);
  },
}));
