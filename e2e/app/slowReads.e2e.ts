/*
 * Checks what pages show while their reads are still unanswered. Each test first lets a page load
 * normally, then holds the requests with holdReads, reloads or clicks, and asserts on what is
 * drawn without an answer. Then it releases the requests and asserts again on the page as read.
 */
import { expect, type Page } from "@playwright/test";
import { sql } from "../../local-backend/testing/backend.ts";
import { addMessage, createDirectChat } from "../../local-backend/testing/features/chats.ts";
import { createSeller } from "../../local-backend/testing/features/mall.ts";
import { createOrganization } from "../../local-backend/testing/features/organizations.ts";
import { createUser } from "../../local-backend/testing/users.ts";
import { button } from "../fixtures/button.ts";
import { test } from "../fixtures/test.ts";

/** Holds every read of the page back until the returned function is called. */
async function holdReads(page: Page) {
  // One promise gates all requests. Those that start after the release pass straight through,
  // because a resolved promise stays resolved.
  const gate = Promise.withResolvers<void>();
  // Awaited, so that the interception is in place before the caller reloads or clicks.
  await page.route("**/rest/v1/**", async (route) => {
    await gate.promise;
    await route.continue();
  });
  return gate.resolve;
}

/**
 * Takes the first match, since Playwright refuses to click or measure a locator that matches
 * several elements.
 */
const opener = (page: Page, name: string) => page.getByRole("main").getByRole("link", { name }).first();

/**
 * The text in last shows that the page has been read; still names the link whose position is
 * measured.
 */
const PAGES = [
  { path: "/home/messages", last: "Email", still: "Ben" },
  { path: "/home/profile", last: "Stop My AI", still: "VIP Membership" },
];

test("rows that were there at the last start are there at once, and move nothing when they are read", async ({
  open,
}) => {
  const [ann, ben] = await Promise.all([createUser(), createUser({ displayName: "Ben" })]);
  await addMessage(await createDirectChat(ann, ben), ben, "See you soon");
  await createOrganization(ann);
  await sql`
    insert into user_external_accounts (user_id, platform, verified)
    values (${ann.id}, 'line', true), (${ann.id}, 'gmail', true)`;
  await sql`
    insert into ai_authorizations (user_id, per_call_cap_quon, daily_cap_quon, monthly_cap_quon)
    values (${ann.id}, 1, 1, 1)`;

  const page = await open("/home", { user: ann });
  for (const { path, last, still } of PAGES) {
    const line = opener(page, still);
    const topOf = async () => (await line.boundingBox())?.y;
    await page.goto(path);
    await expect(page.getByRole("main").getByText(last, { exact: true })).toBeVisible();
    await page.waitForLoadState("networkidle");
    // Measured with everything read, as the yardstick for both later comparisons.
    const resting = await topOf();

    const release = await holdReads(page);
    await page.reload();
    await expect(line).toBeVisible();
    // Gives the page a frame to draw in before the position is read.
    await page.evaluate(() => new Promise(requestAnimationFrame));
    expect(await topOf()).toBe(resting);
    release();
    await expect(page.getByRole("main").getByText(last, { exact: true })).toBeVisible();
    await page.waitForLoadState("networkidle");
    expect(await topOf()).toBe(resting);
    // Removes the handler, so that holds do not pile up from one path to the next.
    await page.unroute("**/rest/v1/**");
  }
});

test("a chat and a product open with what their list has shown, and a product is sold only once it is read", async ({
  open,
}) => {
  const [ann, ben, seller] = await Promise.all([
    createUser(),
    createUser({ displayName: "Ben" }),
    createSeller({ title: "Still life" }),
  ]);
  await addMessage(await createDirectChat(ann, ben), ben, "See you soon");

  const page = await open("/home/messages", { user: ann });
  await expect(opener(page, "Ben")).toBeVisible();
  let release = await holdReads(page);
  await opener(page, "Ben").click();
  await expect(page.getByRole("heading", { name: "Ben" })).toBeVisible();
  // The name is known from the list, but the messages have to wait for the held read.
  await expect(page.getByRole("log")).toBeHidden();
  release();
  await expect(page.getByRole("log")).toContainText("See you soon");
  await page.unroute("**/rest/v1/**");

  await page.goto("/home/mall");
  await expect(opener(page, seller.productTitle)).toBeVisible();
  release = await holdReads(page);
  await opener(page, seller.productTitle).click();
  await expect(page.getByRole("heading", { name: seller.productTitle, level: 2 })).toBeVisible();
  await expect(button(page, /^Buy now/)).toBeHidden();
  release();
  await expect(button(page, /^Buy now/)).toBeVisible();
});
