import { afterEach, assert, expect, test, vi } from "vitest";
import { gmailAdapters } from "./gmail.ts";

const gmail = gmailAdapters({
  GMAIL_CLIENT_ID: "id",
  GMAIL_CLIENT_SECRET: "secret",
  GMAIL_TOKEN_KEY: "key",
})?.gmail;
assert(gmail);

const READ = "https://www.googleapis.com/auth/gmail.readonly";
const SEND = "https://www.googleapis.com/auth/gmail.send";
const profile = { emailAddress: "Ann@Gmail.com", historyId: "70" };

function answerWith(...replies: (object | Response)[]) {
  const request = vi.spyOn(globalThis, "fetch");
  for (const reply of replies)
    request.mockResolvedValueOnce(reply instanceof Response ? reply : Response.json(reply));
  return request;
}
const refusal = (error: string) => Response.json({ error }, { status: 400 });

afterEach(() => vi.restoreAllMocks());

test.each([
  [`${READ} ${SEND}`, { address: "ann@gmail.com", refreshToken: "r" }],
  [READ, null],
])("a consent to %s", async (scope, expected) => {
  answerWith({ access_token: "a", refresh_token: "r", scope }, profile);
  expect(await gmail.exchangeCode({ code: "c", returnUrl: "https://app.example/connect" })).toEqual(expected);
});

test("only a refused grant counts as revoked", async () => {
  answerWith(refusal("invalid_grant"), refusal("invalid_request"));
  expect(await gmail.refresh("r")).toBeNull();
  await expect(gmail.refresh("r")).rejects.toThrow("invalid_request");
});

test("new mail goes on from the end of a page, and starts afresh when the cursor is forgotten", async () => {
  const added = (id: string, threadId: string) => ({ id, messagesAdded: [{ message: { threadId } }] });
  answerWith(
    { history: [added("11", "t1"), added("12", "t1")], historyId: "70", nextPageToken: "more" },
    new Response(null, { status: 404 }),
    profile,
    { threads: [{ id: "t9" }] },
  );
  const poll = () => gmail.listNewMail({ accessToken: "a", cursor: "10" });
  expect(await poll()).toEqual({ threadIds: ["t1"], cursor: "12" });
  expect(await poll()).toEqual({ threadIds: ["t9"], cursor: "70" });
});

test("a thread gives the text of nested parts, knows list mail and leaves drafts out", async () => {
  const html = {
    mimeType: "text/html",
    body: { data: Buffer.from("<style>p{}</style><p>你好</p>").toString("base64url") },
  };
  const headers = [
    { name: "From", value: "Shop <news@shop.example>" },
    { name: "To", value: '"Lee, Ann" <ann@gmail.com>' },
    { name: "List-Id", value: "news" },
  ];
  const message = { internalDate: "1700000000000", payload: { headers, parts: [{ parts: [html] }] } };
  answerWith({
    messages: [
      { ...message, id: "m1", labelIds: ["UNREAD"] },
      { ...message, id: "m2", labelIds: ["DRAFT"] },
    ],
  });
  expect(await gmail.readThread({ accessToken: "a", threadId: "t1" })).toMatchObject([
    {
      id: "m1",
      to: ["ann@gmail.com"],
      text: expect.stringMatching(/^\s*你好\s*$/),
      isUnread: true,
      isAutomatic: true,
    },
  ]);
});

test("nothing that a sender wrote adds a header to the reply", async () => {
  const request = answerWith({});
  const injection = "\r\nBcc: spy@evil.example";
  const reply = {
    accessToken: "a",
    threadId: "t1",
    to: "bob@example.com",
    subject: `Re: Hi${injection}`,
    text: injection,
    inReplyTo: `<m1@example.com>${injection}`,
    isAutomatic: false,
  };
  await gmail.sendReply(reply);
  const { threadId, raw } = JSON.parse(String(request.mock.calls[0]?.[1]?.body));
  const mail = Buffer.from(raw, "base64url").toString();
  expect(threadId).toBe("t1");
  expect(mail).toMatch(/^To: bob@example.com\r\nSubject: /);
  expect(mail).not.toContain("Bcc");
  await expect(gmail.sendReply({ ...reply, to: `bob@example.com${injection}` })).rejects.toThrow();
});
