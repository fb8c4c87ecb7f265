import type { MailPort } from "../ports/mail.ts";
import type { Settings } from "../settings.ts";
import { vendorFailure } from "./vendorFetch.ts";

const TIMEOUT_MS = 20_000;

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
        throw vendorFailure("mail", error);
      }
    },
  };
  return { mail };
}
