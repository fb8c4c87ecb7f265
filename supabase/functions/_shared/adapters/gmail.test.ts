/*
 * Runs the Gmail adapter against a replaced fetch, so that its requests, parsing and decoding are
 * tested together without a network. Each test queues the replies in the order in which the
 * adapter will ask for them, then checks what the port gives back and sometimes what was
 * requested. The tests go from consent and tokens over polling for new mail to reading threads,
 * where most cases lie, and end with sending a reply.
 */
import { afterEach, assert, expect, test, vi } from "vitest";
import { snippetOf } from "../../letterloom/threads.ts";
import { gmailAdapters } from "./gmail.ts";

/**
 * The adapter is undefined unless all three settings are filled, hence the assert, which also
 * narrows the type for the tests below.
 */
const gmail = gmailAdapters({
  GMAIL_CLIENT_ID: "id",
  GMAIL_CLIENT_SECRET: "secret",
  GMAIL_TOKEN_KEY: "key",
})?.gmail;
assert(gmail);

const READ = "https://www.googleapis.com/auth/gmail.readonly";
const SEND = "https://www.googleapis.com/auth/gmail.send";
const profile = { emailAddress: "Ann@Gmail.com", historyId: "70" };

/**
 * Replies are used up one per request. Once they run out, the spy falls back to the real fetch, so
 * a test must queue as many as the adapter asks for. A plain object becomes a JSON reply with
 * status 200; a Response is for other statuses.
 */
function answerWith(...replies: (object | Response)[]) {
  const request = vi.spyOn(globalThis, "fetch");
  for (const reply of replies)
    request.mockResolvedValueOnce(reply instanceof Response ? reply : Response.json(reply));
  return request;
}
const refusal = (error: string) => Response.json({ error }, { status: 400 });

// Takes the spy off again, so that neither unused replies nor counted calls reach the next test.
afterEach(() => vi.restoreAllMocks());

test("a consent to both rights gives the mailbox, and one to a part says so", async () => {
  const request = { code: "c", returnUrl: "https://app.example/connect" };
  const token = { access_token: "a", refresh_token: "r" };
  // The first exchange takes two replies, token and profile. The second takes one, since a missing
  // right is refused before the profile is read.
  answerWith({ ...token, scope: `${READ} ${SEND}` }, profile, { ...token, scope: READ });
  expect(await gmail.exchangeCode(request)).toEqual({ address: "ann@gmail.com", refreshToken: "r" });
  await expect(gmail.exchangeCode(request)).rejects.toMatchObject({ code: "rights_withheld" });
});

test("only a refused grant counts as revoked", async () => {
  // Both come with status 400, so only the error's name tells them apart: null means that the
  // grant is gone, while any other error is thrown.
  answerWith(refusal("invalid_grant"), refusal("invalid_request"));
  expect(await gmail.refresh("r")).toBeNull();
  await expect(gmail.refresh("r")).rejects.toThrow("invalid_request");
});

test("new mail goes on from the end of a page, and starts afresh when the cursor is forgotten", async () => {
  const added = (id: string, threadId: string) => ({ id, messagesAdded: [{ message: { threadId } }] });
  // The first poll takes one reply. The second takes three: the 404 for the old cursor, then the
  // profile with the new cursor, then the list of threads.
  answerWith(
    { history: [added("11", "t1"), added("12", "t1")], historyId: "70", nextPageToken: "more" },
    new Response(null, { status: 404 }),
    profile,
    { threads: [{ id: "t9" }] },
  );
  const poll = () => gmail.listNewMail({ accessToken: "a", cursor: "10" });
  // As more pages follow, the cursor is the last entry's id, 12, and not the mailbox's 70, which
  // would skip the rest. The thread with two new mails is listed once.
  expect(await poll()).toEqual({ threadIds: ["t1"], cursor: "12" });
  expect(await poll()).toEqual({ threadIds: ["t9"], cursor: "70" });
});

test("a mail that is taken out of the spam is new, also behind many that were only read", async () => {
  const without = (label: string, id: string) => ({
    id,
    labelsRemoved: [{ message: { threadId: `t${id}` }, labelIds: [label] }],
  });
  // The first page holds no new mail but has a successor, so the adapter goes on within the same
  // poll. The second is the last page, and its historyId, 70, becomes the cursor.
  const request = answerWith(
    { history: [without("UNREAD", "11"), without("UNREAD", "12")], historyId: "70", nextPageToken: "more" },
    { history: [without("SPAM", "13")], historyId: "70" },
  );
  expect(await gmail.listNewMail({ accessToken: "a", cursor: "10" })).toEqual({
    threadIds: ["t13"],
    cursor: "70",
  });
  // The ampersand ends the number, so that 120 would not pass for 12.
  expect(String(request.mock.lastCall?.[0])).toContain("startHistoryId=12&");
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
  // The HTML lies two levels below the payload, so it is found only if parts are searched to their
  // full depth.
  const message = { internalDate: "1700000000000", payload: { headers, parts: [{ parts: [html] }] } };
  answerWith({
    messages: [
      { ...message, id: "m1", labelIds: ["UNREAD"] },
      { ...message, id: "m2", labelIds: ["DRAFT"] },
    ],
  });
  // A List-Id makes the mail automatic, but not an automatic reply: that takes an Auto-Submitted
  // header or an empty return path.
  expect(await gmail.readThread({ accessToken: "a", threadId: "t1" })).toMatchObject([
    {
      id: "m1",
      to: ["ann@gmail.com"],
      text: expect.stringMatching(/^\s*你好\s*$/),
      isUnread: true,
      isAutomatic: true,
      isAutoReply: false,
    },
  ]);
});

test("a mail's addresses are told apart, also where a name has commas or another address", async () => {
  // The quoted name holds commas and a foreign address, neither of which may count as a recipient.
  // "Friends: …;" is an address group, whose members must come out singly.
  const headers = Object.entries({
    To: '"Lee, spy@evil.example, Ann" <Ann@gmail.com>, bob@example.com',
    Cc: "Friends: wei@example.com, Sofia <sofia@example.com>;",
    "Reply-To": "visitor@example.com",
  }).map(([name, value]) => ({ name, value }));
  answerWith({ messages: [{ id: "m1", internalDate: "1700000000000", payload: { headers } }] });
  expect(await gmail.readThread({ accessToken: "a", threadId: "t1" })).toMatchObject([
    {
      to: ["ann@gmail.com", "bob@example.com"],
      cc: ["wei@example.com", "sofia@example.com"],
      replyTo: ["visitor@example.com"],
    },
  ]);
});

const textPart = (mimeType: string, text: string) => ({
  mimeType,
  body: { size: text.length, data: Buffer.from(text).toString("base64url") },
});
const plainPart = textPart("text/plain", "View it in a browser.");
const htmlPart = (html: string) => textPart("text/html", html);

// The last column is what the shown text must match, or null where part of the mail cannot be
// vouched for: hidden letters, a picture, an attached file, or a part with a size but no data. In
// the first case both forms shrink to "Itis$25" without spaces and asterisks, so the sum appears
// once.
test.each([
  [
    "one text in two forms",
    [textPart("text/plain", "It is *$25*"), htmlPart("<p>It is <b>$25</b></p>")],
    /^\s*It is \$25\s*$/,
  ],
  [
    "another text in its HTML",
    [plainPart, htmlPart("A contract for &#36;5,000")],
    /browser.*contract for \$5,000/s,
  ],
  ["a word with tags", [htmlPart("<div>con<b></b>tr<x>act</x></div>")], /contract/],
  ["lines", [htmlPart("Noon<br>or<p>one</p>")], /Noon\s+or\s+one/],
  [
    "a style sheet that hides nothing",
    [htmlPart('<style style="display:none">p { margin: 0 }</style>Hi')],
    /^Hi$/,
  ],
  ["letters that are not shown", [htmlPart('con<i style="display: none">x</i>tract')], null],
  ["letters that a style sheet hides", [htmlPart("<style>i { font-size: 0 }</style>con<i>x</i>tract")], null],
  ["a picture", [plainPart, htmlPart('<img src="https://shop.example/contract.png">')], null],
  [
    "a file",
    [plainPart, { mimeType: "application/pdf", filename: "contract.pdf", body: { size: 9000 } }],
    null,
  ],
  ["a text that Gmail gives apart", [{ mimeType: "text/plain", body: { size: 9e6 } }], null],
])("the rules get all that is seen of a mail with %s", async (_, parts, shown) => {
  answerWith({
    messages: [{ id: "m1", internalDate: "1700000000000", payload: { mimeType: "multipart/mixed", parts } }],
  });
  const [mail] = await gmail.readThread({ accessToken: "a", threadId: "t1" });
  expect(mail?.shown ?? null).toEqual(shown && expect.stringMatching(shown));
});

/**
 * Takes raw bytes in hex, since Buffer.from on a string would write them in UTF-8 and not in the
 * charset under test.
 */
const encodedPart = (charset: string, hex: string) => ({
  ...textPart("text/plain", ""),
  headers: [{ name: "Content-Type", value: `text/plain; charset="${charset}"; format=flowed` }],
  body: { data: Buffer.from(hex, "hex").toString("base64url") },
});

// Strict UTF-8 is tried first. The GB18030 bytes fail it and go by their header; the Japanese ones
// pass, being ASCII, but their escape sends them to the header too. Valid UTF-8 wins over a header
// that says gb2312.
test.each([
  ["GB18030", [encodedPart("GB18030", "c4e3bac3")], "你好"],
  ["ISO-2022-JP", [encodedPart("iso-2022-jp", "1b2442243324731b2842")], "こん"],
  ["UTF-8 by another name", [encodedPart("gb2312", "e4bda0e5a5bd")], "你好"],
  ["UTF-8 in which Gmail has marked a sign", [encodedPart("gb2312", "e4bda0efbfbd")], "你\uFFFD"],
  ["a charset that nobody knows", [encodedPart("x-none", "48e969")], "H\uFFFDi"],
  ["HTML beside a blank text", [textPart("text/plain", " \r\n"), htmlPart("Noon?")], "Noon?"],
  ["a photo alone", [{ mimeType: "image/jpeg", filename: "Ben.jpg", body: { size: 9000 } }], "\n📎 Ben.jpg"],
])("a mail in %s can be read", async (_, parts, text) => {
  answerWith({ messages: [{ id: "m1", internalDate: "1700000000000", payload: { parts } }] });
  expect(await gmail.readThread({ accessToken: "a", threadId: "t1" })).toMatchObject([{ text }]);
});

test.each([
  ["a megabyte of nested tags", htmlPart("<b>".repeat(350_000))],
  ["25 MB of plain words", textPart("text/plain", "Hello, world! ".repeat(1_750_000))],
])("%s are read at once", { timeout: 60_000 }, async (_, payload) => {
  const mail = { id: "m1", internalDate: "1700000000000", payload };
  // The tags come to about 1.4 million bytes in base64, below the limit of 5 million, so the first
  // reply is enough. The words come to over 32 million, so the metadata and the single mail are
  // asked for as well.
  answerWith({ messages: [mail] }, { messages: [{ ...mail, payload: {} }] }, mail);
  // Counts this thread's CPU time in microseconds, and starts once the replies are built, so that
  // making them does not count.
  const began = process.threadCpuUsage();
  const [found] = await gmail.readThread({ accessToken: "a", threadId: "t1" });
  expect(found?.shown).toBeNull();
  expect(found && snippetOf(found).length).toBeLessThan(201);
  expect(process.threadCpuUsage(began).user / 1000).toBeLessThan(2500);
});

test("of a long thread only the newest mails are read, but none that is too long by itself, and the delegate knows", async () => {
  // Each mail has some 107,000 bytes in base64, so a hundred exceed the 5 million of a whole
  // thread, while six fit easily.
  const mails = Array.from({ length: 100 }, (_, index) => ({
    id: `m${index}`,
    internalDate: `${1_700_000_000_000 + index}`,
    payload: htmlPart(`Mail ${index}${"<br>".repeat(20_000)}`),
  }));
  // The adapter fetches the last six from the newest back, so the replies must be queued as m99,
  // m98 and so on to m94.
  const [newest, ...others] = mails.slice(-6).reverse();
  const request = answerWith(
    { messages: mails },
    { messages: mails.map((mail) => ({ ...mail, payload: { mimeType: "text/html" } })) },
    { ...newest, payload: htmlPart(`Mail 99${"<br>".repeat(1_000_000)}`) },
    ...others,
  );
  const found = await gmail.readThread({ accessToken: "a", threadId: "t1" });
  // A million line breaks put m99 over the limit by itself. It is skipped without using up the
  // allowance, so m94 to m98 still get their texts.
  expect(found.map(({ text, shown }) => [text.trim(), shown])).toEqual(
    mails.map((_, index) => [index < 94 || index === 99 ? "" : `Mail ${index}`, null]),
  );
  // One request for the whole thread, one for its metadata and six for single mails.
  expect(request).toHaveBeenCalledTimes(8);
});

test("nothing that a sender wrote adds a header to the reply", async () => {
  // One reply is enough: the second sending throws while the mail is being encoded, before any
  // request.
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
  // The subject loses its line breaks and is encoded, the text is base64, and a reference that
  // does not fit the pattern is left out. A bad recipient cannot be left out, so it throws.
  expect(mail).not.toContain("Bcc");
  await expect(gmail.sendReply({ ...reply, to: `bob@example.com${injection}` })).rejects.toThrow();
});
