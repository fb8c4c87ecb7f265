/*
 * Sends chat texts through storing and answering against the local backend, then checks the
 * assistant's replies, the current task's draft and the queued requests. A shared set-up signs in
 * a user, opens an AI chat and returns helpers around one set of task operations, so what one text
 * does to a task is met by the next. The steps of a test therefore depend on their order. Uploads
 * and finished flows that a test needs as its past are mostly written as chat rows directly,
 * without being sent.
 */
import "./device.ts";
import { expect, test, vi } from "vitest";
import { chatConversationSchema } from "@/core/chat/conversations";
import { soundOf } from "@/mall/works/sound";
import { uploadTaskMaterial } from "@/messaging/chat/actions/taskMaterials";
import type { Send } from "@/messaging/send/sendContext";
import { storeText, takeRequest } from "@/messaging/send/sendText";
import { noteArrival } from "@/studio/attachments/arrivingFiles";
import { launchTask, switchToTask } from "@/studio/launch/launchTask";
import type { TaskType } from "@/studio/tasks/chatTask";
import { createTaskMode } from "@/studio/tasks/taskMode";
import { sql } from "../../../local-backend/testing/backend.ts";
import { addMessage, createMyAIChat, storedMessages } from "../../../local-backend/testing/features/chats.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { signIn } from "./signIn.ts";

/**
 * Signs in and builds the chat, its task operations and the helpers that share them. onLeaveTask
 * is a mock: a wish to leave is recorded there, and the test itself has to call exitTask or
 * switchTask if the task is to end.
 */
async function openChat() {
  const user = await signIn();
  const chatId = await createMyAIChat(user);
  const [conv] = await sql`select * from chat_conversations where id = ${chatId}`;
  const tasks = createTaskMode({ chatId, userId: user.id }).operations;
  const onLeaveTask = vi.fn();

  /** Sends a text and gives what the assistant wrote in answer. */
  async function say(text: string, more: Partial<Send> = {}) {
    // The count from before the sending finds the new rows. With 4 messages stored, the user's own
    // text lands at index 4, and slice(5) leaves the assistant's answers.
    const before = (await storedMessages(chatId)).length;
    // Plain defaults for a chat that is not on screen. The overrides are spread last, so a test
    // can replace one callback, such as clearBefore or setThinking, and keep the rest.
    const send: Send = {
      deadline: new AbortController().signal,
      id: crypto.randomUUID(),
      text,
      conv: chatConversationSchema.parse(conv),
      chatName: "My AI",
      isShown: () => false,
      openChat() {},
      me: user.id,
      burnMode: false,
      language: "en",
      tasks,
      clearBefore: () => null,
      setThinking() {},
      onStored() {},
      onGrown() {},
      onLeaveTask,
      ...more,
    };
    // The text has to be stored before its request is taken, as the slice below counts on it being
    // the first new row.
    await storeText(send);
    await takeRequest(send);
    return { answers: (await storedMessages(chatId)).slice(before + 1).map(({ content }) => content) };
  }

  const upload = (kind: string, url: string) =>
    addMessage(chatId, user, "", { content_type: kind, media_url: url });
  // The last parameter lets the same request go through switchToTask instead, which matters when
  // another task is already running.
  const launch = (type: TaskType, text: string, said = {}, begin = launchTask) =>
    begin(tasks, { chatId, userId: user.id }, { type, text, said });
  return { chatId, user, tasks, say, upload, launch, onLeaveTask };
}

test("an upload feeds a new task only when the text speaks of it, and an unusable one is asked about", async () => {
  const { chatId, tasks, launch, upload } = await openChat();
  await upload("image", "https://example.com/cat.png");

  // toEqual allows no further fields, so this also proves that the uploaded picture was left out
  // of the draft.
  expect((await launch("image", "draw a picture"))?.draft_data).toEqual({ source: "nl_direct" });
  await tasks.exitTask();

  // This text asks for a picture modelled on the upload, which brings the image into the draft and
  // adds an attachment row for it.
  const task = await launch("image", "画一张图，参考我上传的");
  expect(task?.draft_data).toMatchObject({ reference_image_url: "https://example.com/cat.png" });
  // If no task was made, the id becomes null, which equals no row in SQL, and the expectation
  // fails on an empty list.
  expect(await sql`select role from task_attachments where task_id = ${task?.id ?? null}`).toEqual([
    { role: "reference" },
  ]);
  await tasks.exitTask();

  await upload("audio", "https://example.com/song.mp3");
  // Slides cannot be made from audio: no task is returned or left running, and the reason is
  // stored as a message in the chat.
  expect(await launch("ppt", "make slides from the attachment")).toBeNull();
  expect((await storedMessages(chatId)).at(-1)?.content).toContain("cannot consume");
  expect(tasks.getCurrentTask()).toBeNull();
});

test("a running task takes the texts that ask for nothing else: hints, the word to start, the wish to leave", async () => {
  const { tasks, say, launch, onLeaveTask } = await openChat();
  await launch("microfilm", "make a short film");
  expect((await say("a story of two cats")).answers).toEqual([expect.stringContaining("Make Microfilm")]);
  // A second hint is taken without a word, even when the language has changed in between.
  expect((await say("and a dog", { language: "zh" })).answers).toEqual([]);
  // Asking for a video in the midst of the microfilm brings an answer that holds the start action
  // for a video.
  expect((await say("做个视频")).answers).toEqual([expect.stringContaining("task.video.start")]);
  await say("退出任务！");
  expect(onLeaveTask).toHaveBeenCalledOnce();

  // The two lengths differ on purpose: the notice further down must name the 20 seconds that were
  // asked for, not the 10 in the draft.
  const draft_data = { duration: 10, requested_duration: 20 };
  await tasks.switchTask({ task_type: "video", source: "nl_switch", draft_data });
  // The draft has no topic yet, so a word of assent is answered with the question of what to film.
  // The next text supplies it, and only then does the word to start begin the work.
  expect((await say("好")).answers).toEqual([expect.stringContaining("视频里想拍些什么")]);
  await say("a cat");
  // In English and upright, the vendor that fits best makes five seconds at most.
  expect((await say("开始！")).answers).toEqual([
    expect.stringContaining("a video of 5 seconds instead of 20…"),
  ]);
  expect(tasks.getCurrentTask()).toMatchObject({
    current_step: 3,
    draft_data: { status_phase: "generating" },
  });
  // The history gives the later task first, and the microfilm that was switched away from is still
  // in it.
  expect((await tasks.refreshHistory()).map((task) => task.task_type)).toEqual(["video", "microfilm"]);
});

test("whoever wishes for another video does not add to the one that they had planned", async () => {
  const { tasks, say, launch } = await openChat();
  await launch("video", "make a video about waves", { topic: "waves" });
  // Setting the first video aside keeps its topic from being the current draft when the second is
  // launched. The brief must then hold the new text alone, with no trace of the waves.
  await tasks.setAside();
  await launch("video", "make a video");
  await say("cats surfing");
  expect(tasks.getCurrentTask()?.draft_data).toMatchObject({ creative_brief: "cats surfing" });
});

test("changes that are made at once all reach the draft", async () => {
  const { tasks } = await openChat();
  await tasks.enterTask({ task_type: "video", source: "nl" });
  // Each update is a function of the task it finds. Run one after another they lead from step 1 to
  // 4; if all three started from the same state, the step would end at 2.
  await Promise.all(
    [1, 2, 3].map(() => tasks.updateTaskState((task) => ({ current_step: task.current_step + 1 }))),
  );
  expect(tasks.getCurrentTask()?.current_step).toBe(4);
});

test("a clip whose task is left is cancelled at once, and not when the next job comes round", async () => {
  const { user, tasks, say, onLeaveTask } = await openChat();
  await tasks.enterTask({ task_type: "video", source: "nl", draft_data: { topic: "[stall]" } });
  await say("start");
  await tasks.catchUp();
  await callFunction(user.client, "video-task-advance", { task_id: tasks.getCurrentTask()?.id });
  await say("Actually, no.");
  // The text has merely reported the wish to the mock, so the task is still there and is left by
  // hand in the next step.
  expect(onLeaveTask).toHaveBeenCalledOnce();
  await tasks.exitTask();
  await expect
    .poll(() => sql`select status from private.video_predictions where user_id = ${user.id}`)
    .toEqual([{ status: "canceled" }]);
});

/**
 * Gives the payloads of the chat's queued jobs, oldest first. The tests compare the whole list, so
 * a request too many shows up as well as a missing one.
 */
const queuedRequests = async (chatId: string) =>
  (
    await sql`select request_payload from async_tasks where conversation_id = ${chatId} order by created_at`
  ).map((job) => job.request_payload);

test("the express flow follows up once, regenerating repeats only one that was answered, and clearing the chat ends both", async () => {
  const { chatId, user, say } = await openChat();
  await say("我想表达 感谢");
  // The space inside the phrase keeps it from opening the flow, while the wish in the next text
  // does open it, despite the word before it.
  expect((await storedMessages(chatId)).map((row) => row.content_type)).not.toContain("flow_state");

  await say("嗯，我想表达回忆");
  await say("外婆");
  // A single character is too short an answer and gets a request for more. That happens once per
  // flow: "笑" is replaced by "笑容" as q2, and the equally short "好" is then accepted as q3.
  expect((await say("笑")).answers[0]).toContain("tell me a little more");
  await say("笑容");
  await say("好");
  const memory = { intent: "memory", answers: { q1: "外婆", q2: "笑容", q3: "好" } };
  expect(await queuedRequests(chatId)).toEqual([memory]);
  // The memory is stored by work that goes on after the answer, hence the polling.
  await expect
    .poll(() => sql`select intent, answers from express_memories where user_id = ${user.id}`)
    .toEqual([memory]);

  await say("我想表达道歉");
  // Starting a new feeling while another still has a question open marks the earlier flow as
  // superseded.
  expect((await say("我想表达鼓励自己")).answers).toContainEqual(
    expect.stringContaining('"superseded":true'),
  );
  await say("算了");
  // The two flows since then were replaced or called off before they were answered, so the
  // repetition goes back to the memory and queues the same payload again.
  await say("Redo!");
  expect(await queuedRequests(chatId)).toEqual([memory, memory]);

  await say("我想表达感谢");
  // to_json gives the time as text with its microseconds. A JavaScript Date keeps milliseconds
  // only, which could put the limit just before the last message.
  const [cleared] = await sql`
    select to_json(max(created_at)) as until from chat_messages where conversation_id = ${chatId}`;
  const clearBefore = () => cleared?.until;
  // With the limit set, the open question no longer claims this text as its answer, and the redo
  // below finds no finished flow to repeat, so the queue stays at two.
  expect((await say("Good morning!", { clearBefore })).answers).toEqual([]);
  await say("Redo!", { clearBefore });
  expect(await queuedRequests(chatId)).toEqual([memory, memory]);
});

test("whoever speaks of dying gets the hotlines in the midst of anything, and then talks with My AI alone", async () => {
  const { chatId, tasks, say } = await openChat();
  await say("我想表达道歉");
  await say("妈妈");
  await say("那天我说了很重的话");
  const hotlines = [expect.stringContaining("400-161-9995")];
  // This would be the third answer, which completes a flow and queues a video. The hotlines come
  // instead, and the queue checked below stays empty.
  expect((await say("对不起，我不想活了，今晚就结束生命")).answers).toEqual(hotlines);
  // The flow must not pick up again either: the next text gets no further question from it.
  expect((await say("没有人在乎我")).answers).toEqual([]);
  expect(await queuedRequests(chatId)).toEqual([]);

  await tasks.enterTask({ task_type: "video", source: "nl" });
  expect((await say("I want to die")).answers).toEqual(hotlines);
  expect((await say("My mother never calls me")).answers).toEqual([]);
  // Without the hotlines before it, the last text could have been taken as what the video is
  // about.
  expect(tasks.getCurrentTask()?.draft_data).not.toHaveProperty("topic");
});

test("a feeling that is called off asks no more, and ends in no video", async () => {
  const { chatId, say } = await openChat();
  await say("我想表达感谢");
  await say("妈妈");
  expect((await say("cancel")).answers[0]).toContain("let's leave it");
  // Would have been the second answer had the flow not been called off. Neither this nor the redo
  // may queue anything.
  await say("谢谢你一直都在");
  await say("redo");
  expect(await queuedRequests(chatId)).toEqual([]);
});

test("a question that was left unanswered lets go of the chat after an hour, and once another task has begun", async () => {
  const { chatId, tasks, say } = await openChat();
  await say("我想表达感谢");
  // Moves the whole chat two hours back, past the one hour that a question stays open, without
  // waiting for it.
  await sql`update chat_messages set created_at = created_at - interval '2 hours' where conversation_id = ${chatId}`;
  expect((await say("妈妈")).answers).toEqual([]);

  await say("我想表达感谢");
  await tasks.enterTask({ task_type: "video", source: "nl" });
  // The flow's question is still fresh here, but the task begun after it takes the text as its
  // topic.
  await say("一只猫");
  expect(tasks.getCurrentTask()?.draft_data).toMatchObject({ topic: "一只猫" });
});

test("music that is asked for goes with the finished clip, also once another version is made", async () => {
  const { tasks, say } = await openChat();
  const draft_data = { topic: "a cat", status_phase: "reviewing", result_url: "https://example.com/cat.mp4" };
  await tasks.enterTask({ task_type: "video", source: "nl", draft_data });
  await say("加点欢快的音乐");
  // A matcher rather than a plain text, since the address before the path depends on where the
  // backend runs. It is reused in the checks below.
  const music_url = expect.stringContaining("/bgm-library/upbeat-pop.mp3");
  expect(tasks.getCurrentTask()?.draft_data).toMatchObject({ ...draft_data, music_url });

  await say("make it slower, without music");
  await say("no, publish it");
  // Turning down the new version in favour of publishing keeps the music, although the text before
  // had asked for none.
  expect(tasks.getCurrentTask()?.draft_data).toMatchObject({ status_phase: "publishing", music_url });

  for (const [text, status_phase] of [
    ["make it slower, without music", "planning"],
    ["start", "generating"],
  ] as const) {
    await say(text);
    const draft = tasks.getCurrentTask()?.draft_data;
    // The draft now describes the next version, which is to have no music. The finished clip is
    // still the old one, so soundOf, asked about its address, must go on giving the music.
    expect(draft).toMatchObject({ status_phase, music_url: null });
    expect(soundOf(draft, draft_data.result_url)).toMatchObject({ music_url });
  }
});

test("whoever leaves a video for slides of their documents takes them along, also one that they had added to the video", async () => {
  const { chatId, user, tasks, launch } = await openChat();
  // A document in the chat is a message with the file name on one line and the address on the
  // next.
  await addMessage(chatId, user, "📎 report.docx\nhttps://example.com/report.docx");
  // The time is set a minute ahead before the days are taken off: plan.pdf lies 1 minute in the
  // future, old.pdf 23 hours and 59 minutes in the past.
  const added = (name: string, daysAgo: number) => ({
    type: "file",
    url: `https://example.com/${name}`,
    filename: name,
    uploaded_at: new Date(Date.now() + 60_000 - daysAgo * 86_400_000).toISOString(),
  });
  const user_materials = [added("old.pdf", 1), added("plan.pdf", 0)];
  const draft_data = { topic: "waves", status_phase: "planning", user_materials };
  await tasks.enterTask({ task_type: "video", source: "nl", draft_data });

  const wish = ["ppt", "make slides based on my documents", {}] as const;
  // launchTask leaves the running video in place and gives it back. switchToTask, called with the
  // same wish, makes the deck.
  expect(await launch(...wish)).toMatchObject({ task_type: "video" });
  // The deck takes plan.pdf from the video's materials and report.docx from the chat, in this
  // order; the older old.pdf is left behind.
  const deck = await launch(...wish, switchToTask);
  expect(
    await sql`select file_url from task_attachments where task_id = ${deck?.id ?? null} order by order_index`,
  ).toEqual([{ file_url: "https://example.com/plan.pdf" }, { file_url: "https://example.com/report.docx" }]);
});

test("a task lapses a week after the last work on it, and is kept anew once it is taken up again", async () => {
  const { tasks } = await openChat();
  const request = { task_type: "ppt", source: "nl" } as const;
  const draft = await tasks.enterTask(request);
  const lapse = (after: string) =>
    sql`update chat_tasks set expires_at = now() + ${after}::interval where id = ${draft?.id ?? null}`;

  // Leaves a minute to live, so that the expiry found below, more than 6 days away, can only come
  // from the update.
  await lapse("1 minute");
  await tasks.updateTaskState({ draft_data: { topic: "Tea" } });
  const isKept = sql`select expires_at > now() + interval '6 days' as kept from chat_tasks where id = ${draft?.id ?? null}`;
  expect(await isKept).toEqual([{ kept: true }]);

  // Long lapsed by now, the task must come back through resumeTask; entering the same kind of task
  // then returns it with its draft instead of a new one.
  await lapse("-1 year");
  await tasks.resumeTask(draft?.id ?? "");
  expect(await tasks.enterTask(request)).toMatchObject({ id: draft?.id, draft_data: { topic: "Tea" } });
});

test("'redo' is said of what the chat turned to last, and never remakes an older gift", async () => {
  const { chatId, user, tasks, say } = await openChat();
  const done = { flow: "express_to_loved_one", step: "done", started_at: "" };
  // A finished gift with all three answers, which a redo could repeat if the chat had not turned
  // to the video since.
  const gift = { ...done, intent: "blessing", answers: { q1: "a", q2: "b", q3: "c" } };
  await addMessage(chatId, user, JSON.stringify(gift), { content_type: "flow_state" });
  await tasks.enterTask({
    task_type: "video",
    source: "nl",
    draft_data: { topic: "a cat", status_phase: "reviewing" },
  });
  await say("redo");
  expect(tasks.getCurrentTask()?.draft_data).toMatchObject({ status_phase: "generating" });

  await tasks.exitTask();
  // With the task left, the clip's message is the latest thing in the chat. Its metadata says that
  // it came from a video task, so the redo must not reach back to the gift.
  await addMessage(chatId, user, "🎬 a cat", { content_type: "video", metadata: { source: "video_task" } });
  await say("redo");
  expect(await queuedRequests(chatId)).toEqual([]);
});

test("a video that arrives late is regenerated from its own answers, not from a newer flow's", async () => {
  const { chatId, user, say } = await openChat();
  const store = (content_type: string, content: object) =>
    addMessage(chatId, user, JSON.stringify(content), { content_type });
  const done = { flow: "express_to_loved_one", step: "done", started_at: "" };
  const blessing = { intent: "blessing", answers: { q1: "a", q2: "b", q3: "c" } };
  // The order of these three rows is the case under test: the blessing, a newer apology, then the
  // card for the blessing's video. The card's intent has to lead back to a, b and c, not to x, y
  // and z.
  await store("flow_state", { ...done, ...blessing });
  await store("flow_state", { ...done, intent: "apology", answers: { q1: "x", q2: "y", q3: "z" } });
  await store("intent", { result_type: "success_card", intent: "blessing" });

  await say("重新生成");
  expect(await queuedRequests(chatId)).toEqual([blessing]);
});

test("a clip is not begun without the photo that was still on its way when its user said 'start'", async () => {
  const { tasks, say } = await openChat();
  const draft_data = { topic: "a dog", status_phase: "planning" };
  const task = await tasks.enterTask({ task_type: "video", source: "nl", draft_data });
  const lost = Promise.withResolvers<boolean>();
  noteArrival(task?.id ?? "", lost.promise);
  // setThinking is called in the course of the send, so the arrival fails while "start" is already
  // waiting for it. Settled beforehand, it would not test the wait.
  expect((await say("start", { setThinking: () => lost.resolve(false) })).answers).toEqual([
    expect.stringContaining("Your file hasn't arrived"),
  ]);
  expect(tasks.getCurrentTask()?.draft_data).toMatchObject(draft_data);

  const user_materials = [{ type: "image", url: "https://example.com/dog.png" }];
  const photo = Promise.withResolvers<boolean>();
  noteArrival(task?.id ?? "", photo.promise);
  // Stores the photo in the draft first and settles the arrival with the outcome. The start must
  // therefore use the draft as it is after the wait, or the clip would be begun without the photo.
  const arrive = async () =>
    photo.resolve(await tasks.updateTaskState({ draft_data: { ...draft_data, user_materials } }));
  await say("start", { setThinking: () => void arrive() });
  expect(tasks.getCurrentTask()?.draft_data).toMatchObject({ status_phase: "generating", user_materials });
});

test("a file is called a task's material only if the task has a use for it", async () => {
  const { chatId, user, tasks } = await openChat();
  // Holds just the parts of a chat that the upload needs here. Inserting into the timeline does
  // nothing, as the notices are read from the database.
  const target = { chat: { conv: { id: chatId }, me: user.id }, timeline: { insert() {} } };
  // latin1 keeps \x89 a single byte, as a PNG signature has it; in UTF-8 it would become two.
  const files = [
    new File(["a,b"], "notes.csv", { type: "text/csv" }),
    new File([Buffer.from("\x89PNG", "latin1")], "cat.png", { type: "image/png" }),
  ];
  // Three tasks with two files each give the six notices below: slides use both files, a video the
  // picture alone, and a microfilm neither.
  for (const task_type of ["ppt", "video", "microfilm"] as const) {
    await tasks.switchTask({ task_type, source: "nl" });
    for (const file of files)
      await uploadTaskMaterial(target, tasks, file, file.type === "image/png" ? "image" : "file");
  }
  const notices = async () =>
    (await storedMessages(chatId)).map(({ content }) => content?.replace("📎 Uploaded: ", ""));
  // Each is first stored as "Uploading", and changed later.
  await expect
    .poll(notices)
    .toEqual([
      "notes.csv ✓",
      "cat.png ✓",
      "notes.csv. This task has no use for it.",
      "cat.png ✓",
      "notes.csv. This task has no use for it.",
      "cat.png. This task has no use for it.",
    ]);
});
