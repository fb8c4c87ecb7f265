import { expect } from "@playwright/test";
import { bundleMediaEngine, createRoomMember } from "../fixtures/mediaRoom.ts";
import { probePeerMedia } from "../fixtures/peerMedia.ts";
import { test } from "../fixtures/test.ts";

test("a live room of three without sessions: late joiners, a silent audience, a taken uid and a closed tab", async ({
  newPage,
}) => {
  const script = await bundleMediaEngine();
  const token = `rtc-stand-in-${crypto.randomUUID()}.600`;

  async function visitor() {
    const page = await newPage();
    const media = await probePeerMedia(page);
    const member = await createRoomMember(page, script, "live");
    return {
      page,
      member,
      ...media,
      join: (uid: number) =>
        member.evaluate(
          ({ client }, { token, uid }) =>
            client.join("stand-in", "room", token, uid).then(
              () => "joined",
              (error) => error.code,
            ),
          { token, uid },
        ),
      events: () => member.evaluate(({ events }) => events),
      others: () =>
        member.evaluate(({ client }) =>
          Object.fromEntries(client.remoteUsers.map((user) => [user.uid, [user.hasAudio, user.hasVideo]])),
        ),
    };
  }
  const [host, viewer, cohost] = await Promise.all([visitor(), visitor(), visitor()]);

  expect(await host.join(1)).toBe("joined");
  const tracks = await host.member.evaluateHandle(async ({ engine, client }) => {
    const microphone = await engine.createMicrophoneAudioTrack();
    const camera = await engine.createCameraVideoTrack();
    await microphone.setMuted(true);
    await client.setClientRole("host");
    await client.publish([microphone, camera]);
    return { microphone, camera };
  });

  // A late joiner learns of both tracks, the muted one too. As audience it may publish nothing.
  expect(await viewer.join(2)).toBe("joined");
  await expect
    .poll(viewer.events)
    .toEqual(expect.arrayContaining(["published 1 audio", "published 1 video"]));
  await expect.poll(viewer.picturesPlaying).toBe(1);
  expect(await viewer.hearsPeer()).toBe(false);
  await tracks.evaluate(({ microphone }) => microphone.setMuted(false));
  await expect.poll(viewer.events).toContain("updated 1 unmute-audio");
  await expect.poll(viewer.hearsPeer).toBe(true);
  await expect(viewer.member.evaluate(({ client }) => client.publish([]))).rejects.toThrow("Only a host");

  // With its clock stopped the newcomer waits for the objection, however slow the machine is.
  await cohost.page.clock.install({ time: 0 });
  await cohost.page.clock.pauseAt(60_000);
  expect(await cohost.join(2)).toBe("UID_CONFLICT");
  await cohost.page.clock.resume();
  expect(await cohost.join(3)).toBe("joined");
  await cohost.member.evaluate(async ({ engine, client }) => {
    await client.setClientRole("host");
    await client.publish([await engine.createCameraVideoTrack()]);
  });
  await expect.poll(viewer.picturesPlaying).toBe(2);
  for (const each of [host, cohost]) await expect.poll(each.picturesPlaying).toBe(1);
  expect(await cohost.others()).toEqual({ 1: [true, true], 2: [false, false] });
  expect(await host.events()).toEqual([
    "joined 2",
    "joined 3",
    "published 3 video",
    "updated 3 unmute-video",
  ]);

  await tracks.evaluate(({ camera }) => camera.setEnabled(false));
  await expect.poll(viewer.events).toContain("unpublished 1 video");

  await host.page.close();
  for (const each of [viewer, cohost])
    await expect.poll(each.events, { timeout: 45_000 }).toContain("left 1");
  await cohost.member.evaluate(({ client }) => client.leave().then(() => client.leave()));
  await expect.poll(viewer.others).toEqual({});
  expect(await viewer.openConnections()).toBe(0);
});
