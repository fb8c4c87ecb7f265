import { expect } from "@playwright/test";
import { sql } from "../../local-backend/testing/backend.ts";
import { ring } from "../../local-backend/testing/features/calls.ts";
import { openLiveRoom } from "../../local-backend/testing/features/live.ts";
import { createUser } from "../../local-backend/testing/users.ts";
import { button, press } from "../fixtures/button.ts";
import { holdBack } from "../fixtures/holdBack.ts";
import { startSoundOnlyInTaps, takeCameraAway, withProbes } from "../fixtures/media.ts";
import { test } from "../fixtures/test.ts";

test("a host is on air only by a press, without a camera too, and stays muted through a failed end and a call", async ({
  newPage,
}) => {
  test.slow();
  const [ann, ben, cat] = await Promise.all([createUser(), createUser(), createUser()]);
  const room = await openLiveRoom(ann);
  const [host, viewer] = await Promise.all([
    newPage({ user: ann }).then(withProbes),
    newPage({ user: ben }).then(withProbes),
  ]);
  await takeCameraAway(host.page);
  for (const { page } of [viewer, host]) await page.goto(`/home/live/${room.id}`);
  await button(host.page, "取消静音").waitFor();
  expect(await host.openDevices()).toBe(0);

  await press(host.page, "打开摄像头");
  await expect(host.page.getByText("无法使用摄像头")).toBeVisible();
  await press(host.page, "取消静音");
  await expect.poll(viewer.hearsPeer).toBe(true);
  await host.loseMicrophone();
  await expect.poll(host.openMicrophones).toBe(1);
  await expect.poll(viewer.hearsPeer).toBe(true);

  await press(host.page, "静音");
  async function failToEnd() {
    await press(host.page, "结束");
    await host.page.route("**/live_rooms*", (route) => route.abort(), { times: 1 });
    await press(host.page, "End broadcast");
    await button(host.page, "继续直播").waitFor();
  }
  await failToEnd();
  await press(host.page, "继续直播");
  await ring(cat, ann);
  await press(host.page, "Accept");
  await press(host.page, "End call");
  await expect(host.page.getByText("观众看不到也听不到你")).toBeVisible();
  expect([await host.openDevices(), await viewer.hearsPeer()]).toEqual([0, false]);
  await press(host.page, "取消静音");
  await expect.poll(viewer.hearsPeer).toBe(true);

  const tablet = await newPage({ user: ann }).then(withProbes);
  await tablet.page.goto(`/home/live/${room.id}`);
  await button(tablet.page, "取消静音").waitFor();
  expect([await tablet.openDevices(), await host.openDevices()]).toEqual([0, 1]);
  // Whoever looks there must not take the microphone beside it for off.
  const onAirElsewhere = tablet.page.getByText("Your other device is on air");
  await expect(onAirElsewhere).toBeVisible();
  await press(tablet.page, "打开摄像头");
  await expect.poll(tablet.openDevices).toBe(1);
  await expect(onAirElsewhere).toBeVisible();

  // Whoever has ended the show does not go on with it by a reload.
  await failToEnd();
  await host.page.reload();
  await button(host.page, "取消静音").waitFor();
  expect([await host.openDevices(), await viewer.hearsPeer()]).toEqual([0, false]);
});

test("whoever takes a call while their broadcast is being made is not on air after it, and is after the next", async ({
  newPage,
}) => {
  const [ann, cat] = await Promise.all([createUser(), createUser()]);
  const { page, openDevices } = await newPage({ user: ann }).then(withProbes);
  await page.goto("/home/live");
  const reply = Promise.withResolvers<void>();
  await page.route("**/live_rooms*", async (route) => {
    if (route.request().method() === "POST") await reply.promise;
    await route.continue();
  });
  await press(page, "我要开播");
  await press(page, "开始直播");
  await ring(cat, ann);
  await press(page, "Accept");
  await button(page, "End call").waitFor();
  reply.resolve();
  await page.waitForURL("**/home/live/*");
  await press(page, "End call");
  await expect(page.getByText("观众看不到也听不到你")).toBeVisible();
  expect(await openDevices()).toBe(0);

  await press(page, "取消静音");
  await expect.poll(openDevices).toBe(1);
  await ring(cat, ann);
  await press(page, "Accept");
  await press(page, "End call");
  await expect(button(page, "静音")).toBeVisible();
  await expect.poll(openDevices).toBe(1);
});

test("whoever takes back their broadcast while it is being made is not on air, and leaves no room", async ({
  newPage,
}) => {
  const ann = await createUser();
  const { page, openDevices } = await newPage({ user: ann }).then(withProbes);
  // Fetched ahead, but perhaps not in time.
  const loaded = await holdBack(page, "**/LiveRoom-*", "GET");
  await page.goto("/home/live");
  await press(page, "我要开播");
  const made = await holdBack(page, "**/live_rooms?*", "POST");
  await press(page, "开始直播");
  await press(page.getByRole("dialog"), "Close");
  await press(page, "我要开播");
  await made();
  await expect(page.getByText("You are not live")).toBeVisible();
  await expect(page).toHaveURL("/home/live");
  expect(await openDevices()).toBe(0);
  expect(await sql`select from live_rooms where host_user_id = ${ann.id}`).toHaveLength(0);

  await press(page, "开始直播");
  await page.waitForURL("**/home/live/*");
  await press(page.getByRole("dialog"), "Close");
  await loaded();
  await expect(page.getByText("观众看不到也听不到你")).toBeVisible();
  expect(await openDevices()).toBe(0);
});

test("where sound starts only in a tap, a viewer is asked for one, and from then on calls ring", async ({
  newPage,
}) => {
  const [ann, ben, cat] = await Promise.all([createUser(), createUser(), createUser()]);
  const room = await openLiveRoom(ann);
  const [host, viewer] = await Promise.all([newPage({ user: ann }), newPage({ user: ben }).then(withProbes)]);
  await startSoundOnlyInTaps(viewer.page);
  for (const page of [host, viewer.page]) await page.goto(`/home/live/${room.id}`);
  await press(host, "取消静音");

  const request = viewer.page.getByText("Tap anywhere to hear the sound");
  await expect(request).toBeVisible();
  expect(await viewer.soundsPlayed()).toBe(0);
  await viewer.page.getByText(room.title).click();
  await expect.poll(viewer.soundsPlayed).toBe(1);
  await expect(request).toBeHidden();

  await ring(cat, ben);
  await expect.poll(viewer.soundsPlayed).toBe(2);
});
