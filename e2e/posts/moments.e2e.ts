import { expect } from "@playwright/test";
import { sql } from "../../local-backend/testing/backend.ts";
import { createPost, postCounts } from "../../local-backend/testing/features/posts.ts";
import { createUser } from "../../local-backend/testing/users.ts";
import { answer, button, press } from "../fixtures/button.ts";
import { failReads } from "../fixtures/failReads.ts";
import { test } from "../fixtures/test.ts";
import { card, uniqueText } from "./feed.ts";

test("an upload from the drawer is a moment that another user likes and comments on", async ({ open }) => {
  const name = uniqueText("Ada");
  const [author, reader] = await Promise.all([createUser(), createUser()]);
  await sql`update user_profiles set display_name = ${name} where user_id = ${author.id}`;

  const page = await open("/home/create", { user: author });
  await page.getByRole("link", { name: "Create" }).click();
  await page.getByRole("dialog").getByRole("button", { name: "Moments" }).click();
  const picker = page.waitForEvent("filechooser");
  await page.getByRole("button", { name: "Upload" }).click();
  await (await picker).setFiles("public/zumi-logo-icon.png");
  await expect(page.getByText("Published: zumi-logo-icon.png")).toBeVisible();
  await expect(page).toHaveURL("/home/create");
  await expect(card(page, name).getByRole("img", { name: "Picture" })).toHaveJSProperty("naturalWidth", 512);

  const [{ id }] = await sql<[{ id: string }]>`
    update posts set comment_count = 150 where user_id = ${author.id} returning id`;
  const readerPage = await open("/home/create", { user: reader });
  const button = (label: string) => card(readerPage, name).getByRole("button", { name: label });
  await expect(button("Like 0")).toBeVisible();
  await expect(button("More")).toHaveCount(0);
  await button("Like 0").click();
  await button("Comments 150").click();
  const sheet = readerPage.getByRole("dialog", { name: "Comments" });
  await sheet.getByRole("textbox").fill("  Lovely light ");
  await sheet.getByRole("textbox").press("Enter");
  await expect(sheet.getByRole("listitem")).toContainText("Lovely light");
  await sheet.getByRole("button", { name: "Close" }).click();
  await expect(button("Comments 151")).toBeVisible();
  await expect.poll(() => postCounts(id)).toMatchObject({ likes: 1, comments: 151 });

  await Promise.all([page.reload(), readerPage.reload()]);
  await expect(card(page, name)).toContainText(/Like 1.*Comments 151/);
  await expect(button("Like 1")).toHaveAttribute("aria-pressed", "true");

  const recover = await failReads(readerPage, /post_likes/);
  await button("Like 1").click();
  await expect(readerPage.getByText("Something went wrong")).toBeVisible();
  await expect(button("Like 1")).toHaveAttribute("aria-pressed", "true");
  await recover();
  await button("Like 1").click();
  await expect(button("Like 0")).toHaveAttribute("aria-pressed", "false");
  await expect.poll(() => postCounts(id)).toMatchObject({ likes: 0 });
});

test("an author blocks whoever bothers them under a moment, and removes what they wrote", async ({
  open,
}) => {
  const [author, troll] = await Promise.all([createUser(), createUser()]);
  const text = uniqueText("First swim of the year");
  const post_id = await createPost(author, { description: text });
  const say = (content: string) =>
    troll.client.from("post_comments").insert({ post_id, user_id: troll.id, content });
  await say("Boo");
  const page = await open("/home/create", { user: author });
  await card(page, text).getByRole("button", { name: "Comments 1" }).click();
  await press(page.getByRole("dialog", { name: "Comments" }), troll.displayName);
  const person = page.getByRole("dialog", { name: troll.displayName });
  await press(person, "Block");
  await expect(button(person, "Unblock")).toBeVisible();
  expect((await say("Boo")).error?.message).toBe("blocked_by_recipient");
  await press(person, "Close");
  await press(page, "Delete comment");
  await answer(page, "Delete");
  await expect(page.getByText("Be the first to comment")).toBeVisible();
});

test("an upload that no feed can show is refused, and whatever plays or can be converted is shown", async ({
  open,
}) => {
  const user = await createUser();
  const page = await open("/home/create", { user });
  async function upload(name: string, mimeType: string, content = "clip") {
    await page.goto("/home/create?publish=1&pick=news");
    const picker = page.waitForEvent("filechooser");
    await page.getByRole("button", { name: "Upload" }).click();
    await (await picker).setFiles({ name, mimeType, buffer: Buffer.from(content) });
  }
  await upload("menu.pdf", "application/pdf");
  await expect(page.getByText("This kind of file cannot be used here.")).toBeVisible();
  await upload("empty.jpg", "image/jpeg", "");
  await expect(page.getByText("This file is empty.")).toBeVisible();
  const photo = ["IMG_0001.HEIC", "image/heic", "\0\0\0\x18ftypheic"] as const;
  await upload(...photo);
  await expect(page.getByText("Most devices cannot show this picture.")).toBeVisible();

  // As on a device that reads such pictures.
  await page.addInitScript(() => {
    const canvas = new OffscreenCanvas(40, 30);
    canvas.getContext("2d");
    window.createImageBitmap = async () => canvas.transferToImageBitmap();
  });
  await upload(...photo);
  await expect(page.getByText("Published: IMG_0001.HEIC")).toBeVisible();
  const [shown] = await sql`delete from posts where user_id = ${user.id} returning media_url`;
  expect(shown?.media_url).toMatch(/_IMG_0001\.jpg$/);
  expect((await page.request.get(shown?.media_url)).headers()["content-type"]).toBe("image/jpeg");

  await upload("1000042", "video/mp4");
  await expect(page.getByText("Published: 1000042")).toBeVisible();
  const [post] = await sql`delete from posts where user_id = ${user.id} returning media_url`;
  expect(post?.media_url).toMatch(/_1000042\.mp4$/);

  await upload("wrong.mp4", "video/mp4");
  await page.getByRole("button", { name: "Take back" }).click();
  await expect.poll(() => sql`select id from posts where user_id = ${user.id}`).toEqual([]);
});

test("a foreign moment is translated once for a reader, and a guest only reads it", async ({
  newPage,
  open,
}) => {
  const user = await createUser();
  const text = uniqueText("今天的海很蓝");
  const id = await createPost(user, { description: text, original_language: "zh" });

  const page = await newPage({ user });
  let asked = 0;
  page.on("request", (request) => {
    if (request.postData()?.includes(text)) asked++;
  });
  await page.addInitScript((original) => {
    new MutationObserver(() => {
      const texts = [...document.querySelectorAll("article p")].map((paragraph) => paragraph.textContent);
      if (texts.includes(original)) performance.mark("foreign");
    }).observe(document, { childList: true, characterData: true, subtree: true });
  }, text);
  await page.goto("/home/create");
  const moment = card(page, text);
  await expect(moment.getByText(`[en] ${text}`)).toBeVisible();
  await page.reload();
  await expect(moment.getByText(`[en] ${text}`)).toBeVisible();
  expect(await page.evaluate(() => performance.getEntriesByName("foreign").length)).toBe(0);
  expect(asked).toBe(1);
  await moment.getByRole("button", { name: "Original" }).click();
  await expect(moment.getByText(text, { exact: true })).toBeVisible();

  const guest = await open("/home/create");
  await card(guest, text).getByRole("button", { name: "Like 0" }).click();
  await expect(guest.getByText("Please log in")).toBeVisible();
  await expect(card(guest, text).getByText(text, { exact: true })).toBeVisible();
  expect(await postCounts(id)).toMatchObject({ likes: 0 });
});

test("a failed translation is asked for again only by the switch, which then shows it", async ({
  newPage,
}) => {
  const user = await createUser();
  const text = uniqueText("山里下雪了");
  await createPost(user, { description: text, original_language: "zh" });
  const page = await newPage({ user });
  const isOurs = (request: { postData(): string | null }) => Boolean(request.postData()?.includes(text));
  let asked = 0;
  page.on("request", (request) => (asked += Number(isOurs(request))));
  const recover = await failReads(page, /functions\/v1\/translate/);
  const failed = page.waitForResponse((response) => isOurs(response.request()));
  await page.goto("/home/create");
  await failed;
  await recover();

  await card(page, text).getByRole("button", { name: "Like 0" }).click();
  await card(page, text).getByRole("button", { name: "Translation" }).click();
  await expect(page.getByText(`[en] ${text}`)).toBeVisible();
  expect(asked).toBe(2);
});
