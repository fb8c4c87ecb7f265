/*
 * Covers the assistant's threads on the messages page, spoken and written, together with voice
 * cloning and the links that open a thread. Rows are seeded and read back with SQL, speech is fed
 * in from the backend, and an audio probe counts the sounds played and the microphones open. The
 * probe is set up before the page is first opened, and so are the routes and the fake clock where
 * a test needs them from the start. Polling is used where the page, the database or the audio
 * settles some time after a click.
 */
import { expect } from "@playwright/test";
import { sql } from "../../local-backend/testing/backend.ts";
import { feedSpeech } from "../../local-backend/testing/features/speech.ts";
import { createUser, type TestUser } from "../../local-backend/testing/users.ts";
import { accessibilityFindings } from "../fixtures/accessibility.ts";
import { probeAudio } from "../fixtures/audio.ts";
import { answer, button } from "../fixtures/button.ts";
import { signIn } from "../fixtures/signIn.ts";
import { test } from "../fixtures/test.ts";

const LIST = "/home/messages";

/**
 * The object's keys become the column names of the insert, which is why id is renamed to user_id
 * on the way in. Gives back the id of the new row.
 */
async function createThread({ id: user_id }: TestUser, type: string, title: string, unread_count = 0) {
  const [thread] =
    await sql`insert into conversations ${sql({ user_id, type, title, unread_count })} returning id`;
  return thread?.id;
}

test("a voice chat answers in text and speech, and its thread is read, kept offline and deleted", async ({
  newPage,
}) => {
  const user = await createUser();
  await createThread(user, "voice_chat", "Evening talk", 12);
  const page = await newPage({ user });
  const audio = await probeAudio(page);
  await page.goto(LIST);
  // Twelve unread messages are more than the badge spells out, so it stops at "9+".
  await expect(page.getByRole("navigation").getByText("9+")).toBeVisible();

  const row = page.getByRole("listitem").filter({ hasText: "Evening talk" });
  await row.getByRole("button").first().click();
  const call = page.getByRole("dialog", { name: "My AI · Voice Chat" });
  await feedSpeech(user, "What shall I cook?");
  await expect(call.getByRole("log")).toContainText("I heard: “What shall I cook?”");
  await expect.poll(audio.soundsPlayed).toBe(1);
  // Wait until the call listens again before feeding more speech, or the next words could arrive
  // while the answer is still being spoken.
  await expect(call.getByRole("status")).toContainText("Listening...");
  // The same words on purpose: a repeated question deserves a second answer and must not be
  // dropped as a duplicate.
  await feedSpeech(user, "What shall I cook?");
  await expect.poll(audio.soundsPlayed).toBe(2);
  await expect(call.getByRole("status")).toContainText("Listening...");
  await button(page, "Mute").click();
  await expect(call.getByRole("status")).toContainText("Muted");
  await button(page, "End").click();
  await expect.poll(audio.openMicrophones).toBe(0);
  const storedThreads = () => sql`select unread_count from conversations where user_id = ${user.id}`;
  await expect.poll(storedThreads).toEqual([{ unread_count: 0 }]);

  // Fails the reads that carry a select, while the delete below still gets through. With the list
  // unreadable, the row seen after the reload has to come from a copy kept on the device.
  await page.route("**/rest/v1/conversations?select=*&*", (route) =>
    route.fulfill({ status: 500, json: {} }),
  );
  // Starts listening before the reload, since the failed answer may arrive before the reload is
  // over.
  const failedRead = page.waitForResponse((response) => response.status() === 500);
  await page.reload();
  await failedRead;
  await row.getByRole("button", { name: /delete/i }).click();
  await answer(page, "Delete");
  await expect(row).toBeHidden();
  await expect.poll(storedThreads).toHaveLength(0);
});

test("a first message waits for a slow history, whose beginning is reached by reading on", async ({
  newPage,
}) => {
  const user = await createUser();
  const threadId = await createThread(user, "contestant_ai", "Mia");
  await sql`
    insert into conversation_messages (conversation_id, user_id, role, content, created_at)
    select ${threadId}, ${user.id}, 'user', 'Line ' || n, now() - interval '1 hour' + n * interval '1 second'
    from generate_series(1, 250) n`;
  const page = await newPage({ user });
  // Holds the history back by 1.2 seconds for each read. The pattern asks for an order parameter,
  // so requests without one are not slowed.
  await page.route("**/rest/v1/conversation_messages?*order=*", async (route) => {
    await new Promise((resolve) => setTimeout(resolve, 1200));
    await route.continue();
  });
  await page.goto(`${LIST}?open=contestant_ai&title=Mia&initialMsg=Good+luck`);
  const log = page.getByRole("log");
  await expect(log).toContainText("Line 250");
  await button(page, "Send").click();
  // A first load brings the newest 200 messages: of 250 lines, 51 to 250. The question and its
  // answer must follow them, even though the link supplied the question before the history had
  // arrived.
  await expect(log).toContainText(/Line 51.*Line 250.*Good luck.*I heard: “Good luck”/);
  await expect(log.getByText("Line 50", { exact: true })).toBeHidden();
  await expect
    .poll(async () => (await sql`select from conversation_messages where user_id = ${user.id}`).length)
    .toBe(252);

  await page.reload();
  await page.getByRole("listitem").filter({ hasText: "I heard" }).getByRole("button").first().click();
  await expect(log).toContainText(/Line 53.*Good luck.*I heard: “Good luck”/);
  await expect(log).not.toContainText("introduce yourself");
  const line = (n: number) => log.getByText(`Line ${n}`, { exact: true });
  await expect(line(52)).toBeHidden();
  await line(53).scrollIntoViewIfNeeded();
  await expect(line(1)).toBeAttached();
  // Older lines were put in above, yet the one being read must stay in view and not be pushed
  // away.
  await expect(line(53)).toBeInViewport();
  await line(1).scrollIntoViewIfNeeded();
  await expect(page.getByRole("status", { name: "Loading older messages" })).toBeHidden();
});

test("a short sample is refused, a longer one is cloned, and My Voice then reads a greeting", async ({
  newPage,
}) => {
  const user = await createUser();
  const page = await newPage({ user });
  const audio = await probeAudio(page);
  // Installed before the page loads, so that its timers run on this clock from the start.
  await page.clock.install();
  await page.goto("/home");
  const invitation = page.getByRole("button", { name: "Teach My AI your voice" });
  await invitation.click();

  await expect(button(page, "Start recording")).toBeVisible();
  // Time stands still from here until it is moved by hand. The moment chosen lies ahead of the
  // page's own time, as the clock can't be paused in the past.
  await page.clock.pauseAt(await page.evaluate(() => Date.now() + 2000));
  await button(page, "Start recording").click();
  await expect(button(page, "Stop recording")).toBeVisible();
  // Nine seconds, just under the ten that a sample needs.
  await page.clock.runFor(9000);
  await button(page, "Stop recording").click();
  await expect(page.getByText("Recording complete")).toBeVisible();
  await page.clock.resume();
  await page.setViewportSize({ width: 360, height: 640 });
  await button(page, "Confirm & Upload").click();
  await expect(page.getByText("Recording must be at least 10 seconds")).toBeVisible();
  // Not only once the toast has gone.
  await expect(button(page, "Confirm & Upload")).toBeInViewport({ ratio: 1, timeout: 2000 });

  await button(page, "Re-record").click();
  await button(page, "Start recording").click();
  // A real second, so that the sample holds sound.
  await expect(page.getByRole("timer")).not.toHaveText("0:00");
  // Goes well past the limit without pressing stop: the recording must end by itself at 30 seconds
  // and let go of the microphone.
  await page.clock.runFor(35_000);
  await expect(page.getByRole("timer")).toHaveText("0:30");
  await expect.poll(audio.openMicrophones).toBe(0);
  // The invitation may be absent simply because the voice status is not known yet, so its absence
  // counts only after this read.
  const statusRead = page.waitForResponse(/select=voice_cloned_at/);
  await button(page, "Confirm & Upload").click();
  await statusRead;
  await expect(page.getByRole("heading", { name: "My AI", exact: true })).toBeVisible();
  await expect(invitation).toBeHidden();

  await page.goto(`${LIST}?open=contestant_ai&title=Mia`);
  await expect(page.getByRole("log")).toContainText("introduce yourself");
  await button(page, "Mute").click();
  // Counted after muting, so that the one further sound is the greeting asked for with My Voice.
  const before = await audio.soundsPlayed();
  const preview = page.waitForResponse(/voice-clone-preview/);
  await button(page, "My Voice").click();
  expect((await preview).ok()).toBe(true);
  await expect.poll(audio.soundsPlayed).toBe(before + 1);
});

test("a link's text waits until its user sends it, and what it asks for is then carried out", async ({
  open,
}) => {
  const user = await createUser();
  const page = await open(`${LIST}?open=my_ai&title=My+AI&initialMsg=What+is+my+balance`, { user });
  await expect(page.getByText("What is my balance")).toBeVisible();
  expect(await sql`select from conversation_messages where user_id = ${user.id}`).toEqual([]);
  expect(await accessibilityFindings(page)).toEqual([]);
  await button(page, "Send").click();
  await expect(page.getByRole("log")).toContainText("Quon");
  // One row, the question: the balance shown in the log is not saved as a message of its own.
  await expect
    .poll(() => sql`select role from conversation_messages where user_id = ${user.id}`)
    .toEqual([{ role: "user" }]);
});

test("a link to the voice chat opens no microphone before its reader begins", async ({ newPage }) => {
  const user = await createUser();
  const page = await newPage({ user });
  const audio = await probeAudio(page);
  await page.goto(`${LIST}?open=voice_chat`);
  await expect(page.getByText("The microphone is off")).toBeVisible();
  // Checked once the notice is visible, when the page has had its chance to open a microphone.
  expect(await audio.openMicrophones()).toBe(0);
  await button(page, "Start speaking").click();
  await expect(page.getByRole("dialog").getByRole("status")).toContainText("Listening...");
  await expect.poll(audio.openMicrophones).toBe(1);
});

test("once their user has signed out in another window, a thread is gone, and a voice chat hears nothing even if they return", async ({
  newPage,
}) => {
  const user = await createUser();
  const page = await newPage({ user });
  const { openMicrophones } = await probeAudio(page);
  await page.goto("/home/dial");
  for (const key of "211*") await button(page, key).click();
  await button(page, "Call").click();
  await expect(page.getByRole("dialog")).toContainText("Listening...");

  // Pages of one context share cookies and storage, so signing out in one window reaches the
  // others.
  const [reading, leaving] = [await page.context().newPage(), await page.context().newPage()];
  await reading.goto(`${LIST}?open=contestant_ai&title=Mia`);
  await expect(reading.getByText(/introduce yourself/)).toBeVisible();
  await leaving.goto("/home/settings");
  await button(leaving, /^Log Out/).click();
  await answer(leaving, "Logout");
  await expect(reading.getByText(/introduce yourself/)).toBeHidden();
  await expect.poll(openMicrophones).toBe(0);

  await leaving.goto("/login");
  await signIn(leaving, user.email, user.password);
  await expect(page.getByText("No call history")).toBeVisible();
  await expect(page.getByText("Smart Call")).toBeHidden();
  // Signing in again redraws the first window as well, and the call that was cut off must not pick
  // up its microphone there.
  expect(await openMicrophones()).toBe(0);
});
