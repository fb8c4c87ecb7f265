/*
 * Follows a gift video from a row in async_tasks, through the call that starts it, to the status
 * and the card it leaves in the user's My AI chat. Each test gets its own user, chat and request
 * from userWithChat, so tests do not count each other's rows. The work goes on after the starting
 * call has returned, so a test waits for the final status before it reads the cards. States that
 * would take a crash or a long wait are written straight into the tables, and the job that ends
 * overdue videos is then run by hand.
 */
import { randomUUID } from "node:crypto";
import { expect, test } from "vitest";
import { backend, runJob, serviceClient, sql } from "../../../local-backend/testing/backend.ts";
import {
  createDirectChat,
  createMyAIChat,
  storedMessages,
} from "../../../local-backend/testing/features/chats.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { createUser } from "../../../local-backend/testing/users.ts";

async function userWithChat(q3: string = randomUUID()) {
  const user = await createUser();
  const chatId = await createMyAIChat(user);
  const request = { intent: "gratitude", answers: { q1: "妈妈", q2: "那个下午的电话", q3 } };
  const row = {
    user_id: user.id,
    conversation_id: chatId,
    task_type: "video_generation",
    request_payload: request,
  };
  // Inserts with the user's own rights and does not throw, so a caller can read the refusal or add
  // throwOnError itself.
  const insert = (change = {}) =>
    user.client
      .from("async_tasks")
      .insert({ ...row, ...change })
      .select("id")
      .single();
  const queue = async () => (await insert().throwOnError()).data.id;
  const cards = async () => (await storedMessages(chatId)).map(({ content }) => JSON.parse(content ?? ""));
  /** As the job does, which alone tells the chat of its clip. */
  async function orderClip(id: string) {
    // The key ties a clip to its task: the same text is the start_key by which the clip's row is
    // found again.
    const key = `gift:${id}`;
    await callFunction(user.client, "replicate-generate-video", { prompt: "waves", key });
    // With the clip's row cut off from the chat and the messages deleted, cards holds only what
    // ending the gift writes.
    await sql`update private.video_predictions set chat_id = null where start_key = ${key}`;
    await sql`delete from chat_messages where conversation_id = ${chatId}`;
  }
  return { user, request, insert, queue, cards, orderClip };
}

const statusOf = async (id: string) =>
  (await sql`select status from async_tasks where id = ${id}`)[0]?.status;
/**
 * Gives back an unfinished assertion: the caller adds the matcher and must await it.
 */
const ending = (id: string) => expect.poll(() => statusOf(id), { timeout: 15_000 });

const download = (url: string) =>
  fetch(`${backend.url}/functions/v1/download-proxy?${new URLSearchParams({ url, filename: "gift.mp4" })}`);

test("a user queues only pending jobs in their own My AI chat, and nobody else sees or starts them", async () => {
  const [{ user, insert, queue }, other] = await Promise.all([userWithChat(), createUser()]);
  // Each change alone must be refused. The last chat is one the user does belong to, but it is no
  // My AI chat.
  for (const change of [
    { status: "completed" },
    { user_id: other.id },
    { conversation_id: await createMyAIChat(other) },
    { conversation_id: await createDirectChat(user, other) },
  ]) {
    expect((await insert(change)).error?.code).toBe("42501");
  }

  const id = await queue();
  expect((await user.client.from("async_tasks").update({ status: "failed" }).eq("id", id)).error?.code).toBe(
    "42501",
  );
  expect((await other.client.from("async_tasks").select()).data).toEqual([]);
  expect((await callFunction(other.client, "kling-generate", { task_id: id })).status).toBe(404);
  expect(await statusOf(id)).toBe("pending");
});

test("calls at the same time make one video and one card, and the video can be downloaded", async () => {
  const { user, request, queue, cards } = await userWithChat();
  const task_id = await queue();
  const calls = await Promise.all(
    [1, 2, 3].map(() => callFunction(user.client, "kling-generate", { task_id })),
  );
  // Which call wins is open, hence the sorting. The losers get the same 404 as a stranger does.
  expect(calls.map(({ status }) => status).toSorted()).toEqual([200, 404, 404]);

  await ending(task_id).toBe("completed");
  const [card, ...more] = await cards();
  expect(more).toEqual([]);
  expect(card).toMatchObject({
    result_type: "success_card",
    intent: "gratitude",
    q1_answer: "妈妈",
    // In the language of its user, whoever it is for: these words are published.
    draft_data: { creative_brief: expect.stringMatching(/^A short film of thanks/) },
  });
  // The pattern is open only at its front, so the prompt must end with the third answer.
  expect(
    await sql`select id from stand_ins.records where request ->> 'prompt' like ${`%${request.answers.q3}`}`,
  ).toHaveLength(1);

  const { headers } = await download(card.video_url);
  expect(headers.get("content-type")).toBe("video/mp4");
  expect(headers.get("content-disposition")).toContain("gift.mp4");
  // The second address begins like a stored file, but its four steps up cancel storage, v1, object
  // and public and leave /outbox.
  for (const elsewhere of [
    "https://example.com/a.mp4",
    `${backend.url}/storage/v1/object/public/../../../../outbox`,
  ]) {
    expect((await download(elsewhere)).status).toBe(403);
  }
});

test("a failed video leaves a retry card with the answers", async () => {
  const { user, request, queue, cards } = await userWithChat("[fail]");
  const task_id = await queue();
  await callFunction(user.client, "kling-generate", { task_id });
  await ending(task_id).toBe("failed");
  expect(await cards()).toEqual([{ result_type: "retry_card", ...request }]);
});

test("stopping My AI also stops the clip that is being made", async () => {
  const { user, queue, request } = await userWithChat(`${randomUUID()} [stall]`);
  const task_id = await queue();
  const clips = () =>
    sql`select from stand_ins.predictions where strpos(request ->> 'prompt', ${request.answers.q3}) > 0`;
  await callFunction(user.client, "kling-generate", { task_id });
  // Without this wait, the later count of zero would also hold for a clip that was not yet
  // ordered.
  await expect.poll(clips).toHaveLength(1);
  await callFunction(user.client, "myai-kill");
  await expect.poll(clips, { timeout: 15_000 }).toHaveLength(0);
  expect(await statusOf(task_id)).toBe("failed");
});

test("a job that never started or whose clip was never ordered fails once, and a late result changes nothing", async () => {
  const { insert, queue, cards, orderClip } = await userWithChat();
  const [lost, dead, fresh] = await Promise.all([queue(), queue(), queue()]);
  await sql`update async_tasks set status = 'running', started_at = now() - interval '1 hour' where id = ${dead}`;
  // A request without intent or answers ends as failed even though a clip is ordered under its
  // key.
  const unreadable = (await insert({ request_payload: {} }).throwOnError()).data.id;
  await orderClip(unreadable);
  // Five minutes of age make these two overdue, while the fresh task keeps its real time and must
  // stay pending.
  await sql`update async_tasks set created_at = now() - interval '5 minutes' where id in ${sql([lost, unreadable])}`;

  await runJob("end-gift-videos");
  await runJob("end-gift-videos");
  // The task has failed by now, so this result may neither complete it nor add a fourth card.
  await sql`select private.end_async_task(${dead}, '{"video_url": "late"}')`;
  expect(await Promise.all([lost, dead, unreadable, fresh].map(statusOf))).toEqual([
    "failed",
    "failed",
    "failed",
    "pending",
  ]);
  expect((await cards()).map((card) => card.result_type)).toEqual(Array(3).fill("retry_card"));
});

test("a clip whose runner has died becomes its gift all the same", async () => {
  const { queue, cards, orderClip } = await userWithChat();
  const id = await queue();
  await orderClip(id);
  // Unlike the dead task of the test before, this one has a clip on order, so it must be completed
  // and not failed.
  await sql`update async_tasks set status = 'running', started_at = now() - interval '5 minutes' where id = ${id}`;
  // It had come as far as the poster.
  expect((await serviceClient.storage.from("gift-videos").upload(`${id}.jpg`, "poster")).error).toBeNull();

  const lookAfter = async () => {
    // Marks the clip as not looked at for ages, so that each run of the job asks after it again at
    // once.
    await sql`update private.video_predictions set polled_at = '-infinity' where start_key = ${`gift:${id}`}`;
    await runJob("end-gift-videos");
    return statusOf(id);
  };
  await expect.poll(lookAfter).toBe("completed");
  expect(await cards()).toEqual([
    expect.objectContaining({ result_type: "success_card", thumbnail_url: expect.stringContaining(id) }),
  ]);
});

test("a memory belongs to the caller, whoever the request names", async () => {
  const [{ user, request }, other] = await Promise.all([userWithChat(), createUser()]);
  const memory = { ...request, stage: "emotional" };
  await callFunction(user.client, "write-express-memory", { ...memory, user_id: other.id });
  expect((await user.client.from("express_memories").select()).data).toMatchObject([memory]);
  expect((await other.client.from("express_memories").select()).data).toEqual([]);
});
