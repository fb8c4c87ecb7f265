import { expect, type Page } from "@playwright/test";
import { sql } from "../../local-backend/testing/backend.ts";
import { createDirectChat } from "../../local-backend/testing/features/chats.ts";
import { createUser } from "../../local-backend/testing/users.ts";
import { button } from "../fixtures/button.ts";
import { signIn } from "../fixtures/signIn.ts";
import { test } from "../fixtures/test.ts";

const ANY_PAGE = "/feature/short-video";

const storedProfile = (page: Page) =>
  page.evaluate(() => JSON.parse(localStorage.getItem("cached_user") ?? "null"));

async function userWhoReads(language: string) {
  const user = await createUser();
  await sql`update user_profiles set language = ${language} where user_id = ${user.id}`;
  return user;
}

test("a reload restores the session and the profile, and the next user gets nothing of it", async ({
  open,
}) => {
  const [first, second] = await Promise.all([createUser(), createUser()]);
  const profile = { user_id: first.id, zumi_number: expect.stringMatching(/^\d{11}$/) };
  const starts = async () =>
    (await sql`select from mobile_diagnostics where event_type = 'boot_start' and user_id = ${first.id}`)
      .length;

  const page = await open("/home", { user: first, screen: "desktop" });
  await expect.poll(() => storedProfile(page)).toMatchObject(profile);
  await expect.poll(starts).toBe(1);

  await sql`update user_profiles set display_name = 'Renamed' where user_id = ${first.id}`;
  await page.reload();
  await expect.poll(() => storedProfile(page)).toMatchObject({ ...profile, display_name: "Renamed" });
  await expect.poll(starts).toBe(2);

  await page.getByRole("button", { name: "Sign out" }).click();
  await expect(page).toHaveURL("/login");
  expect(await storedProfile(page)).toBeNull();

  // The second user's profile is held back, to see what the app shows in the meantime.
  const held = Promise.withResolvers<void>();
  await page.route("**/rest/v1/users?*", (route) => held.promise.then(() => route.continue()));
  await signIn(page, second.email, second.password);
  await expect(page.getByRole("button", { name: "Sign out" })).toBeVisible();
  await expect(page.locator("body")).not.toContainText(new RegExp(`Renamed|${first.zumiNumber}`));
  expect(await storedProfile(page)).toBeNull();
  held.resolve();
  await expect.poll(() => storedProfile(page)).toMatchObject({ user_id: second.id });
});

test("a new user's language is the device's, and follows them to another device", async ({ open }) => {
  const user = await createUser();
  await open(ANY_PAGE, { user, locale: "zh-HK" });
  await expect
    .poll(async () => (await sql`select language from user_profiles where user_id = ${user.id}`)[0])
    .toEqual({ language: "zh" });

  const other = await open(ANY_PAGE, { user, locale: "en-US" });
  await expect(other.getByRole("heading", { name: "短视频" }).first()).toBeVisible();
  await expect(other.locator("html")).toHaveAttribute("lang", "zh-CN");
});

test("a user picks French and keeps it, and the next reader finds the text translated", async ({
  open,
  newPage,
}) => {
  const back = (page: Page) => button(page, "[fr] Back");
  const user = await userWhoReads("en");
  const chatId = await createDirectChat(user, await createUser());
  const first = await open(`/home/messages/chat/${chatId}`, { user, screen: "desktop" });
  await first.getByRole("button", { name: /^Language/ }).click();
  await first.getByRole("menuitem", { name: "More languages" }).click();
  await first.getByRole("menuitemradio", { name: "Français" }).click();
  await expect(first.getByRole("region", { name: "[fr] Notifications" })).toBeAttached();
  await expect
    .poll(() => sql`select language from user_profiles where user_id = ${user.id}`)
    .toEqual([{ language: "fr" }]);
  // A fresh load, of a page outside the desktop's frame, which hides a page's own Back.
  await first.goto(ANY_PAGE);
  await expect(back(first)).toBeVisible();

  const second = await newPage({ user: await userWhoReads("fr") });
  const asked: string[] = [];
  second.on("request", (request) => {
    if (request.url().endsWith("/functions/v1/translate")) asked.push(request.postDataJSON()?.text);
  });
  await second.goto(ANY_PAGE);
  await expect(back(second)).toBeVisible();
  // Nor is a text that the page does not show asked for.
  await second.waitForLoadState("networkidle");
  expect(asked.filter((text) => text === "Back" || text === "Create Account")).toEqual([]);
});
