import { randomUUID } from "node:crypto";
import { expect, test } from "vitest";
import { sql } from "../../../local-backend/testing/backend.ts";
import { storedMessages } from "../../../local-backend/testing/features/chats.ts";
import {
  clipsOrdered,
  createTask,
  download,
  startProject,
} from "../../../local-backend/testing/features/video.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { inspectVideo } from "../../../local-backend/testing/media.ts";
import { createUser } from "../../../local-backend/testing/users.ts";

const film = (input_text: string, target_duration = 20) => ({
  input_type: "one_sentence",
  input_text,
  target_duration,
  aspect_ratio: "1:1",
});

async function startFilm(story: string, seconds?: number) {
  const user = await createUser();
  const { id, taskId, chatId } = await startProject(user, "microfilm", film(story, seconds));
  const projects = () => user.client.from("microfilm_projects");

  // Acts as the owner unless another user is passed, which is how the test of access calls it as a
  // stranger.
  const advance = ({ client } = user) =>
    callFunction(client, "microfilm-orchestrator", { project_id: id, action: "advance" });
  /** Two callers at a time, as two open tabs are. */
  async function runToEnd() {
    // There is no early stop, so steps after the end must change nothing, and a film that is still
    // waiting comes back as "generating".
    for (let step = 0; step < 12; step++) await Promise.all([advance(), advance()]);
    return (await projects().select().eq("id", id).single().throwOnError()).data;
  }
  return { user, id, taskId, chatId, projects, advance, runToEnd };
}

test("a story is broken into shots that add up, each made once, and the film holds them all with music", {
  timeout: 90_000,
}, async () => {
  const story = randomUUID();
  const { chatId, runToEnd } = await startFilm(story, 15);
  const film = await runToEnd();
  expect(film).toMatchObject({
    status: "done",
    progress_percent: 100,
    music_selection: { key: "cinematic-hope" },
  });
  // Fifteen seconds become shots of 10 and 5. Two orders in all show that the paired callers did
  // not order a shot twice.
  expect((await clipsOrdered(story)).map(({ seconds }) => seconds)).toEqual([10, 5]);
  expect(await storedMessages(chatId)).toMatchObject([
    { content_type: "video", content: `🎬 ${story}`, media_url: film.final_video_url },
    { content: `🎬 Your microfilm "${story}" is ready.` },
  ]);

  const { seconds, loudness } = await inspectVideo(await download(film.final_video_url ?? ""));
  // With 0 digits, toBeCloseTo accepts a difference of less than half a second.
  expect(seconds).toBeCloseTo(15, 0);
  expect(loudness[12]).toBeGreaterThan(-50);
});

test("a shot whose clip cannot be played is made again, and the film goes on", async () => {
  const prompt = `${randomUUID()} [spoilt]`;
  const film = await (await startFilm(prompt, 5)).runToEnd();
  expect(film.status).toBe("done");
  // One order brought the spoilt clip and the other its replacement.
  expect(await clipsOrdered(prompt)).toHaveLength(2);
});

test("a film goes on without a shot that the service never makes, and says so", async () => {
  const story = randomUUID();
  const { id, chatId, advance, runToEnd } = await startFilm(story, 25);
  // One step has to come first, as it creates the shots: before it the update below would match no
  // row.
  await advance();
  // Its clip has failed once, and nothing came of the next.
  await sql`update microfilm_shots set spoilt_clips = 1 where project_id = ${id} and shot_index = 2`;
  const film = await runToEnd();
  expect(film).toMatchObject({ status: "done", progress_percent: 100 });
  expect((await storedMessages(chatId)).at(-1)?.content).toContain("It lacks 1 of its 3 shots");
  const { seconds } = await inspectVideo(await download(film.final_video_url ?? ""));
  // The plan was 25 seconds in three shots, so the one left out was a shot of ten.
  expect(seconds).toBeCloseTo(15, 0);
});

/**
 * A held-up film is not tried again before next_try_at, so this spares the test the wait.
 */
const endPause = (id: string) => sql`update microfilm_projects set next_try_at = now() where id = ${id}`;

test("a film waits for a service that is down for a while, but not for ever", async () => {
  const prompt = `${randomUUID()} [busy]`;
  const { id, projects, advance, runToEnd } = await startFilm(prompt, 5);
  await advance();
  const waiting = (await projects().select().single().throwOnError()).data;
  // The film keeps its status while it waits, and error_message tells why.
  expect(waiting).toMatchObject({ status: "generating", error_message: "UPSTREAM_ERROR" });
  await endPause(id);
  expect(await runToEnd()).toMatchObject({ status: "done", held_up_since: null });

  const other = await startFilm(`${prompt} again`, 5);
  await other.advance();
  await endPause(other.id);
  // Makes the outage look an hour old. Together with one more refusal this ends the film, where
  // the first one recovered.
  await sql`update microfilm_projects set held_up_since = now() - interval '1 hour' where id = ${other.id}`;
  // Once its record of this prompt is gone, the service is busy for it again. The word "again"
  // keeps the first film's records out of the match.
  await sql`delete from stand_ins.records where request ->> 'prompt' like ${`%${prompt} again%`}`;
  expect(await other.runToEnd()).toMatchObject({ status: "failed", error_message: "UPSTREAM_ERROR" });
});

test("a clip whose order gets no answer may be paid for, so it is ordered only once more", async () => {
  const prompt = `${randomUUID()} [no answer]`;
  const { id, runToEnd } = await startFilm(prompt, 5);
  // Each round makes all the steps of runToEnd: the first order, then after the pause the second,
  // and after another pause the film gives up without a third.
  for (const [status, orders] of [
    ["generating", 1],
    ["generating", 2],
    ["failed", 2],
  ] as const) {
    expect(await runToEnd()).toMatchObject({ status });
    expect(await clipsOrdered(prompt)).toHaveLength(orders);
    await endPause(id);
  }
});

test("a film outlives any number of restarts between which it gets on", async () => {
  const { taskId, advance, runToEnd } = await startFilm(randomUUID(), 5);
  for (let restart = 0; restart < 4; restart++) {
    // An hour without a sign makes the runner count as lost. Work that loses three in a row is
    // abandoned, so surviving four shows that progress in between starts the count afresh.
    await sql`update private.studio_work set seen_at = now() - interval '1 hour' where task_id = ${taskId}`;
    await advance();
  }
  expect(await runToEnd()).toMatchObject({ status: "done" });
});

test("a film that meets the daily budget keeps its clips, and goes on once there is one again", async () => {
  const prompt = randomUUID();
  const { user, projects, advance } = await startFilm(prompt);
  const budget = `budget:videoGeneration:user:${user.id}`;
  // The film needs two clips of ten seconds, and a count of 59 leaves room for just one of them.
  await sql`insert into private.rate_limits values (${budget}, 59, now() + interval '1 day')`;
  async function filmAfterStep() {
    await advance();
    return (await projects().select().single().throwOnError()).data;
  }

  // The second try shows that the clip already made is not ordered again.
  for (let tries = 0; tries < 2; tries++) {
    expect(await filmAfterStep()).toMatchObject({ status: "generating", error_message: "BUDGET_EXHAUSTED" });
    expect(await clipsOrdered(prompt)).toHaveLength(1);
  }
  await sql`delete from private.rate_limits where key = ${budget}`;
  // No endPause is needed here: the step goes through as soon as the budget allows it.
  expect(await filmAfterStep()).toMatchObject({ status: "generating", error_message: null });
  expect(await clipsOrdered(prompt)).toHaveLength(2);
});

// The column paid counts the orders, whatever became of them: without a story none is made, and
// without credit the first is also the last.
test.each([
  { mark: "[no story]", error_message: "unusable_answer", paid: 0 },
  { mark: "[fail]", error_message: "GENERATION_FAILED", paid: 8 },
  { mark: "[all spoilt]", error_message: "unreadable_result", paid: 8 },
  { mark: "[no credit]", error_message: "INSUFFICIENT_CREDIT", paid: 1 },
])("a film that meets $mark ends in $error_message", async ({ mark, error_message, paid }) => {
  const story = randomUUID() + mark;
  const { chatId, runToEnd } = await startFilm(story, 60);
  expect(await runToEnd()).toMatchObject({ status: "failed", error_message });
  expect(await clipsOrdered(story)).toHaveLength(paid);
  // The chat gets one message with the same words for every cause, and the code stays in the
  // project's row.
  expect((await storedMessages(chatId)).map(({ content }) => content)).toEqual([
    "⚠️ Your microfilm could not be made.",
  ]);
});

test("the owner only plans a film, and nobody else reads or advances it", async () => {
  const [{ user, id, taskId, projects, advance }, other] = await Promise.all([
    startFilm("A park"),
    createUser(),
  ]);
  const row = { ...film("A park"), user_id: user.id, task_id: taskId };
  const { taskId: theirs } = await createTask(other, "microfilm");
  for (const change of [
    { status: "done" },
    { final_video_url: "x" },
    { story_data: {} },
    { user_id: other.id },
    { task_id: theirs },
  ]) {
    // The code matters: a row refused for another reason, such as a duplicate, would bring a
    // different one.
    expect((await projects().insert({ ...row, ...change })).error?.code).toBe("42501");
  }
  expect((await projects().update({ status: "planning" }).eq("id", id)).error?.code).toBe("42501");

  expect((await advance(other)).status).toBe(404);
  // Checked before the owner's step, as that step creates shots and would hide what the stranger's
  // call had done.
  expect(await sql`select from microfilm_shots where project_id = ${id}`).toHaveLength(0);
  await advance();
  // The owner's rows exist by now, so an empty list means that they are hidden and not that there
  // are none.
  expect((await other.client.from("microfilm_projects").select()).data).toEqual([]);
  expect((await other.client.from("microfilm_shots").select()).data).toEqual([]);
});
