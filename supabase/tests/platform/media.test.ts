/*
 * Runs the media routes in this process on a loopback port and drives them through the same client
 * port that the server functions use. ffmpeg first renders small samples into a temporary folder;
 * these and one silent four-second clip serve as input to clip, mix and join requests. Results are
 * judged by measuring the finished film, refusals by their error code. The samples are made at the
 * top level, since the tables of cases below need them before any test runs.
 */
import { mkdtemp, readFile, rm } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { serve } from "@hono/node-server";
import { afterAll, expect, test } from "vitest";
import { backend } from "../../../local-backend/testing/backend.ts";
import { inspectVideo } from "../../../local-backend/testing/media.ts";
import { runFfmpeg } from "../../../media-service/ffmpeg.ts";
import { mediaRoutes } from "../../../media-service/service.ts";
import { mediaServicePort } from "../../functions/_shared/adapters/mediaService.ts";

// A service of its own: at the shared one, every request would wait its turn behind the other tests' films.
const SECRET = "secret";
const service = mediaRoutes({ secret: SECRET });
/**
 * Port 0 lets the system choose a free port, which is known only once the server listens. The
 * client below therefore waits for this promise.
 */
const listening = Promise.withResolvers<{ port: number }>();
const server = serve({ fetch: service.fetch, hostname: "127.0.0.1", port: 0 }, listening.resolve);
afterAll(() => void server.close());
const media = mediaServicePort(`http://127.0.0.1:${(await listening.promise).port}`, SECRET);

const folder = await mkdtemp(join(tmpdir(), "zumi-samples-"));
afterAll(() => rm(folder, { recursive: true }));

/**
 * Renders a lavfi filter description, such as "sine=d=1" for one second of tone, to a file and
 * returns its bytes. The options stand after the input, so they apply to the output, whose
 * container ffmpeg picks by the extension of the name.
 */
async function sample(name: string, source: string, ...options: string[]) {
  const args = ["-f", "lavfi", "-i", source, ...options, name];
  await runFfmpeg(args, { folder, signal: AbortSignal.timeout(30_000) });
  return new Blob([await readFile(join(folder, name))]);
}

const tone = await sample("tone.mp3", "sine=d=1");
const clip = await media.makeClip({ ratio: "16:9", seconds: 4 });
const AUDIBLE_DB = -50;

test("a clip has the asked ratio and length, also when it is made of a picture", async () => {
  const picture = await media.poster({ video: clip });
  // The poster is 640x360, so an upright result of 360x640 shows that the asked ratio wins over
  // the picture's own.
  const upright = await media.makeClip({ ratio: "9:16", seconds: 1.5, picture });

  expect(picture.type).toBe("image/jpeg");
  expect(await inspectVideo(clip)).toMatchObject({ codec: "h264", width: 640, height: 360, seconds: 4 });
  expect(await inspectVideo(upright)).toMatchObject({ width: 360, height: 640, seconds: 1.5 });
});

test("a mix holds the voice, and quieter music to the video's end", async () => {
  const { seconds, loudness } = await inspectVideo(
    await media.mix({ video: clip, voice: tone, music: tone }),
  );
  // Voice and music are the same one-second tone. The first entry holds both; the third lies past
  // the voice, and past a single playing of the music, which must therefore have been repeated.
  const [withVoice = 0, , musicAlone = 0] = loudness;

  expect(seconds).toBeCloseTo(4, 1);
  expect(musicAlone).toBeGreaterThan(AUDIBLE_DB);
  expect(withVoice - musicAlone).toBeGreaterThan(6);
});

test("a voice that outlasts the video is heard to its end", async () => {
  const speech = await sample("speech.mp3", "sine=d=3.5");
  const short = await media.makeClip({ ratio: "16:9", seconds: 1.5 });
  const { seconds, loudness } = await inspectVideo(
    await media.mix({ video: short, voice: speech, music: tone }),
  );
  // With 0 digits the tolerance is half a second, enough to tell 3.5 from the video's own 1.5.
  expect(seconds).toBeCloseTo(3.5, 0);
  expect(loudness[2]).toBeGreaterThan(AUDIBLE_DB);
});

test("a browser's recording, which names no length, becomes H.264", async () => {
  const video = await sample("recording.webm", "testsrc=d=2:s=161x91", "-c:v", "libvpx", "-live", "1");
  const mixed = await inspectVideo(await media.mix({ video, voice: tone }));

  // H.264 with the usual 4:2:0 colour needs even sides, so a width of 161 becomes 160. The second
  // argument of closeTo counts digits, not seconds: 0.7 allows about 0.1 s, being 10^-0.7 / 2.
  expect(mixed).toMatchObject({ codec: "h264", width: 160, seconds: expect.closeTo(2, 0.7) });
  expect(mixed.loudness[0]).toBeGreaterThan(AUDIBLE_DB);
});

test("joined clips have the sum of their lengths, the first one's frame and each its own sound", async () => {
  const square = await media.makeClip({ ratio: "1:1", seconds: 2 });
  const clips = [clip, await media.mix({ video: square, voice: tone })];
  const film = await inspectVideo(await media.join({ clips }));
  const withMusic = await inspectVideo(await media.join({ clips: [clip], music: tone }));

  expect(film).toMatchObject({ width: 640, height: 360, seconds: expect.closeTo(6, 0.7) });
  // The silent clip fills seconds 0 to 4 and the tone starts with the second one, so entry 1 must
  // be quiet and entry 4 loud.
  expect(film.loudness[1]).toBeLessThan(AUDIBLE_DB);
  expect(film.loudness[4]).toBeGreaterThan(AUDIBLE_DB);
  expect(withMusic.loudness[2]).toBeGreaterThan(AUDIBLE_DB);
});

/**
 * The path leads to a sound that really exists, so the refusal cannot come from a missing file.
 */
const playlist = new Blob([
  `#EXTM3U\n#EXT-X-TARGETDURATION:1\n#EXTINF:1,\n${folder}/tone.mp3\n#EXT-X-ENDLIST\n`,
]);
/**
 * One frame in ten seconds keeps long films cheap: 700 s take about 70 tiny frames.
 */
const overlong = await sample("long.mp4", "color=d=700:r=1/10:s=16x16");
const sixMinutes = await sample("half.mp4", "color=d=360:r=1/10:s=16x16");
const huge = await sample("huge.mp4", "color=d=1:r=1:s=4608x2304", "-preset", "ultrafast");
const dot = await sample("dot.webm", "color=d=1:s=2x2,format=rgb24,scale=1:1", "-c:v", "libvpx");

test.each([
  ["a text as the video", { video: new Blob(["hello"]) }, "not_a_video"],
  ["a sound as the video", { video: tone }, "not_a_video"],
  ["a silent video as the voice", { video: clip, voice: clip }, "not_a_sound"],
  ["a playlist that names a file of the machine", { video: clip, music: playlist }, "not_a_sound"],
  ["more than ten minutes", { video: overlong }, "media_too_long"],
  ["a frame above 4K", { video: huge }, "media_too_large"],
  ["a frame of one pixel", { video: dot }, "not_a_video"],
])("%s is refused", async (_, request, code) => {
  await expect(media.mix(request)).rejects.toMatchObject({ code });
});

test.each([
  ["a film of twelve minutes", () => media.join({ clips: [sixMinutes, sixMinutes] }), "media_too_long"],
  ["a film of 37 clips", () => media.join({ clips: Array(37).fill(dot) }), "VALIDATION_ERROR"],
  ["a clip of eleven minutes", () => media.makeClip({ ratio: "1:1", seconds: 660 }), "VALIDATION_ERROR"],
])("%s is not made", async (_, make, code) => {
  await expect(make()).rejects.toMatchObject({ code });
});

test("a request of more than 300 MB is refused unread", async () => {
  // Only the header claims 301 MB while the body is one byte, so the refusal must rest on the
  // declared length.
  const headers = { Authorization: `Bearer ${SECRET}`, "Content-Length": String(301 * 1024 * 1024) };
  const reply = await service.request("/mix", { method: "POST", headers, body: "x" });
  expect(await reply.json()).toMatchObject({ error: { code: "media_too_large" } });
});

test("ffmpeg is stopped when its time is up", async () => {
  // The tone has no end and -re reads it at playing speed, so only the signal can end this run.
  const endless = ["-re", "-f", "lavfi", "-i", "sine", "-f", "null", "-"];
  const run = runFfmpeg(endless, { folder, signal: AbortSignal.timeout(200) });
  await expect(run).rejects.toMatchObject({ name: "AbortError" });
});

test("the service answers nobody without its secret", async () => {
  const headers = { Authorization: `Bearer ${backend.anonKey}` };
  expect((await fetch(`${backend.url}/media/clip`, { method: "POST", headers })).status).toBe(401);
});
