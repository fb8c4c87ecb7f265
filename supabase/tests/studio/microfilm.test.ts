import { randomUUID } from "node:crypto";
import { expect, test } from "vitest";
import { sql } from "../../../local-backend/testing/backend.ts";
import { clipsOrdered, createTask, download } from "../../../local-backend/testing/features/video.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { inspectVideo } from "../../../local-backend/testing/media.ts";
import { createUser } from "../../../local-backend/testing/users.ts";

const shots = (count: number, duration: number, prompt: string) =>
  Array.from({ length: count }, () => ({ scene: "A park", prompt, duration }));

async function planFilm(shotlist: ReturnType<typeof shots>) {
  const user = await createUser();
  const { taskId } = await createTask(user, "microfilm");
  const plan = {
    input_type: "one_sentence",
    input_text: "A puppy",
    story_data: {},
    target_duration: 10,
    aspect_ratio: "1:1",
  };
  const row = { ...plan, shotlist, user_id: user.id, task_id: taskId };
  const projects = () => user.client.from("microfilm_projects");
  const { id } = (await projects().insert(row).select("id").single().throwOnError()).data;

  const advance = ({ client } = user) =>
    callFunction(client, "microfilm-orchestrator", { project_id: id, action: "advance" });
  /** Two callers at a time, as two open tabs are. */
  async function runToEnd() {
    for (let step = 0; step < 12; step++) await Promise.all([advance(), advance()]);
    return (await projects().select().eq("id", id).single().throwOnError()).data;
  }
  return { user, id, row, projects, advance, runToEnd };
}

test("a story is broken into shots that add up, and an unusable answer is a failure", async () => {
  const { client } = await createUser();
  const write = async (input_text: string) =>
    (
      await callFunction(client, "generate-story", {
        input_type: "one_sentence",
        input_text,
        target_duration: 45,
      })
    ).body;
  expect(await write("[no story]")).toMatchObject({ error: { code: "unusable_answer" } });

  const { story: story_data } = await write("A puppy is lost");
  const request = { story_data, target_duration: 45, aspect_ratio: "9:16", max_clip_duration: 10 };
  const { body } = await callFunction(client, "story-to-shotlist", request);
  expect(body.shotlist).toMatchObject([10, 10, 10, 10, 5].map((duration) => ({ duration })));
});

test("each shot is made once, and the film holds them all with music", async () => {
  const prompt = randomUUID();
  const film = await (await planFilm(shots(2, 5, prompt))).runToEnd();
  expect(film).toMatchObject({
    status: "done",
    progress_percent: 100,
    music_selection: { key: "warm-piano" },
  });
  expect(await clipsOrdered(prompt)).toHaveLength(2);

  const { seconds, loudness } = await inspectVideo(await download(film.final_video_url ?? ""));
  expect(seconds).toBeCloseTo(10, 0);
  expect(loudness[7]).toBeGreaterThan(-50);
});

test("a shot whose clip cannot be played is made again, and the film goes on", async () => {
  const prompt = `${randomUUID()} [spoilt]`;
  const film = await (await planFilm(shots(1, 5, prompt))).runToEnd();
  expect(film.status).toBe("done");
  expect(await clipsOrdered(prompt)).toHaveLength(2);
});

test("a film that meets the daily budget keeps its clips, and goes on once there is one again", async () => {
  const prompt = randomUUID();
  const { user, projects, advance } = await planFilm(shots(2, 5, prompt));
  const budget = `budget:videoGeneration:user:${user.id}`;
  await sql`insert into private.rate_limits values (${budget}, 59, now() + interval '1 day')`;
  async function filmAfterStep() {
    await advance();
    return (await projects().select().single().throwOnError()).data;
  }

  await advance();
  for (let tries = 0; tries < 2; tries++) {
    expect(await filmAfterStep()).toMatchObject({ status: "generating", error_message: "BUDGET_EXHAUSTED" });
    expect(await clipsOrdered(prompt)).toHaveLength(1);
  }
  await sql`delete from private.rate_limits where key = ${budget}`;
  expect(await filmAfterStep()).toMatchObject({ status: "generating", error_message: null });
  expect(await clipsOrdered(prompt)).toHaveLength(2);
});

test.each([
  { count: 19, duration: 10, mark: "", error_message: "film_too_long", paid: 0 },
  { count: 37, duration: 1, mark: "", error_message: "film_too_long", paid: 0 },
  { count: 2, duration: -5, mark: "", error_message: "unusable_shotlist", paid: 0 },
  { count: 6, duration: 5, mark: "[fail]", error_message: "GENERATION_FAILED", paid: 8 },
  { count: 6, duration: 5, mark: "[no credit]", error_message: "INSUFFICIENT_CREDIT", paid: 1 },
])(
  "$count shots of $duration s $mark end in $error_message",
  async ({ count, duration, mark, error_message, paid }) => {
    const prompt = randomUUID() + mark;
    const { runToEnd } = await planFilm(shots(count, duration, prompt));
    expect(await runToEnd()).toMatchObject({ status: "failed", error_message });
    expect(await clipsOrdered(prompt)).toHaveLength(paid);
  },
);

test("the owner only plans a film, and nobody else reads or advances it", async () => {
  const [{ id, row, projects, advance }, other] = await Promise.all([
    planFilm(shots(1, 5, "A park")),
    createUser(),
  ]);
  const { taskId } = await createTask(other, "microfilm");
  for (const change of [
    { status: "done" },
    { final_video_url: "x" },
    { user_id: other.id },
    { task_id: taskId },
  ]) {
    expect((await projects().insert({ ...row, ...change })).error?.code).toBe("42501");
  }
  expect((await projects().update({ status: "planning" }).eq("id", id)).error?.code).toBe("42501");

  expect((await advance(other)).status).toBe(404);
  expect(await sql`select from microfilm_shots where project_id = ${id}`).toHaveLength(0);
  await advance();
  expect((await other.client.from("microfilm_projects").select()).data).toEqual([]);
  expect((await other.client.from("microfilm_shots").select()).data).toEqual([]);
});
