/*
 * Follows AI videos and short films from the wish to the finished, published or remade clip, in a
 * browser against a local backend. Tests either talk their way through the chat or start from a
 * task that `createTask` puts directly into the phase they need. What the page shows is then
 * compared with the task's `draft_data`, the clips ordered and the posts made. Two places can show
 * a video, the studio panel and the chat history, and the locators keep them apart. Random topics
 * let `clipsOrdered` count the orders of one test alone.
 */
import { randomUUID } from "node:crypto";
import { readFile } from "node:fs/promises";
import { expect, type Locator, type Page } from "@playwright/test";
import { sql } from "../../local-backend/testing/backend.ts";
import { addMessage, createMyAIChat, storedMessages } from "../../local-backend/testing/features/chats.ts";
import { storeClip } from "../../local-backend/testing/features/publishing.ts";
import { feedSpeech } from "../../local-backend/testing/features/speech.ts";
import { clipsOrdered, createTask, download, giveVoice } from "../../local-backend/testing/features/video.ts";
import { inspectVideo } from "../../local-backend/testing/media.ts";
import { createUser } from "../../local-backend/testing/users.ts";
import { answer, button, press } from "../fixtures/button.ts";
import { attach, history, message, send } from "../fixtures/chat.ts";
import { loseReply } from "../fixtures/loseReply.ts";
import { test } from "../fixtures/test.ts";

/**
 * Compared as a whole message and also counted, since a second copy would mean that a clip was
 * announced twice.
 */
const READY = "Done! Take a look — happy with this version?";
/** A clip of the stand-in's takes two polls, five seconds apart. */
const A_CLIP = { timeout: 30_000 };

const panel = (page: Page) => page.getByRole("region", { name: "Video studio" });
/** Waits for nothing, so that a poll goes on until the clip is there. */
const frameOf = (video: Locator) =>
  video.evaluateAll((players: HTMLVideoElement[]) =>
    players.map(({ videoWidth, videoHeight }) => `${videoWidth}x${videoHeight}`).join(),
  );
/**
 * Yields undefined while there is no such row, so a poll on it goes on instead of throwing.
 */
const draftOf = async (taskId: string) =>
  (await sql`select draft_data from chat_tasks where id = ${taskId}`)[0]?.draft_data;

test("with two tabs open a video is greeted, made and announced once, made again, and stays ready to publish", async ({
  open,
}) => {
  const user = await createUser();
  const chatId = await createMyAIChat(user);
  // The random topic identifies this test's orders. The secret goes into a system message and is
  // searched for later in the recorded requests to outside services.
  const [topic, secret] = [`kites ${randomUUID()}`, randomUUID()];
  await addMessage(chatId, user, secret, { content_type: "system" });
  const [page, other] = await Promise.all([
    open(`/chat/${chatId}`, { user }),
    open(`/chat/${chatId}`, { user }),
  ]);
  // The second tab must have loaded the chat before anything is sent, or the two would not compete
  // to greet and advance the task.
  await expect(message(other, secret)).toBeVisible();

  await send(page, "make a video, add piano music");
  // The `?` operator asks whether the JSON has that key. The query selects no columns because the
  // number of rows is enough.
  await expect
    .poll(() => sql`select from chat_tasks where chat_id = ${chatId} and draft_data ? 'greeted'`)
    .toHaveLength(1);
  await page.getByRole("radio", { name: "16:9" }).click();
  await expect(page.getByRole("radio", { name: "16:9" })).toBeChecked();
  await send(page, topic);
  await expect(page.getByText("🎬 Video task · Planning")).toBeVisible();
  // The answer to the call that orders the clip is lost, which must not make another.
  for (const tab of [page, other]) {
    // Each tab loses its first reply and gets later ones as usual, so whichever tab orders the
    // clip has to recover from not knowing the outcome.
    await tab.route("**/video-task-advance", loseReply, { times: 1 });
  }
  await send(page, "start");
  // Nothing was pressed in this tab; it has to learn from the shared task that work has begun.
  await expect(button(panel(other), "Pause")).toBeVisible();

  const clip = panel(page).locator("video");
  // The size proves that the 16:9 choice reached the clip. `frameOf` gives an empty text while
  // there is no video, and two videos would give two sizes joined by a comma, so neither passes.
  await expect.poll(() => frameOf(clip), A_CLIP).toBe("640x360");
  await press(panel(page), "Play");
  await expect(panel(page).getByText(/^0:0[1-8] \/ 0:08$/)).toBeVisible();
  // The music was asked for in the first sentence and must have become the selected track.
  await expect(panel(page).getByRole("combobox")).toHaveValue("warm-piano");
  await expect(panel(other).locator("video")).toBeVisible();
  const said = (await storedMessages(chatId)).filter(({ content_type }) => content_type === "ai");
  // The exact length of the list matters here: a greeting or announcement repeated by the other
  // tab would add a fifth entry.
  expect(said.map(({ content }) => content)).toEqual([
    expect.any(String),
    expect.stringContaining(topic),
    expect.any(String),
    READY,
  ]);
  expect(await clipsOrdered(topic)).toHaveLength(1);
  // What a system message says must not be passed on in a recorded request.
  expect(await sql`select from stand_ins.records where strpos(request::text, ${secret}) > 0`).toHaveLength(0);

  const first = await clip.getAttribute("src");
  await send(page, "redo");
  await expect(message(page, READY)).toHaveCount(2, A_CLIP);
  // A second announcement could come with the old clip still in the player, so the address has to
  // change too.
  await expect(clip).not.toHaveAttribute("src", first ?? "");
  await send(page, "publish");
  await expect(page.getByText("🎬 Video task · Publishing")).toBeVisible();
  // Asking to publish leaves the choice with the user: the button is still there and no further
  // clip has been ordered.
  await expect(button(panel(page), "Publish")).toBeVisible();
  expect(await clipsOrdered(topic)).toHaveLength(2);
});

test("a video starts from the photo that was sent to My AI before, or from the one that is sent after it", async ({
  open,
}) => {
  const user = await createUser();
  const chatId = await createMyAIChat(user);
  const page = await open(`/chat/${chatId}`, { user });
  const sendPhoto = async (name: string) => {
    // The wait begins before the menu is used and is awaited later; started afterwards, it could
    // miss the chooser's event.
    const chooser = page.waitForEvent("filechooser");
    await attach(page, "Photos");
    const buffer = await readFile("public/apple-touch-icon.png");
    await (await chooser).setFiles({ name, mimeType: "image/png", buffer });
  };
  await sendPhoto("wrong.png");
  const sent = () =>
    sql`select media_url as url from chat_messages where sender_id = ${user.id} and media_url <> ''`;
  // The photo has to be stored before the wish is sent, because the wish refers to a message that
  // already exists.
  await expect.poll(sent).toHaveLength(1);

  await send(page, "Make a video from this photo");
  const [photo] = await sent();
  const materials = async () =>
    (await sql`select draft_data -> 'user_materials' as files from chat_tasks where chat_id = ${chatId}`)[0]
      ?.files;
  await expect.poll(materials).toMatchObject([{ type: "image", url: photo?.url }]);

  await sendPhoto("right.png");
  // The newer photo goes in front and the earlier one stays behind it. Both files have the same
  // content, so the name is what tells them apart.
  await expect
    .poll(materials)
    .toMatchObject([{ url: expect.stringMatching(/right\.png$/) }, { url: photo?.url }]);
});

test("no answer, button or reload loses a finished clip, which can still be published once its task is closed", async ({
  open,
}) => {
  const user = await createUser();
  // With the phase set to "generating", opening the chat is enough to get the clip made. The brief
  // is there to be checked against the published post.
  const draft = { topic: "waves", creative_brief: "make it slower", status_phase: "generating" };
  const { chatId } = await createTask(user, "video", draft);
  const page = await open(`/chat/${chatId}`, { user });
  await expect(message(page, READY)).toBeVisible(A_CLIP);
  // Taken from the history and not from the panel, because the panel disappears when the task is
  // closed.
  const clip = history(page).locator("video");
  const address = await clip.getAttribute("src");
  // Neither dislike nor praise may start a new clip or remove the present one, so both get an
  // answer and the address is compared at the end.
  for (const [text, line] of [
    ["I don't like it", /What should I change/],
    ["so cute", /^Glad you like it/],
  ] as const) {
    await send(page, text);
    await expect(message(page, line)).toBeVisible();
  }
  await press(page, "Exit task");
  await answer(page, "Close");
  await page.reload();
  await expect(clip).toHaveAttribute("src", address ?? "");
  await expect(panel(page)).toBeHidden();

  await press(page, "Publish");
  await press(page, /^Blog/);
  await answer(page, "Confirm");
  await expect(page.getByText("Published to Blog")).toBeVisible();
  // The topic becomes the title, while the instruction "make it slower" must not appear as a
  // description for readers.
  expect(await sql`select title, description from posts where user_id = ${user.id}`).toEqual([
    { title: "waves", description: null },
  ]);
});

test("a paused video keeps its percentage over a reload and a switch, and then goes on", async ({ open }) => {
  const user = await createUser();
  const draft = { topic: "[stall]", status_phase: "generating", gen_progress_at: 45 };
  const { chatId, taskId } = await createTask(user, "video", draft);
  // This task's expiry has already passed when the page opens, yet the history must still lead
  // back to it.
  await sql`
    insert into chat_tasks (user_id, chat_id, task_type, expires_at) values (${user.id}, ${chatId}, 'blog', now())`;
  const page = await open(`/chat/${chatId}`, { user });
  // Pausing makes sense once the run has begun, which the stored start time shows.
  await expect.poll(() => draftOf(taskId)).toHaveProperty("generating_since");
  await press(panel(page), "Pause");
  await answer(page, "Pause");
  // Starting from 45, the percentage may have grown a little, so anything from 40 to 79 is
  // accepted. The exact text is kept, and the same number must return after the reload and after
  // the switch.
  const paused = await page.getByText(/^⏸ Paused · [4-7]\d%$/).innerText();
  // A pause has to cancel the running prediction too, not just stop the display.
  await expect
    .poll(() => sql`select status from private.video_predictions where user_id = ${user.id}`)
    .toEqual([{ status: "canceled" }]);

  // `||` merges the objects, replacing the topic and keeping the other keys, so the paused state
  // survives while the continued run gets a topic that can finish.
  await sql`update chat_tasks set draft_data = draft_data || '{"topic": "waves"}' where id = ${taskId}`;
  await page.reload();
  await expect(page.getByText(paused)).toBeVisible();
  await send(page, "go live");
  await press(page, "Switch task");
  await expect(page.getByText("Preparing livestream", { exact: true })).toBeVisible();
  // Begun long ago, and still there to go on with.
  await press(page, "Task history");
  await press(page, /^Blog task/);
  await expect(page.getByText("✏️ Write blog", { exact: true })).toBeVisible();
  await press(page, "Task history");
  await press(page, /^Video task/);
  await expect(page.getByText(paused)).toBeVisible();

  await press(page, "Continue");
  await expect(message(page, READY)).toBeVisible(A_CLIP);
});

for (const [topic, line] of [
  ["[fail]", "⚠️ Generation failed: The video service could not make this clip."],
  ["[no credit]", "⚠️ Video credit exhausted."],
] as const) {
  test(`a video that ends in ${topic} says so and returns to the ratio picker`, async ({ open }) => {
    const user = await createUser();
    const { chatId } = await createTask(user, "video", { topic, status_phase: "generating" });
    const page = await open(`/chat/${chatId}`, { user });
    await expect(message(page, line)).toBeVisible(A_CLIP);
    // The draft names no ratio, so 9:16 is the one in force when the picker comes back.
    await expect(page.getByRole("radio", { name: "9:16" })).toBeChecked();
    await expect(button(panel(page), "Try again")).toBeVisible();
    await page.getByRole("radio", { name: "16:9" }).click();
    await expect(panel(page).getByText("The clip will be 8 seconds long.")).toBeVisible();
  });
}

test("a voice-over needs a cloned voice, can be dictated, and goes into the file with the music", async ({
  open,
}) => {
  const user = await createUser();
  // A stored clip and the reviewing phase put the test straight at the voice-over, without
  // generating a video first.
  const draft = { topic: "Waves", status_phase: "reviewing", result_url: await storeClip(user) };
  const { chatId, taskId } = await createTask(user, "video", draft);
  const address = `/chat/${chatId}`;
  const page = await open(address, { user, permissions: ["microphone"] });
  await press(page, "Add cloned voiceover");
  await expect(page.getByText("Record a voice clone first.")).toBeVisible();
  // A refused voice-over must leave the draft exactly as it was, with no half-begun state.
  expect(await draftOf(taskId)).toEqual(draft);

  await page.getByLabel("Background music (preview)").selectOption("City pop");
  // The choice is saved in the background, and leaving the page before that could lose it.
  await expect.poll(() => draftOf(taskId)).toHaveProperty("music_url");
  // The voice is added before the page is loaded again, so that the new load finds it.
  await giveVoice(user);
  await page.goto(address);
  await expect(page.getByLabel("Background music (preview)")).toHaveValue("city-pop");
  await press(page, "Add cloned voiceover");
  const script = panel(page).getByRole("textbox");
  await expect(script).toHaveValue(/^Waves/);

  await feedSpeech(user, "The sea is calm");
  // Listens from before the recording starts, since its socket may open at once. The promise
  // resolves on the first frame that contains the spoken words, and "Stop" waits for it so that
  // the recording is not cut off early.
  const heard = new Promise((resolve) =>
    page.on("websocket", (socket) =>
      socket.on("framereceived", ({ payload }) => payload.includes("The sea is calm") && resolve(null)),
    ),
  );
  await press(page, "Re-record");
  await heard;
  await press(page, "Stop");
  await expect(script).toHaveValue("The sea is calm");
  // Whoever takes the words for a part of the video already learns that they are not.
  await press(panel(page), "Publish");
  await answer(page, "Cancel");
  // What was not heard is over once the words are spoken, and nobody is asked about it below.
  await press(page, "Speak");
  await press(page, "Stop");
  await expect(panel(page).getByText("No speech detected — try again")).toBeVisible();
  await press(page, "Re-generate voiceover");
  // Before its metadata is loaded an audio element reports NaN as its duration, which is not
  // greater than 0, so the poll goes on until there is a playable file.
  await expect
    .poll(() =>
      panel(page)
        .locator("audio")
        .evaluate((audio: HTMLAudioElement) => audio.duration),
    )
    .toBeGreaterThan(0);

  // Set up before "Save" so the reply cannot be missed. Asking for POST passes over a preflight
  // request to the same address.
  const mixing = page.waitForResponse(
    (reply) => reply.url().endsWith("/mux-av") && reply.request().method() === "POST",
  );
  await press(panel(page), "Save");
  const { voiceover_url, music_url } = await draftOf(taskId);
  // The draft is read again here because the addresses of the voice and the music were added after
  // `draft` was written.
  expect((await mixing).request().postDataJSON()).toEqual({
    video_url: draft.result_url,
    voiceover_url,
    music_url,
  });
  const { loudness } = await inspectVideo(await download((await (await mixing).json()).muxedUrl));
  // The voice has ended before the second second, which holds the music alone.
  expect(Math.min(...loudness.slice(0, 2))).toBeGreaterThan(-60);
});

test("a clip whose topic is longer than a title may be is still published", async ({ open }) => {
  const user = await createUser();
  // Fourteen characters repeated 60 times make a topic of 840.
  const topic = "waves at dusk ".repeat(60);
  const draft = { topic, status_phase: "reviewing", result_url: await storeClip(user) };
  const { chatId } = await createTask(user, "video", draft);
  const page = await open(`/chat/${chatId}`, { user });
  await press(panel(page), "Publish");
  await press(page, /^Blog/);
  await answer(page, "Confirm");
  await expect(page.getByText("Published to Blog")).toBeVisible();
});

test("a clip asked for in passing is made and reported once, however often its chat is opened", async ({
  open,
}) => {
  const user = await createUser();
  const chatId = await createMyAIChat(user);
  const prompt = `waves ${randomUUID().slice(0, 8)}`;
  const page = await open(`/chat/${chatId}`, { user });
  await send(page, `Generate a clip of ${prompt}`);
  await expect(page.getByText(/^Making your video, which takes/)).toBeVisible();
  // The order must exist before the first reload, otherwise the page could be left before anything
  // was asked for.
  await expect.poll(() => clipsOrdered(prompt)).toHaveLength(1);

  // Opening the chat again could order or announce the clip anew. One size, not two joined ones,
  // and one message show that it did neither.
  for (const _opening of [1, 2]) {
    await page.reload();
    await expect.poll(() => frameOf(history(page).locator("video")), A_CLIP).toBe("360x640");
    await expect(message(page, /^🎬 Your video is ready: /)).toHaveCount(1);
  }
  expect(await clipsOrdered(prompt)).toHaveLength(1);

  await press(page, "🚀 Publish");
  await press(page, /^Video/);
  await answer(page, "Confirm");
  await expect(page.getByText("Published to Video")).toBeVisible();
  await press(page, "🎬 One more");
  // The new clip is ordered with the same prompt, so the count for it rises from one to two.
  await expect.poll(() => clipsOrdered(prompt)).toHaveLength(2);
});

test("a one-sentence story becomes a film with two tabs open, and no shot is made twice", async ({
  open,
}) => {
  const user = await createUser();
  const chatId = await createMyAIChat(user);
  const story = `A lost puppy ${randomUUID()}`;
  const [page, other] = await Promise.all([
    open(`/chat/${chatId}`, { user }),
    open(`/chat/${chatId}`, { user }),
  ]);
  await send(page, "make a microfilm");
  await page.getByRole("textbox", { name: "Story" }).fill(story);
  await press(page, "30s");
  await press(page, "Generate");

  // The list appears in the tab where nothing was pressed, and 30 seconds are divided into three
  // shots.
  await expect(other.getByRole("list", { name: "Shots" }).getByRole("listitem")).toHaveCount(3);
  await expect(button(page, "List on Mall")).toBeVisible({ timeout: 60_000 });
  // Rounded because a joined film is rarely an exact number of seconds long. Until the metadata is
  // there the result is NaN and the poll repeats.
  await expect
    .poll(() =>
      history(page)
        .locator("video")
        .evaluate((film: HTMLVideoElement) => Math.round(film.duration)),
    )
    .toBe(30);
  // Three shots, three orders: with both tabs open on the same task, a shot ordered by each of
  // them would raise the count.
  expect(await clipsOrdered(story)).toHaveLength(3);

  await press(page, "Make another");
  // Another film begins with an empty story and does not take over the last one.
  await expect(page.getByRole("textbox", { name: "Story" })).toHaveValue("");
});
