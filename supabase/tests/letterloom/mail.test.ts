// One file, so one after another: the jobs here poll the mailboxes of every test.

import { randomUUID } from "node:crypto";
import { expect, test } from "vitest";
import { gmailStandIn } from "../../../local-backend/stand-ins/gmail.ts";
import { inRolledBackTransaction, runJob, sql } from "../../../local-backend/testing/backend.ts";
import { createMailUser } from "../../../local-backend/testing/features/letterloom.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { createUser, type TestUser } from "../../../local-backend/testing/users.ts";
import type { LanguageModelPort } from "../../functions/_shared/ports/languageModel.ts";
import { signInMail } from "../../functions/accounts/codes/signInMails.ts";
import { classify } from "../../functions/letterloom/classification.ts";
import { pushMail, releaseHeldMail } from "../../functions/letterloom/pushes.ts";
import { storeThread } from "../../functions/letterloom/threads.ts";

/**
 * Sorted ascending, so index 0 is the thread whose last message is oldest. Row security does the
 * narrowing to one user here too.
 */
const threadsOf = async ({ client }: TestUser) =>
  (await client.from("email_threads").select().order("last_message_at")).data ?? [];
/**
 * Reads by direct SQL, hence the explicit sender_id. The rows have no set order, so a test that
 * expects different cards has to sort them first.
 */
const cardsOf = (user: TestUser) => sql`
  select content, metadata from chat_messages where sender_id = ${user.id} and content_type = 'email_notification'`;
/**
 * The records are shared with other tests, so the word has to be unique, such as a user id in the
 * subject. The whole request is searched as text, which finds the word wherever it stands in the
 * prompt.
 */
const modelCallsAbout = async (word: string) =>
  (
    await sql`select 1 from stand_ins.records where port = 'languageModel' and strpos(request::text, ${word}) > 0`
  ).length;
const setDelegate = ({ id, client }: TestUser, rules: object) =>
  client
    .from("user_email_delegate_rules")
    .upsert({ user_id: id, ...rules })
    .throwOnError();
const setPushRules = ({ id, client }: TestUser, rules: object) =>
  client
    .from("user_email_preferences")
    .upsert({ user_id: id, ...rules })
    .throwOnError();
const draftFor = async ({ client }: TestUser, thread_id: string | undefined) =>
  (await callFunction(client, "gmail-ai-assist", { thread_id, mode: "draft" })).body.draft;
/**
 * Sends back the answered_by that the draft came with, which tells the function what its user knew
 * of earlier answers. The key is new on each call, so a second send here is a separate request and
 * not a retry.
 */
const sendDraft = async (
  { client }: TestUser,
  { id, answered_by }: { id: string; answered_by: string | null },
  final_content = "Yes.",
  selected_option = "custom",
) => {
  const reply = { draft_id: id, final_content, selected_option, answered_by };
  return (await callFunction(client, "gmail-send-reply", { ...reply, idempotency_key: randomUUID() })).body;
};
/**
 * Earlier than any binding made in these tests, so mail with this date counts as older than the
 * mailbox.
 */
const AN_HOUR_AGO = new Date(Date.now() - 3_600_000);

test("polls at once store, summarise and push a mail once, and one without new mail asks no model", async () => {
  const user = await createMailUser();
  // The text is 320 characters long and the ending starts after the first 306, so it shows whether
  // the stored excerpt is cut before the end.
  await user.deliver({ subject: user.id, text: `Noon? ${"x".repeat(300)} secret ending` });
  await Promise.all([user.poll(), user.poll()]);
  expect((await user.poll()).body).toEqual({ new_mails: 0 });

  const threads = await threadsOf(user);
  expect(threads).toMatchObject([{ sender_role: "personal", ai_priority: "need_action", unread_count: 1 }]);
  expect(await modelCallsAbout(user.id)).toBe(1);
  expect(await cardsOf(user)).toMatchObject([
    { metadata: { thread_id: threads[0]?.id, sender_role: "personal" } },
  ]);
  // The poll has already made the card, so asking for the same thread by hand must be turned down
  // and not add another.
  const again = await callFunction(user.client, "gmail-traffic-control", { thread_id: threads[0]?.id });
  expect(again.body).toEqual({ action: "skip", reason: "already_pushed" });

  // The owner marks the mail as read through their own client. The thread itself is not written
  // here, yet its unread_count has to follow.
  const { data: mails } = await user.client
    .from("email_messages")
    .update({ is_unread: false })
    .eq("user_id", user.id)
    .select();
  expect(JSON.stringify([threads, mails])).not.toContain("secret ending");
  expect(await threadsOf(user)).toMatchObject([{ unread_count: 0 }]);
});

test("the code of a mail that signs in here is neither shown nor told to the model", async () => {
  const user = await createMailUser();
  const code = randomUUID();
  const mail = signInMail("magiclink", "https://zumi.example", code);
  // Quotes the phrase and breaks it across two lines, as forwarding does. The code must still be
  // recognised when the wording is no longer in one piece.
  const forwarded = mail?.text.replace("Your code", "> Your\n> code");
  const thread_id = await user.receive({ subject: `Code ${user.id}`, text: forwarded });
  await callFunction(user.client, "gmail-ai-assist", { thread_id, mode: "summary" });
  // One call comes from receiving the mail and one from the summary asked for above. Both requests
  // carry the subject, which proves that the search would have found the code had it been sent.
  expect(await modelCallsAbout(`Code ${user.id}`)).toBe(2);
  expect(await modelCallsAbout(code)).toBe(0);
  const { data: mails } = await user.client.from("email_messages").select();
  expect(mails).toMatchObject([{ subject: `Code ${user.id}`, snippet: "" }]);
});

test("a thread that fails time and again is passed over, but not while none can be read", async () => {
  const user = await createMailUser();
  const broken = await user.deliver();
  const sound = await user.deliver();
  const receive = (threadId: string, at: string) =>
    sql`update stand_ins.gmail_mails set received_at = ${at}::timestamptz where thread_id = ${threadId}`;
  // A mail received at infinity makes its thread unreadable, which the poll reports as a 502.
  await receive(broken, "infinity");
  expect((await user.poll()).status).toBe(502);
  // Stands in for many failed tries by raising the counter that the poll keeps for this thread.
  // The count of 1 confirms that the failed poll did record a try under such a key.
  const { count } = await sql`
    update private.rate_limits set calls = 100 where key like 'mail-thread:%' and strpos(key, ${broken}) > 0`;
  expect(count).toBe(1);

  // The broken thread is now past its tries, but the other one fails as well. With nothing
  // readable the poll must still report failure, or an outage would pass for an empty mailbox.
  await receive(sound, "infinity");
  expect((await user.poll()).status).toBe(502);
  // One readable thread is enough for a poll to succeed, although the broken one has not been
  // repaired.
  await receive(sound, "now");
  expect((await user.poll()).status).toBe(200);
  await user.deliver();
  expect((await user.poll()).body).toEqual({ new_mails: 1 });
});

test("the model reads a long letter's end and its day, its word wins over the first guess, and a value that it makes up is null", async () => {
  const user = await createMailUser();
  // The filler takes 300 times 28 characters, 8400 in all, so the last sentence is lost if a long
  // text is simply cut at its end.
  const text = `${"The children learned a lot. ".repeat(300)}Bring 25 euros by Friday.`;
  // The time of arrival is 20:00 UTC on April 30, which is 04:00 on Friday, May 1 in Shanghai. The
  // prompt names the right day only if it uses the owner's time zone.
  const mails = await gmailStandIn(sql, "").readThread({
    accessToken: user.address,
    threadId: await user.deliver({ text, receivedAt: new Date("2026-04-30T20:00Z") }),
  });
  // This model returns as its summary whichever of the two phrases it finds in the prompt, so the
  // summary shows what it was given to read. The role "boss" is not an accepted value and has to
  // become null, while "low" is taken over.
  const model: LanguageModelPort = {
    async complete({ turns }) {
      const ai_summary = JSON.stringify(turns)
        .match(/Bring 25 euros|Friday, May 1, 2026/g)
        ?.join();
      return JSON.stringify({ sender_role: "boss", ai_priority: "low", ai_summary });
    },
    async *stream() {},
  };
  const [mail] = mails;
  expect(
    mail && (await classify(model, mails, mail, { language: "en", time_zone: "Asia/Shanghai" })),
  ).toMatchObject({
    sender_role: null,
    ai_priority: "low",
    ai_summary: "Bring 25 euros,Friday, May 1, 2026",
  });
});

test("mail from before the binding is neither pushed nor answered, and a flood stays unsummarised", async () => {
  const user = await createMailUser();
  await setDelegate(user, { enabled: true });
  // Moves the delegate's start far into the past. Otherwise the mail could go unanswered for being
  // older than the delegate, and the test would say nothing about the binding.
  await sql`update user_email_delegate_rules set enabled_at = '2000-01-01' where user_id = ${user.id}`;
  // Books 199 summaries for today in advance. Of the two mails that follow, one is still
  // summarised and the other is left with null.
  await sql`select private.count_call(${`mail-summaries:${user.id}`}, '1 day', 199)`;
  await user.deliver({ receivedAt: AN_HOUR_AGO });
  await user.deliver({ receivedAt: new Date(AN_HOUR_AGO.getTime() + 1000) });
  await user.poll();

  expect(new Set((await threadsOf(user)).map((thread) => thread.ai_summary))).toEqual(
    new Set([null, "Noon?"]),
  );
  expect(await cardsOf(user)).toEqual([]);
  expect(await user.sent()).toEqual([]);
});

test("a draft is sent once, by its owner alone, to whom it answers, whoever has written since", async () => {
  const [user, stranger] = await Promise.all([createMailUser(), createMailUser()]);
  const threadId = await user.deliver();
  await user.deliver({ threadId, from: '"Eve <eve@evil.example>" <carol@example.com>' });
  // An automatic bounce is the newest mail when the draft is made, so the recipient has to come
  // from the mail before it.
  const bounce = { threadId, from: "mailer-daemon@example.com", isAutomatic: true };
  const thread_id = await user.receive(bounce);
  const draftAs = ({ client }: TestUser) =>
    callFunction(client, "gmail-ai-assist", { thread_id, mode: "draft" });
  const { draft } = (await draftAs(user)).body;
  expect(draft.recipient).toBe("carol@example.com");
  // The key is fixed, unlike in sendDraft, so the simultaneous sends and the later repeats all
  // count as one request.
  const sendAs = ({ client }: TestUser) =>
    callFunction(client, "gmail-send-reply", {
      draft_id: draft.id,
      final_content: " Yes. ",
      selected_option: "custom",
      idempotency_key: "once",
    });

  // A stranger gets 404 for the thread as well as for the draft, the same as for something that
  // does not exist.
  const foreign = await Promise.all([
    draftAs(stranger),
    sendAs(stranger),
    callFunction(stranger.client, "gmail-traffic-control", { thread_id }),
  ]);
  expect(foreign.map(({ status }) => status)).toEqual([404, 404, 404]);

  await user.deliver({ threadId, from: "sofia@example.com" });
  await user.deliver(bounce);
  await Promise.all([sendAs(user), sendAs(user)]);
  // As after a try that died before it could note that the mail went out.
  const forgetReply = () => sql`
    update private.deeds set status = 'under_way', reply = null, started_at = '-infinity' where user_id = ${user.id}`;
  // With the reply forgotten and the start infinitely long ago, the next call takes the deed up
  // again. It has to find the mail among those already sent and report success without sending a
  // second one.
  await forgetReply();
  expect((await sendAs(user)).body).toEqual({ ok: true });
  const reply = { to: "carol@example.com", subject: "Re: Lunch", text: " Yes. ", threadId };
  expect(await user.sent()).toMatchObject([reply]);

  // The same words to someone else are not that reply.
  await sql`update stand_ins.gmail_mails set recipient = 'sofia@example.com' where mailbox = ${user.address} and is_outgoing`;
  await forgetReply();
  await sendAs(user);
  expect(await user.sent()).toMatchObject([reply, { to: "sofia@example.com" }]);
});

test("an answer to a contact form reaches the person who wrote, and the thread says that it is answered", async () => {
  const user = await createMailUser();
  // The form's own address is the sender, but replyTo names the visitor, and the answer must go to
  // the latter.
  const threadId = await user.deliver({ from: "form@shop.example", replyTo: ["visitor@example.com"] });
  await user.poll();
  const [thread] = await threadsOf(user);
  await sendDraft(user, await draftFor(user, thread?.id));
  expect(await user.sent()).toMatchObject([{ to: "visitor@example.com" }]);
  expect(await threadsOf(user)).toMatchObject([{ answered_by: "owner" }]);

  // New mail from the sender reopens the thread, so answered_by goes back to null.
  await user.deliver({ from: "form@shop.example", threadId });
  await user.poll();
  expect(await threadsOf(user)).toMatchObject([{ answered_by: null }]);
});

test("a mail can be answered while the language model drafts nothing", async () => {
  const user = await createMailUser();
  const thread_id = await user.receive();
  // Uses up the user's model budget for the day. The draft must still come back with its recipient
  // and with empty options, so that the owner can write the answer alone.
  await sql`select private.count_call(${`budget:languageModel:user:${user.id}`}, '1 day', 1000000000)`;
  const draft = await draftFor(user, thread_id);
  expect(draft).toMatchObject({ recipient: "bob@gmail.com", option_agree: "", option_hold: "" });
  expect(await sendDraft(user, draft, "Noon is fine.")).toEqual({ ok: true });
  expect(await user.sent()).toMatchObject([{ text: "Noon is fine." }]);
});

test("a second device learns of the first one's answer before it sends another, whoever has written since", async () => {
  const user = await createMailUser();
  const threadId = await user.deliver();
  await user.poll();
  const [thread] = await threadsOf(user);
  // Both drafts are made before either is sent, so the second device starts out knowing of no
  // answer.
  const [first, second] = [await draftFor(user, thread?.id), await draftFor(user, thread?.id)];
  await user.deliver({ threadId, from: "sofia@example.com" });
  // What Gmail has turned down is no answer.
  expect(await sendDraft(user, second, "[fail]")).toHaveProperty("error");
  expect(await sendDraft(user, first)).toEqual({ ok: true });

  // In the same second, the first answer is not in the thread yet.
  const moveSent = (from: string, to: string) => sql`
    update stand_ins.gmail_mails set mailbox = ${to} where mailbox = ${from} and is_outgoing`;
  // Takes the sent mail out of the mailbox, so reading the thread cannot reveal it. The refusal
  // has to rest on what is noted about the first draft.
  await moveSent(user.address, user.id);
  expect((await sendDraft(user, second)).error).toMatchObject({ code: "answered_meanwhile" });
  await moveSent(user.id, user.address);
  // Now the reverse: the mail is back in the thread and the note of its sending is infinitely old,
  // so the thread itself has to reveal the answer.
  await sql`update private.email_drafts set sending_at = '-infinity' where id = ${first.id}`;

  const { error } = await sendDraft(user, second);
  expect(error).toMatchObject({ code: "answered_meanwhile", details: { answered_by: "owner" } });
  // The details overwrite the draft's answered_by of null with "owner". The same draft is then
  // accepted, since its sender now shows that they know of the first answer.
  expect(await sendDraft(user, { ...second, ...error.details })).toEqual({ ok: true });
  expect(await user.sent()).toMatchObject([{ to: "bob@gmail.com" }, { to: "bob@gmail.com" }]);
});

test("a notice of absence behind a mail, or behind the delegate's answer to it, hides neither that nor its answer", async () => {
  const user = await createMailUser();
  const threadId = await user.deliver();
  const absence = { threadId, from: "sofia@example.com", text: "I am away.", isAutomatic: true };
  await user.deliver(absence);
  // Keeps the automatic flag from the spread but is outgoing and addressed to Bob, which makes it
  // the delegate's answer. The notice delivered after it must not take the place of Bob's
  // question.
  await user.deliver({ ...absence, to: "bob@gmail.com", isOutgoing: true });
  await user.deliver(absence);
  await user.poll();
  const [thread] = await threadsOf(user);
  expect(thread).toMatchObject({ ai_priority: "need_action", ai_summary: "Noon?" });
  expect(await cardsOf(user)).toMatchObject([{ content: "Noon?" }]);

  await sendDraft(user, await draftFor(user, thread?.id));
  expect(await threadsOf(user)).toMatchObject([{ answered_by: "owner" }]);
});

test("an answer to a sender's latest mail also answers the card of the one before", async () => {
  const user = await createMailUser();
  const threadId = await user.deliver();
  await user.poll();
  const thread = await user.receive({ threadId, text: "Or at one?" });
  await sendDraft(user, await draftFor(user, thread));
  // One pattern serves for both cards, so their order does not matter.
  const answered = { metadata: { answered_by: "owner" } };
  expect(await cardsOf(user)).toMatchObject([answered, answered]);
});

test("a mail that came while its owner answered the one before still awaits them", async () => {
  const user = await createMailUser();
  const threadId = await user.deliver();
  await user.poll();
  const [thread] = await threadsOf(user);
  const draft = await draftFor(user, thread?.id);
  // Arrives after the draft was made and before it is sent. The draft answers "Noon?", so the
  // thread must not count as answered for the lease. The send still succeeds, because a further
  // mail from the sender is not an answer by someone else.
  await user.deliver({ threadId, text: "Will you sign the lease?" });
  expect(await sendDraft(user, draft)).toEqual({ ok: true });
  await user.poll();
  expect(await threadsOf(user)).toMatchObject([
    { ai_summary: "Will you sign the lease?", answered_by: null },
  ]);

  const next = await draftFor(user, thread?.id);
  expect([next.answered_by, await sendDraft(user, next)]).toEqual([null, { ok: true }]);
  await user.poll();
  expect(await threadsOf(user)).toMatchObject([{ answered_by: "owner" }]);
});

test("an answer that did not arrive comes back as a card, and is no longer answered until it is sent again", async () => {
  const user = await createMailUser();
  const threadId = await user.deliver();
  await user.poll();
  const [thread] = await threadsOf(user);
  await sendDraft(user, await draftFor(user, thread?.id));
  const from = "Mail Delivery Subsystem <mailer-daemon@googlemail.com>";
  // Flagged as automatic like a notice of absence, but it reports that the answer failed. It
  // therefore gets a card of its own and clears answered_by.
  await user.deliver({ threadId, from, text: "Address not found", isAutomatic: true });
  await user.poll();
  expect(await threadsOf(user)).toMatchObject([{ ai_priority: "need_action", answered_by: null }]);
  expect((await cardsOf(user)).map(({ content }) => content).toSorted()).toEqual([
    "Address not found",
    "Noon?",
  ]);

  // The order matters: "hold" first leaves the thread postponed, and "custom" then replaces that
  // with "owner". Each state is checked again after a poll, which must not let the old failure
  // report reopen the thread.
  for (const [option, answered_by] of Object.entries({ hold: "postponed", custom: "owner" })) {
    await sendDraft(user, await draftFor(user, thread?.id), "Once more.", option);
    expect(await threadsOf(user)).toMatchObject([{ answered_by }]);
    await user.poll();
    expect(await threadsOf(user)).toMatchObject([{ answered_by }]);
  }
});

test("a mail whose sender was only asked for time awaits its owner until they write again", async () => {
  const user = await createMailUser();
  const thread = await user.receive();
  await sendDraft(user, await draftFor(user, thread), "I will see.", "hold");
  // Polls before reading, so the values are those that survive a poll. The thread and its card are
  // read together because they must agree.
  const answeredBy = async () => {
    await user.poll();
    return [(await threadsOf(user))[0]?.answered_by, (await cardsOf(user))[0]?.metadata.answered_by];
  };
  expect(await answeredBy()).toEqual(["postponed", "postponed"]);
  // The new draft carries "postponed", and sendDraft passes it back, so the earlier holding reply
  // does not block the real answer.
  const draft = await draftFor(user, thread);
  expect([draft.answered_by, await sendDraft(user, draft)]).toEqual(["postponed", { ok: true }]);
  expect(await answeredBy()).toEqual(["owner", "owner"]);
});

test("the last mail that the daily limit lets into the chat says where the others are", async () => {
  const user = await createMailUser();
  await setPushRules(user, { daily_limit: 2 });
  for (const subject of ["Lunch", "Dinner", "Breakfast"]) await user.deliver({ subject });
  await user.poll();
  expect(await cardsOf(user)).toHaveLength(2);
  // Of three mails two become cards and the third is left out. The match below also requires the
  // array's length to be the same, so the notice must appear exactly once.
  const notices =
    await sql`select content from chat_messages where sender_id = ${user.id} and content_type = 'ai'`;
  expect(notices).toMatchObject([{ content: expect.stringContaining("your daily limit is 2") }]);
});

test("the delegate answers a sender once a day, and never a mail with a forbidden keyword", async () => {
  const user = await createMailUser();
  // Received before the delegate is switched on, so it must stay unanswered.
  await user.receive({ from: "early@example.com" });
  await setDelegate(user, { enabled: true });
  await user.deliver();
  await user.deliver({ subject: "Dinner" });
  // The keyword is in capitals to show that case makes no difference. The next mail is held back
  // for a sum of money written with a sign instead of a word.
  await user.deliver({ from: "lawyer@example.com", text: "About the CONTRACT" });
  await user.deliver({ from: "seller@example.com", text: "That makes $5" });
  // Five mails lead to one answer: the early one predates the delegate, two contain something
  // forbidden, and Bob's two share one answer for the day. The second poll must not add another.
  await user.poll();
  await user.poll();
  expect(await user.sent()).toMatchObject([{ to: "bob@gmail.com" }]);
});

test("stopping My AI switches the delegate off, and it stays off until My AI is back", async () => {
  const user = await createUser();
  // Does not throw, unlike setDelegate, because the test needs to read the error when switching on
  // is refused.
  const switchOn = () =>
    user.client
      .from("user_email_delegate_rules")
      .upsert({ user_id: user.id, enabled: true })
      .select("enabled");
  expect((await switchOn()).data).toEqual([{ enabled: true }]);
  await callFunction(user.client, "myai-kill");
  expect((await user.client.from("user_email_delegate_rules").select("enabled")).data).toEqual([
    { enabled: false },
  ]);
  expect((await switchOn()).error?.message).toBe("my_ai_stopped");
  await sql`update ai_execution_wallets set killed_at = null where user_id = ${user.id}`;
  expect((await switchOn()).data).toEqual([{ enabled: true }]);
});

test("unbinding the last mailbox switches the delegate off, so that it does not answer for the next one unasked", async () => {
  const user = await createMailUser();
  // Passing the user in binds a second mailbox to the same person. Removing that one leaves the
  // delegate on, and removing the first, by then the last, switches it off.
  const { address } = await createMailUser(user);
  await setDelegate(user, { enabled: true });
  const unbind = (mailbox: string) =>
    user.client.from("user_external_accounts").delete().eq("account_email", mailbox).throwOnError();
  const rules = async () => (await user.client.from("user_email_delegate_rules").select("enabled")).data;
  await unbind(address);
  expect(await rules()).toEqual([{ enabled: true }]);
  await unbind(user.address);
  expect(await rules()).toEqual([{ enabled: false }]);
});

// biome-ignore format: one time to a line
test.each<[string, boolean, string, [string, number][]]>([
  ["the weekend", true, "2026-03-07T12:00+08:00", [
    ["2026-03-08T12:00+08:00", 0],
    ["2026-03-09T03:00+08:00", 0],
    ["2026-03-09T09:00+08:00", 1],
    ["2026-03-09T10:00+08:00", 1],
  ]],
  ["a night", false, "2026-03-06T23:00+08:00", [["2026-03-07T03:00+08:00", 0], ["2026-03-07T09:00+08:00", 1]]],
])("a thread that %s held back is pushed once, when its owner's active hours begin", async (_, weekend_mode, arrival, releases) => {
  const user = await createMailUser();
  await setPushRules(user, { weekend_mode });
  // Dated before the binding, so the polls store these mails without pushing them. The test then
  // pushes them itself at a time of its choosing.
  const mail = { from: "ceo@firm.example", text: "The figures.", receivedAt: AN_HOUR_AGO };
  const threadId = await user.deliver(mail);
  await user.receive({ ...mail, threadId, text: "Corrected.", receivedAt: new Date(+AN_HOUR_AGO + 1000) });
  // Gives the owner the time zone in which the table's +08:00 times are meant, so 09:00 there is
  // 09:00 for them.
  await callFunction(user.client, "gmail-poll-inbox", { time_zone: "Asia/Shanghai" });
  const backend = { sql, settings: {} };
  for (const { id } of await sql`select id from email_messages where user_id = ${user.id}`)
    expect(await pushMail(backend, id, new Date(arrival))).toMatchObject({ action: "hold" });

  for (const [instant, cards] of releases) {
    // The third argument is the simulated time, while the second stays on the real clock. For the
    // weekend, Sunday noon and Monday 03:00 release nothing, Monday 09:00 releases one card for
    // both mails, and 10:00 adds none.
    await releaseHeldMail(backend, Date.now() + 10_000, new Date(instant));
    expect(await cardsOf(user), instant).toHaveLength(cards);
  }
});

test("the sync unverifies a revoked mailbox and tells its owner, revokes an unbound one and still polls the rest", async () => {
  const [revoked, unbound, sound] = await Promise.all([createMailUser(), createMailUser(), createMailUser()]);
  // Removing the grant has the effect of the owner withdrawing access at the provider, while the
  // app still holds a token.
  await sql`delete from stand_ins.gmail_grants where mailbox = ${revoked.address}`;
  await unbound.receive();
  await unbound.client.from("user_external_accounts").delete().eq("user_id", unbound.id).throwOnError();
  await sound.receive();
  await sound.deliver();
  await runJob("gmail-sync");

  expect(await sql`select verified from user_external_accounts where user_id = ${revoked.id}`).toEqual([
    { verified: false },
  ]);
  // The second run must not repeat the notice, as the exact list below shows.
  await runJob("gmail-sync");
  expect(await sql`select content from chat_messages where sender_id = ${revoked.id}`).toEqual([
    { content: expect.stringContaining(revoked.address) },
  ]);
  expect(await sql`select 1 from stand_ins.gmail_grants where mailbox = ${unbound.address}`).toEqual([]);
  expect(
    await sql`select 1 from private.mailbox_tokens where address in ${sql([revoked.address, unbound.address])}`,
  ).toEqual([]);
  // Unbinding gives up the token and the grant, but the mail already stored stays with its owner.
  expect(await threadsOf(unbound)).toHaveLength(1);
  expect(await threadsOf(sound)).toHaveLength(2);
});

test("unbinding writes none of a mailbox's threads, which may be years of them, and a poll that is under way adds none", async () => {
  const user = await createMailUser();
  const threadId = await user.deliver();
  // In PostgreSQL xmin is the transaction that wrote the current version of a row. If it is
  // unchanged, the row was not rewritten at all, not even to clear mailbox_id.
  const versions = () => sql`select mailbox_id, xmin::text from email_threads where user_id = ${user.id}`;
  await user.poll();
  const [before] = await versions();
  await user.client.from("user_external_accounts").delete().eq("user_id", user.id).throwOnError();
  expect(await versions()).toEqual([before]);

  const mails = await gmailStandIn(sql, "").readThread({ accessToken: user.address, threadId });
  const [mail] = mails;
  // Uses the mailbox id noted before the unbinding, as a poll would that had begun earlier.
  // Storing must check that the mailbox is still bound, or the thread would be added after all.
  const polled = { id: before?.mailbox_id, user_id: user.id };
  await expect(mail && storeThread(sql, polled, "another", [mail])).rejects.toThrow("Mailbox disconnected");
});

// Both the setting and the changed schedule are seen inside the transaction and then rolled back,
// so the job keeps its interval for the other tests. 900 seconds read as 00:15:00.
test("the poll interval reschedules the sync", () =>
  inRolledBackTransaction(async (tx) => {
    await tx`update admin_config set value_num = 900 where key = 'letterloom.sync.poll_interval_seconds'`;
    expect(await tx`select every::text from private.jobs where name = 'gmail-sync'`).toEqual([
      { every: "00:15:00" },
    ]);
  }));

test("the weekly report counts last week's mail alone, once", async () => {
  const user = await createMailUser();
  // Seven days back falls in the previous week on whichever weekday the test runs.
  const receivedAt = new Date(Date.now() - 7 * 86_400_000);
  await user.deliver({ receivedAt });
  await user.deliver({ receivedAt, from: "carol@example.com", text: "Thanks.", isUnread: false });
  await user.receive();
  await runJob("email-weekly-report");
  // The second run must neither add a row nor count twice. Last week's two mails are received, the
  // one already read counts as processed, and Bob's unread one makes him the top sender, while
  // today's mail is left out.
  await runJob("email-weekly-report");

  expect((await user.client.from("email_health_metrics").select()).data).toMatchObject([
    {
      total_received: 2,
      total_processed: 1,
      anxiety_score: 10,
      top_anxiety_senders: [{ sender: "Bob <bob@gmail.com>", count: 1 }],
      ai_advice: expect.any(String),
    },
  ]);
});
