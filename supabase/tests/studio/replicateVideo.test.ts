import { afterAll, beforeAll, expect, onTestFinished, test, vi } from "vitest";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { media } from "../../../local-backend/testing/media.ts";
import { signInFirstUser, startOwnHost } from "../../../local-backend/testing/ownHost.ts";

const API = "https://api.replicate.com/v1";
const FILE = "https://replicate.delivery/out.mp4";

let host: Awaited<ReturnType<typeof startOwnHost>>;
let user: Awaited<ReturnType<typeof signInFirstUser>>;
/**
 * As long as the orders ask for, since a clip of the wrong length is treated as spoilt.
 */
const clip = await media.makeClip({ ratio: "9:16", seconds: 10 });
const starts: object[] = [];
/** What is sent before the whole clip. */
const spoilt: BlobPart[] = [];
let isMediaServiceDown = false;

/** The service's replies, written by hand. */
async function service(request: Request) {
  // Files are served without a token. Their type says nothing of video, so the video/mp4 expected
  // of the stored copy cannot come from this header.
  if (request.url === FILE)
    return new Response(new Blob([spoilt.shift() ?? clip]), {
      headers: { "content-type": "application/octet-stream" },
    });
  if (request.headers.get("authorization") !== "Bearer r8_test") return Response.json({}, { status: 401 });
  // A clip is finished at its first poll, and every order has the same id here, so orders are told
  // apart by starts and not by id.
  if (request.url === `${API}/predictions/p1`)
    return Response.json({ id: "p1", status: "succeeded", output: FILE });
  const { input } = await request.json();
  if (input.prompt === "too dear") return Response.json({ title: "Insufficient credit" }, { status: 402 });
  // Comes after the refusals, so an order that was turned down is not counted.
  starts.push({ url: request.url, input });
  return Response.json({ id: "p1", status: "starting", output: null }, { status: 201 });
}

beforeAll(async () => {
  // Kept from before the stub, which would otherwise call itself for every address it passes on.
  const realFetch = fetch;
  vi.stubGlobal("fetch", async (...call: Parameters<typeof fetch>) => {
    const address = String(call[0]);
    if (address.endsWith("/media/measure") && isMediaServiceDown) throw new TypeError("fetch failed");
    // The dot matters: it matches the service's two hosts but not the function's own name,
    // replicate-generate-video.
    return address.includes("replicate.") ? service(new Request(...call)) : realFetch(...call);
  });
  host = await startOwnHost({ REPLICATE_API_TOKEN: "r8_test" }, { seeded: false });
  user = await signInFirstUser(host);
});
afterAll(async () => {
  await host.stop();
  vi.unstubAllGlobals();
});

const generate = async (body: object) =>
  (await callFunction(user.client, "replicate-generate-video", body)).body;

test("a studio clip arrives in our own storage, and an empty account is told apart", async () => {
  const { predictionId } = await generate({
    prompt: "waves",
    aspect_ratio: "16:9",
    duration: 10,
    model: "kling",
  });
  expect(starts).toContainEqual({
    url: `${API}/models/kwaivgi/kling-v1.6-standard/predictions`,
    input: { prompt: "waves", aspect_ratio: "16:9", duration: 10 },
  });
  // A body with a predictionId asks after a clip, and one with a prompt orders it.
  const { videoUrl } = await generate({ predictionId });
  expect(videoUrl).toContain(`${host.url}/storage/`);
  expect((await fetch(videoUrl)).headers.get("content-type")).toBe("video/mp4");

  expect(await generate({ prompt: "too dear" })).toMatchObject({ error: { code: "INSUFFICIENT_CREDIT" } });
});

test("polls that find a clip finished at the same moment keep one copy of it", async () => {
  const files = async () =>
    (await host.sql`select from storage.objects where bucket_id = 'generated-videos'`).length;
  const [before, { predictionId }] = await Promise.all([files(), generate({ prompt: "rain" })]);
  const polls = await Promise.all([1, 2, 3, 4].map(() => generate({ predictionId })));
  expect(new Set(polls.map(({ videoUrl }) => videoUrl)).size).toBe(1);
  expect((await fetch(polls[0].videoUrl)).ok).toBe(true);
  // Equal addresses alone would not show a second copy left in storage, so the files are counted
  // too.
  expect(await files()).toBe(before + 1);
});

test("a gift video takes the same road", async () => {
  const request = { intent: "gratitude", answers: { q1: "Mum", q2: "That call", q3: "Thanks" } };
  const [job] = await host.sql`
    insert into async_tasks (user_id, conversation_id, task_type, request_payload)
    values (${user.id}, private.find_or_create_personal_chat(${user.id}, 'my_ai'), 'video_generation', ${host.sql.json(request)})
    returning id`;
  await callFunction(user.client, "kling-generate", { task_id: job?.id });
  // The poster must lie in this host's own storage, in a gift-videos folder and under the task's
  // id.
  const stored = `%${host.url}/storage/v1/object/public/generated-videos/%gift-videos/${job?.id}.jpg%`;
  await expect.poll(() => host.sql`select from chat_messages where content like ${stored}`).toHaveLength(1);
});

const order = { prompt: "a clip", duration: 10 };

test.each<[string, BlobPart]>([
  ["nothing", ""],
  ["eight bytes", new Uint8Array([0, 0, 0, 8, 102, 116, 121, 112])],
  ["a clip that is cut off near its end", clip.slice(0, clip.size * 0.9)],
  ["a picture", await media.poster({ video: clip })],
  ["a clip of two seconds in place of ten", await media.makeClip({ ratio: "9:16", seconds: 2 })],
])("after %s the clip is ordered once more, and a second such file ends as a failure", async (_, file) => {
  const { predictionId } = await generate(order);
  const ordered = starts.length;
  spoilt.push(file);
  // The caller is told only that the clip is still in the making: the failed file and the new
  // order stay out of sight.
  expect(await generate({ predictionId })).toMatchObject({ status: "processing" });
  // Exactly one new entry, with the same address and input as the first order.
  expect(starts.slice(ordered)).toEqual([starts[ordered - 1]]);
  // The id the caller was first given still leads to the clip, although that came from the second
  // order.
  expect((await generate({ predictionId })).videoUrl).toContain("/generated-videos/");

  const { predictionId: hopeless } = await generate(order);
  spoilt.push(file, file);
  await generate({ predictionId: hopeless });
  expect(await generate({ predictionId: hopeless })).toMatchObject({ error: { code: "GENERATION_FAILED" } });
  // The first order is already in the count. The three more are its repeat, the hopeless order and
  // the repeat of that, so no third attempt was made.
  expect(starts).toHaveLength(ordered + 3);
});

test("while clips cannot be measured, a paid one is kept, and a file that is none is still told", async () => {
  isMediaServiceDown = true;
  // Resets the flag even if the test fails, as later tests would share it.
  onTestFinished(() => {
    isMediaServiceDown = false;
  });
  const { predictionId } = await generate(order);
  // This file is recognised as no clip even without measuring and is ordered again. The whole clip
  // that follows is kept unmeasured.
  spoilt.push("<html>Busy</html>");
  expect(await generate({ predictionId })).toMatchObject({ status: "processing" });
  expect(await generate({ predictionId })).toMatchObject({ status: "succeeded" });
});
