export type Mail = {
  to: string;
  subject: string;
  text: string;
  /** The same for a reader that shows buttons. */
  html?: string;
  /** The link or the code in the text that the reader is meant to use. */
  link?: string;
  code?: string;
};

export type MailPort = { send(mail: Mail): Promise<void> };
