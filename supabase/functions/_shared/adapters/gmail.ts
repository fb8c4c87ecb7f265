import { z } from "zod";
import { FIRST_PULL_THREADS, type GmailPort } from "../ports/gmail.ts";
import { Refusal } from "../Refusal.ts";
import type { Settings } from "../settings.ts";
import { encodeReply } from "./encodeReply.ts";
import { vendorFetch } from "./vendorFetch.ts";

const CONSENT_URL = "https://accounts.google.com/o/oauth2/v2/auth";
const OAUTH_URL = "https://oauth2.googleapis.com";
/** A hosted function has 2 s of CPU and 256 MB, and reads several threads at once. */
const LONGEST_THREAD_BYTES = 5_000_000;
/** In a longer thread only the newest mails have their texts. */
const TEXTS_OF_LONG_THREAD = 6;
const MAILBOX_URL = "https://gmail.googleapis.com/gmail/v1/users/me";
const SCOPES = ["readonly", "send"].map((right) => `https://www.googleapis.com/auth/gmail.${right}`);

const tokenSchema = z.object({
  access_token: z.string(),
  refresh_token: z.string().optional(),
  scope: z.string().default(""),
});
const profileSchema = z.object({ emailAddress: z.string(), historyId: z.string() });
const threadListSchema = z.object({ threads: z.array(z.object({ id: z.string() })).default([]) });
const changeSchema = z.object({
  message: z.object({ threadId: z.string() }),
  labelIds: z.array(z.string()).default([]),
});
const changesSchema = z.array(changeSchema).default([]);
const historySchema = z.object({
  history: z
    .array(z.object({ id: z.string(), messagesAdded: changesSchema, labelsRemoved: changesSchema }))
    .default([]),
  historyId: z.string(),
  nextPageToken: z.string().optional(),
});

const postForm = (path: string, form: Record<string, string>) =>
  vendorFetch("Gmail", OAUTH_URL + path, { method: "POST", body: new URLSearchParams(form) }, [400]);

/** Null for what Gmail no longer has. */
async function request(accessToken: string, path: string, query: Record<string, string> | string[][] = {}) {
  const url = `${MAILBOX_URL}${path}?${new URLSearchParams(query)}`;
  const response = await vendorFetch(
    "Gmail",
    url,
    { headers: { Authorization: `Bearer ${accessToken}` } },
    [404],
  );
  return response.ok ? response : null;
}

const read = async (...asked: Parameters<typeof request>): Promise<unknown> =>
  (await request(...asked))?.json() ?? null;

/** The reply's text, or null for one of more bytes, of which no more are fetched. */
async function textWithin({ body }: Response, mostBytes: number) {
  const decoder = new TextDecoder();
  let text = "";
  let bytes = 0;
  for await (const piece of body ?? []) {
    bytes += piece.length;
    if (bytes > mostBytes) return null;
    text += decoder.decode(piece, { stream: true });
  }
  return text + decoder.decode();
}

const readProfile = async (accessToken: string) => profileSchema.parse(await read(accessToken, "/profile"));

async function newestThreads(accessToken: string) {
  // The cursor is read first, so a mail that arrives in between is listed twice rather than never.
  const { historyId } = await readProfile(accessToken);
  const list = await read(accessToken, "/threads", { maxResults: String(FIRST_PULL_THREADS) });
  return { threadIds: threadListSchema.parse(list).threads.map(({ id }) => id), cursor: historyId };
}

/** Whoever takes a mail out of the spam expects it here too, where it was passed over as it came. */
const isRescue = ({ labelIds }: z.infer<typeof changeSchema>) =>
  labelIds.includes("SPAM") || labelIds.includes("TRASH");

/** One page of new mail; the next poll goes on from its end. Null when Gmail has forgotten the cursor. */
async function changedThreads(
  accessToken: string,
  startHistoryId: string,
): Promise<{ threadIds: string[]; cursor: string } | null> {
  const page = await read(accessToken, "/history", [
    ["startHistoryId", startHistoryId],
    ["historyTypes", "messageAdded"],
    ["historyTypes", "labelRemoved"],
    ["maxResults", "50"],
  ]);
  if (!page) return null;
  const { history, historyId, nextPageToken } = historySchema.parse(page);
  const threadIds = history
    .flatMap(({ messagesAdded, labelsRemoved }) => [...messagesAdded, ...labelsRemoved.filter(isRescue)])
    .map(({ message }) => message.threadId)
    .reverse();
  const pageEnd = nextPageToken && history.at(-1)?.id;
  // Reading fifty mails removes fifty labels.
  if (pageEnd && threadIds.length === 0) return changedThreads(accessToken, pageEnd);
  return { threadIds: [...new Set(threadIds)], cursor: pageEnd || historyId };
}

export function gmailAdapters({
  GMAIL_CLIENT_ID: client_id,
  GMAIL_CLIENT_SECRET: client_secret,
  GMAIL_TOKEN_KEY: tokenKey,
}: Settings) {
  if (!client_id || !client_secret || !tokenKey) return undefined;

  /** Null when Google refuses the grant itself; a fault in our own settings must not unbind everybody. */
  const requestToken = async (grant: Record<string, string>) => {
    const response = await postForm("/token", { client_id, client_secret, ...grant });
    if (response.ok) return tokenSchema.parse(await response.json());
    const { error } = z.object({ error: z.string() }).parse(await response.json());
    if (error === "invalid_grant") return null;
    throw new Refusal("UPSTREAM_ERROR", `Google refused the request (${error}).`);
  };

  const gmail: GmailPort = {
    tokenKey,

    consentUrl: ({ state, returnUrl }) =>
      `${CONSENT_URL}?${new URLSearchParams({
        client_id,
        redirect_uri: returnUrl,
        response_type: "code",
        scope: SCOPES.join(" "),
        // Only with "offline" and "consent" does Google give a refresh token every time. Left to itself, it takes the account
        // that the browser is signed in with, which is no way to a second mailbox.
        access_type: "offline",
        prompt: "consent select_account",
        state,
      })}`,

    async exchangeCode({ code, returnUrl }) {
      const token = await requestToken({ grant_type: "authorization_code", code, redirect_uri: returnUrl });
      if (!token?.refresh_token) return null;
      // Google's page has a box for each right, and whoever ticks none can go on all the same.
      if (!SCOPES.every((scope) => token.scope.includes(scope))) throw new Refusal("rights_withheld");
      const { emailAddress } = await readProfile(token.access_token);
      return { address: emailAddress.toLowerCase(), refreshToken: token.refresh_token };
    },

    async refresh(refresh_token) {
      return (await requestToken({ grant_type: "refresh_token", refresh_token }))?.access_token ?? null;
    },

    async revoke(token) {
      await postForm("/revoke", { token });
    },

    async listNewMail({ accessToken, cursor }) {
      return (cursor && (await changedThreads(accessToken, cursor))) || newestThreads(accessToken);
    },

    async readThread({ accessToken, threadId }) {
      const { mailsOf } = await import("./gmailMessages.ts");
      const path = `/threads/${encodeURIComponent(threadId)}`;
      const whole = await request(accessToken, path, { format: "full" });
      const json = whole ? await textWithin(whole, LONGEST_THREAD_BYTES) : "{}";
      if (json !== null) return mailsOf(JSON.parse(json));

      const mails = mailsOf((await read(accessToken, path, { format: "metadata" })) ?? {});
      let bytesLeft = LONGEST_THREAD_BYTES;
      for (const mail of mails.slice(-TEXTS_OF_LONG_THREAD).reverse()) {
        const message = await request(accessToken, `/messages/${mail.id}`, { format: "full" });
        const json = message && (await textWithin(message, bytesLeft));
        // One that is too long by itself stays without its text.
        if (!json) continue;
        bytesLeft -= json.length;
        mail.text = mailsOf({ messages: [JSON.parse(json)] })[0]?.text ?? "";
      }
      return mails.map((mail) => ({ ...mail, shown: null }));
    },

    async sendReply(reply) {
      await vendorFetch("Gmail", `${MAILBOX_URL}/messages/send`, {
        method: "POST",
        headers: { Authorization: `Bearer ${reply.accessToken}`, "Content-Type": "application/json" },
        body: JSON.stringify({ threadId: reply.threadId, raw: encodeReply(reply) }),
      });
    },
  };
  return { gmail };
}
