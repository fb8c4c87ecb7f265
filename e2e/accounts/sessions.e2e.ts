import { expect, type Page } from "@playwright/test";
import { sql } from "../../local-backend/testing/backend.ts";
import { createDirectChat } from "../../local-backend/testing/features/chats.ts";
import { createUserWithQuon } from "../../local-backend/testing/features/money.ts";
import { createUser } from "../../local-backend/testing/users.ts";
import { answer, button, press } from "../fixtures/button.ts";
import { message, send } from "../fixtures/chat.ts";
import { signIn } from "../fixtures/signIn.ts";
import { test } from "../fixtures/test.ts";
import { mainWallet } from "../fixtures/wallet.ts";

test("a tab knows who has signed in beside it, however late the storage shows that", async ({ newPage }) => {
  const user = await createUser();
  const page = await newPage();
  await page.addInitScript(() => {
    const { getItem } = Storage.prototype;
    Storage.prototype.getItem = function (key) {
      return key.startsWith("sb-") ? null : getItem.call(this, key);
    };
  });
  await page.goto("/home/profile");
  await expect(page.getByText("Browsing as Guest")).toBeVisible();

  const beside = await page.context().newPage();
  await beside.goto("/login");
  await signIn(beside, user.email, user.password);
  await press(page, "Copy number");

  await beside.goto("/home/settings");
  await press(beside, "Log Out");
  await answer(beside, "Logout");
  await expect(page.getByText("Browsing as Guest")).toBeVisible();
});

test("once their user has signed out in another window, nothing stays that was open or typed, but what follows does", async ({
  open,
}) => {
  const [ben, user] = await Promise.all([createUser(), createUserWithQuon(500)]);
  const paid = await open("/home/wallet/main/history", { user });
  const [report, leaving] = [await paid.context().newPage(), await paid.context().newPage()];
  await paid.getByRole("main").getByText("+500").click();
  await expect(paid.getByRole("dialog")).toContainText("Balance after");
  await report.goto("/home/feedback");
  await report.getByRole("textbox", { name: "Title" }).fill("He follows me home");

  await leaving.goto("/home/settings");
  await press(leaving, "Log Out");
  await answer(leaving, "Logout");
  await expect(report.getByRole("textbox", { name: "Title" })).toHaveValue("");
  await expect(paid.getByText("Balance after")).toBeHidden();

  await report.getByRole("textbox", { name: "Title" }).fill("Ben's words");
  await leaving.goto("/login");
  await signIn(leaving, ben.email, ben.password);
  await expect(button(report, "Submit feedback")).toBeVisible();
  await expect(report.getByRole("textbox", { name: "Title" })).toHaveValue("Ben's words");
});

test("a page that the browser has kept in memory tells the device's next user nothing", async ({
  newPage,
}) => {
  const page = await newPage({ user: await createUserWithQuon(500) });
  // It hears of no other page.
  await page.addInitScript(() => Reflect.deleteProperty(window, "BroadcastChannel"));
  await page.goto("/home/wallet");
  await expect(mainWallet(page)).toContainText("500.00 Quon");
  await page.evaluate(() => {
    localStorage.clear();
    dispatchEvent(new PageTransitionEvent("pageshow", { persisted: true }));
  });
  await expect(mainWallet(page)).toContainText("— Quon");
});

test("where the browser stores nothing, the app works until its tab is closed, and says so", async ({
  newPage,
}) => {
  const [user, friend] = await Promise.all([createUserWithQuon(500), createUser()]);
  const page = await newPage();
  await page.addInitScript(() => {
    const refuse = () => {
      throw new DOMException("Access is denied", "SecurityError");
    };
    Object.defineProperty(window, "localStorage", { get: refuse });
    LockManager.prototype.request = async () => refuse();
  });
  await page.goto("/login?redirect=/home/wallet/transfer");
  await signIn(page, user.email, user.password);
  await expect(page.getByText("You'll be signed out when you close or reload this tab")).toBeVisible();
  await page.getByLabel("Recipient Zumi number").fill(friend.zumiNumber);
  await press(page, "Verify");
  await page.getByLabel("Amount (Quon)").fill("10");
  await press(page, "Confirm transfer");
  await expect(mainWallet(page)).toContainText("490.00 Quon");
});

test("whose session has ended is told to sign in, and not that nothing is there", async ({ open }) => {
  const user = await createUserWithQuon(500);
  const page = await open("/home/wallet", { user });
  await expect(mainWallet(page)).toContainText("500.00 Quon");
  await sql`delete from auth.sessions where user_id = ${user.id}`;
  await page.reload();
  await expect(page.getByText("Your session has ended")).toBeVisible();
  await page.reload();

  await page.goto("/home/profile");
  await expect(page.getByText("Browsing as Guest")).toBeVisible();
  await expect(page.getByRole("main")).not.toContainText(/0\.00|No Zumi number yet/);
  for (const path of [
    "/home/messages",
    "/home/dial",
    "/home/notifications",
    "/home/profile/posts",
    "/home/profile/votes",
    "/pageant/contestant/dashboard",
    "/home/wallet/myai",
    "/home/wallet",
  ]) {
    await page.goto(path);
    await expect(page.getByText("You're not signed in")).toBeVisible();
  }
  await expect(mainWallet(page)).toContainText("— Quon");
  await press(page.getByRole("main"), "Sign in");
  await signIn(page.getByRole("dialog"), user.email, user.password);
  await expect(mainWallet(page)).toContainText("500.00 Quon");
});

test("two tabs that wake up at once both send what is written in them", async ({ open }) => {
  const [ann, ben] = await Promise.all([createUser(), createUser()]);
  const chat = `/chat/${await createDirectChat(ann, ben)}`;
  const first = await open(chat, { user: ann });
  const second = await first.context().newPage();
  await second.goto(chat);
  const tabs: Page[] = [first, second];
  for (const tab of tabs) await expect(tab.getByRole("textbox", { name: "Message" })).toBeVisible();

  // Each renews before it hears of the other.
  const renewals: (() => Promise<void>)[] = [];
  await first
    .context()
    .route(/grant_type=refresh_token/, (route) => void renewals.push(route.continue.bind(route)));
  await first.evaluate(() => {
    const name = Object.keys(localStorage).find((key) => /^sb-.*-auth-token$/.test(key)) ?? "";
    const session = JSON.parse(localStorage.getItem(name) ?? "{}");
    localStorage.setItem(name, JSON.stringify({ ...session, expires_at: 1 }));
  });
  await Promise.all(tabs.map((tab, index) => send(tab, `From tab ${index}`)));
  await expect.poll(() => renewals.length).toBe(2);
  for (const renewal of renewals) await renewal();
  for (const index of tabs.keys()) await expect(message(first, `From tab ${index}`)).toBeVisible();
  await expect
    .poll(async () => (await sql`select from chat_messages where sender_id = ${ann.id}`).length)
    .toBe(2);
});
