import { expect, type Page } from "@playwright/test";
import { sql } from "../../local-backend/testing/backend.ts";
import { addMessage, createMyAIChat } from "../../local-backend/testing/features/chats.ts";
import { createSeller, orderStatuses } from "../../local-backend/testing/features/mall.ts";
import {
  assertBooksBalance,
  balanceOf,
  createUserWithQuon,
  fund,
} from "../../local-backend/testing/features/money.ts";
import { storePicture } from "../../local-backend/testing/features/publishing.ts";
import { createUser } from "../../local-backend/testing/users.ts";
import { answer, button, takesSecondPress } from "../fixtures/button.ts";
import { holdBack } from "../fixtures/holdBack.ts";
import { loseReply } from "../fixtures/loseReply.ts";
import { test } from "../fixtures/test.ts";
import { pressTwice } from "../fixtures/wallet.ts";

const PICTURE = "public/zumi-logo-icon.png";

const tab = (page: Page, name: string) => page.getByRole("tab", { name });
const buy = (page: Page, price: number) => button(page, `Buy now (${price} Quon)`).click();
const refuse = {
  status: 500,
  json: { message: "Try again later" },
  headers: { "access-control-allow-origin": "*" },
};

async function confirmListing(page: Page) {
  await page.getByRole("checkbox", { name: "I confirm sole ownership" }).check();
  await expect(button(page, "List now")).toBeDisabled();
  await page.getByRole("checkbox", { name: "Agree to" }).check();
  await button(page, "List now").click();
  await expect(page.getByText("Listed on Zumi Mall ✨")).toBeVisible();
}

test.afterEach(() => assertBooksBalance());

test("a creator lists a picture, a visitor finds it, and its sale is divided", async ({ open }) => {
  const [creator, buyer] = await Promise.all([createUser(), createUserWithQuon(25)]);
  const title = `Sunrise by ${creator.displayName}`;

  const centre = await open("/home/mall/creator-center", { user: creator, screen: "desktop" });
  const chooser = centre.waitForEvent("filechooser");
  await centre.getByRole("button", { name: "Upload from device" }).click();
  await (await chooser).setFiles(PICTURE);
  await expect(centre.getByLabel("Title")).toHaveValue("zumi-logo-icon");
  await centre.getByLabel("Title").fill(title);
  await centre.getByLabel("Price").fill("99999999999");
  await expect(centre.getByText("The price can be at most 1,000,000 Quon")).toBeVisible();
  // Not taken for the lowest price.
  await centre.getByLabel("Price").fill("12..5");
  await centre.getByLabel("Title").focus();
  await expect(centre.getByLabel("Price")).toHaveValue("12..5");
  await centre.getByLabel("Price").fill("");
  await expect(centre.getByText("Creator receives: 0.6 Quon (60%)")).toBeVisible();
  await centre.getByLabel("Price").pressSequentially("10");
  await confirmListing(centre);
  await tab(centre, "Shop").click();
  await centre.getByLabel("Shop name").fill("Morning Light");
  await centre.getByLabel("Shop cover URL").fill("https://example.com/cover.png");
  await expect(centre.getByText("Pictures from other sites are not shown")).toBeVisible();
  const coverChooser = centre.waitForEvent("filechooser");
  await button(centre, "Upload a cover").click();
  await (await coverChooser).setFiles(PICTURE);
  await expect(centre.getByLabel("Shop cover URL")).toHaveValue(/creator-assets/);
  await button(centre, "Save settings").click();
  await expect(centre.getByText("Shop settings saved")).toBeVisible();

  const visitor = await open("/home/mall");
  const card = visitor.getByRole("link", { name: title });
  await expect(card.locator("img")).not.toHaveJSProperty("naturalWidth", 0);
  for (const filter of ["Physical", "🏆 Zumi Native"]) {
    await button(visitor, filter).click();
    await expect(card).toBeHidden();
  }
  await button(visitor, "Digital").click();
  // Whoever double-clicks a work must not buy it.
  expect(await takesSecondPress(card, "Buy now (10 Quon)")).toBe(false);
  await expect(visitor.getByText("Creator receives 60% (6.00 Quon)")).toBeVisible();
  await buy(visitor, 10);
  await button(visitor.getByRole("listitem").filter({ hasText: "Please log in" }), "Sign in").click();
  await button(visitor.getByRole("dialog", { name: "Sign in" }), "Close").click();

  const page = await open(visitor.url(), { user: buyer });
  const otherTab = await open(visitor.url(), { user: buyer });
  await expect(button(otherTab, "Buy now (10 Quon)")).toBeVisible();
  await pressTwice(button(page, "Buy now (10 Quon)"));
  await expect(page).toHaveURL("/home/mall/orders");
  await expect(page.getByRole("listitem").filter({ hasText: "10.00 Quon" })).toContainText("paid");
  expect([await balanceOf(buyer), await balanceOf(creator)]).toEqual([15, 6]);

  await page.getByRole("link", { name: title }).click();
  const work = page.waitForEvent("popup");
  await button(page, "Open your work").click();
  expect((await work).url()).toContain("/creator-assets/");
  await expect(button(page, /^Buy now/)).toBeHidden();

  await buy(otherTab, 10);
  const question = otherTab.getByRole("alertdialog", { name: "You already own this" });
  await button(question, "Cancel").click();
  expect(await balanceOf(buyer)).toBe(15);
  await buy(otherTab, 10);
  await button(question, "Buy again (10 Quon)").click();
  await expect(otherTab).toHaveURL("/home/mall/orders");
  expect([await balanceOf(buyer), await balanceOf(creator)]).toEqual([5, 12]);
  expect(await orderStatuses(buyer)).toEqual(["paid", "paid"]);

  await button(visitor, "Shop").click();
  await expect(visitor.getByRole("heading", { name: "Morning Light" })).toBeVisible();
  await expect(visitor.getByText("2 sold")).toBeVisible();
  await expect(card).toBeVisible();

  await sql`
    insert into mall_orders (buyer_user_id, merchant_id, total_quon, payment_status, title, created_at)
    select buyer_user_id, merchant_id, 10, 'paid', 'Sale ' || age, created_at - age * interval '1 day'
    from generate_series(1, 60) age, (select * from mall_orders where buyer_user_id = ${buyer.id} limit 1) sale`;
  await tab(centre, "Sales").click();
  await expect(centre.getByRole("group", { name: "Net" })).toContainText("12 Quon");
  await button(centre, "Load more").click();
  await expect(centre.getByText("Sale 60")).toBeVisible();
});

test("a film that is still being uploaded when its creator goes on waits among their assets", async ({
  open,
}) => {
  const page = await open("/home/mall/creator-center", { user: await createUser() });
  const chooser = page.waitForEvent("filechooser");
  await page.getByRole("button", { name: "Upload from device" }).click();
  const uploaded = await holdBack(page, "**/creator-assets/**");
  await (await chooser).setFiles(PICTURE);
  await page.getByRole("link", { name: "Messages" }).click();
  await expect(page).toHaveURL("/home/messages");
  await uploaded();
  await expect(page.getByText("It waits among the assets of your creator center")).toBeVisible();
  await page.goBack();
  await expect(page.getByText("zumi-logo-icon")).toBeVisible();
});

test("a refused purchase costs nothing, and one whose reply is lost still succeeds", async ({ open }) => {
  const [seller, buyer] = await Promise.all([createSeller(), createUserWithQuon(5)]);
  const change = (columns: { price_quon?: number; status?: string }) =>
    sql`update mall_products set ${sql(columns)} where id = ${seller.productId}`;
  const page = await open(`/home/mall/${seller.productId}`, { user: buyer });

  await buy(page, 10);
  await expect(page.getByText("Failed: Not enough Quon in your wallet")).toBeVisible();
  expect(await orderStatuses(buyer)).toEqual(["failed"]);
  await fund(buyer, 45);

  await page.route("**/mall_order_items*", (route) => route.fulfill(refuse), { times: 1 });
  await buy(page, 10);
  await expect(page.getByText("this did not go through")).toBeVisible();

  await page.reload();
  await expect(button(page, "Buy now (10 Quon)")).toBeVisible();
  await change({ price_quon: 12 });
  await buy(page, 10);
  await expect(page.getByText("Failed: The price has changed")).toBeVisible();

  await expect(button(page, "Buy now (12 Quon)")).toBeVisible();
  await change({ status: "paused" });
  await buy(page, 12);
  await expect(page.getByText("Failed: This product is no longer for sale")).toBeVisible();
  await expect(page.getByText("Product not found")).toBeVisible();
  expect(await balanceOf(buyer)).toBe(50);

  await change({ status: "active" });
  await page.reload();
  await page.route("**/rpc/distribute_revenue_atomic", loseReply, { times: 1 });
  await buy(page, 12);
  await expect(page.getByText("Purchase complete ✨")).toBeVisible();
  expect(await orderStatuses(buyer)).toEqual(["failed", "failed", "failed", "failed", "paid"]);
  expect(await balanceOf(buyer)).toBe(38);
});

test("a user follows a shop across a reload, keeps it when unfollowing fails, and contacts its owner", async ({
  open,
}) => {
  const [seller, fan] = await Promise.all([createSeller(), createUser()]);
  const page = await open(`/home/mall/shop/${seller.zumiNumber}`, { user: fan });
  await button(page, "Follow").click();
  await expect(page.getByText("1 follower")).toBeVisible();
  await page.reload();

  let refusing = true;
  await page.route("**/rpc/delete_row", (route) => (refusing ? route.fulfill(refuse) : route.continue()));
  await button(page, "Following").click();
  await expect(page.getByText("No connection")).toBeVisible();
  await expect(page.getByText("1 follower")).toBeVisible();
  refusing = false;
  await button(page, "Following").click();
  await expect(page.getByText("0 followers")).toBeVisible();

  await button(page, "Contact").click();
  await expect(page).toHaveURL(/\/chat\/[\da-f-]{36}$/);
  await expect(page.getByRole("heading", { name: seller.displayName })).toBeVisible();
});

test("the shop follows its owner's unlisting, re-listing, editing and deleting, and keeps its sale", async ({
  open,
}) => {
  const [seller, buyer] = await Promise.all([createSeller(), createUserWithQuon(10)]);
  const shop = await open(`/home/mall/${seller.productId}`, { user: buyer });
  await buy(shop, 10);
  await expect(shop).toHaveURL("/home/mall/orders");
  async function expectOnSale(items: RegExp[]) {
    await shop.goto(`/home/mall/shop/${seller.zumiNumber}`);
    await expect(shop.getByText("1 sold")).toBeVisible();
    await expect(shop.getByRole("link", { name: "Quon" })).toHaveText(items);
  }

  const centre = await open("/home/mall/creator-center", { user: seller });
  await tab(centre, "Listed").click();
  async function choose(name: string) {
    await centre.getByRole("button", { name: "Actions for" }).click();
    await centre.getByRole("menuitem", { name }).click();
  }

  await choose("Unlist");
  await expect(centre.getByText("⏸️ Unlisted")).toBeVisible();
  await expectOnSale([]);

  await choose("Re-list");
  await expect(centre.getByText("🟢 Active")).toBeVisible();
  await choose("Edit");
  await centre.getByLabel("Title").fill("Second edition");
  await centre.getByLabel("Price").fill("1000");
  await button(centre, "Save").click();
  await expect(centre.getByText("1000 Quon · digital")).toBeVisible();
  await expectOnSale([/Second edition1,000 Quon/]);

  await choose("Delete");
  await answer(centre, "Delete");
  await expect(centre.getByText("No products listed yet")).toBeVisible();
  await expectOnSale([]);
});

test("the hub leads to the mall and to My AI, whose pictures can be listed from the chat", async ({
  open,
}) => {
  const user = await createUser();
  const chatId = await createMyAIChat(user);
  const picture = {
    content_type: "image",
    media_url: await storePicture(user),
    metadata: { source: "image_task" },
  };
  const messageId = await addMessage(chatId, user, "", picture);

  const page = await open("/home/apps", { user });
  const tiles = page.getByRole("region", { name: "Zumi Apps" }).getByRole("listitem");
  await expect(tiles).toContainText([
    "Make Video",
    "AI Meeting",
    "Livestream",
    "AI Classroom",
    "Number Market",
    "Zumi letterloom",
    "Zumi Arena",
    "Live Translation",
    "QuonWallet",
    "Zumi Mall",
    "Short Video",
    "Coming Soon",
  ]);
  await tiles.filter({ hasText: "QuonWallet" }).click();
  await expect(page.getByRole("region", { name: "Notifications" }).getByText("Coming Soon")).toBeVisible();
  await tiles.filter({ hasText: "Zumi Mall" }).click();
  await expect(page.getByRole("heading", { name: "Zumi Mall" })).toBeVisible();
  await page.goBack();
  await tiles.first().click();
  await expect(page).toHaveURL(new RegExp(`/chat/${chatId}`));

  await page.getByRole("button", { name: "List on Mall" }).click();
  await confirmListing(page);
  await button(page, "View").click();
  await expect(page.getByRole("heading", { name: "My AI image", level: 1 })).toBeVisible();
  expect(await sql`select from my_ai_generated_assets where source_message_id = ${messageId}`).toHaveLength(
    1,
  );
});
