import { expect, type Page } from "@playwright/test";
import { refuseNextPost, socialPosts, WHOLE_CALL } from "../../local-backend/stand-ins/socialPosting.ts";
import { sql } from "../../local-backend/testing/backend.ts";
import { addMessage, createDirectChat, createMyAIChat } from "../../local-backend/testing/features/chats.ts";
import { storeClip, storeSound } from "../../local-backend/testing/features/publishing.ts";
import { inspectVideo } from "../../local-backend/testing/media.ts";
import { createUser, type TestUser } from "../../local-backend/testing/users.ts";
import { answer, button, press } from "../fixtures/button.ts";
import { loseReply } from "../fixtures/loseReply.ts";
import { test } from "../fixtures/test.ts";
import { card } from "../posts/feed.ts";

const postsOf = (user: TestUser) => sql`select * from posts where user_id = ${user.id}`;

test("a recording is uploaded once and published, and a second try goes only to the platform that refused", async ({
  open,
}) => {
  const user = await createUser();
  const page = await open("/create/video", { user });
  await press(page, /^Record/);
  await press(page, "Record");
  await expect(page.getByRole("timer")).toBeVisible();
  await press(page, "Back");
  await expect(page.getByText("How do you want to start?")).toBeVisible();

  await press(page, /^Record/);
  await press(page, "Record");
  await expect(page.getByRole("timer")).not.toHaveText("00:00");
  await press(page, "Stop");
  await page.getByLabel("Title (optional)").fill(user.id);
  const sheet = page.getByRole("dialog", { name: "Publish Short Video" });
  await press(page, "Publish");
  await press(sheet, "Cancel");
  await expect(sheet).toBeHidden();
  await press(page, "Publish");

  await refuseNextPost(sql, "threads", user.id);
  await page.route(/video_publish_outputs/, loseReply, { times: 1 });
  await press(sheet, "Publish");
  // By then, what most platforms take has been made of the recording.
  await expect(page.getByText("❌ Some platforms failed")).toBeVisible({ timeout: 30_000 });
  await expect(button(sheet, "Facebook")).toHaveAttribute("aria-pressed", "false");
  await press(sheet, "Publish");
  await expect(page.getByText("✅ Published to 1 platform")).toBeVisible();

  const calls = await socialPosts(sql, user.id);
  expect(calls.map(({ platforms }) => platforms.join())).toEqual([
    "threads",
    "facebook,twitter,threads,telegram",
  ]);
  expect(calls[0]?.caption).toContain(`/join?ref=${user.zumiNumber}`);
  const outputs = await sql<{ line: string }[]>`
    select target || ' ' || output.status as line from video_publish_outputs output
    join video_publish_tasks task on task.id = task_id where user_id = ${user.id} order by output.created_at`;
  expect(outputs.map(({ line }) => line).join(", ")).toBe(
    "zumi queued, facebook published, twitter published, threads failed, telegram published, whatsapp queued, threads published",
  );
  expect([...(await postsOf(user))]).toMatchObject([{ description: user.id }]);
  // The recording, and what was made of it for the other platforms.
  const files =
    await sql`select name from storage.objects where name like ${`${user.id}/%`} order by created_at`;
  expect(files.map(({ name }) => name.split(".").at(-1))).toEqual(["webm", "mp4"]);

  const feed = await open("/home/create?tab=video", { user: await createUser() });
  const video = card(feed, user.id).locator("video");
  await video.scrollIntoViewIfNeeded();
  await expect
    .poll(() => video.evaluate((element: HTMLVideoElement) => element.currentTime))
    .toBeGreaterThan(0);
});

/** A user whose My AI chat holds a gift video for someone of a name of their own, with a voice-over and music. */
async function withGiftVideo() {
  const user = await createUser();
  const [chatId, video_url, sound] = await Promise.all([
    createMyAIChat(user),
    storeClip(user),
    storeSound(user),
  ]);
  const recipient = `Grandma ${user.id.slice(0, 8)}`;
  const draft_data = { creative_brief: "Warm afternoon light", voiceover_url: sound, music_url: sound };
  const success = {
    result_type: "success_card",
    intent: "gratitude",
    video_url,
    q1_answer: recipient,
    draft_data,
  };
  await addMessage(chatId, user, JSON.stringify(success), { content_type: "intent" });
  return { user, recipient, video_url, path: `/home/messages/chat/${chatId}` };
}

async function chooseChannel(page: Page, name: RegExp) {
  await press(page, "Publish");
  await press(page.getByRole("dialog"), name);
}

test("a made video is mixed once, and published, submitted, sent and saved with its sound", async ({
  open,
  newPage,
}) => {
  const [{ user, path }, friend] = await Promise.all([withGiftVideo(), createUser()]);
  const page = await newPage({ user });
  const requests: string[] = [];
  page.on("request", (request) => requests.push(`${request.method()} ${request.url()}`));
  const sheetsFetched = () =>
    requests.flatMap((request) => /ChannelSheet|MorePlatforms|SendToNumberSheet/.exec(request) ?? []);
  await page.goto(path);
  await expect(button(page, "Publish")).toBeVisible();
  expect(sheetsFetched()).toEqual([]);

  await chooseChannel(page, /^Moments/);
  expect(sheetsFetched()).toEqual(["ChannelSheet"]);
  const description = page.getByRole("alertdialog").getByRole("textbox", { name: "Description" });
  await expect(description).toHaveValue("Warm afternoon light");
  await description.fill("Evening light");
  await page.route(/\/mux-av$/, loseReply, { times: 1 });
  await press(page, "Confirm");
  await expect(page.getByRole("alertdialog", { name: "Go on without its sound?" })).toBeVisible();
  await answer(page, "Cancel");
  await press(page.getByRole("dialog"), /^Moments/);
  await press(page, "Confirm");
  await expect(page.getByText("Published to Moments")).toBeVisible();
  await chooseChannel(page, /^Zumi Mall/);
  await press(page, "Confirm");
  await expect(page.getByText("Submitted — review within 24h")).toBeVisible();

  const [post, ...more] = await postsOf(user);
  expect(more).toEqual([]);
  expect(post).toMatchObject({
    type: "moment",
    description: "Evening light",
    metadata: { draft_data: null },
  });
  const { loudness } = await inspectVideo(await (await fetch(post?.media_url)).blob());
  expect(Math.max(...loudness)).toBeGreaterThan(-60);
  expect(await sql`select review_status, content_url from publish_drafts where user_id = ${user.id}`).toEqual(
    [{ review_status: "pending", content_url: post?.media_url }],
  );

  const friendsPage = await open(`/home/messages/chat/${await createDirectChat(user, friend)}`, {
    user: friend,
  });
  await press(page, "Send to Zumi");
  await expect(button(page, new RegExp(friend.zumiNumber))).toBeVisible();
  // The list is one read, and none names a single contact.
  expect(requests.filter((request) => /^GET .*my_contacts/.test(request))).toHaveLength(1);
  expect(requests.filter((request) => request.includes(friend.id))).toEqual([]);
  await page.getByRole("tab", { name: "By number" }).click();
  await page.getByRole("searchbox").fill(friend.zumiNumber);
  await press(page, new RegExp(friend.zumiNumber));
  await page.getByRole("textbox", { name: "Words below the video" }).fill("Thank you, Mum");
  await answer(page, "Send");
  await expect(friendsPage.getByText("Thank you, Mum")).toBeVisible();
  // The post has a copy of its own.
  const sent = await friendsPage.locator("video").getAttribute("src");
  expect(sent).not.toBe(post?.media_url);
  expect((await inspectVideo(await (await fetch(String(sent))).blob())).loudness).toEqual(loudness);

  const download = page.waitForEvent("download");
  await press(page, "Save local");
  expect((await download).suggestedFilename()).toMatch(/^zumichat-gratitude-\d+\.mp4$/);
});

test("a video on outside platforms is one post, which names them when it is deleted, and a free plan's refusal none", async ({
  open,
}) => {
  const { user, path, recipient } = await withGiftVideo();
  const page = await open(path, { user });
  await chooseChannel(page, /^More Platforms/);
  await page.getByRole("checkbox", { name: "TikTok" }).check();
  await page.getByRole("checkbox", { name: "Reddit" }).check();

  await refuseNextPost(sql, WHOLE_CALL, recipient);
  await press(page, "Publish to 3");
  await expect(page.getByText("Video posting requires Ayrshare Premium")).toBeVisible();
  expect(await postsOf(user)).toEqual([]);

  await press(page, "Publish to 3");
  await expect(page.getByText("Published to 3 🎉")).toBeVisible();
  await page.goto("/home/create?tab=video");
  const video = card(page, user.displayName);
  await expect(video).toHaveCount(1);
  await button(video, "More").click();
  await page.getByRole("menuitem", { name: "Delete" }).click();
  const question = page.getByRole("alertdialog");
  await expect(question).toContainText("also deleted from YouTube and Reddit");
  await expect(question).toContainText("stays on TikTok");
  await answer(page, "Delete");
  await expect(video).toHaveCount(0);
  expect(await postsOf(user)).toEqual([]);
});
