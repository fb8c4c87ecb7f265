import { randomUUID } from "node:crypto";
import { readFile } from "node:fs/promises";
import { expect, type Locator, type Page } from "@playwright/test";
import { sql } from "../../local-backend/testing/backend.ts";
import { createDirectChat } from "../../local-backend/testing/features/chats.ts";
import { createUser } from "../../local-backend/testing/users.ts";
import { button, press } from "../fixtures/button.ts";
import { history } from "../fixtures/chat.ts";
import { holdBack } from "../fixtures/holdBack.ts";
import { signIn } from "../fixtures/signIn.ts";
import { test } from "../fixtures/test.ts";

const desktop = async () => ({ screen: "desktop", user: await createUser() }) as const;
const menu = (page: Page, name: string) => page.getByRole("navigation", { name, exact: true });
const rail = (page: Page, name: string) => menu(page, "Main navigation").getByRole("button", { name });

async function widthAfterDrag(column: Locator, distance: number) {
  const { mouse } = column.page();
  const handle = column.getByRole("separator");
  await handle.hover();
  await mouse.down();
  await mouse.move(((await handle.boundingBox())?.x ?? 0) + distance, 300);
  await mouse.up();
  return (await column.boundingBox())?.width;
}

test("the window's width picks the shell, unless the address pins it", async ({ open }) => {
  const page = await open("/home/create", await desktop());
  const bottomBar = page.locator("[data-bottom-nav]");
  await page.setViewportSize({ width: 1280, height: 800 });
  await expect(rail(page, "Wallet")).toBeVisible();

  await page.setViewportSize({ width: 1279, height: 800 });
  await expect(bottomBar).toBeVisible();
  await expect(rail(page, "Wallet")).toBeHidden();

  await page.goto("/home/create?shell=desktop");
  await rail(page, "Wallet").click();
  await expect(menu(page, "Wallet")).toBeVisible();
  await expect(bottomBar).toBeHidden();
});

test("a window that is made narrower or zoomed keeps what was typed, and changes its shell on the next page", async ({
  open,
}) => {
  const page = await open("/home/feedback", await desktop());
  const description = page.getByLabel("Description");
  await description.fill("It took an hour to write this.");
  await page.setViewportSize({ width: 720, height: 450 });
  await expect(description).toHaveValue("It took an hour to write this.");
  await page.setViewportSize({ width: 400, height: 800 });
  expect((await description.boundingBox())?.width, "room to go on writing").toBeGreaterThan(250);
  await rail(page, "Wallet").click();
  await expect(page.locator("[data-bottom-nav]")).toBeVisible();
});

test("the menus open pages and follow the address, explain themselves, and resize within limits", async ({
  open,
}) => {
  const page = await open("/home", await desktop());
  const panel = page.getByRole("complementary", { name: "Context" });

  await rail(page, "Wallet").click();
  await expect(page).toHaveURL("/home/wallet");
  await expect(panel).toContainText("Wallet: main/AI wallet");
  await menu(page, "Wallet").getByRole("button", { name: "Points" }).click();
  await expect(page).toHaveURL("/home/profile/points");
  await page.reload();
  await expect(panel).toContainText("Wallet · Points");

  await page.getByRole("button", { name: "Settings" }).hover();
  await expect(panel).toContainText("SettingsButton: click to perform");
  await page
    .getByPlaceholder("Message My AI…")
    .locator("..")
    .hover({ position: { x: 4, y: 4 } });
  await expect(panel).toContainText("MessageTextarea: multi-line input.");
  await panel.getByRole("switch").click();
  await expect(panel).toContainText("Hover help is off.");

  expect(await widthAfterDrag(menu(page, "Wallet"), -200)).toBe(150);
  expect(await widthAfterDrag(menu(page, "Wallet"), 600)).toBe(360);
  expect(await widthAfterDrag(panel, -600)).toBe(520);
  expect(await widthAfterDrag(panel, 450)).toBe(220);
});

test("Smart Dial opens the pad on the home page, and the next page closes it", async ({ open }) => {
  const page = await open("/home/messages", await desktop());
  const pad = page.getByRole("region", { name: "Smart Dial" });
  await menu(page, "Messages").getByRole("button", { name: "New conversation" }).click();
  await page.getByRole("dialog").getByRole("button", { name: "Smart Dial" }).click();
  await expect(page).toHaveURL("/home");

  // A small laptop with large type.
  await page.setViewportSize({ width: 1280, height: 420 });
  for (const control of [pad.getByRole("textbox"), button(pad, "Call"), button(pad, "Close")])
    await expect(control).toBeInViewport({ ratio: 1 });
  await pad.getByRole("button", { name: "*" }).click();
  await button(pad, "Call").click();
  await expect(page.getByText("Enter a Zumi number first")).toBeVisible();

  await rail(page, "Create").click();
  await expect(pad).toBeHidden();
  await rail(page, "Dial").click();
  await expect(pad).toBeVisible();
  await expect(page).toHaveURL("/home/create");
});

test("a question typed under another page is answered on the home page", async ({ open }) => {
  const page = await open("/home/profile/points", await desktop());
  const replied = page.waitForResponse(
    (response) => response.url().endsWith("/my-avatar-chat") && response.request().method() === "POST",
  );
  await page.getByPlaceholder("Message My AI…").fill("Why is the sky blue?");
  await page.keyboard.press("Control+Enter");

  await expect(page).toHaveURL("/home");
  const reply = await (await replied).json();
  await expect(page.getByRole("log")).toContainText("Why is the sky blue?");
  await expect(page.getByRole("log")).toContainText((reply.data ?? reply).response);

  const followUp = page.waitForResponse(
    (response) => response.url().endsWith("/my-avatar-chat") && response.request().method() === "POST",
  );
  await page.getByPlaceholder("Ask me anything...").fill("And at sunset?");
  await page.keyboard.press("Control+Enter");
  const answered = await followUp;
  expect(answered.ok()).toBe(true);
  expect(answered.request().postDataJSON().history).toMatchObject([{ role: "user" }, { role: "assistant" }]);
});

test("a late answer of My AI leads nobody away from what they write by then", async ({ open }) => {
  const [{ user, screen }, friend] = await Promise.all([desktop(), createUser()]);
  await createDirectChat(user, friend);
  const page = await open("/home/messages", { user, screen });
  const field = page.getByPlaceholder("Message My AI…");
  const ask = async () => {
    const answered = await holdBack(page, "**/myai-dispatch");
    await field.fill("What's my balance?");
    await page.keyboard.press("Control+Enter");
    return answered;
  };

  const answeredInChat = await ask();
  await page.getByRole("link", { name: friend.displayName }).click();
  // My AI's field has the same name, and stays until the chat is there.
  const letter = page.getByPlaceholder("Type a message...");
  await letter.fill("Dear friend");
  await answeredInChat();
  await button(page, "Show").waitFor();
  await expect(letter).toHaveValue("Dear friend");
  await press(page, "Show");
  await expect(page.getByRole("log")).toContainText("Quon: 0.00");

  await rail(page, "Messages").click();
  const answered = await ask();
  await page.keyboard.type("And my points?");
  await answered();
  await button(page, "Show").waitFor();
  await expect(field).toHaveValue("And my points?");
});

test("what My AI answers once its asker has signed out is not for whoever signs in next", async ({
  open,
}) => {
  const [{ user: ann, screen }, ben] = await Promise.all([desktop(), createUser()]);
  const page = await open("/home", { user: ann, screen });
  const ask = async (text: string) => {
    await page.getByPlaceholder("Message My AI…").fill(text);
    await page.keyboard.press("Control+Enter");
  };
  const { promise: arrival, resolve: arrive } = Promise.withResolvers<void>();
  await page.route(
    "**/my-avatar-chat",
    async (route) => {
      const response = await route.fetch();
      await arrival;
      await route.fulfill({ response });
    },
    { times: 1 },
  );
  const asked = page.waitForRequest("**/my-avatar-chat");
  await ask("Am I ill?");
  await asked;

  await button(page, "Sign out").click();
  await signIn(page, ben.email, ben.password);
  await expect(page.getByPlaceholder("Message My AI…")).toBeVisible();
  const arrived = page.waitForEvent("requestfinished", (request) => /my-avatar-chat$/.test(request.url()));
  arrive();
  await arrived;
  await ask("Hello");
  await expect(page.getByRole("log")).toContainText(/I heard.*Hello/);
  await expect(page.getByRole("log")).not.toContainText("Am I ill?");
});

test("the header search finds a user by name and opens the direct chat", async ({ open }) => {
  const friend = await createUser({ displayName: `Marlow ${randomUUID().slice(0, 6)}` });
  const page = await open("/home", await desktop());
  const field = page.getByRole("searchbox", { name: "Search Zumi users" });

  await field.fill(randomUUID());
  await expect(page.getByText("No Zumi users found")).toBeVisible();
  await field.fill(friend.displayName);
  const result = page.getByRole("button", { name: friend.displayName });
  await result.hover();
  await expect(page.getByRole("complementary")).toContainText(`${friend.displayName} Zumi:`);
  await result.click();

  await expect(page).toHaveURL(/\/home\/messages\/chat\//);
  await expect(page.getByRole("main")).toContainText(friend.displayName);
  await expect(field).toHaveValue("");
  await expect(page.getByPlaceholder("Message My AI…")).toBeHidden();
});

test("the publish bar turns an upload into a post, and hands a draft to My AI", async ({ open }) => {
  const device = await desktop();
  const page = await open("/home/create", device);
  const bar = page.getByRole("region", { name: "Publish" });

  await bar.getByRole("button", { name: "Moments" }).click();
  const picker = page.waitForEvent("filechooser");
  await page.getByRole("button", { name: "Upload" }).click();
  await (await picker).setFiles({
    name: "海边 day 1.png",
    mimeType: "image/png",
    buffer: await readFile("public/zumi-logo-icon.png"),
  });
  await expect(page.getByText("Published: 海边 day 1.png")).toBeVisible();

  const address = expect.stringMatching(/\/quickpublish-moments\/\d+_[0-9a-f]{32}__day_1\.png$/);
  expect([
    ...(await sql`select type, title, media_url, thumbnail_url from posts where user_id = ${device.user.id}`),
  ]).toEqual([{ type: "moment", title: "海边 day 1.png", media_url: address, thumbnail_url: address }]);

  await bar.getByRole("button", { name: "News" }).click();
  await page.getByRole("dialog").getByRole("button", { name: "Create" }).click();
  await expect(history(page)).toContainText("What's the news?");
});
