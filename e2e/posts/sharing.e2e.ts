/*
 * Follows posts as they are shared out of the app and as things are shared into it, from a feed
 * card to a visitor's sign-up and from /share-in to a feed or a chat. Content gets in through the
 * address, through a "zumi:shared" event dispatched in the page, or from a chat with My AI. Many
 * steps reload, go back or hold requests between choosing and publishing, since what was shared or
 * typed must outlive them. Waits for downloads and held requests are set up before the click that
 * causes them.
 */
import { readFile } from "node:fs/promises";
import { expect, type Page } from "@playwright/test";
import decodeQR from "qr/decode.js";
import { backend, sql } from "../../local-backend/testing/backend.ts";
import { createDirectChat } from "../../local-backend/testing/features/chats.ts";
import { createPost, postCounts } from "../../local-backend/testing/features/posts.ts";
import { media } from "../../local-backend/testing/media.ts";
import { createUser } from "../../local-backend/testing/users.ts";
import { answer } from "../fixtures/button.ts";
import { composer, history, send } from "../fixtures/chat.ts";
import { failReads } from "../fixtures/failReads.ts";
import { holdBack } from "../fixtures/holdBack.ts";
import { test } from "../fixtures/test.ts";
import { card, uniqueText } from "./feed.ts";

/** The picture's size, and what the QR code in its lower right corner says. */
async function readShareCard(page: Page, png: Buffer) {
  const corner = 320;
  // The browser decodes the PNG, so the picture goes in as base64 text, a form that can be passed
  // to the page.
  const { size, pixels } = await page.evaluate(
    async ([base64, side]) => {
      const image = Object.assign(new Image(), { src: `data:image/png;base64,${base64}` });
      await image.decode();
      const canvas = new OffscreenCanvas(side, side).getContext("2d");
      // The negative offsets push all but the lower right corner off the canvas: a picture of 1080
      // by 1350 is drawn at -760, -1030, which leaves its last 320 pixels each way.
      canvas?.drawImage(image, side - image.width, side - image.height);
      const { data = [] } = canvas?.getImageData(0, 0, side, side) ?? {};
      // Four values for each of 320 by 320 pixels make 409,600 numbers, which travel back as one
      // string and are turned into bytes again outside the page.
      return { size: [image.width, image.height], pixels: [...data].join() };
    },
    [png.toString("base64"), corner] as const,
  );
  const data = Uint8Array.from(pixels.split(","), Number);
  return { size, link: decodeQR({ width: corner, height: corner, data }) };
}

test("a share card leads a visitor to the post, and on to a sign-up in the sharer's name", async ({
  open,
}) => {
  const user = await createUser();
  const title = uniqueText("Harbour reopens");
  const id = await createPost(user, { type: "news", title });
  // The same address is used twice: the QR code must contain exactly this, and the visitor then
  // opens it.
  const link = `${backend.appUrl}/p/${id}?ref=${user.zumiNumber}`;

  const page = await open("/home/create?tab=news", { user });
  await card(page, title).getByRole("button", { name: "Share" }).click();
  await expect(page.getByText(`Zumi · ${user.zumiNumber}`)).toBeVisible();
  const saved = page.waitForEvent("download");
  await page.getByRole("button", { name: "Save image" }).click();
  const png = await readFile(await (await saved).path());
  expect(await readShareCard(page, png)).toEqual({ size: [1080, 1350], link });

  const visitor = await open(link);
  await expect(visitor.getByRole("heading", { name: title })).toBeVisible();
  // Polled, since the counts may be stored only after the heading shows. One saved image and one
  // visit must give one share and one view.
  await expect.poll(() => postCounts(id)).toMatchObject({ views: 1, shares: 1 });
  await visitor.getByRole("link", { name: "Join Zumi Chat" }).click();
  await expect(visitor.getByLabel("Invite code")).toHaveValue(user.zumiNumber);

  await visitor.goto("/p/no-such-post");
  await expect(visitor.getByText("Post not found")).toBeVisible();
});

test("a shared page becomes an article that can be read to its end", async ({ open }) => {
  const title = uniqueText("On tides");
  // Thirty characters twelve times make 360, enough for the card to cut the text off, which the
  // first isWhole check relies on.
  const text = "Twice a day the sea comes in. ".repeat(12);
  const url = "https://elsewhere.example/tides";
  const page = await open(`/share-in?${new URLSearchParams({ title, text, url })}`, {
    user: await createUser(),
  });

  await expect(page.getByRole("button", { name: "Blog" })).toHaveAttribute("aria-pressed", "true");
  // The notice has to appear while script files are held back, so its region must be in the page
  // before the hold begins.
  await page.getByRole("region", { name: "Notifications" }).waitFor({ state: "attached" });
  // The feed's page takes a while to come, and whoever taps again meanwhile must not post it twice.
  const feedPage = Promise.withResolvers<void>();
  // All held requests wait for one promise. Resolving it lets them go together, and later ones
  // pass straight through because it stays resolved.
  await page.route("**/assets/*.js", (route) => feedPage.promise.then(() => route.continue()));
  await page.getByRole("button", { name: "Share", exact: true }).click();
  await expect(page.getByText("Shared to Zumi")).toBeVisible();
  await expect(page.getByRole("button", { name: "Sharing..." })).toBeDisabled();
  feedPage.resolve();

  await expect(page).toHaveURL("/home/create?tab=blog");
  const body = card(page, title).getByText(url);
  // The two heights are equal when nothing is clipped. The first check reads them once, while the
  // one after "Read more" polls until the card has grown.
  const isWhole = () => body.evaluate(({ scrollHeight, clientHeight }) => scrollHeight === clientHeight);
  expect(await isWhole()).toBe(false);
  await card(page, title).getByRole("button", { name: "Read more" }).click();
  await expect.poll(isWhole).toBe(true);
  // Pressed by keyboard, because the focus must be on "Read more" afterwards and not be lost when
  // the text folds.
  await card(page, title).getByRole("button", { name: "Show less" }).press("Enter");
  await expect(card(page, title).getByRole("button", { name: "Read more" })).toBeFocused();
});

test("whoever writes to a friend while their moment is still being published stays in that chat", async ({
  open,
}) => {
  const [user, friend] = await Promise.all([createUser(), createUser()]);
  await createDirectChat(user, friend);
  const page = await open("/home/messages", { user });
  // Puts /share-in on top of /home/messages in the history without loading it; the reload then
  // loads it, and goBack below leads to the messages.
  await page.evaluate(() => window.history.pushState(null, "", "/share-in?text=Sunrise"));
  await page.reload();
  const published = await holdBack(page, "**/rest/v1/posts*");
  await page.getByRole("button", { name: "Share", exact: true }).click();
  await page.goBack();
  await page.getByRole("link", { name: friend.displayName }).click();
  await composer(page).fill("Are you up?");
  // The post is let through only once the chat is open and has a draft, so a late move to the feed
  // would show as a lost composer.
  await published();
  await expect(page.getByText("Shared to Zumi")).toBeVisible();
  await expect(composer(page)).toHaveValue("Are you up?");
});

test("what is shared to a friend waits in the chat that is opened next, and moves on from the wrong one", async ({
  open,
}) => {
  const [user, friend, other] = await Promise.all([createUser(), createUser(), createUser()]);
  await createDirectChat(user, friend);
  await createDirectChat(user, other);
  const url = "https://elsewhere.example/tides";
  const page = await open("/share-in", { user });
  // An event reaches only the listeners present when it is dispatched, so the page must be drawn
  // first.
  await expect(page.getByRole("button", { name: "Friend" })).toBeVisible();
  await page.evaluate((address) => {
    const files = [new File(["Meet at nine"], "plan.txt", { type: "text/plain" })];
    dispatchEvent(new CustomEvent("zumi:shared", { detail: { text: "Look at this", url: address, files } }));
  }, url);
  await expect(page.getByText("Look at this")).toBeVisible();
  await page.getByRole("button", { name: "Friend" }).click();
  await page.getByRole("button", { name: "Share", exact: true }).click();
  await expect(page.getByRole("heading", { name: "Send to…" })).toBeVisible();
  // The choice of "Friend" is already made here, so what was shared must be kept across the reload
  // until a chat is opened.
  await page.reload();
  await page.getByRole("link", { name: other.displayName }).click();
  // Cancelling declines the file for this chat but leaves the text in its composer. The file is
  // offered again in the next chat, and the text moves there too, so this composer must be empty
  // at the end.
  await answer(page, "Cancel");
  await expect(composer(page)).toHaveValue(`Look at this\n${url}`);
  await page.goBack();
  await page.getByRole("link", { name: friend.displayName }).click();
  await expect(page.getByText("Send plan.txt to this chat?")).toBeVisible();
  await page.reload();
  await answer(page, "Send");
  await expect(history(page).getByRole("link", { name: "plan.txt" })).toBeVisible();
  await expect(composer(page)).toHaveValue(`Look at this\n${url}`);

  await page.goBack();
  await expect(page.getByRole("heading", { name: "Messages" })).toBeVisible();
  await page.getByRole("link", { name: other.displayName }).click();
  await expect(composer(page)).toHaveValue("");
});

test("of shared files one is posted, and plays while its card is the current one", async ({ open }) => {
  const user = await createUser();
  const text = uniqueText("Surf");
  const clip = await media.makeClip({ ratio: "9:16", seconds: 1 });
  const page = await open("/share-in", { user });
  const share = page.getByRole("button", { name: "Share", exact: true });
  await share.click();
  await expect(page.getByText("Nothing to share")).toBeVisible();

  // The bytes go in as plain numbers and become files inside the page. The first name has no
  // extension, so only its type tells that it is a video.
  await page.evaluate(
    ([text, bytes]) => {
      const files = ["clip", "other.mp4"].map(
        (name) => new File([Uint8Array.from(bytes)], name, { type: "video/mp4" }),
      );
      dispatchEvent(new CustomEvent("zumi:shared", { detail: { text, files } }));
    },
    [text, [...(await clip.bytes())]] as const,
  );
  await expect(page.getByText("Only one file is posted")).toBeVisible();

  // The first attempt fails at the storage, and the second must succeed with what the page still
  // holds. One post row and one stored object then show that the failed attempt left nothing
  // behind and the second file was not uploaded.
  const recover = await failReads(page, /storage\/v1/);
  await share.click();
  await expect(page.getByText("Share failed")).toBeVisible();
  await recover();
  await share.click();
  await expect(page).toHaveURL("/home/create?tab=video");
  expect([...(await sql`select type, thumbnail_url from posts where user_id = ${user.id}`)]).toEqual([
    { type: "video", thumbnail_url: null },
  ]);
  // The inner template builds the whole pattern as one query parameter. No columns are selected,
  // as only the number of rows matters.
  expect(await sql`select from storage.objects where name like ${`${user.id}/%`}`).toHaveLength(1);

  const video = card(page, text).locator("video");
  await video.scrollIntoViewIfNeeded();
  await expect
    .poll(() => video.evaluate((element: HTMLVideoElement) => element.currentTime))
    .toBeGreaterThan(0);
  // Scrolling to the last card takes the current place away from this one, which must pause its
  // video.
  await page.getByRole("article").last().scrollIntoViewIfNeeded();
  await expect(video).toHaveJSProperty("paused", true);
});

test("a blog post that My AI has written is read over and published", async ({ open }) => {
  const page = await open("/home/create", { user: await createUser(), screen: "desktop" });
  await page.getByRole("region", { name: "Publish" }).getByRole("button", { name: "Blog" }).click();
  await page.getByRole("dialog").getByRole("button", { name: "Create" }).click();
  await expect(history(page)).toContainText("What blog post do you want?");
  const publish = page.getByRole("button", { name: "Publish this text" });
  await expect(publish).toBeHidden();
  const topic = uniqueText("The harbour in winter");
  await send(page, `Write a blog post about ${topic}`);
  await expect(publish).toBeVisible();
  // Asking in words only gets a reply; publishing still takes the button.
  await send(page, "publish it to my blog");
  await expect(history(page)).toContainText("I heard: “publish it");
  await publish.click();
  const text = page.getByRole("textbox", { name: "Caption" });
  // The topic holds only letters, digits and spaces, so it needs no escaping as a pattern.
  await expect(text).toHaveValue(new RegExp(topic));
  const article = `${topic}\n\nThe gulls have the quay to themselves.`;
  await text.fill(article);
  // Pressing the button again would bring the chat's text back if the draft were not kept; the
  // edited article must win here, and after the reload as well.
  await page.goBack();
  await publish.click();
  await expect(text).toHaveValue(article);
  await page.reload();
  await expect(text).toHaveValue(article);

  await expect(page.getByRole("button", { name: "Blog" })).toHaveAttribute("aria-pressed", "true");
  await page.getByRole("button", { name: "Share", exact: true }).click();
  await expect(page).toHaveURL("/home/create?tab=blog");
  await expect(card(page, topic)).toContainText("The gulls have the quay");
});
