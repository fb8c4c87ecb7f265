/*
 * Types, dictates and sends in the composer while requests are held, refused or left without an
 * answer, then compares the box and the log with the rows stored for the chat. Most tests start
 * from one helper that opens a direct chat and returns the page's controls together with a reader
 * of the stored texts. Routes are set before the action they disturb, and promises or flags in the
 * test decide when a request may go on. What the page shows and what is stored are checked apart,
 * because a text can be in one and not yet in the other.
 */
import { expect, type Page } from "@playwright/test";
import { ring } from "../../local-backend/testing/features/calls.ts";
import {
  createDirectChat,
  createMyAIChat,
  storedMessages,
} from "../../local-backend/testing/features/chats.ts";
import { feedSpeech } from "../../local-backend/testing/features/speech.ts";
import { createUser } from "../../local-backend/testing/users.ts";
import { probeAudio } from "../fixtures/audio.ts";
import { button } from "../fixtures/button.ts";
import { send } from "../fixtures/chat.ts";
import type { Device } from "../fixtures/device.ts";
import { holdBack } from "../fixtures/holdBack.ts";
import { test } from "../fixtures/test.ts";

/**
 * Only `user` gets a page; `friend` is the other side of the chat and rings or is looked up by
 * name. The audio probe is set up before the chat is loaded, so it is there from the page's first
 * script on.
 */
async function openChat(newPage: (device: Device) => Promise<Page>) {
  const [user, friend] = await Promise.all([createUser(), createUser()]);
  const chatId = await createDirectChat(user, friend);
  const page = await newPage({ user });
  const audio = await probeAudio(page);
  await page.goto(`/chat/${chatId}`);
  return {
    user,
    friend,
    page,
    audio,
    box: page.getByRole("textbox", { name: "Message" }),
    button: (name: string) => button(page, name),
    // Reads all stored texts anew at each call, so comparing the whole array catches a duplicate
    // or a wrong order as well as a lost text.
    sent: async () => (await storedMessages(chatId)).map(({ content }) => content),
  };
}

test("Enter breaks the line, Ctrl+Enter sends, an emoji replaces the selection and a refused text comes back", async ({
  newPage,
}) => {
  const { friend, page, box, button, sent } = await openChat(newPage);
  // The leading space is typed but not stored: the text is trimmed before it is sent. The line
  // break is typed as Enter, which must not send.
  await box.pressSequentially(" one\ntwo");
  await expect(box).toHaveCSS("height", "48px");
  await box.press("Control+Enter");
  await expect.poll(sent).toEqual(["one\ntwo"]);
  await expect(box).toHaveValue("");

  // Eight breaks make nine lines. At the 24px a line that two lines in 48px give, that would be
  // 216px, but the box stops growing at 144px, which is six lines.
  await box.fill("line\n".repeat(8));
  await expect(box).toHaveCSS("height", "144px");

  await box.fill("hello");
  // Selects "ll" in "hello". The emoji takes its place and the caret ends up behind it, so the "!"
  // typed next gives "he🎉!o".
  await box.evaluate((area: HTMLTextAreaElement) => area.setSelectionRange(2, 4));
  await button("Emoji").click();
  await button("🎉").click();
  await expect(box).toBeFocused();
  await page.keyboard.type("!");
  await expect(box).toHaveValue("he🎉!o");
  // The picker stays open after a choice, so several emojis can follow each other; a click into
  // the box closes it.
  await expect(button("🎉")).toBeVisible();
  await box.click();
  await expect(button("🎉")).toBeHidden();

  // The handler reads this variable when a request comes in, so a new promise assigned later holds
  // the next send. Requests other than POST pass, which keeps the chat readable.
  let refusal = Promise.withResolvers<void>();
  await page.route("**/rest/v1/chat_messages*", async (route) => {
    if (route.request().method() !== "POST") return route.fallback();
    await refusal.promise;
    await route.fulfill({ status: 400, json: { code: "P0001", message: "false_money_card" } });
  });
  // The box empties before the server has answered, and focus returns to it even though the button
  // was pressed by keyboard.
  await button("Send").press("Enter");
  await expect(box).toHaveValue("");
  await expect(box).toBeFocused();
  // What was typed during the send stays, behind the text that was refused.
  await box.fill("newer");
  refusal.resolve();
  await expect(box).toHaveValue("he🎉!o\nnewer");

  // Also in the field of whoever has left meanwhile and come back.
  refusal = Promise.withResolvers<void>();
  await button("Send").click();
  // Leaving and returning happens inside the app without a reload, so the held request lives on
  // and its refusal has to reach the new field.
  await button("Back").click();
  await page.getByRole("link", { name: friend.displayName }).click();
  await box.fill("latest");
  refusal.resolve();
  await expect(box).toHaveValue("he🎉!o\nnewer\nlatest");
});

test("lines sent in a row by double taps on a slow connection leave at once, and a reload loses none of them", async ({
  newPage,
}) => {
  const { page, box, button, sent } = await openChat(newPage);
  const lines = ["One", "Two", "Three"];
  // No insert gets through.
  await page.route("**/rest/v1/chat_messages?select=*", (route) =>
    route.request().method() === "POST" ? undefined : route.fallback(),
  );
  for (const line of lines) {
    await box.fill(line);
    // The second tap meets a composer that has just been emptied. It must neither send again nor
    // open the attachments.
    await button("Send").dblclick();
  }
  await expect(page.getByRole("list", { name: "Attachments" })).toBeHidden();
  await expect(box).toBeFocused();
  await expect(page.getByText("Sending…")).toHaveCount(3);
  // One look is enough here: the route leaves each insert unanswered and does not pass it on, so
  // nothing can be stored late.
  expect(await sent()).toEqual([]);

  // The route comes off before the reload, because it is the reloaded page that sends the three
  // waiting texts, in the order they were typed.
  await page.unroute("**/rest/v1/chat_messages?select=*");
  await page.reload();
  await expect.poll(sent).toEqual(lines);
  await expect(page.getByRole("log").locator("time")).toHaveCount(3);
});

test("a send that hangs looks pending, fails after 15 seconds, and is stored once when sent again", async ({
  newPage,
}) => {
  const { page, box, button, sent } = await openChat(newPage);
  await box.waitFor();
  // Installed before the reload so that the page's timers run on this clock from the start.
  await page.clock.install();
  // The text is stored, but neither the reply nor the live row gets here.
  await page.routeWebSocket(/realtime/, () => {});
  // A WebSocket route affects only sockets opened after it is set, so the page has to connect
  // again.
  await page.reload();
  let hanging = true;
  // `route.fetch()` carries out the request but hands no response to the page, so the row is
  // stored while the page goes on waiting.
  await page.route("**/rest/v1/chat_messages?select=*", (route) =>
    hanging ? route.fetch() : route.continue(),
  );

  await box.fill("Anyone there?");
  await button("Send").click();
  // The row must exist before the clock jumps; otherwise the retry could be the first insert and
  // would prove nothing about duplicates.
  await expect.poll(sent).toEqual(["Anyone there?"]);
  await expect(page.getByText("Sending…")).toBeVisible();
  await page.clock.fastForward("00:15");
  await expect(page.getByText("Message not sent")).toBeVisible();

  hanging = false;
  await button("Try again").click();
  await expect(page.getByRole("log").locator("time")).toHaveCount(1);
  // The retry sends a text that is already stored, and still only one row may exist.
  expect(await sent()).toEqual(["Anyone there?"]);
});

test("each dictated phrase is sent once, beside the typed text, and nothing that is said once a call rings", async ({
  newPage,
}) => {
  const { user, friend, page, audio, box, button, sent } = await openChat(newPage);
  await box.fill("a draft");
  await button("Voice").click();
  // The second "On my way" directly repeats the first and is dropped, so three phrases give two
  // messages.
  for (const phrase of ["On my way", "On my way", "See you soon"]) await feedSpeech(user, phrase);
  await expect.poll(sent).toEqual(["On my way", "See you soon"]);
  await expect(box).toHaveValue("a draft");

  await button("Voice").click();
  // Waits until the microphone is closed, so that the next press begins a new dictation.
  await expect.poll(audio.openMicrophones).toBe(0);
  await button("Voice").click();
  // The same words as the last phrase, but in a new dictation, so they count as said again and are
  // sent.
  await feedSpeech(user, "See you soon");
  await expect.poll(sent).toEqual(["On my way", "See you soon", "See you soon"]);

  await ring(friend, user);
  await button("Accept").waitFor();
  // While the call rings, the composer is hidden from the accessibility tree, so the button is
  // found only with `includeHidden`.
  const behindRing = page.getByRole("button", { name: "Voice", includeHidden: true });
  await expect(behindRing).toHaveAttribute("aria-pressed", "false");
  await button("Accept").click();
  await button("End call").click();
  // The draft comes directly after the dictated texts in the stored list, so nothing was sent
  // during the ring or the call.
  await box.press("Control+Enter");
  await expect.poll(sent).toEqual(["On my way", "See you soon", "See you soon", "a draft"]);
});

test("dictation that is pressed off while it is still starting stays off, and starts at the next press", async ({
  newPage,
}) => {
  const { user, page, audio, button, sent } = await openChat(newPage);
  // Holds back the token request: the microphone is already open while the start cannot finish,
  // which is the moment the press has to hit.
  const started = await holdBack(page, "**/elevenlabs-scribe-token");
  await button("Voice").click();
  await expect.poll(audio.openMicrophones).toBe(1);
  // It takes a finger that taps twice for one press.
  await expect(async () => {
    await button("Voice").click();
    expect(await audio.openMicrophones()).toBe(0);
  }).toPass();
  // The token arrives after dictation was pressed off and must not switch it on again.
  await started();
  await expect(button("Voice")).toHaveAttribute("aria-pressed", "false");

  await button("Voice").click();
  await expect(button("Voice")).toHaveAttribute("aria-pressed", "true");
  await feedSpeech(user, "On my way");
  await expect.poll(sent).toEqual(["On my way"]);
  await expect(page.getByText("Could not start microphone")).toBeHidden();
});

test("a request does not wait for a model that hangs, and after a reload the talk is answered in order", async ({
  open,
}) => {
  const user = await createUser();
  const chatId = await createMyAIChat(user);
  const page = await open(`/chat/${chatId}`, { user });
  const asked = Promise.withResolvers<void>();
  let isReloaded = false;
  // Before the reload the handler only notes the request and never answers it, so the model seems
  // to hang. Afterwards requests pass.
  await page.route("**/ai-chat", (route) => (isReloaded ? route.fallback() : asked.resolve()));
  const questions = ["Why is the sky blue?", "Why is the sea salty?"];
  const texts = [questions[0], "What's my balance?", questions[1]];
  /** The card may come before the last text. */
  const replies = async () =>
    (await storedMessages(chatId))
      .map(({ content }) => content)
      .filter((content) => !texts.includes(content ?? ""));
  for (const text of texts) await send(page, text ?? "");
  // Goes on once a question has reached the model's function, so the card has to come while that
  // question hangs.
  await asked.promise;
  const card = expect.stringContaining("wallet.balance");
  await expect.poll(replies).toEqual([card]);
  // The last text is understood too, and waits for the answer to the first.

  isReloaded = true;
  await page.reload();
  const answers = questions.map((question) => expect.stringContaining(`“${question}”. This`));
  // The card is not repeated, and each question gets its own answer, in the order asked.
  await expect.poll(replies).toEqual([card, ...answers]);
});
