/*
 * Checks that a film or voice recording outlasts what comes in between: a call, a reload, a second
 * tab or the way to another app. The tests record or upload something, interrupt it, and then look
 * for the preview, the title or the content again. After calls they also check that no audio
 * device is still open. Calls are rung through the backend and taken on the page by a shared
 * helper.
 */
import { expect, type Page } from "@playwright/test";
import { ring } from "../../local-backend/testing/features/calls.ts";
import { createUser, type TestUser } from "../../local-backend/testing/users.ts";
import { probeAudio } from "../fixtures/audio.ts";
import { answer, button, press } from "../fixtures/button.ts";
import { test } from "../fixtures/test.ts";

test("a call that is answered stops a recording, and what there is of it waits behind the call and over a reload", async ({
  newPage,
}) => {
  const [ann, ben] = await Promise.all([createUser(), createUser()]);
  const page = await newPage({ user: ann });
  // The probe is set up before the first page is loaded, so that it is there when recording opens
  // a device.
  const { openDevices } = await probeAudio(page);

  await page.goto("/home/create/video");
  await page.getByRole("button", { name: /^Record/ }).click();
  await press(page, "Record");
  // Waiting for two seconds on the timer makes sure there is something to keep when the call
  // comes. Stop is never pressed; answering has to end the recording.
  await expect(page.getByRole("timer")).toHaveText("00:02");
  await takeCall(page, ben, ann);
  await expect(page.getByLabel("Preview & edit")).toBeVisible();
  expect(await openDevices()).toBe(0);
  await page.getByLabel("Title (optional)").fill("My only take");
  await page.reload();
  await expect(page.getByLabel("Title (optional)")).toHaveValue("My only take");
  await expect(page.getByLabel("Preview & edit")).toBeVisible();

  await page.goto("/voice-clone-record");
  await press(page, "Start recording");
  await expect(page.getByRole("timer")).toHaveText("0:02");
  await takeCall(page, ben, ann);
  await expect(page.getByText("Recording complete")).toBeVisible();
  // This second call finds a finished recording instead of a running one, and must leave it in
  // place.
  await takeCall(page, ben, ann);
  await expect(button(page, "Preview")).toBeVisible();
  expect(await openDevices()).toBe(0);
});

test("films are taken also if the browser does not know their type, and each tab keeps its own", async ({
  newPage,
}) => {
  const page = await newPage({ user: await createUser() });
  // Both tabs belong to one browser context and so share its storage, which is where their films
  // could be mixed up.
  const other = await page.context().newPage();
  for (const [tab, film] of [
    [page, "first"],
    [other, "second"],
  ] as const) {
    await tab.goto("/home/create/video");
    const picker = tab.waitForEvent("filechooser");
    await tab.getByRole("button", { name: /^Upload/ }).click();
    // With an empty type only the file name tells that this is a film. The content is just a word,
    // which cannot be played but can be compared.
    await (await picker).setFiles({ name: "IMG_0001.MOV", mimeType: "", buffer: Buffer.from(film) });
    await tab.getByLabel("Title (optional)").fill(film);
  }
  // Reads back what the preview's address holds, so the first tab must give "first" and not the
  // other tab's film.
  const shown = (tab: Page) =>
    tab
      .getByLabel("Preview & edit")
      .evaluate(async (video: HTMLVideoElement) => (await fetch(video.src)).text());

  await page.reload();
  await expect(page.getByLabel("Title (optional)")).toHaveValue("first");
  expect(await shown(page)).toBe("first");
  // The closed tab leaves its film behind. Once the other tab has dropped "second" and is loaded
  // again, it is expected to take over "first".
  await page.close();
  await press(other, "Redo");
  await answer(other, "Keep it");
  await expect(other.getByLabel("Title (optional)")).toHaveValue("second");
  await press(other, "Redo");
  await answer(other, "Drop it");
  await other.reload();
  await expect(other.getByLabel("Title (optional)")).toHaveValue("first");
});

test("a recording whose words were copied for another app stays, and can be saved for that", async ({
  open,
}) => {
  const user = await createUser();
  // The permission is needed because the description is copied to the clipboard for the other app.
  const page = await open("/create/video", { user, locale: "zh-CN", permissions: ["clipboard-write"] });
  await press(page, /^录制/);
  await press(page, "录制");
  await expect(page.getByRole("timer")).not.toHaveText("00:00");
  await press(page, "停止");
  await press(page, "发布");
  const sheet = page.getByRole("dialog");
  await press(sheet, /Zumi Chat/);
  await press(sheet, /微信好友/);
  await press(sheet, /发布$/);
  await expect(page.getByText("已复制描述 · 请打开 微信好友 粘贴")).toBeVisible();
  const download = page.waitForEvent("download");
  await press(sheet, "保存视频");
  expect((await download).suggestedFilename()).toBe("zumichat-video.webm");
  // Neither copying the words nor saving the file counts as publishing, so the recording must
  // still be there after a reload.
  await page.reload();
  await expect(page.getByLabel("预览 & 编辑")).toBeVisible();
});

/**
 * The page must already be open for the callee, as the ringing has to show there. The call is
 * ended at once, so the caller of this helper goes on with the screen that lay behind it.
 */
async function takeCall(page: Page, caller: TestUser, callee: TestUser) {
  await ring(caller, callee);
  await press(page, "Accept");
  await press(page, "End call");
}
