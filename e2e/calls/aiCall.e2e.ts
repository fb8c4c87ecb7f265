/*
 * Holds spoken calls with the assistant in a real browser, from the greeting to hanging up, and
 * follows them through minimising, sleep, a refused microphone, a failed answer and signing out.
 * Speech is fed in for a user through the backend. What came of it is seen from three sides: the
 * call's dialog, an audio probe that counts sounds and open microphones, and the turns stored in
 * the user's chat. Since these settle at different times, most checks poll.
 */
import { expect, type Page } from "@playwright/test";
import { sql } from "../../local-backend/testing/backend.ts";
import { createMyAIChat } from "../../local-backend/testing/features/chats.ts";
import { feedSpeech, spokenWith } from "../../local-backend/testing/features/speech.ts";
import { createUser, type TestUser } from "../../local-backend/testing/users.ts";
import { probeAudio } from "../fixtures/audio.ts";
import { button } from "../fixtures/button.ts";
import { sleepForAnHour } from "../fixtures/sleep.ts";
import { test } from "../fixtures/test.ts";

const callScreen = (page: Page) => page.getByRole("dialog", { name: "My AI" });

/**
 * Gives the stored turns in order of time, each as its type and its words, such as "text: And
 * tomorrow?". The user's speech is stored as text and the assistant's as ai, so a test can compare
 * a whole call with one list.
 */
async function turnsOf(user: TestUser) {
  const rows = await sql`
    select m.content_type, m.content from chat_messages m join chat_conversations c on c.id = m.conversation_id
    where c.created_by = ${user.id} and c.kind = 'my_ai' order by m.created_at`;
  return rows.map((row) => `${row.content_type}: ${row.content}`);
}

test("silence brings a greeting, a question a spoken answer, and the call goes on while minimised", async ({
  newPage,
}) => {
  const user = await createUser();
  const page = await newPage({ user, screen: "desktop" });
  const audio = await probeAudio(page);
  await page.goto("/home/wallet");
  await button(page, "AI Call").click();
  // Nobody has spoken yet, so this first sound is the greeting.
  await expect.poll(audio.soundsPlayed).toBe(1);

  // The user's own number sets this question apart from those of other tests, so the lookup of
  // spoken answers below finds this call's alone.
  const question = `What is the weather at ${user.zumiNumber}?`;
  await feedSpeech(user, question);
  await expect.poll(audio.soundsPlayed).toBe(2);
  expect(await spokenWith(question)).toHaveLength(1);

  await button(page, "Minimize").click();
  // Moves to another page in the middle of the call, which must still hear the next question.
  await button(page, "Settings").first().click();
  await feedSpeech(user, "And tomorrow?");
  await expect.poll(audio.soundsPlayed).toBe(3);

  // A drag past the corner leaves the capsule inside the window, and does not open the call.
  const capsule = button(page, "Return to AI call");
  await expect(capsule).toContainText(/\d\d:\d\d/);
  await capsule.hover();
  await page.mouse.down();
  // Moving in steps sends several pointer events, as a real drag does. The aim is the very corner,
  // and the capsule must stop 4 pixels short of both edges.
  await page.mouse.move(0, 0, { steps: 4 });
  await page.mouse.up();
  expect(await capsule.boundingBox()).toMatchObject({ x: 4, y: 4 });
  // During a call this button brings back the one that is running. Minimised again, the capsule
  // must be where it was dropped.
  await button(page, "AI Call").click();
  await button(page, "Minimize").click();
  expect(await capsule.boundingBox()).toMatchObject({ x: 4, y: 4 });
  await capsule.click();

  await button(page, "Hang up").click();
  await expect(callScreen(page)).toBeHidden();
  await expect.poll(audio.openMicrophones).toBe(0);
  // The greeting, then two questions with an answer after each.
  await expect
    .poll(() => turnsOf(user))
    .toEqual([
      expect.stringMatching(/^ai: /),
      `text: ${question}`,
      expect.stringMatching(/^ai: .*What is the weather/),
      "text: And tomorrow?",
      expect.stringMatching(/^ai: .*And tomorrow/),
    ]);
});

test("a call that the laptop was closed on is over when it wakes", async ({ newPage }) => {
  const page = await newPage({ user: await createUser(), screen: "desktop" });
  const audio = await probeAudio(page);
  await page.goto("/home/wallet");
  await button(page, "AI Call").click();
  await expect.poll(audio.soundsPlayed).toBe(1);
  await button(page, "Minimize").click();

  await sleepForAnHour(page);
  // The capsule stands for a running call, so its absence means the call has ended and not just
  // been hidden.
  await expect(button(page, "Return to AI call")).toBeHidden();
  expect(await audio.openMicrophones()).toBe(0);
});

test("nothing is heard while the microphone is refused or muted", async ({ newPage }) => {
  const user = await createUser();
  const page = await newPage({ user, screen: "desktop" });
  const audio = await probeAudio(page);
  await page.goto("/home/wallet");
  // Swaps the browser's microphone request for one that is refused, and keeps in the page a
  // function that puts the real one back.
  const allowMicrophone = await page.evaluateHandle(() => {
    const capture = navigator.mediaDevices.getUserMedia;
    navigator.mediaDevices.getUserMedia = () => Promise.reject(new DOMException("", "NotAllowedError"));
    return () => Object.assign(navigator.mediaDevices, { getUserMedia: capture });
  });
  await button(page, "AI Call").click();
  await expect(callScreen(page)).toContainText("Mic permission denied");

  // The void keeps the restored object from being sent back to the test, which has no use for it.
  await allowMicrophone.evaluate((allow) => void allow());
  await button(page, "Retry").click();
  // The label tells the present state, not what a click does: pressing "Mic on" mutes.
  await button(page, "Mic on").click();
  await expect(button(page, "Mic off")).toBeVisible();
  await expect(callScreen(page)).not.toContainText("AI can't hear you");
  await feedSpeech(user, "Is this on?");
  // The greeting needs seconds of silence, and the clock is back once it has been spoken.
  await expect.poll(() => turnsOf(user)).toEqual([expect.stringMatching(/^ai: /)]);
  await expect.poll(audio.soundsPlayed).toBe(1);
  await expect(callScreen(page)).toContainText(/\d\d:\d\d/);
  // Asked again after the greeting has been spoken, when the call would be listening: the muted
  // question must still not have become a turn.
  await expect.poll(() => turnsOf(user)).toHaveLength(1);

  // Unmuting lets the speech that was fed in earlier be heard, so it was held back and not lost.
  await button(page, "Mic off").click();
  await expect.poll(() => turnsOf(user)).toContain("text: Is this on?");

  // Signing out ends a minimised call.
  await button(page, "Minimize").click();
  await page
    .getByRole("button", { name: /^Sign out/i })
    .first()
    .click();
  await expect(button(page, "Return to AI call")).toBeHidden();
  await expect.poll(audio.openMicrophones).toBe(0);
});

test("the call opens over the chat's own page too, and a failed question can be asked again", async ({
  open,
}) => {
  const user = await createUser();
  const chatId = await createMyAIChat(user);
  const page = await open(`/chat/${chatId}`, { user });
  // Breaks the first request alone, so that the same question can succeed the second time.
  await page.route("**/my-avatar-chat", (route) => route.abort(), { times: 1 });
  await button(page, "AI Call").click();
  // The chat's page and the call must not each put up a dialog.
  await expect(callScreen(page)).toHaveCount(1);

  await feedSpeech(user, "Where is my parcel?");
  await expect.poll(() => turnsOf(user)).toContainEqual(expect.stringContaining("Say that again"));
  await feedSpeech(user, "Where is my parcel?");
  await expect.poll(() => turnsOf(user)).toContainEqual(expect.stringMatching(/^ai: .*my parcel/));

  await button(page, "Hang up").click();
  // Both attempts stay in the chat. The exact match leaves out the answer, which quotes the
  // question among other words.
  await expect(page.getByText("Where is my parcel?", { exact: true })).toHaveCount(2);
  await expect(page).toHaveURL(`/chat/${chatId}`);
});

test("a visitor who wants to call is asked to sign in, not for their microphone", async ({ newPage }) => {
  // No user is given, so the page belongs to a visitor.
  const page = await newPage();
  const { openMicrophones } = await probeAudio(page);
  const isAsked = () => expect(page.getByText("Please sign in first")).toBeVisible();
  await page.goto("/home");
  await button(page, /^AI Call/)
    .first()
    .click();
  await isAsked();
  await page.goto("/home/dial");
  await button(page, "1").click();
  await button(page, "Call").click();
  await isAsked();
  // Both ways into a call have been tried by now, and neither may have left a microphone open.
  expect(await openMicrophones()).toBe(0);
});
