import { queryOptions } from "@tanstack/react-query";
import * as z from "zod/mini";
import { callApi } from "@/core/backend/callApi";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { readAllRows } from "@/core/backend/rows";
import type { ReplyOf } from "@/core/backend/serverFunctions";
import { defineDeed } from "@/core/deeds/defineDeed";
import { performDeed } from "@/core/deeds/performDeed";

const MOST_CONTACTS = 200;

/** The people of the user's direct chats, the most recent first. */
export const chatContactsQuery = queryOptions({
  queryKey: ["invitable-contacts"],
  queryFn: () =>
    readAllRows(() =>
      supabase
        .from("direct_chat_contacts")
        .select()
        .order("last_message_at", { ascending: false, nullsFirst: false })
        .order("user_id"),
    ),
});

const outsideContactSchema = z.object({
  id: z.string(),
  platform: z.enum(["line", "telegram", "whatsapp", "messenger", "discord"]),
  external_id: z.string(),
  external_username: z.nullable(z.string()),
  display_name: z.nullable(z.string()),
});

export type OutsideContact = z.infer<typeof outsideContactSchema>;

export const outsideContactsQuery = (userId: string) =>
  queryOptions({
    queryKey: ["outside-contacts", userId],
    async queryFn() {
      const contacts = supabase.from("external_contacts").select().eq("user_id", userId);
      const rows = await unwrap(
        contacts.order("last_contacted_at", { ascending: false }).limit(MOST_CONTACTS),
      );
      return z.array(outsideContactSchema).parse(rows);
    },
  });

export interface InviteOutcome {
  sent: number;
  failed: number;
  reasons?: ReplyOf<"send-meeting-invitation">["failed"];
}

const meetingInvitations = defineDeed("meeting-invitations", (session_id: string) => ({
  subject: session_id,
  act: (order: { invitee_zumi_numbers: string[]; note?: string }, idempotency_key) =>
    unwrap(callApi("send-meeting-invitation", { session_id, ...order, idempotency_key })),
}));

/** What is `misspelt` reaches nobody, and is among the failures. */
export async function sendInvitations(
  session_id: string,
  { numbers, misspelt }: { numbers: string[]; misspelt: string[] },
  note: string,
): Promise<InviteOutcome> {
  const order = { invitee_zumi_numbers: numbers, note: note || undefined };
  const { sent, failed } = await performDeed(meetingInvitations(session_id), order);
  const reasons = [...failed, ...misspelt.map((zumi_number) => ({ zumi_number, reason: "misspelt" }))];
  return { sent: sent.length, failed: reasons.length, reasons };
}

interface MeetingLink {
  sessionId: string;
  /** The message with a note. It holds the meeting's password, so the device keeps the note alone. */
  compose: (note: string) => string;
}

const meetingLink = defineDeed("meeting-link", (link: MeetingLink, contact: OutsideContact) => ({
  subject: `${link.sessionId}:${contact.platform}:${contact.external_id}`,
  act: (note: string, idempotency_key) =>
    unwrap(
      callApi("send-cross-platform", {
        platform: contact.platform,
        recipient_external_id: contact.external_id,
        recipient_external_username: contact.external_username,
        content: link.compose(note),
        idempotency_key,
      }),
    ),
}));

/** One contact's failure does not stop the others. Whoever may have got it gets it no second time. */
export async function sendLinks(
  contacts: OutsideContact[],
  link: MeetingLink,
  note: string,
): Promise<InviteOutcome> {
  let sent = 0;
  for (const contact of contacts) {
    try {
      await performDeed(meetingLink(link, contact), note);
      sent++;
    } catch (error) {
      console.warn("[meetings/invite] a link was not sent:", error);
    }
  }
  return { sent, failed: contacts.length - sent };
}
