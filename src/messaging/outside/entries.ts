import { compareTimes } from "../chat/timeline/compareTimes";
import { type OutsidePlatform, readNotification, readReply } from "./platforms";

interface StoredRow {
  id: string;
  conversation_id: string;
  content: string | null;
  created_at: string;
}

/** One message from a contact ("in") or to one ("out"). */
export interface OutsideEntry extends Omit<StoredRow, "content"> {
  contact: string;
  kind: "in" | "out";
  text: string;
  /** When it arrived, or when the platform accepted it. */
  at: string;
}

/** The user's answer, before the platform has accepted it. */
export interface LeavingReply {
  id: string;
  text: string;
  /** When it was sent. */
  at: string;
}

/** Those that the thread does not list yet. */
export const stillLeaving = (replies: LeavingReply[], thread: OutsideEntry[]) =>
  replies.filter(
    ({ text, at }) =>
      !thread.some(
        (entry) => entry.kind === "out" && entry.text === text && compareTimes(entry.created_at, at) > 0,
      ),
  );

/** Notifications come first. A row that names no contact on this platform drops out. */
export function toEntries(
  platform: OutsidePlatform,
  notices: StoredRow[],
  replies: StoredRow[],
): OutsideEntry[] {
  const incoming = notices.flatMap(({ content, ...row }): OutsideEntry[] => {
    const { contactId, text } = readNotification(platform, content);
    return contactId ? [{ ...row, contact: contactId, kind: "in", text, at: row.created_at }] : [];
  });
  const outgoing = replies.flatMap(({ content, ...row }): OutsideEntry[] => {
    const { contactId, text, sentAt } = readReply(platform, content);
    return contactId ? [{ ...row, contact: contactId, kind: "out", text, at: sentAt || row.created_at }] : [];
  });
  return [...incoming, ...outgoing];
}

/** Each contact's latest entry, newest first. Of two at one time the contact's own message stays. */
export function latestByContact(entries: OutsideEntry[]): OutsideEntry[] {
  const latest = new Map<string, OutsideEntry>();
  for (const entry of entries) {
    const known = latest.get(entry.contact);
    if (!known || compareTimes(entry.created_at, known.created_at) > 0) latest.set(entry.contact, entry);
  }
  return [...latest.values()].sort((a, b) => compareTimes(b.created_at, a.created_at));
}

/** The exchange with one contact, oldest first. */
export function threadWith(contact: string, entries: OutsideEntry[]): OutsideEntry[] {
  return entries.filter((entry) => entry.contact === contact).sort((a, b) => compareTimes(a.at, b.at));
}
