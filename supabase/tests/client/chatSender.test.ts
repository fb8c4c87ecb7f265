/*
 * Exercises the client's message sender while requests are lost, refused, delayed or answered
 * under another user's session. Tests open a sender for a chat, replace the global fetch to cause
 * trouble at one address or for one text, and compare two places: outgoingMessages, which lists
 * what has not gone out yet, and the messages stored in the database. Waiting messages are also
 * kept in localStorage. Resetting the modules and importing them again therefore acts as a second
 * window or a restart, with fresh memory over the same storage. Putting the real fetch back and
 * calling send, resume or retry is how a test ends an outage.
 */
import "./device.ts";
import { afterEach, expect, test, vi } from "vitest";
import { setServerClock } from "@/core/async/serverClock";
import { supabase } from "@/core/backend/client";
import { chatConversationSchema } from "@/core/chat/conversations";
import { senderOf } from "@/messaging/send/chatSender";
import { outgoingMessages } from "@/messaging/send/outgoingMessages";
import { launchTask } from "@/studio/launch/launchTask";
import { createTaskMode } from "@/studio/tasks/taskMode";
import { sql } from "../../../local-backend/testing/backend.ts";
import {
  createDirectChat,
  createMyAIChat,
  storedMessages,
} from "../../../local-backend/testing/features/chats.ts";
import { createUser } from "../../../local-backend/testing/users.ts";
import { signIn } from "./signIn.ts";

/**
 * Captured before any test replaces fetch. The replacements call this one, so a new one takes the
 * place of the last instead of wrapping it.
 */
const realFetch = globalThis.fetch;
afterEach(() => vi.stubGlobal("fetch", realFetch));

/** Loses each insert of one message, or the replies to them, which the backend has stored by then. */
function lose(part: "request" | "reply", word: string) {
  vi.stubGlobal("fetch", async (input: RequestInfo | URL, init?: RequestInit) => {
    // Matches by the text in the body, so other messages pass. A read has no body and is not
    // matched. Repeated tries are lost too, until fetch is replaced again.
    const isLost = String(input).includes("/chat_messages") && String(init?.body).includes(word);
    // Waits for the backend to finish before failing, so that the row exists although the sender
    // is told otherwise.
    if (isLost && part === "reply") await realFetch(input, init);
    if (isLost) throw new TypeError("fetch failed");
    return realFetch(input, init);
  });
}

/** The database answers each insert of a message like one that can only be read, as when its disk is full. */
function refuseWrites() {
  vi.stubGlobal("fetch", async (input: RequestInfo | URL, init?: RequestInit) => {
    const isInsert = String(input).includes("/chat_messages") && init?.method === "POST";
    // 25006 is PostgreSQL's code for a write in a read-only transaction. It arrives with a 4xx
    // status, yet the message itself is not at fault and has to be kept for later.
    const body = { code: "25006", message: "cannot execute INSERT in a read-only transaction" };
    return isInsert ? Response.json(body, { status: 405 }) : realFetch(input, init);
  });
}

/** Holds back what is sent to one address until the returned function is called. */
function holdBack(address: string) {
  // Once resolved, the promise lets later requests through at once. A test that never calls the
  // returned function leaves the request hanging.
  const held = Promise.withResolvers<void>();
  vi.stubGlobal("fetch", async (input: RequestInfo | URL, init?: RequestInit) => {
    if (String(input).includes(address)) await held.promise;
    return realFetch(input, init);
  });
  return held.resolve;
}

/**
 * The last parameter takes senderOf from a freshly imported module, so that the sender belongs to
 * another window. The default is the one this window imported.
 */
async function openSender(chatId: string, me: string, windowSenderOf = senderOf) {
  const [conv] = await sql`select * from chat_conversations where id = ${chatId}`;
  const sender = windowSenderOf(chatId, me);
  // The callbacks do nothing because the tests look at the outgoing list and the database instead.
  sender.attach({
    conv: chatConversationSchema.parse(conv),
    chatName: "Ben",
    tasks: createTaskMode({ chatId, userId: me }).operations,
    clearBefore: () => null,
    onStored() {},
    onGrown() {},
    onLeaveTask() {},
    openChat() {},
  });
  return sender;
}

/** What the language model was asked to answer, by a word in the question. */
const answersAsked = (word: string) => sql`
  select request -> 'turns' as turns from stand_ins.records
  where strpos(request::text, ${word}) > 0 and request #>> '{turns,0,content}' like 'You are My AI%'
  order by created_at`;

const contents = async (chatId: string) => (await storedMessages(chatId)).map(({ content }) => content);

test.each(["request", "reply"] as const)(
  "texts sent in a row are stored once and in order, even if the first one's %s is lost",
  async (part) => {
    const [ann, ben] = await Promise.all([signIn(), createUser()]);
    const chatId = await createDirectChat(ann, ben);
    const sender = await openSender(chatId, ann.id);
    lose(part, "Hi");

    // Two lines are the same on purpose: a repeat typed by the user has to be kept, while a repeat
    // caused by a lost reply must not be stored.
    const lines = ["Hi", "On my way", "On my way"];
    // True means that the sender has taken the text over, not that it was delivered. Only the
    // first text is lost, but the two behind it wait as well, or they would overtake it.
    expect(await Promise.all(lines.map((line) => sender.send(line, false)))).toEqual([true, true, true]);
    expect(outgoingMessages.get().map(({ status }) => status)).toEqual(["unsent", "unsent", "unsent"]);
    expect(Object.keys(localStorage).filter((key) => key.startsWith("chat:outgoing:"))).toHaveLength(3);

    vi.stubGlobal("fetch", realFetch);
    // The new text goes to the end of the queue and sets the waiting ones moving. Where only the
    // reply was lost, "Hi" is already stored and must not appear a second time.
    await sender.send("Sorry", false);
    expect(await contents(chatId)).toEqual([...lines, "Sorry"]);
    expect(outgoingMessages.get()).toEqual([]);
    expect(Object.keys(localStorage).filter((key) => key.startsWith("chat:outgoing:"))).toEqual([]);
  },
);

test("a file and a text stay with their sender while the database can only be read", async () => {
  const [ann, ben] = await Promise.all([signIn(), createUser()]);
  const chatId = await createDirectChat(ann, ben);
  const sender = await openSender(chatId, ann.id);
  refuseWrites();
  await sender.send("The plan follows", false);
  await sender.sendFile(new File(["Meet at nine"], "plan.txt", { type: "text/plain" }), false, false);
  expect(outgoingMessages.get().map(({ status }) => status)).toEqual(["unsent", "unsent"]);

  vi.stubGlobal("fetch", realFetch);
  // One call covers both the text and the file. Only their number is compared, since files and
  // texts do not wait for each other.
  sender.retry();
  await expect.poll(() => outgoingMessages.get()).toEqual([]);
  expect(await contents(chatId)).toHaveLength(2);
});

test("a text that is still being checked after seven seconds is sent", async () => {
  const [ann, ben] = await Promise.all([signIn(), createUser()]);
  const chatId = await createDirectChat(ann, ben);
  const sender = await openSender(chatId, ann.id);
  // The release function is dropped, so the check never answers and the seven seconds have to run
  // out.
  holdBack("/compliance-check");
  // Only timeouts are faked. The asynchronous advance lets pending promises run in between, and
  // real time returns before the delivery is awaited.
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });
  const sent = sender.send("Hi", false);
  await vi.advanceTimersByTimeAsync(7000);
  vi.useRealTimers();
  expect(await sent).toBe(true);
  expect(await contents(chatId)).toEqual(["Hi"]);
});

test("a text and a file that are lost after the network came back go once more by themselves", async () => {
  const [ann, ben] = await Promise.all([signIn(), createUser()]);
  const chatId = await createDirectChat(ann, ben);
  const sender = await openSender(chatId, ann.id);
  const timeout = Promise.withResolvers<void>();
  // Counts the inserts of each message. Tries one to three fail, and the fourth goes through,
  // which only a second delivery can make.
  const tries = { text: 0, file: 0 };
  vi.stubGlobal("fetch", async (input: RequestInfo | URL, init?: RequestInit) => {
    const isInsert = String(input).includes("/chat_messages") && init?.method === "POST";
    // Each delivery tries three times.
    if (!isInsert || ++tries[String(init.body).includes("plan.txt") ? "file" : "text"] > 3)
      return realFetch(input, init);
    await timeout.promise;
    throw new TypeError("fetch failed");
  });
  const sent = [
    sender.send("Hi", false),
    sender.sendFile(new File(["Meet at nine"], "plan.txt", { type: "text/plain" }), false, false),
  ];
  // Both first tries are now hanging on the promise. The call to resume comes while they are under
  // way, and their failure follows it, so the sender has to remember that the network came back.
  await expect.poll(() => tries).toEqual({ text: 1, file: 1 });
  sender.resume();
  timeout.resolve();
  await Promise.all(sent);
  await expect.poll(() => outgoingMessages.get()).toEqual([]);
  expect(await contents(chatId)).toHaveLength(2);
});

test("a burn message whose reply was lost counts as sent, also once it has been read", async () => {
  const [ann, ben] = await Promise.all([signIn(), createUser()]);
  const chatId = await createDirectChat(ann, ben);
  const sender = await openSender(chatId, ann.id);
  lose("reply", "Secret");
  await sender.send("Secret", true);
  // The row is there although the sender lists the text as unsent. Ben opens it before the sender
  // tries again.
  const [stored] = await storedMessages(chatId);
  const opening = { p_id: String(stored?.id), p_opening: crypto.randomUUID() };
  expect((await ben.client.rpc("open_burn_message", opening)).data).toBe(true);

  vi.stubGlobal("fetch", realFetch);
  // Sending another text makes the sender settle the first one. It has to accept the opened
  // message as delivered instead of keeping it in the list.
  await sender.send("Did you see it?", false);
  expect(outgoingMessages.get()).toEqual([]);
});

test("My AI answers one text after the other, each without knowing the later ones", async () => {
  const user = await signIn();
  const chatId = await createMyAIChat(user);
  const sender = await openSender(chatId, user.id);
  // The tag keeps these questions apart from those of other tests in the records that answersAsked
  // searches.
  const tag = crypto.randomUUID();
  const questions = ["sky", "sea", "grass"].map((thing) => `Why is the ${thing} coloured? ${tag}`);
  await Promise.all(questions.map((question) => sender.send(question, false)));

  // The answer quotes the question it belongs to, which shows that the answers come in the order
  // of the questions.
  const answers = questions.map((question) => expect.stringContaining(`“${question}”. This`));
  await expect.poll(() => contents(chatId)).toEqual([...questions, ...answers]);

  // The first request holds the opening instructions and the first question, so two turns. Each
  // later one adds the previous answer and the next question: four, then six. All three questions
  // may be stored by then, so a larger number would mean that a later one had slipped in.
  expect((await answersAsked(tag)).map(({ turns }) => turns.length)).toEqual([2, 4, 6]);
});

test("a request to My AI does not wait for the answer to earlier talk", async () => {
  const user = await signIn();
  const chatId = await createMyAIChat(user);
  const sender = await openSender(chatId, user.id);
  // Keeps the answer to the first question open, while the request for a gift has to get its two
  // replies without it.
  const release = holdBack("/ai-chat");
  await sender.send("Why is the sky blue?", false);
  await sender.send("I want to express gratitude", false);
  const gift = [expect.stringContaining("are these thanks for"), expect.stringContaining('"gratitude"')];
  const known = ["Why is the sky blue?", "I want to express gratitude", ...gift];
  await expect.poll(() => contents(chatId)).toEqual(known);
  release();
  // The late answer comes at the end, after the replies to the request that overtook it.
  await expect.poll(() => contents(chatId)).toEqual([...known, expect.stringContaining("really answer.")]);
});

test("a window that opens while a text is on its way does not have it answered twice", async () => {
  const user = await signIn();
  const chatId = await createMyAIChat(user);
  const first = await openSender(chatId, user.id);
  const tag = crypto.randomUUID();
  // Not awaited, so that the second window opens while the text is still on its way.
  const stored = first.send(`Why is the sky blue? ${tag}`, false);

  // The next imports create new instances with their own lists. They share localStorage with the
  // first window, which is how the text gets into the second list.
  vi.resetModules();
  const window = await import("@/messaging/send/chatSender");
  const { outgoingMessages: secondList } = await import("@/messaging/send/outgoingMessages");
  expect(secondList.get()).toHaveLength(1);
  const second = await openSender(chatId, user.id, window.senderOf);
  // Both windows now try to deliver the same text. It must be stored once, and the language model
  // must be asked once.
  second.resume();

  await stored;
  await expect.poll(() => [...outgoingMessages.get(), ...secondList.get()]).toEqual([]);
  await expect
    .poll(() => contents(chatId))
    .toEqual([expect.anything(), expect.stringContaining("really answer.")]);
  expect(await answersAsked(tag)).toHaveLength(1);
});

test("what a window still lists as unsent is not sent after another has deleted it", async () => {
  const [ann, ben] = await Promise.all([signIn(), createUser()]);
  const chatId = await createDirectChat(ann, ben);
  const first = await openSender(chatId, ann.id);
  vi.stubGlobal("fetch", () => Promise.reject(new TypeError("fetch failed")));
  await first.send("I quit", false);
  vi.stubGlobal("fetch", realFetch);

  vi.resetModules();
  const window = await import("@/messaging/send/chatSender");
  const { outgoingMessages: secondList } = await import("@/messaging/send/outgoingMessages");
  const [text] = secondList.get();
  // An empty id matches no message, so if the second window had not found the text, the checks
  // below would fail.
  window.senderOf(chatId, ann.id).discard(text?.message.id ?? "");

  await first.send("See you tomorrow", false);
  expect(await contents(chatId)).toEqual(["See you tomorrow"]);
  expect(outgoingMessages.get()).toEqual([]);
});

test("a text that another window deletes while it waits for its turn is not sent", async () => {
  const [ann, ben] = await Promise.all([signIn(), createUser()]);
  const chatId = await createDirectChat(ann, ben);
  const first = await openSender(chatId, ann.id);
  const release = holdBack("/chat_messages");
  // The first text hangs in its insert and the second waits behind it, so the second can still be
  // withdrawn.
  const sent = ["See you tomorrow", "I quit"].map((line) => first.send(line, false));

  vi.resetModules();
  const window = await import("@/messaging/send/chatSender");
  const { outgoingMessages: secondList } = await import("@/messaging/send/outgoingMessages");
  // Both texts are in the list, so the one to delete is looked up by its content.
  const text = secondList.get().find(({ message }) => message.content === "I quit");
  window.senderOf(chatId, ann.id).discard(text?.message.id ?? "");

  release();
  await Promise.all(sent);
  expect(await contents(chatId)).toEqual(["See you tomorrow"]);
  expect(outgoingMessages.get()).toEqual([]);
});

test("a file goes beside the texts, waits out an outage, and is stored once", async () => {
  const [ann, ben] = await Promise.all([signIn(), createUser()]);
  const chatId = await createDirectChat(ann, ben);
  const sender = await openSender(chatId, ann.id);
  lose("reply", "plan.txt");
  await sender.sendFile(new File(["Meet at nine"], "plan.txt", { type: "text/plain" }), false, false);
  // While a file waits, its content is just the paperclip and the name. The stored message has a
  // link on the next line, which the filter below looks for.
  expect(outgoingMessages.get()).toMatchObject([{ status: "unsent", message: { content: "📎 plan.txt" } }]);

  vi.stubGlobal("fetch", realFetch);
  // This text goes out and also gets the file moving again. The file is already in the database
  // from the lost reply, so the filter has to find exactly one.
  await sender.send("See the plan", false);
  await expect.poll(() => outgoingMessages.get()).toEqual([]);
  const files = (await contents(chatId)).filter((content) => content?.startsWith("📎 plan.txt\nhttp"));
  expect(files).toHaveLength(1);
});

test("a long upload holds no text back", async () => {
  const [ann, ben] = await Promise.all([signIn(), createUser()]);
  const chatId = await createDirectChat(ann, ben);
  const sender = await openSender(chatId, ann.id);
  const release = holdBack("/storage/v1/object/");
  const uploaded = sender.sendFile(
    new File(["Meet at nine"], "plan.txt", { type: "text/plain" }),
    false,
    false,
  );
  // Would never finish if texts queued up behind the upload, since that is released only
  // afterwards.
  await sender.send("The plan follows", false);
  expect(await contents(chatId)).toEqual(["The plan follows"]);
  release();
  await uploaded;
  expect(await contents(chatId)).toHaveLength(2);
});

test("slides of a report that is still being sent are made from it", async () => {
  const user = await signIn();
  const chatId = await createMyAIChat(user);
  const sender = await openSender(chatId, user.id);
  const scope = { chatId, userId: user.id };
  const release = holdBack("/storage/v1/object/");
  void sender.sendFile(new File(["Sales rose"], "report.txt", { type: "text/plain" }), false, false);
  const wish = { type: "ppt", text: "Turn this report into slides", said: {} } as const;
  // Launched while the upload is held back and awaited only after the release. Awaiting it here
  // would block the test if the launch waits for the report.
  const launched = launchTask(createTaskMode(scope).operations, scope, wish);
  release();
  const deck = await launched;
  // A launch that gives no task turns into null, which matches no row, so the comparison fails
  // instead of the query.
  expect(await sql`select role from task_attachments where task_id = ${deck?.id ?? null}`).toEqual([
    { role: "content_source" },
  ]);
});

test.each(["arrives", "breaks off"])(
  "a file that is deleted before its upload %s is neither sent nor kept",
  async (end) => {
    const [ann, ben] = await Promise.all([signIn(), createUser()]);
    const chatId = await createDirectChat(ann, ben);
    const sender = await openSender(chatId, ann.id);
    vi.stubGlobal("fetch", async (input: RequestInfo | URL, init?: RequestInit) => {
      if (!String(input).includes("/storage/v1/object/")) return realFetch(input, init);
      // Deletes the message in the middle of its upload, before the request is passed on or broken
      // off. Both ways the sender comes back to a message that no longer exists.
      for (const { message } of outgoingMessages.get()) sender.discard(message.id);
      if (end === "breaks off") throw new TypeError("fetch failed");
      return realFetch(input, init);
    });
    await sender.sendFile(new File(["I quit"], "notice.txt", { type: "text/plain" }), false, false);
    expect(outgoingMessages.get()).toEqual([]);
    expect(await contents(chatId)).toEqual([]);
  },
);

test("texts that are still on their way when their sender signs out wait for them, whoever signs in next", async () => {
  const [ann, ben] = await Promise.all([signIn(), createUser()]);
  const chatId = await createDirectChat(ann, ben);
  const sender = await openSender(chatId, ann.id);
  // Replaces the session that the sender uses, while the sender still belongs to Ann. Her text
  // must not go out in the new user's name, so it is accepted and listed as unsent.
  await signIn();
  expect(await sender.send("Hi", false)).toBe(true);
  expect(outgoingMessages.get()).toMatchObject([{ status: "unsent", message: { sender_id: ann.id } }]);

  await supabase.auth.setSession(ann.session);
  sender.resume();
  await expect.poll(() => contents(chatId)).toEqual(["Hi"]);
});

test("what waits goes at the next start without its chat, and what is refused then is not tried at each start", async () => {
  const [ann, ben] = await Promise.all([signIn(), createUser()]);
  const [chatId, otherId] = [
    await createDirectChat(ann, ben),
    await createDirectChat(ann, await createUser()),
  ];
  // A random keyword makes the rule hit this text alone and leaves the texts of other tests
  // unaffected.
  const keyword = crypto.randomUUID();
  await sql`insert into compliance_keywords (category, keyword, enabled) values ('illegal', ${keyword}, true)`;
  vi.stubGlobal("fetch", () => Promise.reject(new TypeError("fetch failed")));
  // Each chat gets one waiting text: one that the backend will refuse, and one that it will
  // accept.
  await (await openSender(chatId, ann.id)).send(keyword, false);
  await (await openSender(otherId, ann.id)).send("Hi", false);

  let tries = 0;
  vi.stubGlobal("fetch", (input: RequestInfo | URL, init?: RequestInit) => {
    // Counts the requests that carry the refused text. The count shows whether it was tried again.
    if (String(init?.body).includes(keyword)) tries++;
    return realFetch(input, init);
  });
  // Starts over with fresh modules and sends what waits without opening a chat. The sender module
  // is imported after the same reset, so it shares its state with sendWaiting.
  async function restart() {
    vi.resetModules();
    const { sendWaiting } = await import("@/messaging/send/sendWaiting");
    await sendWaiting(ann.id, () => {});
    return import("@/messaging/send/chatSender");
  }
  await restart();
  await expect.poll(() => tries).toBe(1);
  await expect.poll(() => contents(otherId)).toEqual(["Hi"]);

  const window = await restart();
  const sender = await openSender(chatId, ann.id, window.senderOf);
  // The refused text is still waiting in this chat, but later ones go past it. It stays at one try
  // after the second restart.
  for (const line of ["Hi", "Are you there?"]) expect(await sender.send(line, false)).toBe(true);
  expect(tries).toBe(1);
  // An explicit retry does try it again, and it is refused once more, so it never appears among
  // the stored messages.
  sender.retry();
  await expect.poll(() => tries).toBe(2);
  expect(await contents(chatId)).toEqual(["Hi", "Are you there?"]);
});

test("texts that wait keep their order over a restart, also if the clock was set back between them", async () => {
  const [ann, ben] = await Promise.all([signIn(), createUser()]);
  const chatId = await createDirectChat(ann, ben);
  const sender = await openSender(chatId, ann.id);
  vi.stubGlobal("fetch", () => Promise.reject(new TypeError("fetch failed")));
  await sender.send("Hi", false);
  // Puts the clock one minute back, so the second text may get an earlier time than the first.
  // Sorted by time alone, "On my way" would come before "Hi" after the restart.
  setServerClock(Date.now() - 60_000);
  await sender.send("On my way", false);
  setServerClock(Date.now());
  vi.stubGlobal("fetch", realFetch);

  vi.resetModules();
  const { sendWaiting } = await import("@/messaging/send/sendWaiting");
  await sendWaiting(ann.id, () => {});
  await expect.poll(() => contents(chatId)).toEqual(["Hi", "On my way"]);
});

test("a question whose asker signs out before the answer begins is answered once they are back", async () => {
  const [ann, ben] = await Promise.all([signIn(), createUser()]);
  const chatId = await createMyAIChat(ann);
  const sender = await openSender(chatId, ann.id);
  vi.stubGlobal("fetch", async (input: RequestInfo | URL, init?: RequestInit) => {
    const reply = await realFetch(input, init);
    // The switch happens once the backend has replied but before the client sees the reply, so
    // what follows runs under Ben's session.
    if (String(input).includes("/myai-dispatch")) await supabase.auth.setSession(ben.session);
    return reply;
  });
  // A poll could miss how short it thinks.
  const thinking: boolean[] = [];
  sender.thinking.subscribe(() => thinking.push(sender.thinking.get()));
  await sender.send("Why is the sky blue?", false);
  // The indicator went on and then off again without an answer, so the question was given up and
  // not left spinning.
  await expect.poll(() => thinking).toEqual([true, false]);

  vi.stubGlobal("fetch", realFetch);
  await supabase.auth.setSession(ann.session);
  sender.resume();
  await expect.poll(() => contents(chatId)).toHaveLength(2);
});

test("a question that never reached My AI, as when the phone is put away, is answered once the network is back", async () => {
  const user = await signIn();
  const chatId = await createMyAIChat(user);
  const sender = await openSender(chatId, user.id);
  const lost: string[] = [];
  vi.stubGlobal("fetch", async (input: RequestInfo | URL, init?: RequestInit) => {
    // Fails the edge functions only. Inserts go to another address, so the question itself is
    // stored while My AI never hears of it.
    if (!String(input).includes("/functions/")) return realFetch(input, init);
    lost.push(String(input));
    throw new TypeError("fetch failed");
  });
  await sender.send("Why is the sky blue?", false);
  // Waits until the request for an answer is lost and the sender has stopped thinking. Resuming
  // earlier would meet a try that is still running.
  await expect.poll(() => lost.some((address) => address.includes("ai-chat"))).toBe(true);
  await expect.poll(() => sender.thinking.get()).toBe(false);

  vi.stubGlobal("fetch", realFetch);
  sender.resume();
  await expect.poll(() => contents(chatId)).toHaveLength(2);
});

test("a file that is refused because its sender's session has ended waits for them", async () => {
  const [ann, ben] = await Promise.all([signIn(), createUser()]);
  const chatId = await createDirectChat(ann, ben);
  const sender = await openSender(chatId, ann.id);
  // The client still holds its tokens, but the backend no longer knows the session they belong to.
  // The refusal concerns the session and not the file, so the file has to be kept.
  await sql`delete from auth.sessions where user_id = ${ann.id}`;
  await sender.sendFile(new File(["Meet at nine"], "plan.txt", { type: "text/plain" }), false, false);

  await supabase.auth.signInWithPassword(ann);
  sender.resume();
  await expect.poll(() => contents(chatId)).toEqual([expect.stringMatching(/^📎 plan.txt/)]);
});

// Each row names the kind of message, the address at which the session changes, and what must be
// stored in the end.
test.each([
  ["a text", "/compliance-check", /^Hi$/],
  ["a file", "/storage/v1/object/", /^📎 plan.txt/],
])(
  "%s whose sender signs out while it is being checked or uploaded waits for them",
  async (kind, step, stored) => {
    const [ann, ben] = await Promise.all([signIn(), createUser()]);
    const chatId = await createDirectChat(ann, ben);
    const sender = await openSender(chatId, ann.id);
    vi.stubGlobal("fetch", async (input: RequestInfo | URL, init?: RequestInit) => {
      const reply = await realFetch(input, init);
      // The step itself succeeds as Ann, and the session changes before the sender gets the reply.
      // An insert sent right after it would go out as Ben.
      if (String(input).includes(step)) await supabase.auth.setSession(ben.session);
      return reply;
    });
    if (kind === "a text") await sender.send("Hi", false);
    else await sender.sendFile(new File(["Meet at nine"], "plan.txt", { type: "text/plain" }), false, false);
    // Limited to this chat, so that other entries in the shared list cannot affect the comparison.
    const waiting = outgoingMessages.get().filter(({ message }) => message.conversation_id === chatId);
    expect(waiting).toMatchObject([{ status: "unsent", message: { sender_id: ann.id } }]);

    vi.stubGlobal("fetch", realFetch);
    await supabase.auth.setSession(ann.session);
    sender.resume();
    await expect.poll(() => contents(chatId)).toEqual([expect.stringMatching(stored)]);
  },
);
