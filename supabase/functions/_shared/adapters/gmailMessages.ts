import { base64url } from "jose";
import { z } from "zod";
import { toBase64 } from "../encoding.ts";
import { bareAddress, type Mail, type Reply } from "../ports/gmail.ts";

const partSchema = z.object({
  mimeType: z.string().default(""),
  headers: z.array(z.object({ name: z.string(), value: z.string() })).default([]),
  body: z.object({ data: z.string().optional() }).optional(),
  get parts() {
    return z.array(partSchema).optional();
  },
});
type Part = z.infer<typeof partSchema>;

export const messageSchema = z.object({
  id: z.string(),
  labelIds: z.array(z.string()).default([]),
  internalDate: z.coerce.number(),
  payload: partSchema,
});

function textsOfType({ mimeType, body, parts = [] }: Part, type: string): string[] {
  if (mimeType === type && body?.data) return [new TextDecoder().decode(base64url.decode(body.data))];
  return parts.flatMap((part) => textsOfType(part, type));
}

const withoutMarkup = (html: string) =>
  html.replace(/<style[^<>]*>[^<]*/gi, " ").replace(/<[^<>]*>|&nbsp;/g, " ");

export function toMail({ id, labelIds, internalDate, payload }: z.infer<typeof messageSchema>): Mail {
  const header = (wanted: string) =>
    payload.headers.find(({ name }) => name.toLowerCase() === wanted)?.value ?? "";
  const text =
    textsOfType(payload, "text/plain").join("\n") ||
    withoutMarkup(textsOfType(payload, "text/html").join("\n"));
  return {
    id,
    from: header("from"),
    to: header("to")
      .split(",")
      .flatMap((recipient) => bareAddress(recipient) ?? []),
    subject: header("subject"),
    text: text.replaceAll("\r\n", "\n"),
    receivedAt: new Date(internalDate),
    isUnread: labelIds.includes("UNREAD"),
    isOutgoing: labelIds.includes("SENT"),
    isAutomatic:
      !/^(no)?$/i.test(header("auto-submitted")) ||
      /^(bulk|list|junk)$/i.test(header("precedence")) ||
      header("return-path") === "<>" ||
      Boolean(header("list-id") || header("list-unsubscribe")),
    reference: header("message-id"),
  };
}

const base64Of = (text: string) => toBase64(new TextEncoder().encode(text));

/** Whatever a stranger wrote goes into a header encoded or checked, so that it cannot add another. */
export function encodeReply({ to, subject, text, inReplyTo, isAutomatic }: Reply) {
  if (bareAddress(to) !== to) throw new Error("A reply goes to one plain address.");
  // Eleven characters keep an encoded word within the 75 bytes that a header allows.
  const subjectWords = (subject.match(/.{1,11}/gu) ?? []).map((word) => `=?UTF-8?B?${base64Of(word)}?=`);
  const lines = [
    `To: ${to}`,
    `Subject: ${subjectWords.join("\r\n ")}`,
    ...(/^<[!-~]{1,900}>$/.test(inReplyTo) ? [`In-Reply-To: ${inReplyTo}`, `References: ${inReplyTo}`] : []),
    ...(isAutomatic ? ["Auto-Submitted: auto-replied"] : []),
    "MIME-Version: 1.0",
    "Content-Type: text/plain; charset=UTF-8",
    "Content-Transfer-Encoding: base64",
    "",
    ...(base64Of(text.replace(/\r?\n/g, "\r\n")).match(/.{1,76}/g) ?? []),
  ];
  return base64url.encode(lines.join("\r\n"));
}
