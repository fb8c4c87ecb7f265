/*
 * Drives chats in browser pages and checks what the screens show against the rows that the backend
 * stored. Each test makes its own users and chat, so no test depends on the rows of another. Rows
 * are seeded or read through the backend helpers and plain SQL, while the people in a chat act
 * through the pages and the fixtures. Failures are arranged by intercepting requests, going
 * offline or taking over a page's clock. Such an arrangement has to stand before the action it is
 * meant to hit, which is why the order of the steps matters.
 */
import { expect, type Page } from "@playwright/test";
import { sql } from "../../local-backend/testing/backend.ts";
import {
  addMessage,
  createDirectChat,
  createGroupChat,
  createMyAIChat,
  storedMessages,
} from "../../local-backend/testing/features/chats.ts";
import { createUser } from "../../local-backend/testing/users.ts";
import { answer, button, press } from "../fixtures/button.ts";
import { attach, chooseFromMenu, composer, history, message, send } from "../fixtures/chat.ts";
import { holdBack } from "../fixtures/holdBack.ts";
import { loseReply } from "../fixtures/loseReply.ts";
import { comeBack, turnAway } from "../fixtures/sleep.ts";
import { test } from "../fixtures/test.ts";

const PIXEL =
  "iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==";
/**
 * The space and the brackets in the name are needed: the My AI test expects the stored address to
 * end in "_my_photo_1_.png", where " (" and ")" have each become one underscore.
 */
const PHOTO = { name: "my photo (1).png", mimeType: "image/png", buffer: Buffer.from(PIXEL, "base64") };
/**
 * A name outside ASCII, so that the download header can be checked for its percent-encoded form.
 */
const NOTES = { name: "行程.csv", mimeType: "text/csv", buffer: Buffer.from("Meet at nine") };

/**
 * Starts waiting for the file chooser before the menu action that opens it. The other way round,
 * the event could fire before anyone listens and the wait would time out.
 */
async function pick(page: Page, action: string, file: typeof PHOTO) {
  const [chooser] = await Promise.all([page.waitForEvent("filechooser"), attach(page, action)]);
  await chooser.setFiles(file);
}

/**
 * Puts the page's time in the test's hands: afterwards its timers move only by fastForward or
 * resume. The clock still runs between the two calls and cannot be paused at a moment that has
 * passed, hence the 20 seconds of lead.
 */
async function stopClock(page: Page) {
  await page.clock.install();
  await page.clock.pauseAt(Date.now() + 20_000);
}

/**
 * Both users must exist before the chat can be made between them. The id is returned beside the
 * path, so that a test can add or read rows behind the pages' backs.
 */
async function twoInAChat() {
  const [ann, ben] = await Promise.all([createUser(), createUser()]);
  const id = await createDirectChat(ann, ben);
  return { ann, ben, id, path: `/chat/${id}` };
}

test("two people exchange texts, a picture and a file, live and once each", async ({ open }) => {
  const { ann, ben, path } = await twoInAChat();
  // Ben starts on the list and not in the chat, since the unread mark has to be seen before he
  // opens the message.
  const [annPage, benPage] = await Promise.all([
    open(path, { user: ann }),
    open("/home/messages", { user: ben, screen: "desktop" }),
  ]);
  await expect(annPage.getByRole("heading", { name: ben.displayName })).toBeVisible();
  await send(annPage, "Lunch at noon?");

  const listed = benPage.getByRole("listitem").filter({ hasText: "Lunch at noon?" });
  await expect(listed.getByRole("img", { name: "Unread" })).toBeVisible();
  await listed.click();
  await expect(message(benPage, "Lunch at noon?")).toBeVisible();
  await send(benPage, "好的");
  await expect(message(annPage, "[en] 好的")).toBeVisible();
  // Whoever does not see on which side a text stands hears whose it is.
  await expect(message(annPage, /:$|Lunch at noon|好的/)).toHaveText([
    "You:",
    "Lunch at noon?",
    `${ben.displayName}:`,
    "[en] 好的",
  ]);
  // Switches the translation off for Ann. Until here she saw "[en] 好的"; the last check in the loop
  // below expects the bare "好的" on both pages.
  await chooseFromMenu(annPage, "Live translation");

  // Fails the first matching load on Ben's page and lets later ones through, so he sees the
  // picture only if the page tries again by itself.
  await benPage.route("**/object/public/task-materials/**", (route) => route.abort(), { times: 1 });
  await pick(annPage, "Photos", PHOTO);
  await pick(annPage, "File", NOTES);
  for (const page of [annPage, benPage]) {
    // An image that has not loaded has a natural width of 0, so 1 proves that the picture was
    // really decoded and not merely that its element is there.
    await expect(history(page).getByRole("img", { name: "Picture" })).toHaveJSProperty("naturalWidth", 1);
    const address = await history(page).getByRole("link", { name: NOTES.name }).getAttribute("href");
    // Fetches the link's target without leaving the page, so that both the bytes and the name
    // offered for saving can be checked.
    const file = await page.request.get(String(address));
    expect(await file.text()).toBe("Meet at nine");
    expect(file.headers()["content-disposition"]).toContain(encodeURIComponent(NOTES.name));
    // A list of texts must match in number as well as in order, so a message that was drawn twice
    // would fail here.
    await expect(message(page, /Lunch at noon|好的/)).toHaveText(["Lunch at noon?", "好的"]);
  }
});

test("a picture that no browser can draw is sent as a file, and an empty one not at all", async ({
  open,
}) => {
  const { ann, ben, id, path } = await twoInAChat();
  const [page, benPage] = await Promise.all([open(path, { user: ann }), open(path, { user: ben })]);
  // Just the opening of such a file with no image behind it. The receiver must get exactly these
  // bytes back, so nothing may convert them on the way.
  const heic = Buffer.from("\0\0\0\x18ftypheic");
  await pick(page, "Photos", { name: "IMG_0001.HEIC", mimeType: "image/heic", buffer: heic });
  const address = await history(benPage).getByRole("link", { name: "IMG_0001.HEIC" }).getAttribute("href");
  expect(await (await page.request.get(String(address))).body()).toEqual(heic);
  // Has the name and type of a picture that is otherwise accepted, so the missing content is the
  // one ground for refusing it. The single stored row at the end is the HEIC file.
  await pick(page, "Photos", { ...PHOTO, buffer: Buffer.alloc(0) });
  await expect(page.getByText("This file is empty.")).toBeVisible();
  await expect(page.getByText(PHOTO.name)).toBeHidden();
  expect(await storedMessages(id)).toHaveLength(1);
});

test("a new message leaves the reader where they are, only what was read is not unread, and an unsent text waits", async ({
  open,
}) => {
  const { ann, ben, id } = await twoInAChat();
  await sql`
    insert into chat_messages (conversation_id, sender_id, content)
    select ${id}, ${ben.id}, 'Line ' || n from generate_series(1, 40) as n`;
  const page = await open("/home/messages", { user: ann });
  await page.getByRole("link", { name: ben.displayName }).click();
  await expect(message(page, "Line 40")).toBeInViewport();

  // In a list that scrolls from its newest end, offsets run from 0 into the negative, so -1500
  // lies that many pixels back in the past.
  const readBack = () => history(page).evaluate((list) => list.scrollTo({ top: -1500 }));
  await readBack();
  await addMessage(id, ben, "News");
  await expect(button(page, "Newest messages (1 new)")).toBeVisible();
  // Leaves without having gone down to "News". That the chat was open when it came must not count
  // as having read it, so the list still marks it unread.
  await button(page, "Back").click();
  const unseen = page.getByRole("listitem").filter({ hasText: "News" });
  await expect(unseen.getByRole("img", { name: "Unread" })).toBeVisible();
  await unseen.getByRole("link").click();
  await expect(message(page, "News")).toBeInViewport();

  await readBack();
  await addMessage(id, ben, "Breaking news");
  // The other way to reach a new message, this time from within the chat. Once the newest is in
  // view, the button has nothing left to offer and must go.
  await button(page, "Newest messages (1 new)").click();
  await expect(message(page, "Breaking news")).toBeInViewport();
  await expect(page.getByRole("button", { name: "Newest messages" })).toBeHidden();

  await composer(page).fill("half a thought");
  // From here the list cannot be read anew. The row for "Breaking news" must therefore come from
  // what the page already knows, with a warning that more may be missing.
  await page.route("**/rest/v1/chat_list?*", (route) => route.abort());
  await button(page, "Back").click();
  const listed = page.getByRole("listitem").filter({ hasText: "Breaking news" });
  await expect(listed).toBeVisible();
  await expect(listed.getByRole("img", { name: "Unread" })).toBeHidden();
  await expect(page.getByText("New messages may be missing")).toBeVisible();
  // The same for the messages themselves: the chat opens with what is known, and the unsent text
  // is back in its field.
  await page.route("**/rest/v1/chat_messages?*", (route) => route.abort());
  await listed.getByRole("link").click();
  await expect(composer(page)).toHaveValue("half a thought");
  await expect(page.getByText("May be out of date")).toBeVisible();
  // Nothing is pressed after the reads work again, so the warning can go only if the page repeats
  // the read by itself.
  await page.unroute("**/rest/v1/chat_messages?*");
  await expect(page.getByText("May be out of date")).toBeHidden();
});

test("what comes while nobody sits at the computer is unread on the phone", async ({ newPage, open }) => {
  const { ann, ben, id, path } = await twoInAChat();
  const phone = await open("/home/messages", { user: ann });
  const computer = await newPage({ user: ann, screen: "desktop" });
  // Installed before the page loads, so that the timers which the app starts on loading already
  // belong to this clock.
  await computer.clock.install();
  await computer.goto(path);
  await expect(composer(computer)).toBeVisible();

  // Two minutes without any input, after which the open chat no longer counts as being watched.
  // The message is drawn all the same, and two more seconds leave time for a delayed report that
  // it was read.
  await computer.clock.fastForward("02:00");
  await addMessage(id, ben, "Bring the keys!");
  await expect(message(computer, "Bring the keys!")).toBeVisible();
  await computer.clock.fastForward("00:02");
  const unread = phone.getByRole("listitem").filter({ hasText: "keys" }).getByRole("img", { name: "Unread" });
  await expect(unread).toBeVisible();

  // Moving the mouse over the messages is the first sign of a person, and it alone must clear the
  // mark on the phone.
  await history(computer).hover();
  await expect(unread).toBeHidden();
});

test("a new message leaves the reader where they are, also in Safari", async ({ newPage }) => {
  const { ann, ben, id, path } = await twoInAChat();
  await sql`
    insert into chat_messages (conversation_id, sender_id, content)
    select ${id}, ${ben.id}, 'Line ' || n from generate_series(1, 40) as n`;
  const page = await newPage({ user: ann });
  // It never learned to keep in place what is being read.
  await page.addInitScript(() => {
    // Makes each feature test in the page answer no. The style added after loading also turns off
    // the browser's own scroll anchoring; without it the browser would hold the line in place and
    // hide a failure of the page.
    CSS.supports = () => false;
  });
  await page.goto(path);
  await page.addStyleTag({ content: "* { overflow-anchor: none !important }" });
  const line = message(page, "Line 20");
  await line.scrollIntoViewIfNeeded();
  await expect(button(page, "Newest messages")).toBeVisible();
  // Measured only once the button shows that the reader is away from the newest message. With a
  // precision of 0 the line may move by less than half a pixel.
  const place = await line.boundingBox();
  await addMessage(id, ben, "Breaking news");
  await expect(button(page, "Newest messages (1 new)")).toBeVisible();
  expect((await line.boundingBox())?.y).toBeCloseTo(Number(place?.y), 0);
});

/** As on a busy phone: that an element was out of sight is told only once it has come back. */
const tellSightLate = (page: Page) =>
  page.addInitScript(() => {
    // Replaces the page's observer with one that keeps changes to itself until the latest of them
    // says that an element is in sight. It has to be installed before the page's scripts create
    // their observers.
    window.IntersectionObserver = class extends IntersectionObserver {
      constructor(tell: IntersectionObserverCallback, options?: IntersectionObserverInit) {
        // Filled by the callback that is handed to super, so it must exist before that call.
        const untold: IntersectionObserverEntry[] = [];
        super((changes, observer) => {
          untold.push(...changes);
          // Passes on the whole backlog in its order and empties it. An "out" followed by an "in"
          // arrives as one call with both entries, while an "out" alone is not told yet.
          if (changes.at(-1)?.isIntersecting) tell(untold.splice(0), observer);
        }, options);
      }
    };
  });

test("a chat's older messages are read on from its beginning, past those that are never drawn", async ({
  newPage,
  open,
}) => {
  const { ann, ben, id, path } = await twoInAChat();
  // Adds a numbered run of messages of one kind. The casts give the two parameters a type, which
  // the overloaded generate_series may need to be resolved.
  const add = (kind: string, from: number, to: number) => sql`
    insert into chat_messages (conversation_id, sender_id, content_type, content)
    select ${id}, ${ben.id}, ${kind}, 'Line ' || n from generate_series(${from}::int, ${to}::int) as n`;
  await add("text", 1, 30);
  await add("flow_state", 1, 60);
  await add("text", 31, 80);
  const page = await newPage({ user: ann });
  await tellSightLate(page);
  await page.goto(path);
  await expect(message(page, "Line 80")).toBeInViewport();
  await expect(message(page, "Line 30")).toBeHidden();

  // Coming to the oldest line shown must bring the older ones in above it, without pushing the
  // line being read out of view.
  await message(page, "Line 31").scrollIntoViewIfNeeded();
  await expect(message(page, "Line 30")).toBeVisible();
  await expect(message(page, "Line 31")).toBeInViewport();
  await message(page, "Line 1").scrollIntoViewIfNeeded();
  await expect(page.getByRole("status", { name: "Loading older messages" })).toBeHidden();
  await addMessage(id, ben, "Breaking news");
  await expect(button(page, "Newest messages (1 new)")).toBeVisible();

  // Buries the newest drawn message under 60 rows that are not drawn. Someone who opens the chat
  // now must still land on "Breaking news" and not on an empty end.
  await add("flow_state", 61, 120);
  await expect(message(await open(path, { user: ben }), "Breaking news")).toBeInViewport();
});

test("a text that was written without a signal goes at the next start, whichever page that opens", async ({
  open,
}) => {
  const { ann, ben, path } = await twoInAChat();
  const [page, benPage] = await Promise.all([open(path, { user: ann }), open(path, { user: ben })]);
  await expect(composer(page)).toBeVisible();
  await page.context().setOffline(true);
  await send(page, "I am in the tunnel");
  await expect(button(page, "Try again")).toBeVisible();
  // The page that failed to send must be gone before the network returns; otherwise it could send
  // the text itself, and the next start would prove nothing.
  await page.goto("about:blank");
  await page.context().setOffline(false);

  // A page without this chat, since the waiting text must not need its chat to be opened again.
  await page.goto("/home/profile");
  await expect(message(benPage, "I am in the tunnel")).toBeVisible();
});

test("a picture that fails outlasts its chat and a reload, goes by itself, and is stored once", async ({
  open,
}) => {
  const { ann, ben, id, path } = await twoInAChat();
  const page = await open(`/home/messages${path}`, { user: ann });
  // Kept in one variable because unroute has to be given the same pattern that route was given.
  const uploads = "**/storage/v1/object/task-materials/**";
  const picture = history(page).getByRole("img", { name: "Picture" });
  await page.route(uploads, (route) => route.abort());
  await pick(page, "Photos", PHOTO);
  await expect(page.getByText("Message not sent")).toBeVisible();
  await expect(button(page, "Try again")).toBeVisible();

  await button(page, "Back").click();
  const chats = page.getByRole("list", { name: "Conversations" });
  const listed = chats.getByRole("listitem").filter({ hasText: ben.displayName });
  await expect(listed).toContainText("Message not sent");
  await page.reload();
  await expect(listed).toContainText("Message not sent");
  await listed.getByRole("link").click();
  // No upload has got through and the page has been reloaded, so this picture can come only from
  // what the device has kept.
  await expect(picture).toHaveJSProperty("naturalWidth", 1);
  await expect(button(page, "Try again")).toBeVisible();

  // Uploads must work before the network seems to return, or the attempt made by itself would fail
  // as well. Going back first shows that it works outside the chat.
  await page.unroute(uploads);
  await button(page, "Back").click();
  // Going offline and at once online again makes the browser report a return of the network, and
  // "Try again" is never pressed.
  await page.context().setOffline(true);
  await page.context().setOffline(false);
  await expect(listed).not.toContainText("Message not sent");
  await listed.getByRole("link").click();
  await expect(picture).toHaveJSProperty("naturalWidth", 1);
  // One time stamp means that the kept copy and the stored message are shown as one. The check of
  // the rows is equally strict, as a second row would not match a list of one.
  await expect(history(page).locator("time")).toHaveCount(1);
  expect(await storedMessages(id)).toMatchObject([{ content_type: "image" }]);
});

test("the wrong picture can be deleted while it is still on its way", async ({ open }) => {
  const { ann, id, path } = await twoInAChat();
  const page = await open(path, { user: ann });
  const uploads = "**/storage/v1/object/task-materials/**";
  // A gate for the upload: each matching request waits on this promise, so the deletion is sure to
  // come while the picture is still on its way.
  const line = Promise.withResolvers<void>();
  await page.route(uploads, async (route) => {
    await line.promise;
    await route.continue();
  });
  await pick(page, "Photos", PHOTO);
  await button(page, "Delete").click();
  await answer(page, "Delete");
  await expect(history(page).getByRole("img", { name: "Picture" })).toBeHidden();

  // The wait is set up before the gate opens, since the response could otherwise pass unseen. The
  // upload must also run to its end although its message is gone: a cancelled request would give
  // no response here.
  const uploaded = page.waitForResponse(uploads);
  line.resolve();
  await uploaded;
  // Sent after the upload has ended, as a marker. If the deleted picture still became a message,
  // there would be two rows where exactly one is expected.
  await send(page, "Sorry");
  await expect.poll(() => storedMessages(id)).toMatchObject([{ content: "Sorry" }]);
});

test("an owner adds and removes a member; a member cannot, and an outsider cannot get in", async ({
  open,
}) => {
  const [ann, ben, cat] = await Promise.all([createUser(), createUser(), createUser()]);
  const path = `/chat/${await createGroupChat(ann, [ben])}`;
  const annPage = await open(path, { user: ann });
  await chooseFromMenu(annPage, "Add people");
  await annPage.getByRole("searchbox").fill(cat.zumiNumber);
  await button(annPage, "Add").click();
  await expect(annPage.getByText("3 members")).toBeVisible();

  // Opened only after the count has reached 3, which is Ann, Ben and Cat, so that Cat is a member
  // by the time her page asks for the chat.
  const [benPage, catPage] = await Promise.all([open(path, { user: ben }), open(path, { user: cat })]);
  await expect(message(catPage, `${ann.displayName} added you`)).toBeVisible();
  const catIn = (page: Page) => page.getByRole("listitem").filter({ hasText: cat.zumiNumber });
  // Leaves the list of members open, which the checks after each call rely on.
  async function removeCat(page: Page) {
    await chooseFromMenu(page, "View members");
    await catIn(page).getByRole("button", { name: "Remove" }).click();
    await answer(page, "Remove");
  }

  // Ben is a member but not the owner, so he is told why it fails and Cat stays in his list.
  await removeCat(benPage);
  await expect(benPage.getByText("Only the group's owner can remove members")).toBeVisible();
  await expect(catIn(benPage)).toBeVisible();

  await send(annPage, "晚安");
  await expect(message(catPage, "[en] 晚安")).toBeVisible();
  // Typed before she is removed, because the removal must take away the means to send but neither
  // her draft nor the messages she has already seen.
  await composer(catPage).fill("Half a thought");
  await removeCat(annPage);
  await expect(annPage.getByRole("dialog", { name: "Members (2)" })).toBeVisible();
  await expect(catPage.getByText("You are no longer in this conversation")).toBeVisible();
  await expect(catPage.getByText("Half a thought")).toBeVisible();
  await expect(message(catPage, "[en] 晚安")).toBeVisible();
  await expect(button(catPage, "Send")).toBeHidden();
  await expect(catPage.getByText("3 members")).toBeHidden();
  // The dialog has to be closed before Ann can use the menu behind it.
  await annPage.getByRole("dialog").getByRole("button", { name: "Close" }).click();
  await chooseFromMenu(annPage, "Add people");
  await annPage.getByRole("searchbox").fill(cat.zumiNumber);
  await button(annPage, "Add").click();
  // Its arrival at Cat's page shows that she is back in, and only then is her kept draft sent.
  await send(annPage, "Sorry, wrong button");
  await expect(message(catPage, "Sorry, wrong button")).toBeVisible();
  await press(catPage, "Send");
  await expect(message(annPage, "Half a thought")).toBeVisible();

  await removeCat(annPage);
  await expect(catPage.getByText("You are no longer in this conversation")).toBeVisible();
  // The open page could keep what it had, but a fresh load has to ask for the chat and must not
  // get it.
  await catPage.reload();
  await expect(catPage.getByText("Conversation not found")).toBeVisible();

  await button(benPage, "Leave Group").click();
  await answer(benPage, "Leave");
  await expect(benPage).toHaveURL("/home/messages");
});

test("a refused text leaves no row, and a burn message waits for its reader, who sees it once on one device", async ({
  open,
}) => {
  const { ann, ben, id, path } = await twoInAChat();
  const [annPage, benPage, benPhone] = await Promise.all([
    open(path, { user: ann }),
    open(path, { user: ben }),
    open(path, { user: ben }),
  ]);
  // Stays on for what Ann sends next: first the text that is refused, then the one that burns.
  await button(annPage, "Burn after reading").click();
  await send(annPage, "where to get a fake passport");
  await expect(annPage.getByText("This may be against the law")).toBeVisible();
  await expect(annPage.getByText("No messages yet")).toBeVisible();
  expect(await storedMessages(id)).toEqual([]);

  // Expects a page whose clock is stopped with the message on screen. It checks that the text was
  // not put into local storage, lets five seconds pass and sets the clock running again, as the
  // later steps need live timers.
  async function watchItBurn(page: Page) {
    await expect(message(page, "The code is 4711")).toBeVisible();
    expect(await page.evaluate(() => JSON.stringify(localStorage))).not.toContain("code is 4711");
    await page.clock.fastForward(5000);
    await expect(page.getByText("No messages yet")).toBeVisible();
    await page.clock.resume();
  }
  await expect(benPage.getByText("No messages yet")).toBeVisible();
  // Stopped before sending, so that the slow steps of the test do not use up the five seconds.
  await stopClock(annPage);
  await send(annPage, "The code is 4711");
  const sealed = (page: Page) => button(page, "Tap to view · burns after read");
  await expect(sealed(benPhone)).toBeVisible();
  await watchItBurn(annPage);

  // Ann's own copy has burned, yet Ben's must still wait for him, even across a reload and without
  // giving away its text.
  await benPage.reload();
  await expect(sealed(benPage)).toBeVisible();
  await expect(message(benPage, "The code is 4711")).toBeHidden();
  // The preview belongs to the list of chats and is stored apart from the message, so it could
  // leak the text on its own.
  const [listed] = await sql`select last_message_preview from chat_conversations where id = ${id}`;
  expect(listed?.last_message_preview).not.toContain("4711");
  await stopClock(benPage);
  // Interferes with the first request to open the message and not with a repeated one. Ben must
  // get the text on this page all the same, while his other device loses the sealed message.
  await benPage.route("**/rpc/open_burn_message", loseReply, { times: 1 });
  await sealed(benPage).click();
  await expect(benPhone.getByText("No messages yet")).toBeVisible();
  await watchItBurn(benPage);

  expect((await storedMessages(id))[0]?.deleted_at).toBeTruthy();
  // A later message as a sign that the reloaded chat is there. Without waiting for it, the check
  // that nothing is left would also pass on an empty page.
  await addMessage(id, ann, "Got it?");
  for (const page of [annPage, benPage]) {
    await page.reload();
    await expect(message(page, "Got it?")).toBeVisible();
    await expect(history(page)).not.toContainText(/4711|Tap to view/);
  }
});

test("a burn message whose reader has left before it could be shown is there at their return, and then burns", async ({
  open,
}) => {
  const { ann, ben, id, path } = await twoInAChat();
  await addMessage(id, ann, "The code is 4711", { burn: true });
  const page = await open("/home/messages", { user: ben });
  await page.getByRole("link", { name: ann.displayName }).click();
  // Set up before the press and released after the reader has gone back, so that the answer meets
  // a page that no longer shows the chat.
  const answered = await holdBack(page, "**/rpc/open_burn_message");
  await press(page, "Tap to view · burns after read");
  await page.goBack();
  await answered();
  // The backend already counts the message as gone, although nobody has seen it. From here on the
  // page has to keep it for the reader.
  expect((await storedMessages(id))[0]?.deleted_at).toBeTruthy();

  await page.getByRole("link", { name: ann.displayName }).click();
  const shownAgain = await holdBack(page, "**/rpc/open_burn_message");
  await press(page, "Tap to view · burns after read");
  // The reader looks away before the answer is let through, and then five seconds pass. They must
  // not count, because the text could not have been seen.
  await turnAway(page, true);
  await stopClock(page);
  await shownAgain();
  await page.clock.fastForward(5000);
  await turnAway(page, false);
  await expect(message(page, "The code is 4711")).toBeVisible();
  // The clock still stands, so no page time has passed since the text was seen. Leaving the chat
  // must be enough to end it.
  await page.goBack();
  await page.getByRole("link", { name: ann.displayName }).click();
  // Makes sure that the chat is open again before its emptiness is judged.
  await expect(page).toHaveURL(new RegExp(path));
  await expect(page.getByText("No messages yet")).toBeVisible();
});

test("a picture burns as well, not before its reader's device has it, and a file leaves time to open it", async ({
  open,
}) => {
  const { ann, ben, id, path } = await twoInAChat();
  const [annPage, benPage] = await Promise.all([open(path, { user: ann }), open(path, { user: ben })]);
  await button(annPage, "Burn after reading").click();
  // The first load of the picture fails. Ben is told, and the message must not be used up by it,
  // since his second press has to work.
  await benPage.route("**/object/public/task-materials/**", (route) => route.abort(), { times: 1 });
  await pick(annPage, "Photos", PHOTO);
  await press(benPage, "Tap to view · burns after read");
  await expect(benPage.getByText("No connection")).toBeVisible();

  await press(benPage, "Tap to view · burns after read");
  await expect(history(benPage).getByRole("img", { name: "Picture" })).toHaveJSProperty("naturalWidth", 1);
  // The clock runs freely here, so the picture must burn by itself on both sides within the time
  // that the expectation waits.
  for (const page of [annPage, benPage]) await expect(page.getByText("No messages yet")).toBeVisible();
  expect((await storedMessages(id))[0]?.deleted_at).toBeTruthy();

  await pick(annPage, "File", NOTES);
  // The sealed file must have arrived before the clock is stopped, as its delivery may depend on
  // running timers.
  await button(benPage, "Tap to view · burns after read").waitFor();
  await stopClock(benPage);
  await press(benPage, "Tap to view · burns after read");
  const link = history(benPage).getByRole("link", { name: NOTES.name });
  await expect(link).toBeVisible();
  // A file gets longer than the five seconds of a text: its link is still there after 30 seconds
  // and gone after 60.
  await benPage.clock.fastForward(30_000);
  await expect(link).toBeVisible();
  await benPage.clock.fastForward(30_000);
  await expect(link).toBeHidden();
});

test("a message of another day says which", async ({ open }) => {
  const { ann, ben, id, path } = await twoInAChat();
  // Four in the morning UTC is already March 5 at UTC-4 and still March 5 everywhere to the east,
  // so the expected heading holds in those time zones.
  await addMessage(id, ben, "See you tomorrow", { created_at: new Date("2025-03-05T04:00:00Z") });
  await addMessage(id, ben, "Where are you?");
  const page = await open(path, { user: ann });
  // The anchored pattern picks just these four texts, and their order proves that each day stands
  // above its own message.
  await expect(message(page, /^(Mar 5, 2025|See you tomorrow|Today|Where are you\?)$/)).toHaveText([
    "Mar 5, 2025",
    "See you tomorrow",
    "Today",
    "Where are you?",
  ]);
});

test("a cleared chat is empty on each of the user's devices, and whole for the other", async ({ open }) => {
  const { ann, ben, id, path } = await twoInAChat();
  await addMessage(id, ben, "Old news");
  const devices = await Promise.all([1, 2, 3].map(() => open(path, { user: ann })));
  // The first device clears the chat, the second only looks on, and the third is cut off
  // meanwhile.
  const [page, , offline] = devices as [Page, Page, Page];
  for (const device of devices) await expect(message(device, "Old news")).toBeVisible();
  await offline.context().setOffline(true);
  await chooseFromMenu(page, "Clear messages");
  await answer(page, "Clear");
  await expect
    .poll(
      async () =>
        (await sql`select last_clear_at from chat_members where user_id = ${ann.id}`)[0]?.last_clear_at,
    )
    .toBeTruthy();
  // Only after the clearing is stored, so that the third device returns to a chat that is already
  // cleared and has to find out afterwards.
  await offline.context().setOffline(false);
  for (const device of devices) await expect(device.getByText("No messages yet")).toBeVisible();

  const [fresh, benPage] = await Promise.all([open(path, { user: ann }), open(path, { user: ben })]);
  await expect(fresh.getByText("No messages yet")).toBeVisible();
  await send(benPage, "Fresh news");
  // Clearing hides what came before it and not what follows. Ben's page keeps both messages, as
  // the clearing is recorded for Ann alone.
  await expect(message(fresh, /news/)).toHaveText(["Fresh news"]);
  await expect(message(benPage, /news/)).toHaveText(["Old news", "Fresh news"]);
});

test("My AI answers in one growing row, and a task starts, takes a photo and is left", async ({ open }) => {
  const user = await createUser();
  const id = await createMyAIChat(user);
  const page = await open(`/chat/${id}`, { user });
  await expect(page.getByText(`Zumi: ${user.zumiNumber}*`)).toBeVisible();
  // What it is told stays.
  await expect(button(page, "Burn after reading")).toBeHidden();

  // Watches from before the send, since the reply is half written only for a moment.
  const halfWritten = await history(page).evaluateHandle((list) => {
    // Grows with the changes in the page. The handle refers to this very array, so reading its
    // value later gives all that was seen up to then.
    const seen: { isReadOut: boolean }[] = [];
    new MutationObserver(() => {
      const texts = [...list.querySelectorAll("[dir=auto]")];
      const half = texts.find(({ textContent }) => /^I heard(?!.*really answer)/.test(textContent));
      if (half) seen.push({ isReadOut: !half.closest("[aria-hidden=true]") });
    }).observe(list, { childList: true, subtree: true });
    return seen;
  });
  await send(page, "Why is the sky blue?");
  const reply = message(page, /^I heard.*really answer\.$/);
  await expect(reply).toHaveCount(1);
  // At least once the unfinished reply was seen inside a hidden part of the accessibility tree, so
  // a screen reader is spared the fragments. The snapshot then shows that the finished reply is
  // read out.
  expect(await halfWritten.jsonValue()).toContainEqual({ isReadOut: false });
  await expect(history(page)).toMatchAriaSnapshot("- text: /I heard.*really answer/");

  const otherDevice = await open(`/chat/${id}`, { user });
  await send(page, "Why is the sea salty?");
  // Waits only for the beginning of the second reply, so that the reload may fall into the middle
  // of it. Both devices must still end with two whole replies, and the rows with one answer for
  // each question.
  await message(page, /^I heard.*sea/).waitFor();
  await page.reload();
  for (const device of [page, otherDevice]) {
    await expect(message(device, /^I heard.*really answer\.$/)).toHaveCount(2);
  }
  expect((await storedMessages(id)).map(({ content_type }) => content_type)).toEqual([
    "text",
    "ai",
    "text",
    "ai",
  ]);

  await send(page, "make a video");
  await expect(page.getByText("Video task ·")).toBeVisible();
  await pick(page, "Photos", PHOTO);
  await expect(message(page, `📎 Uploaded: ${PHOTO.name} ✓`)).toBeVisible();
  // A function, so that each round of polling runs the query again and does not look at an old
  // result.
  const tasks = () =>
    sql`select status, draft_data -> 'user_materials' as materials from chat_tasks where chat_id = ${id}`;
  await expect.poll(tasks).toMatchObject([
    {
      status: "drafting",
      materials: [{ type: "image", url: expect.stringMatching(/_my_photo_1_\.png$/) }],
    },
  ]);

  await send(page, "exit task");
  await answer(page, "Exit task");
  await expect(page.getByText("Video task ·")).toBeHidden();
  await expect.poll(tasks).toMatchObject([{ status: "cancelled" }]);
});

test("an ignored attachment starts the task that was asked for, and a material it never got is no success", async ({
  open,
}) => {
  const user = await createUser();
  const id = await createMyAIChat(user);
  await addMessage(id, user, "", { content_type: "audio", media_url: "https://files.test/talk.mp3" });
  const page = await open(`/chat/${id}`, { user });
  await send(page, "make slides from the attachment");
  await button(page, "Continue (ignore)").click();
  await expect(page.getByText("📊 PPT · Exploring")).toBeVisible();
  await expect(button(page, "Continue (ignore)")).toBeHidden();

  // Put in place once the task has started. The photo itself can still be uploaded, but it cannot
  // be entered in the task, and that must be reported as a failure.
  await page.route("**/rest/v1/chat_tasks?*", (route) =>
    route.fulfill({ status: 500, json: { message: "Down" } }),
  );
  await pick(page, "Photos", PHOTO);
  await expect(message(page, /^❌ Upload failed/)).toBeVisible();
  await expect(page.getByText("Material uploaded")).toBeHidden();
});

test("Favorite copies the newest message that stays on the screen, and admits a refusal", async ({
  open,
}) => {
  const user = await createUser();
  const id = await createMyAIChat(user);
  await addMessage(id, user, "Worth keeping");
  // This row and the two after it are newer than "Worth keeping", but one burns, one is never
  // drawn and one was dismissed. Copying simply the last row would therefore give the wrong text.
  await addMessage(id, user, "secret", { content_type: "ai", burn: true });
  await addMessage(id, user, "{}", { content_type: "flow_state" });
  await addMessage(id, user, "Put off", {
    content_type: "email_notification",
    metadata: { dismissed_at: "2026" },
  });
  const page = await open(`/chat/${id}`, { user });
  await page.context().grantPermissions(["clipboard-read", "clipboard-write"]);
  await attach(page, "Favorite");
  await expect(page.getByText("Last message copied")).toBeVisible();
  expect(await page.evaluate(() => navigator.clipboard.readText())).toBe("Worth keeping");

  // Blocks both ways of copying, the clipboard API and the older command, so the page has to admit
  // that it failed.
  await page.evaluate(() => {
    navigator.clipboard.writeText = () => Promise.reject(new Error("Denied"));
    document.execCommand = () => false;
  });
  await attach(page, "Favorite");
  await expect(page.getByText("Could not copy the message")).toBeVisible();
});

test("a send without a network keeps its text, and everything missed meanwhile arrives in order", async ({
  newPage,
}) => {
  const { ann, ben, id, path } = await twoInAChat();
  await addMessage(id, ben, "Line 0");
  const page = await newPage({ user: ann, stored: { [`chat:translate:${id}`]: "0" } });
  // Going offline does not cut a socket that is open, so this one never delivers anything.
  await page.routeWebSocket(/realtime/, () => {});
  await page.goto(path);
  await expect(message(page, "Line 0")).toBeVisible();

  await page.context().setOffline(true);
  // Written before the 120 others are stored but sent after them, which is why it has to end up
  // last.
  await send(page, "Line 121");
  await expect(page.getByText("Message not sent")).toBeVisible();

  await sql`
    insert into chat_messages (conversation_id, sender_id, content)
    select ${id}, ${ben.id}, 'Line ' || n from generate_series(1, 120) as n`;
  await page.context().setOffline(false);
  await expect(message(page, /^Line \d+$/)).toHaveText(Array.from({ length: 122 }, (_, n) => `Line ${n}`));
  await expect(message(page, "Line 121")).toBeInViewport();
});

test("a chat that cannot be read says so, and one that the device knows stays on the screen", async ({
  open,
}) => {
  const { ann, ben, id, path } = await twoInAChat();
  await addMessage(id, ben, "Kept on the device");
  const page = await open(path, { user: ann });
  await expect(message(page, "Kept on the device")).toBeVisible();

  await page.route("**/rest/v1/chat_messages?*", (route) =>
    route.fulfill({ status: 500, json: { message: "Down" } }),
  );
  await page.reload();
  await expect(page.getByText("Failed to load")).toBeVisible();
  await expect(message(page, "Kept on the device")).toBeVisible();

  // A new chat that this device has never read, so there is nothing to fall back on and the page
  // has to leave it.
  await page.goto(`/chat/${await createGroupChat(ann, [ben])}`);
  await expect(page.getByText("Failed to load")).toBeVisible();
  await expect(page).not.toHaveURL(/\/chat\//);
});

test("a chat that comes too late to be shown opens at the next try", async ({ open }) => {
  const { ann, ben, id } = await twoInAChat();
  await addMessage(id, ben, "Worth waiting for");
  const page = await open("/home/messages", { user: ann });
  const line = Promise.withResolvers<void>();
  const reads = "**/rest/v1/chat_messages?*";
  // Holds back each read of messages until the promise is resolved, which makes the first attempt
  // to enter run into its time limit.
  await page.route(reads, (route) => line.promise.then(() => route.continue()));
  const enter = () => page.getByRole("listitem").filter({ hasText: ben.displayName }).click();
  await enter();
  await expect(page.getByText("Loading timed out, please retry")).toBeVisible();
  await expect(page).toHaveURL("/home/messages");

  // Listens for the response while the gate opens, then waits for its whole body, so that the late
  // answer has reached the page before the second try.
  const [late] = await Promise.all([page.waitForResponse(reads), line.resolve()]);
  await late.finished();
  // The handler added last is asked first, and this one never answers. The second try can
  // therefore succeed only with what the late answer brought.
  await page.route(reads, () => {});
  await enter();
  await expect(message(page, "Worth waiting for")).toBeVisible();
});

test("an open chat follows what others change, and on a return or within a minute also what its channel has lost", async ({
  open,
  newPage,
}) => {
  const [ann, ben, cat] = await Promise.all([createUser(), createUser(), createUser()]);
  const id = await createGroupChat(ann, [ben]);
  const path = `/chat/${id}`;
  const deaf = await newPage({ user: ann });
  // The socket is caught without being connected to the server, so this page hears nothing live
  // and has to find changes by asking.
  await deaf.routeWebSocket(/realtime/, () => {});
  await deaf.clock.install();
  const [page] = await Promise.all([open(path, { user: ann }), deaf.goto(path)]);
  for (const screen of [page, deaf]) await expect(screen.getByText("No messages yet")).toBeVisible();

  const messageId = await addMessage(id, ben, "Lunch at noon?");
  await expect(message(page, "Lunch at noon?")).toBeVisible();
  await sql`update chat_messages set content = 'Lunch at one?' where id = ${messageId}`;
  await expect(message(page, "Lunch at one?")).toBeVisible();
  await sql`select private.add_chat_member(${ann.id}, ${id}, ${cat.id}, 9)`;
  await expect(page.getByText("3 members")).toBeVisible();

  let tries = 0;
  // Counts the attempts to store a message and fails them. The pattern demands that the address
  // ends in "?select=*", so reads with further parameters still go through.
  await deaf.route(/\/chat_messages\?select=\*$/, (route) => {
    tries++;
    return route.abort();
  });
  await send(deaf, "Fine");
  await expect(deaf.getByText("Message not sent").first()).toBeVisible();
  // The count once the failure is shown, to be compared after a minute has passed and the user has
  // come back.
  const triesAtOnce = tries;

  await expect(message(deaf, /^Lunch/)).toBeHidden();
  // Not pressed and not reloaded: only the passing minute can bring in what the dead socket has
  // missed, and in its edited form.
  await deaf.clock.fastForward(60_000);
  await expect(message(deaf, "Lunch at one?")).toBeVisible();

  await addMessage(id, ben, "Or at two?");
  await comeBack(deaf);
  await expect(message(deaf, "Or at two?")).toBeVisible();
  expect(tries, "No outage has ended, so the unsent text waits for its user").toBe(triesAtOnce);

  // The list must catch up on a return as well, here with a chat that did not exist when it was
  // loaded.
  await deaf.goto("/home/messages");
  await expect(deaf.getByText("Message not sent")).toBeVisible();
  await addMessage(await createDirectChat(ann, cat), cat, "May I join?");
  await comeBack(deaf);
  await expect(deaf.getByText("May I join?")).toBeVisible();
});

test("where one is goes out only after a yes, which names who will know", async ({ open }) => {
  const { ann, ben, id, path } = await twoInAChat();
  // The browser's own permission is granted beforehand, so the page's question is all that stands
  // between the press and the sending.
  const page = await open(path, { user: ann, permissions: ["geolocation"] });
  await page.context().setGeolocation({ latitude: 52.1, longitude: 4.2 });

  await attach(page, "Location");
  await answer(page, "Cancel");
  await attach(page, "Location");
  await expect(page.getByRole("alertdialog")).toContainText(ben.displayName);
  await answer(page, "Send");
  await expect(page.getByRole("link", { name: /Open map/ })).toBeVisible();
  const stored = async () => (await storedMessages(id)).map(({ content }) => content);
  // Comparing the whole list shows that the cancelled attempt stored nothing. The coordinates are
  // written with five decimals, so 52.1 becomes 52.10000 and 4.2 becomes 4.20000.
  await expect.poll(stored).toEqual(["📍 52.10000, 4.20000"]);
});
