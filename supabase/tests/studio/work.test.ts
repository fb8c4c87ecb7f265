/*
 * Follows video, microfilm and slide tasks from their row in chat_tasks to the lines their owner
 * reads in the chat. Tests push a task on either through video-task-advance, as an open screen
 * does, or through leaveAlone where nobody watches, and then read its phase, its chat lines and
 * the clips ordered. The phase lives inside draft_data, so moving a task to another phase rewrites
 * the draft. Work advances over several calls, which is why many tests loop: with too few rounds
 * the expected end is not reached.
 */
import { randomUUID } from "node:crypto";
import { expect, test } from "vitest";
import { backend, sql } from "../../../local-backend/testing/backend.ts";
import {
  addMessage,
  createDirectChat,
  createMyAIChat,
  storedMessages,
} from "../../../local-backend/testing/features/chats.ts";
import {
  clipsOrdered,
  createTask,
  leaveAlone,
  startProject,
} from "../../../local-backend/testing/features/video.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { createUser, type TestUser } from "../../../local-backend/testing/users.ts";

/**
 * Compared with whole chat lines, so it has to match the stored text to the letter.
 */
const READY = "Done! Take a look — happy with this version?";

/**
 * Creates a task that is already generating and returns functions bound to it. They share the
 * user, the task id and the starting draft, so later changes to the row do not reach the draft
 * they hold.
 */
async function startVideo(user: TestUser, draft: object) {
  const { taskId, chatId } = await createTask(user, "video", { ...draft, status_phase: "generating" });
  const tasks = () => user.client.from("chat_tasks");
  return {
    taskId,
    chatId,
    // Goes out as the owner unless another user is passed, which sends that user's client with
    // this same task id.
    hurry: ({ client } = user) => callFunction(client, "video-task-advance", { task_id: taskId }),
    task: async () => (await tasks().select().eq("id", taskId).single().throwOnError()).data,
    // Writes the starting draft with the new phase, so whatever the work has added to the draft
    // since is dropped. The extra columns are spread last and can therefore replace draft_data
    // altogether.
    moveTo: (status_phase: string, columns = {}) =>
      tasks()
        .update({ draft_data: { ...draft, status_phase }, ...columns })
        .eq("id", taskId)
        .throwOnError(),
    // Selects by user and not by task, so it suits a user with a single video task. The oldest
    // prediction comes first.
    predictions: () => sql`
      select status from private.video_predictions where user_id = ${user.id} order by created_at`,
  };
}

const linesOf = async (chatId: string) => (await storedMessages(chatId)).map(({ content }) => content);

test("a video, a film and a deck that nobody watches are made all the same, and are news in the messages list", async () => {
  const users = await Promise.all([createUser(), createUser(), createUser()]);
  const [videoOwner, filmOwner, deckOwner] = users;
  const film = {
    input_type: "one_sentence",
    input_text: "A puppy",
    target_duration: 10,
    aspect_ratio: "9:16",
  };
  const deck = { topic: "Tea", target_slide_count: 4, template_key: "creative" };
  const tasks = await Promise.all([
    startVideo(videoOwner, { topic: "waves", voiceover_needed: true }),
    startProject(filmOwner, "microfilm", film),
    startProject(deckOwner, "ppt", deck),
  ]);
  // Marks the chats as read before the tasks are driven on, so the lines written later have to
  // come out newer than last_read_at.
  for (const { client, id } of users)
    await client.from("chat_members").update({ last_read_at: new Date().toISOString() }).eq("user_id", id);

  for (let minute = 0; minute < 4; minute++) for (const { taskId } of tasks) await leaveAlone(taskId);

  // Sorting by task_type gives microfilm, ppt, video, which is not the order of the tasks array:
  // the film is done, the deck is assembling and the video is reviewing. The deck stays at
  // assembling because its file waits for the chat to be open.
  const phases = await sql`
    select draft_data ->> 'status_phase' as phase from chat_tasks where id in ${sql(tasks.map(({ taskId }) => taskId))}
    order by task_type`;
  expect(phases.map(({ phase }) => phase)).toEqual(["done", "assembling", "reviewing"]);
  expect(await Promise.all(tasks.map(({ chatId }) => linesOf(chatId)))).toEqual([
    ["🎬 waves", `${READY} To hear your voice in it, tap "Add cloned voiceover" in the panel above.`],
    ["🎬 A puppy", '🎬 Your microfilm "A puppy" is ready.'],
    ['📊 The slides on "Tea" are ready. Their file appears here as soon as this chat is open.'],
  ]);
  for (const { client } of users) {
    const [chat] = (await client.from("chat_list").select().throwOnError()).data;
    expect(chat?.wrote_last).toBe(false);
    expect(Date.parse(chat?.last_message_at ?? "")).toBeGreaterThan(Date.parse(chat?.last_read_at ?? ""));
  }
  // The select names no columns because only the presence of rows matters: no queued work may be
  // left for these tasks.
  expect(
    await sql`select from private.studio_work where task_id in ${sql(tasks.map(({ taskId }) => taskId))}`,
  ).toEqual([]);
});

test("however many screens hurry a video on, one clip is made of what its draft says, and only for its owner", async () => {
  const [user, other] = await Promise.all([createUser(), createUser()]);
  const topic = randomUUID();
  const own = `${backend.url}/storage/v1/object/public/chat-media/a.PNG`;
  // The image on another host comes first and even carries a type, yet the clip must start from
  // the second, which lies in this backend's own storage. Its capital PNG ending must not rule it
  // out.
  const materials = [{ type: "image", url: "https://example.com/a.png" }, { url: own }];
  const { chatId, hurry, task, moveTo } = await startVideo(user, {
    topic,
    aspect_ratio: "16:9",
    duration: 7,
    user_materials: materials,
  });
  expect((await hurry(other)).status).toBe(404);
  // Twelve calls in four rounds of three at once, so each step is raced for, and still one clip is
  // ordered and each line is written once.
  for (let poll = 0; poll < 4; poll++) await Promise.all([hurry(), hurry(), hurry()]);

  // The draft asks for 7 seconds and the clip is ordered with 5.
  const clip = { model: "kwaivgi/kling-v1.6-pro", ratio: "16:9", seconds: 5, startImage: own };
  expect(await clipsOrdered(topic)).toEqual([expect.objectContaining(clip)]);
  expect(await linesOf(chatId)).toEqual([`🎬 ${topic}`, READY]);
  const first = await task();
  expect(first).toMatchObject({
    current_step: 4,
    draft_data: { status_phase: "reviewing", voiceover_script: expect.stringContaining(topic) },
  });

  // The draft given here replaces the one moveTo builds, so the second run has no aspect ratio,
  // duration or materials. It does carry a voiceover_url, and the closing line then speaks of the
  // voice.
  await moveTo("generating", { draft_data: { topic, status_phase: "generating", voiceover_url: own } });
  for (let poll = 0; poll < 3; poll++) await hurry();
  expect(await clipsOrdered(topic)).toHaveLength(2);
  expect((await linesOf(chatId)).at(-1)).toContain("Your voice still says the same words");
  const second = await task();
  // Messages without media drop out, leaving the clips in the order they were posted. The first
  // message must keep its own clip after the second is made.
  expect((await storedMessages(chatId)).flatMap(({ media_url }) => media_url ?? [])).toEqual([
    first.result_url,
    second.result_url,
  ]);
});

test("a video that is paused or left is cancelled at the service, and goes on from there when it is wanted again", async () => {
  const user = await createUser();
  // A stalled clip never finishes by itself here, so there is still something to cancel.
  const { taskId, chatId, hurry, moveTo, predictions } = await startVideo(user, { topic: "[stall]" });
  await hurry();
  await moveTo("paused");
  await hurry();
  expect(await predictions()).toEqual([{ status: "canceled" }]);

  await moveTo("generating");
  await hurry();
  // Leaving changes the status column while the phase stays at generating, so the phase alone does
  // not tell that the work was given up. The second prediction, begun after the pause, must be
  // cancelled as well.
  await moveTo("generating", { status: "cancelled" });
  await leaveAlone(taskId);
  expect(await predictions()).toEqual([{ status: "canceled" }, { status: "canceled" }]);
  expect(await linesOf(chatId)).toEqual([]);
});

test("a clip that is finished by the time it is paused or left is its owner's, and none is made again", async () => {
  // Two rounds bring the clip to its finish before the state changes, and a single further call
  // has to settle what becomes of it.
  const finish = async (phase: string, columns = {}) => {
    const video = await startVideo(await createUser(), { topic: "waves" });
    for (let poll = 0; poll < 2; poll++) await video.hurry();
    await video.moveTo(phase, columns);
    await video.hurry();
    return { lines: await linesOf(video.chatId), task: await video.task() };
  };
  const paused = await finish("paused");
  expect(paused.lines).toEqual(["🎬 waves", READY]);
  expect(paused.task.draft_data).toMatchObject({ status_phase: "reviewing" });
  // A task that was left still delivers its clip, but without the question whether the owner is
  // happy, and its status stays cancelled. The paused one goes on to reviewing.
  const left = await finish("generating", { status: "cancelled" });
  expect(left.lines).toEqual(["🎬 waves"]);
  expect(left.task.status).toBe("cancelled");
});

test.each([
  ["[fail]", "en", "⚠️ Generation failed: The video service could not make this clip."],
  [
    "[all spoilt]",
    "en",
    "⚠️ Generation failed: What the generation service sent cannot be opened. Please try again.",
  ],
  ["[no credit]", "zh", "⚠️ 视频生成额度不足，请稍后再试。"],
])(
  "a video that ends in %s says so in its reader's language (%s), and can be started again",
  async (topic, language, line) => {
    const user = await createUser();
    await sql`update user_profiles set language = ${language} where user_id = ${user.id}`;
    const { chatId, hurry, task } = await startVideo(user, { topic });
    for (let poll = 0; poll < 5; poll++) await hurry();
    // The list holds exactly one line after five rounds, so no round may repeat the message.
    expect(await linesOf(chatId)).toEqual([line]);
    expect(await task()).toMatchObject({ current_step: 2, draft_data: { status_phase: "failed" } });
  },
);

test("the model is given the words of the wish, until the work has another topic", async () => {
  const topic = randomUUID();
  const words = `Make a video of ${topic}, for grandma`;
  // In the first pass the topic equals the one stored with the wish, so its words are used. The
  // second appends " at night", the topics differ, and the words must be gone. Both topics contain
  // the UUID, so one search finds both requests.
  for (const renamed of ["", " at night"]) {
    const { hurry } = await startVideo(await createUser(), {
      topic: topic + renamed,
      wish: { topic, words },
    });
    await hurry();
  }
  const asked = await sql`
    select strpos(request::text, ${words}) > 0 as by_wish from stand_ins.records
    where port = 'languageModel' and strpos(request::text, ${topic}) > 0 order by id`;
  expect(asked).toEqual([{ by_wish: true }, { by_wish: false }]);
});

test("a clip's prompt quotes neither a friend nor what its owner has cleared or burned", async () => {
  const [user, friend] = await Promise.all([createUser(), createUser()]);
  const [cleared, burned, kept, friendly] = [randomUUID(), randomUUID(), randomUUID(), randomUUID()];
  const draft_data = { topic: randomUUID(), status_phase: "generating" };
  // Inserts the row directly so that the chat can be chosen; both tasks share one draft and with
  // it one topic to search by.
  const start = async (chat_id: string) => {
    const row = { user_id: user.id, chat_id, task_type: "video", draft_data };
    const { data } = await user.client.from("chat_tasks").insert(row).select("id").single().throwOnError();
    await leaveAlone(data.id);
  };

  const ownChat = await createMyAIChat(user);
  await addMessage(ownChat, user, cleared);
  // Has to run between the first message and the next two: a later clearing would also cover the
  // message that is expected to be quoted.
  await sql`update chat_members set last_clear_at = now() where conversation_id = ${ownChat}`;
  // Written after the clearing, so only the fire sign in front can keep this text out of the
  // prompt.
  await addMessage(ownChat, user, `🔥${burned}`);
  await addMessage(ownChat, user, kept);
  await start(ownChat);
  const friendsChat = await createDirectChat(user, friend);
  await addMessage(friendsChat, friend, friendly);
  await start(friendsChat);

  const asked = JSON.stringify(
    await sql`
      select request from stand_ins.records
      where port = 'languageModel' and strpos(request::text, ${draft_data.topic}) > 0`,
  );
  // The one true value proves that requests were found and that chats are quoted at all. Without
  // it, three false values could come from an empty result.
  expect([cleared, burned, kept, friendly].map((words) => asked.includes(words))).toEqual([
    false,
    false,
    true,
    false,
  ]);
});

test("the assistant's lines reach nobody else's chat", async () => {
  const [user, friend] = await Promise.all([createUser(), createUser()]);
  const chat_id = await createDirectChat(user, friend);
  const draft_data = { topic: "[no credit]", status_phase: "generating" };
  const row = { user_id: user.id, chat_id, task_type: "video", draft_data };
  const { data } = await user.client.from("chat_tasks").insert(row).select("id").single().throwOnError();
  await leaveAlone(data.id);
  // Makes sure the failure was really reached, since an empty chat would prove nothing about a
  // task that had not run.
  expect(
    await sql`select draft_data ->> 'status_phase' as phase from chat_tasks where id = ${data.id}`,
  ).toEqual([{ phase: "failed" }]);
  expect(await linesOf(chat_id)).toEqual([]);
});
