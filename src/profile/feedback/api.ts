import { supabase } from "@/core/backend/client";
import { BackendError, unwrap } from "@/core/backend/outcome";
import { findByNumber } from "@/core/identity/findByNumber";
import { buildFeedbackReport, type Feedback } from "./report";

const FEEDBACK_CENTER_NUMBER = "21150002001";

/** Gives the id of the ticket: for a repeated key, the first one's. */
export async function sendFeedback(senderId: string, feedback: Feedback, key: string) {
  const centre = await findByNumber(FEEDBACK_CENTER_NUMBER);
  if (!centre) throw new BackendError({ code: "no_feedback_centre", message: "反馈中心账号不存在" });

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
  const message = await unwrap(
    supabase.from("chat_messages").select("ticket:metadata->>ticket_id").eq("id", messageId).maybeSingle(),
  );
  return message?.ticket ?? ticketId;
}
