/*
 * Drives the feeds of /home/create in a browser, along with the video player, the publish drawer
 * and a static page. Some journeys store rows in the backend and find their own cards by a
 * uniqueText; others fix the rows with answerFeeds, so that counts and order are known. An
 * interception of FEED_READ changes only the reads made after it, so it is set before the load,
 * reload or refresh it is meant for.
 */
import { expect } from "@playwright/test";
import { sql } from "../../local-backend/testing/backend.ts";
import { createPost } from "../../local-backend/testing/features/posts.ts";
import { createUser } from "../../local-backend/testing/users.ts";
import { answer } from "../fixtures/button.ts";
import { loseReply } from "../fixtures/loseReply.ts";
import { sleepForAnHour } from "../fixtures/sleep.ts";
import { test } from "../fixtures/test.ts";
import { answerFeeds, card, FEED_READ, uniqueText } from "./feed.ts";

test("a feed draws from the device while the backend is slow, without what was deleted, also if that reply was lost", async ({
  open,
}) => {
  const user = await createUser();
  const [kept, deleted] = [uniqueText("Kept"), uniqueText("Regretted")];
  await createPost(user, { type: "article", title: kept, thumbnail_url: "data:image/svg+xml,<svg/>" });
  await createPost(user, { type: "article", title: deleted });
  const page = await open("/home/create?tab=blog", { user });
  await expect(card(page, kept)).toBeVisible();
  // This handler neither answers nor continues, so feed reads hang from here on, and the cards
  // after the reload can only come from what the device kept.
  await page.route(FEED_READ, () => {});

  // It applies to one request, so the first round of the loop must report a failure and the
  // second, which meets no handler, a success.
  await page.route("**/rpc/delete_row", loseReply, { times: 1 });
  for (const outcome of ["Could not delete the post", "Post deleted"]) {
    await card(page, deleted).getByRole("button", { name: "More" }).click();
    await page.getByRole("menuitem", { name: "Delete" }).click();
    await answer(page, "Delete");
    await expect(page.getByText(outcome)).toBeVisible();
  }
  await expect(card(page, deleted)).toHaveCount(0);

  await page.reload();
  await expect(card(page, kept)).toBeVisible();
  // The post was made with a thumbnail, yet its card as redrawn from the device must hold no
  // picture.
  await expect(card(page, kept).locator("img")).toHaveCount(0);
  await expect(card(page, deleted)).toHaveCount(0);
  expect([...(await sql`select title from posts where user_id = ${user.id}`)]).toEqual([{ title: kept }]);
});

test("feeds without posts show samples, and the first sample video invites to publish", async ({ open }) => {
  const user = await createUser();
  const page = await open("/home/create", { user });
  await expect(page.getByRole("button", { name: "Like" }).first()).toBeVisible();
  await answerFeeds(page, []);
  await page.reload();
  await expect(page.getByText("Sample posts — tap the")).toBeVisible();

  const feed = page.getByRole("main").locator("section");
  // Entries keep the order in which they are written, so Video is the last tab opened and is still
  // open for the publishing below.
  for (const [tab, samples] of Object.entries({ Moments: 7, Blog: 6, Product: 8, News: 6, Video: 2 })) {
    await page.getByRole("tab", { name: tab }).click();
    await expect(feed.getByRole("article")).toHaveCount(samples);
  }

  const title = uniqueText("First clip");
  await page.getByRole("button", { name: "立即发布" }).click();
  await page.getByRole("textbox", { name: "标题" }).fill(title);
  // While the route stands, each feed read answers with no rows, so it has to go before the new
  // post can be read back.
  await page.unroute(FEED_READ);
  await page.getByRole("button", { name: "发布", exact: true }).click();
  await expect(card(page, title)).toHaveCount(1);
});

test("a long feed is drawn as its reader comes near, and of its videos only the next is fetched", async ({
  newPage,
}) => {
  const user = await createUser();
  const page = await newPage({ user });
  const posts = Array.from({ length: 50 }, (_, position) => ({
    id: crypto.randomUUID(),
    user_id: user.id,
    title: `Entry ${position + 1}`,
    view_count: 0,
    like_count: 0,
    created_at: new Date().toISOString(),
  }));
  await answerFeeds(page, posts);
  const cards = page.getByRole("article");

  await page.goto("/home/create?tab=blog");
  // The filter matches parts of a text: "Entry 6" fits one of the 50 titles, whereas "Entry 5"
  // would also fit "Entry 50".
  await expect(card(page, "Entry 6")).toBeAttached();
  expect(await cards.count()).toBeLessThan(25);
  // Scrolling to the last card draws more cards, which makes another one the last, so the step
  // repeats until entry 50 shows. The short inner timeout lets a failed try go on to the next
  // scroll quickly.
  await expect(async () => {
    await cards.last().scrollIntoViewIfNeeded();
    await expect(card(page, "Entry 50")).toBeVisible({ timeout: 100 });
  }).toPass();

  await page.getByRole("tab", { name: "Video" }).click();
  await expect(cards).toHaveCount(2);
  await cards.last().scrollIntoViewIfNeeded();
  await expect(cards).toHaveCount(3);
});

test("a new product leaves the cards below as they are", async ({ newPage }) => {
  const page = await newPage();
  // The index serves as age in minutes: Cup is from now and Lamp a minute older. The first answer,
  // slice(1), holds Lamp alone, so Cup arrives later as the newer one.
  const products = ["Cup", "Lamp"].map((title, age) => ({
    id: crypto.randomUUID(),
    title,
    created_at: new Date(Date.now() - age * 60_000).toISOString(),
  }));
  await answerFeeds(page, products.slice(1));
  await page.goto("/home/create?tab=product");
  const favourite = card(page, "Lamp").first().getByRole("button", { name: "Favorite" });
  await favourite.click();

  // The route added last is asked first, so this answer replaces the earlier one. The page is not
  // reloaded, and the pressed state has to survive the arrival of Cup.
  await answerFeeds(page, products);
  await sleepForAnHour(page);
  await page.context().setOffline(true);
  await page.context().setOffline(false);
  await expect(card(page, "Cup").first()).toBeVisible();
  await expect(favourite).toHaveAttribute("aria-pressed", "true");
});

test("the HLS player is fetched only for a playlist", async ({ newPage }) => {
  const page = await newPage();
  await page.addInitScript(() => {
    HTMLMediaElement.prototype.canPlayType = () => "";
  });
  await page.route("https://tv.example/**", (route) => route.abort());
  const scripts: string[] = [];
  page.on("request", (request) => request.resourceType() === "script" && scripts.push(request.url()));

  await page.goto("/share-in?url=https://tv.example/clip.mp4");
  await expect(page.locator("video")).toHaveAttribute("src", "https://tv.example/clip.mp4");
  expect(scripts.join()).not.toContain("/hls");

  // The wait starts before the navigation, or the request could be missed. A video element's own
  // fetch has the type "media", so excluding that leaves a request made by a script.
  const playlist = page.waitForRequest(
    (request) => request.url() === "https://tv.example/live.m3u8" && request.resourceType() !== "media",
  );
  await page.goto("/share-in?url=https://tv.example/live.m3u8");
  await playlist;
  expect(scripts.join()).toContain("/hls");
});

test("the drawer closes once when it is left alone, unless a type is picked", async ({ newPage }) => {
  const page = await newPage({ user: await createUser() });
  // The clock is replaced before the page loads, so that the page's timers follow it and
  // fastForward can bring them due.
  await page.clock.install();
  await page.goto("/home/create?tab=live&publish=1&pick=live");
  await expect(page).toHaveURL("/home/create?tab=live");
  const upload = page.getByRole("button", { name: "Upload" });
  await expect(upload).toBeVisible();
  await page.clock.fastForward(10_000);

  const picker = page.waitForEvent("filechooser");
  await upload.click();
  await (await picker).setFiles({ name: "rehearsal.txt", mimeType: "text/plain", buffer: Buffer.from("hi") });
  await expect(page.getByText("Uploaded: rehearsal.txt")).toBeVisible();

  await page.getByRole("link", { name: "Create" }).click();
  await expect(page.getByRole("dialog", { name: "Publish" })).toBeVisible();
  await page.clock.fastForward(6000);
  await expect(page.getByRole("dialog")).toBeHidden({ timeout: 3000 });

  await page.getByRole("link", { name: "Create" }).click();
  await expect(page.getByRole("dialog", { name: "Publish" })).toBeVisible();
  // The drawer has closed by itself once, within the six seconds above; opened again, it must
  // outlast a whole minute.
  await page.clock.fastForward(60_000);
  await page.getByRole("button", { name: "Moments" }).click();
  await expect(upload).toBeVisible();
});

test("the child-safety standards stand as a page that needs no script", async ({ open }) => {
  const page = await open("/child-safety.html");
  await expect(page).toHaveTitle("Child Safety Standards · Zumi Chat 儿童安全标准");
  await expect(page.getByRole("link", { name: "child-safety@zumi.example" })).toHaveCount(3);
  await expect(page.locator("script")).toHaveCount(0);
});
