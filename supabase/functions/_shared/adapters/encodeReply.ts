import { base64url } from "jose";
import { bareAddress } from "../catalogues/bareAddress.ts";
import { toBase64 } from "../encoding.ts";
import type { Reply } from "../ports/gmail.ts";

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
