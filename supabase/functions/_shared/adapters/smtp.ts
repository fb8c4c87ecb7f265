import { z } from "zod";
import type { MailPort } from "../ports/mail.ts";
import { UnreachableRecipient } from "../ports/VendorRefusal.ts";
import type { Settings } from "../settings.ts";
import { vendorFailure } from "./vendorFetch.ts";

const TIMEOUT_MS = 20_000;

/** "550 5.1.1" and its like: there is no such mailbox or domain. Others, such as 5.1.8, are about us, or pass. */
const refusedRecipient = z.object({
  command: z.literal("RCPT TO"),
  response: z.string().regex(/^5\d\d[ -]5\.(1\.[0-6]|2\.)/),
});

export function smtpAdapters({ SMTP_URL, MAIL_FROM }: Settings) {
  if (!SMTP_URL || !MAIL_FROM) return null;

  const mail: MailPort = {
    async send({ to, subject, text, html }) {
      const { createTransport } = await import("nodemailer");
      const transport = createTransport({
        url: SMTP_URL,
        // On "smtp://" the password would otherwise go out in the clear to a server that offers no encryption.
        requireTLS: true,
        connectionTimeout: TIMEOUT_MS,
        socketTimeout: TIMEOUT_MS,
      });
      try {
        // Given as a text, the recipient would be read as a list.
        await transport.sendMail({ from: MAIL_FROM, to: { name: "", address: to }, subject, text, html });
      } catch (error) {
        const failure = vendorFailure("mail", error);
        throw refusedRecipient.safeParse(error).success
          ? new UnreachableRecipient(
              "This address takes no mail. Please check it. · 该邮箱地址无法接收邮件，请检查是否有误。",
            )
          : failure;
      }
    },
  };
  return { mail };
}
