/*
 * Drives clip generation and voice-overs through the deployed functions, then checks the replies
 * against stored messages, recorded orders and the downloaded files. One request body has two
 * uses: with a prompt it asks for a start, and with only a key or a predictionId it polls. Clips
 * move on as they are polled, so the number and order of polls in a test decide what the next
 * reply says. Random UUIDs serve as prompts and topics where a test later looks records up by
 * their text, which keeps other tests' records out of the count.
 */
import { randomUUID } from "node:crypto";
import { expect, test } from "vitest";
import { runJob, sql } from "../../../local-backend/testing/backend.ts";
import { createMyAIChat, storedMessages } from "../../../local-backend/testing/features/chats.ts";
import { spokenWith } from "../../../local-backend/testing/features/speech.ts";
import { clipsOrdered, download, giveVoice } from "../../../local-backend/testing/features/video.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { inspectVideo } from "../../../local-backend/testing/media.ts";
import { createUser, type TestUser } from "../../../local-backend/testing/users.ts";

/**
 * Keeps only the body of the reply, so refusals and successes are compared as plain objects and
 * the HTTP status goes unchecked.
 */
const generator =
  ({ client }: TestUser) =>
  async (body: object) =>
    (await callFunction(client, "replicate-generate-video", body)).body;

const refused = (code: string) => ({ error: { code } });

test("starts under one key make one clip, which only its owner follows and of which their chat hears once", async () => {
  const [user, other] = await Promise.all([createUser(), createUser()]);
  const [chat_id, theirChat] = await Promise.all([createMyAIChat(user), createMyAIChat(other)]);
  const [mine, theirs] = [generator(user), generator(other)];
  const order = { key: randomUUID(), prompt: randomUUID(), aspect_ratio: "16:9", model: "kling", chat_id };
  // The other user takes the same key first. If keys were shared between users, the three starts
  // below would find this clip and none would report that it started.
  await theirs({ ...order, prompt: "waves" });
  const starts = await Promise.all([1, 2, 3].map(() => mine(order)));
  expect(starts.filter(({ started }) => started)).toHaveLength(1);
  expect(new Set(starts.map(({ predictionId }) => predictionId)).size).toBe(1);

  const { predictionId } = starts[0];
  expect(await theirs({ predictionId })).toMatchObject(refused("NOT_FOUND"));
  // The first poll still finds the clip processing; the next one, by key instead of id, gets the
  // finished address.
  expect(await mine({ predictionId })).toMatchObject({ status: "processing" });
  const { videoUrl } = await mine({ key: order.key });
  expect(videoUrl).toContain("/object/public/generated-videos/");
  // 640 by 360 is 16:9, so this checks the ordered shape as well as the file.
  expect(await inspectVideo(await download(videoUrl))).toMatchObject({ width: 640, height: 360 });

  // Asking again for a clip that succeeded must neither order a second one nor repeat the chat
  // line, which the two counts below would show.
  await mine({ ...order, again: true });
  for (let poll = 0; poll < 2; poll++) await theirs({ key: order.key });
  expect((await storedMessages(chat_id)).map(({ content }) => content)).toEqual([
    `🎬 Your video is ready: ${videoUrl}`,
  ]);
  expect(await clipsOrdered(order.prompt)).toHaveLength(1);
  // Asked for outside their My AI chat, where they find the clip all the same.
  const [card, line] = await storedMessages(theirChat);
  expect(JSON.parse(card?.content ?? "")).toMatchObject({
    dispatch_id: order.key,
    result_type: "media_action",
  });
  expect(line?.content).toMatch(/^🎬 Your video is ready/);
});

test("a failure stays a failure until it is retried", async () => {
  const ask = generator(await createUser());
  expect(await ask({ key: "broke", prompt: "[no credit]" })).toMatchObject(refused("INSUFFICIENT_CREDIT"));
  // Polling without a prompt returns the same refusal, so the failed start was kept under its key.
  expect(await ask({ key: "broke" })).toMatchObject(refused("INSUFFICIENT_CREDIT"));

  await ask({ key: "bad", prompt: "[fail]" });
  await ask({ key: "bad" });
  // This failure surfaces only through polling, unlike the credit refusal, which the start itself
  // returns.
  expect(await ask({ key: "bad" })).toMatchObject(refused("GENERATION_FAILED"));
  expect(await ask({ key: "bad", prompt: "waves" })).toMatchObject({ started: false });
  expect(await ask({ key: "bad", prompt: "waves", again: true })).toMatchObject({ started: true });
});

test("the limit counts starts, and not polls", async () => {
  const ask = generator(await createUser());
  // With no key each call is a start of its own. Of 21 at once, 20 pass and exactly one is
  // refused, since matching an array also compares its length.
  const starts = await Promise.all(Array.from({ length: 21 }, () => ask({ prompt: "[stall]" })));
  expect(starts.filter(({ error }) => error)).toMatchObject([refused("RATE_LIMITED")]);
  const { predictionId } = starts.find(({ started }) => started);
  expect(await ask({ predictionId })).toMatchObject({ status: "processing" });
});

test("a clip that nobody polls any more is collected, and no user writes the bucket", async () => {
  const user = await createUser();
  const ask = generator(user);
  const { predictionId } = await ask({ prompt: "waves" });
  await ask({ predictionId });
  // Without this the poll just above would count as recent, and the job would have no reason to
  // take the clip over.
  await sql`update private.video_predictions set polled_at = now() - interval '1 hour' where id = ${predictionId}`;
  await runJob("collect-video-predictions");
  await expect
    .poll(() => sql`select status from private.video_predictions where id = ${predictionId}`)
    .toEqual([{ status: "succeeded" }]);

  const bucket = user.client.storage.from("generated-videos");
  expect((await bucket.upload(`${user.id}.mp4`, new Blob(["x"]))).error).not.toBeNull();
});

test("a voice-over needs a cloned voice, and speaks the given script or a written one in it", async () => {
  const user = await createUser({ language: "th" });
  const topic = randomUUID();
  const speak = async (script?: string) =>
    (await callFunction(user.client, "video-voiceover-generate", { topic, duration: 5, lang: "en", script }))
      .body;
  expect(await speak()).toMatchObject(refused("NO_VOICE_CLONE"));

  await giveVoice(user);
  const written = await speak();
  expect(written.script).toContain(topic);
  expect((await download(written.voiceover_url)).type).toBe("audio/mpeg");
  expect(await speak("[spoilt]")).toMatchObject(refused("unreadable_result"));
  // Spaces around a given script are trimmed, and the speech is looked up by the trimmed text.
  expect(await speak(` Mine: ${topic} `)).toMatchObject({ script: `Mine: ${topic}` });
  // The recorded language is the user's own, th, although each call sent en.
  expect(await spokenWith(`Mine: ${topic}`)).toMatchObject([{ voiceId: `voice-${user.id}`, language: "th" }]);
});
