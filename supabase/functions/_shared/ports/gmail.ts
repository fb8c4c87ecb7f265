export type Mail = {
  id: string;
  /** "Name <address>", as the sender wrote it. */
  from: string;
  /** Bare addresses, as in the next two. */
  to: string[];
  cc: string[];
  /** Where the sender wants answers, if not at their own address. */
  replyTo: string[];
  subject: string;
  text: string;
  /** Every word that its reader sees, in whichever part. Null if that cannot be told, as with a picture or a file. */
  shown: string | null;
  receivedAt: Date;
  isUnread: boolean;
  /** Sent from this mailbox. */
  isOutgoing: boolean;
  /** Sent by a machine or through a mailing list. */
  isAutomatic: boolean;
  /** A machine's answer, such as a notice of absence or of a mail that did not arrive. */
  isAutoReply: boolean;
  /** The Message-ID header, to which a reply refers. */
  reference: string;
};

export type Reply = {
  accessToken: string;
  threadId: string;
  /** A bare address. */
  to: string;
  subject: string;
  text: string;
  inReplyTo: string;
  /** Marks the mail, so that other machines do not answer it. */
  isAutomatic: boolean;
};

export const FIRST_PULL_THREADS = 50;

/** A user's own Gmail mailbox, which they let the app read and send from. */
export type GmailPort = {
  /** The secret with which refresh tokens are stored. */
  tokenKey: string;
  /** Afterwards the browser goes to `returnUrl` with `state`, and with `code` if the user allowed it. */
  consentUrl(request: { state: string; returnUrl: string }): string;
  /** Null for a code that is wrong or used. Refuses with "rights_withheld" when the user allowed only a part. */
  exchangeCode(request: {
    code: string;
    returnUrl: string;
  }): Promise<{ address: string; refreshToken: string } | null>;
  /** An access token; null once the refresh token has been revoked. */
  refresh(refreshToken: string): Promise<string | null>;
  revoke(refreshToken: string): Promise<void>;
  /** The threads that gained a mail since the cursor, the newest first; without a cursor, the newest threads. */
  listNewMail(request: {
    accessToken: string;
    cursor: string | null;
  }): Promise<{ threadIds: string[]; cursor: string }>;
  /** Oldest first, without drafts, spam and deleted mail. */
  readThread(request: { accessToken: string; threadId: string }): Promise<Mail[]>;
  sendReply(reply: Reply): Promise<void>;
};
