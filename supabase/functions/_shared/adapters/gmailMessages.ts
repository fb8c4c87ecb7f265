import { base64url } from "jose";
import parseAddresses from "nodemailer/lib/addressparser";
import { z } from "zod";
import { bareAddress } from "../catalogues/bareAddress.ts";
import type { Mail } from "../ports/gmail.ts";
import { readHtml } from "./readHtml.ts";

/** A mail may have 25 MB, and nobody reads on. */
const LONGEST_TEXT = 100_000;
const HIDDEN_LABELS = ["DRAFT", "SPAM", "TRASH"];

const partSchema = z.object({
  mimeType: z.string().default(""),
  filename: z.string().default(""),
  headers: z.array(z.object({ name: z.string(), value: z.string() })).default([]),
  body: z.object({ data: z.string().optional(), size: z.number().optional() }).optional(),
  get parts() {
    return z.array(partSchema).optional();
  },
});
type Part = z.infer<typeof partSchema>;

const messageSchema = z.object({
  id: z.string(),
  labelIds: z.array(z.string()).default([]),
  internalDate: z.coerce.number(),
  payload: partSchema,
});
const threadSchema = z.object({ messages: z.array(messageSchema).default([]) });

/** Says that the letters after it are two bytes each, in texts that are otherwise plain ASCII. */
const JAPANESE_ESCAPE = "\x1b$";

/** Gmail gives most texts in UTF-8, whatever charset their header still names, and marks what it could not read. */
function decode({ headers, body }: Part): string {
  const bytes = base64url.decode(body?.data ?? "");
  try {
    const text = new TextDecoder("utf-8", { fatal: true }).decode(bytes);
    if (!text.includes(JAPANESE_ESCAPE)) return text;
  } catch {
    // It comes in its own charset.
  }
  const type = headers.find(({ name }) => name.toLowerCase() === "content-type")?.value ?? "";
  try {
    return new TextDecoder(/charset\s*=\s*["']?([\w.:-]+)/i.exec(type)?.[1]).decode(bytes);
  } catch {
    // Nobody knows that charset.
    return new TextDecoder().decode(bytes);
  }
}

const partsWithin = (part: Part): Part[] => [part, ...(part.parts ?? []).flatMap(partsWithin)];

function contentOf(payload: Part): Pick<Mail, "text" | "shown"> {
  const parts = partsWithin(payload);
  const textOf = (type: string) =>
    parts
      .flatMap((part) => (part.mimeType === type && part.body?.data ? [decode(part)] : []))
      .join("\n")
      .replaceAll("\r\n", "\n");
  const plain = textOf("text/plain");
  const html = readHtml(textOf("text/html"));
  const isText = ({ mimeType, filename, body, parts }: Part) =>
    !filename && (parts || (/^text\/(?:plain|html)$/.test(mimeType) && (body?.data || !body?.size)));
  // A photo or a scan often comes without a word, and would pass for an empty mail.
  const files = parts.flatMap(({ filename }) => (filename ? [`📎 ${filename}`] : []));
  // Many programs leave the plain text blank.
  const text = [plain.trim() ? plain : html.text, ...files].join("\n").slice(0, LONGEST_TEXT);
  const isAll = html.isAll && plain.length <= LONGEST_TEXT && parts.every(isText);
  if (!isAll || (plain + html.text).includes("\uFFFD")) return { text, shown: null };

  // Most programs send the same text twice, and a sum in it counts once.
  const bare = (text: string) => text.replace(/[\s*_>]+/g, "");
  const isSame = !plain || bare(plain) === bare(html.text);
  return { text, shown: isSame ? html.text : `${plain}\n${html.text}` };
}

function toMail({ id, labelIds, internalDate, payload }: z.infer<typeof messageSchema>): Mail {
  const header = (wanted: string) =>
    payload.headers.find(({ name }) => name.toLowerCase() === wanted)?.value ?? "";
  const addresses = (wanted: string) =>
    parseAddresses(header(wanted), { flatten: true }).flatMap(({ address }) => bareAddress(address) ?? []);
  const isAutoReply = !/^(no)?$/i.test(header("auto-submitted")) || header("return-path") === "<>";
  return {
    id,
    from: header("from"),
    to: addresses("to"),
    cc: addresses("cc"),
    replyTo: addresses("reply-to"),
    subject: header("subject"),
    ...contentOf(payload),
    receivedAt: new Date(internalDate),
    isUnread: labelIds.includes("UNREAD"),
    isOutgoing: labelIds.includes("SENT"),
    isAutomatic:
      isAutoReply ||
      /^(bulk|list|junk)$/i.test(header("precedence")) ||
      Boolean(header("list-id") || header("list-unsubscribe")),
    isAutoReply,
    reference: header("message-id"),
  };
}

/** The mails of a thread as Gmail gives it. */
export const mailsOf = (thread: unknown): Mail[] =>
  threadSchema
    .parse(thread)
    .messages.filter(({ labelIds }) => !labelIds.some((label) => HIDDEN_LABELS.includes(label)))
    .map(toMail);
