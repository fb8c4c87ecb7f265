import { randomUUID } from "node:crypto";
import { expect, type Page } from "@playwright/test";
import { UNREACHABLE_CONTACT } from "../../local-backend/stand-ins/messenger.ts";
import { sql } from "../../local-backend/testing/backend.ts";
import {
  addMessage,
  createDirectChat,
  createGroupChat,
  createMyAIChat,
  storedMessages,
} from "../../local-backend/testing/features/chats.ts";
import { linkAccount } from "../../local-backend/testing/features/messengers.ts";
import {
  assertBooksBalance,
  balanceOf,
  createUserWithQuon,
  sendQuon,
} from "../../local-backend/testing/features/money.ts";
import { callFunction } from "../../local-backend/testing/functions.ts";
import { createUser, type TestUser } from "../../local-backend/testing/users.ts";
import { accessibilityFindings } from "../fixtures/accessibility.ts";
import { button, press } from "../fixtures/button.ts";
import { chooseFromMenu } from "../fixtures/chat.ts";
import { failReads } from "../fixtures/failReads.ts";
import { test } from "../fixtures/test.ts";

/**
 * Without `exact`, Playwright matches names by substring and ignores case, so a field with a
 * longer name containing "message" would match too.
 */
const composer = (page: Page) => page.getByRole("textbox", { name: "Message", exact: true });

test("a red packet pays its recipient once and both cards follow, beside a transfer card", async ({
  open,
}) => {
  // Cy is in the group but is not the recipient of either payment; he is there for the claim that
  // has to be refused.
  const [ann, ben, cy] = await Promise.all([createUserWithQuon(100), createUser(), createUser()]);
  const chat = await createGroupChat(ann, [ben, cy]);
  const [packet, transfer] = [
    await sendQuon("redpacket", ann, ben, 8.88),
    await sendQuon("transfer", ann, ben, 5),
  ];
  // The text holds just a prefix and the id from `sendQuon`. The amounts checked on the cards are
  // not part of it.
  await addMessage(chat, ann, `🧧RP::${packet}`);
  await addMessage(chat, ann, `💸XF::${transfer}`);
  // Calls the function directly as the given user, so a refusal or a repeat is answered by the
  // backend and not by a disabled button.
  const claim = async ({ client }: TestUser) =>
    (await callFunction(client, "wallet-claim-redpacket", { transfer_id: packet })).body.ok;
  // Both pages are open before anything is claimed and are not reloaded, so the cards have to
  // follow the claim live.
  const [annPage, benPage] = await Promise.all([
    open(`/chat/${chat}`, { user: ann, theme: "light" }),
    open(`/chat/${chat}`, { user: ben }),
  ]);

  await button(annPage, "Good luck Tap to open").click();
  await expect(annPage.getByRole("dialog")).toContainText("8.88 QuonWaiting to be claimed...");
  await annPage.keyboard.press("Escape");
  // Being in the chat is not enough to claim. The refusal must also leave the packet open, since
  // Ben claims it below.
  expect(await claim(cy)).toBe(false);

  // The warning depends on the packet still being unopened, so this comes before the claim. Cancel
  // keeps the messages that the next steps click on.
  await chooseFromMenu(benPage, "Clear messages");
  await press(benPage, "Clear");
  await expect(benPage.getByRole("alertdialog")).toContainText("You have not opened a red packet");
  await press(benPage, "Cancel");

  await button(benPage, "Good luck Tap to open").click();
  // The pattern matches elements whose whole text is an amount. Exactly one is allowed, the
  // transfer's 5 Quon: the packet must not tell its 8.88 before it is opened.
  await expect(benPage.getByText(/^(\d|\.)+ Quon$/)).toHaveText(["5 Quon"]);
  expect(await accessibilityFindings(benPage)).toEqual([]);
  await button(benPage, "OPEN").click();
  await expect(benPage.getByText("Claimed 8.88 Quon")).toBeVisible();
  for (const page of [annPage, benPage]) await expect(button(page, "Good luck Claimed")).toBeVisible();
  expect(await accessibilityFindings(annPage)).toEqual([]);

  // A repeated claim by the recipient is answered with ok, so only the balances show that it paid
  // nothing: 100 - 8.88 - 5 = 86.12 for Ann and 8.88 + 5 = 13.88 for Ben. A second payment would
  // give Ben 22.76.
  expect(await claim(ben)).toBe(true);
  expect(await Promise.all([ann, ben, cy].map((user) => balanceOf(user)))).toEqual([86.12, 13.88, 0]);
  await assertBooksBalance();
});

test("a LINE message shows in the list, the contacts, the thread and its card, and is answered", async ({
  open,
}) => {
  const user = await createUser();
  const myAI = await createMyAIChat(user);
  const line = await linkAccount(user, "line");
  // The space, percent sign and slash break any address or lookup that uses the id unencoded. Its
  // last four characters, in capitals, are the X9AB in the contact's name below.
  const contact = "U 50%/x9ab";
  // More history than one read takes: the thread must hold the newest part.
  await sql`
    insert into chat_messages (conversation_id, sender_id, content_type, content, created_at)
    select ${myAI}, ${user.id}, 'line_notification', '{"line_user_id":"U-old","text":"Old"}',
      now() - interval '5 days'
    from generate_series(1, 500)`;

  const page = await open("/home/messages", { user });
  // All 500 rows bear the same `line_user_id` and so count as one contact. The message received
  // next makes it two without a reload.
  await expect(page.getByText("1 contact · Old")).toBeVisible();
  await line.receive(contact, "Tea on Friday?");
  await expect(page.getByText("2 contacts · Tea on Friday?")).toBeVisible();
  await page.getByRole("link", { name: "LINE" }).click();
  await page.getByRole("button", { name: "LINE · X9AB Tea on Friday?" }).click();
  await expect(page.getByRole("log")).toContainText("Tea on Friday?");
  await line.receive(contact, "Or Saturday?");
  await expect(page.getByRole("log")).toContainText("Or Saturday?");

  await button(page, "AI Assist").click();
  await button(page, "AI reply").click();
  // The draft has to take up the newest message, not the one that opened the thread. `fill` then
  // replaces the whole draft.
  await expect(composer(page)).toHaveValue(/Or Saturday\?/);
  await composer(page).fill("Saturday suits me");
  // Whoever saw nothing before the messenger has answered, or after it on a bad line, would write it again.
  const onItsWay = page.getByRole("log").getByText("Saturday suits me");
  // The request is held until the text is in the log, so the text cannot be waiting for the
  // answer. Reads of chat_messages fail from then on, so it cannot depend on a fresh read either.
  await page.route("**/platform-push-reply", async (route) => {
    await expect(onItsWay).toBeVisible();
    await failReads(page, /chat_messages/);
    await route.continue();
  });
  await button(page, "Send").click();
  await expect(page.getByRole("log")).toContainText("Saturday suits meSent · ");
  expect(await accessibilityFindings(page)).toEqual([]);

  // The next page has to read chat_messages again, so the routes come off before it loads.
  await page.unrouteAll();
  await page.goto(`/chat/${myAI}`);
  // A locator is looked up anew at each use, so this one still finds the card after the reload
  // below.
  const card = page.getByRole("article").filter({ hasText: "Tea on Friday?" });
  await button(card, "Quick reply").click();
  await card.getByRole("textbox").fill("Not on Friday");
  await button(card, "AI draft").click();
  await expect(card.getByRole("textbox")).toHaveValue(/Tea on Friday\?/);
  // Undo brings back what was typed before the draft took its place, and that text is what gets
  // sent.
  await button(page, "Undo").click();
  await expect(card.getByRole("textbox")).toHaveValue("Not on Friday");
  await button(card, "Send").click();
  await expect(card.getByRole("textbox")).toBeHidden();
  await page.reload();
  await expect(card).toContainText("Not on FridaySent · ");
  // The newest message comes first. The contact id must arrive unchanged, with its space, percent
  // sign and slash.
  expect(await line.sent()).toEqual([`${contact}: Not on Friday`, `${contact}: Saturday suits me`]);
});

test("a reply that fails stays in the composer, and a visitor is sent to sign in", async ({ open }) => {
  const user = await createUser();
  await (await linkAccount(user, "telegram")).receive(UNREACHABLE_CONTACT, "Hello?");
  const path = `/platform-chat/2/${UNREACHABLE_CONTACT}`;
  const page = await open(path, { user });
  await expect(page.getByRole("log")).toContainText("Hello?");
  // 5002 characters are 2 over a limit of 5000; the notice counts the excess, and Send stays
  // disabled until the text is shorter.
  await composer(page).fill("a".repeat(5002));
  await expect(page.getByText("Shorten it by 2 characters.")).toBeVisible();
  await expect(button(page, "Send")).toBeDisabled();
  await composer(page).fill("Hello!");
  await button(page, "Send").click();
  await expect(page.getByText("Send failed")).toBeVisible();
  await expect(composer(page)).toHaveValue("Hello!");

  // Opened without a user. The path is encoded so that its slashes stay inside the one `redirect`
  // value.
  await expect(await open(path)).toHaveURL(`/login?redirect=${encodeURIComponent(path)}`);
});

test("AI Assist rewrites without sending and reads nothing hidden; Later puts a mail away", async ({
  open,
}) => {
  const [user, friend] = await Promise.all([createUser(), createUser()]);
  const [myAI, direct] = await Promise.all([createMyAIChat(user), createDirectChat(user, friend)]);
  const topic = randomUUID();
  await addMessage(myAI, user, topic);
  await addMessage(myAI, user, "Gladly", { content_type: "ai" });
  // Neither this flow state nor the 🔥 text below may reach the model: the prompt checked further
  // down holds the topic and "Gladly" alone.
  await addMessage(myAI, user, '{"step":"hidden"}', { content_type: "flow_state" });
  await addMessage(myAI, user, "🔥 secret");
  const mail = await addMessage(myAI, user, "Please sign by noon.", {
    content_type: "email_notification",
    metadata: { subject: "Contract", ai_priority: "need_action", thread_id: "t1" },
  });
  // The card shows this title as "New class" and the number in groups of three; `session_id`
  // becomes the end of the address that Join opens.
  const metadata = { title: "新课堂", meeting_number: "123456789", session_id: "s1" };
  await addMessage(direct, friend, "", { content_type: "meeting_invitation", metadata });

  const page = await open(`/chat/${myAI}`, { user });
  await button(page.getByRole("article", { name: "Contract" }), "Later").click();
  // Here `?` is the Postgres operator for "has this key", not a placeholder. The test polls
  // because the row is written some time after the click.
  await expect
    .poll(() => sql`select 1 from chat_messages where id = ${mail} and metadata ? 'dismissed_at'`)
    .toHaveLength(1);

  await button(page, "AI Assist").click();
  await button(page, "Polish").click();
  await expect(page.getByText("Type something first")).toBeVisible();
  await composer(page).fill("cu tmrw");
  // Whoever presses "Send" as My AI's text takes the place of theirs has not read it.
  const takesPress = page.evaluate(async () => {
    // This loop starts before Polish is pressed and is not awaited there, so it catches the first
    // moment the new text stands in the box. A later look could find Send enabled again. If there
    // is no Send button the result is null, which fails the check for false as well.
    while (!document.querySelector("textarea")?.value.startsWith("I heard"))
      await new Promise((resolve) => setTimeout(resolve));
    const send = document.querySelector("[aria-label=Send]");
    return send && getComputedStyle(send).pointerEvents !== "none";
  });
  await button(page, "Polish").click();
  expect(await takesPress).toBe(false);
  await expect(composer(page)).toHaveValue(/^I heard: .*cu tmrw/s);
  await button(page, "Undo").click();
  await expect(composer(page)).toHaveValue("cu tmrw");

  // Holds the rewrite until the test has left the chat and come back. Once resolved, the promise
  // lets later requests pass at once, so the route can stay.
  const sentOn = Promise.withResolvers<void>();
  await page.route("**/functions/v1/my-avatar-chat", (route) => sentOn.promise.then(() => route.continue()));
  await button(page, "Polish").click();
  // Whoever has looked at another page meanwhile is in a new composer.
  await button(page, "Back").click();
  await page.getByRole("link", { name: "My AI" }).click();
  await composer(page).fill("at noon");
  sentOn.resolve();
  // The box holds text typed after the request went out, so the rewrite is only offered and
  // replaces "at noon" when "Use it" is pressed.
  await expect(button(page, "Use it")).toBeVisible();
  await expect(composer(page)).toHaveValue("at noon");
  await button(page, "Use it").click();
  await expect(composer(page)).toHaveValue(/^I heard/);

  await page.reload();
  // Waits for a message first, because a count of zero articles would also hold while the log is
  // still empty. The mail put away earlier must not return.
  await expect(page.getByRole("log")).toContainText("Gladly");
  await expect(page.getByRole("article")).toHaveCount(0);
  await button(page, "Summary").click();
  const lastPrompts = () => sql<{ prompt: string }[]>`
    select request #>> '{turns,-1,content}' as prompt from stand_ins.records
    where port = 'languageModel' and strpos(request::text, ${topic}) > 0`;
  // The second paragraph of the prompt is the transcript. Comparing it whole proves that nothing
  // else was passed on; before a record exists the value is undefined and the poll tries again.
  await expect
    .poll(async () => (await lastPrompts())[0]?.prompt.split("\n\n")[1])
    .toBe(`Me: ${topic}\nMy AI: Gladly`);
  // Five messages were seeded and five remain, so no rewrite or summary was stored as a message.
  await expect.poll(() => storedMessages(myAI)).toHaveLength(5);

  await page.goto(`/chat/${direct}`);
  await expect(button(page, "AI Assist")).toHaveAttribute("aria-pressed", "false");
  await expect(page.getByRole("article")).toContainText(/New class.*Starting now.*123 456 789/);
  await button(page, "🎥 Join meeting").click();
  await expect(page).toHaveURL(/\/activity\/s1/);
});
