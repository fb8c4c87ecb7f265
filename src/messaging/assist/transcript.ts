import { isBurnMessage, readTextForm } from "@/core/chat/conventions";
import { type ChatMessage, isAssistantMessage, isHiddenMessage } from "@/core/chat/messages";
import { readLineNotice } from "../cards/notices/lineNotice";
import { beginsDay } from "../chat/list/DayLine";

const STRANGER = "TA";

/** What the model may read: nothing that the screen never draws, and nothing that is meant to burn. */
const isQuotable = (message: ChatMessage) => !isHiddenMessage(message) && !isBurnMessage(message);

/** What is no text, as its bubble shows it: the content is an id, an address or data. */
const LABELS: Partial<Record<string, string>> = {
  redPacket: "🧧 Red packet",
  transfer: "💸 Transfer",
  image: "📷 Photo",
  intent: "✨ Card",
};

/** Cards and notices carry the user's id as sender, but the user did not say them. */
function lineOf(message: ChatMessage, names: ReadonlyMap<string, string | null>): string {
  const { content_type, sender_id, content } = message;
  if (content_type === "line_notification") return `${STRANGER}: ${readLineNotice(message).text}`;
  const byAssistant =
    isAssistantMessage(message) || content_type === "intent" || content_type === "email_notification";
  const label = LABELS[content_type] ?? LABELS[readTextForm(content ?? "").form];
  return `${byAssistant ? "My AI" : names.get(sender_id) || STRANGER}: ${label ?? content ?? ""}`;
}

/** As on the screen, each day begins with its date: a "tomorrow" of last week is over. */
export function linesByDay<Said extends { created_at: string }>(
  said: Said[],
  toLine: (one: Said) => string,
): string[] {
  return said.flatMap((one, index) => {
    if (!beginsDay(one, said[index - 1])) return toLine(one);
    const day = new Date(one.created_at).toLocaleDateString("en-US", { dateStyle: "full" });
    return [`[${day}]`, toLine(one)];
  });
}

/** One line for each of the latest messages, oldest first; `names` says how each sender is called. */
export function transcriptLines(
  messages: ChatMessage[],
  names: ReadonlyMap<string, string | null>,
  most: number,
): string[] {
  return linesByDay(messages.filter(isQuotable).slice(-most), (message) => lineOf(message, names));
}
