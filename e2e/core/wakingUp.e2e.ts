import { expect, type Page } from "@playwright/test";
import { backend, sql } from "../../local-backend/testing/backend.ts";
import { createDirectChat } from "../../local-backend/testing/features/chats.ts";
import { createSeller } from "../../local-backend/testing/features/mall.ts";
import { createUserWithQuon, fund } from "../../local-backend/testing/features/money.ts";
import { createPost } from "../../local-backend/testing/features/posts.ts";
import { createUser } from "../../local-backend/testing/users.ts";
import { button } from "../fixtures/button.ts";
import { composer, message, send } from "../fixtures/chat.ts";
import { comeBack } from "../fixtures/sleep.ts";
import { slowDown } from "../fixtures/slowLine.ts";
import { test } from "../fixtures/test.ts";

const expireSession = (page: Page) =>
  page.evaluate(() => {
    const name = Object.keys(localStorage).find((key) => /^sb-.*-auth-token$/.test(key)) ?? "";
    const session = JSON.parse(localStorage.getItem(name) ?? "{}");
    localStorage.setItem(name, JSON.stringify({ ...session, expires_at: 1 }));
  });

/** The browser itself does not notice this. */
async function loseBackend(page: Page) {
  await page.route(`${backend.url}/**`, (route) => route.abort());
  return () => page.unroute(`${backend.url}/**`);
}

test("a session that ran out without a network is renewed as soon as that is back", async ({ open }) => {
  const page = await open("/home/wallet", { user: await createUser() });
  const history = page.getByRole("link", { name: /History/ }).first();
  const noRows = page.getByText("No transactions yet");
  await history.click();
  await expect(noRows).toBeVisible();
  await button(page, "Back").click();

  const recover = await loseBackend(page);
  await expireSession(page);
  await history.click();
  const retry = button(page, "Retry");
  await retry.click();
  await expect(retry).toBeVisible();
  await recover();
  // The page may also notice by itself, just before the press.
  await expect(async () => {
    if (await retry.isVisible()) await retry.click({ timeout: 1000 });
    await expect(noRows).toBeVisible({ timeout: 1000 });
  }).toPass({ timeout: 3000 });

  await button(page, "Back").click();
  await page.context().setOffline(true);
  await expireSession(page);
  await history.click();
  await expect(retry).toBeVisible();
  await page.context().setOffline(false);
  await expect(noRows).toBeVisible({ timeout: 3000 });
});

test("what a friend wrote while the phone was asleep without a network shows once that is back, on a slow line too", async ({
  open,
}) => {
  const [ann, ben] = await Promise.all([createUser(), createUser()]);
  const path = `/chat/${await createDirectChat(ann, ben)}`;
  const [phone, friend] = await Promise.all([open(path, { user: ann }), open(path, { user: ben })]);
  await composer(phone).waitFor();
  await slowDown(phone);
  await phone.context().setOffline(true);
  await expireSession(phone);
  await send(friend, "Are you there?");
  await expect(message(friend, "Are you there?")).toBeVisible();

  await phone.context().setOffline(false);
  await expect(message(phone, "Are you there?")).toBeVisible({ timeout: 10_000 });
  await send(phone, "Just woke up");
  await expect(message(friend, "Just woke up")).toBeVisible();
});

test("whoever opens the app without a network, hours later, finds their chats in their language and writes", async ({
  open,
}) => {
  const [ann, ben] = await Promise.all([createUser({ language: "en" }), createUser()]);
  const path = `/chat/${await createDirectChat(ann, ben)}`;
  const [phone, friend] = await Promise.all([
    open(path, { user: ann, locale: "zh-CN" }),
    open(path, { user: ben }),
  ]);
  await send(friend, "See you at eight");
  await expect(message(phone, "See you at eight")).toBeVisible();

  const recover = await loseBackend(phone);
  await expireSession(phone);
  await phone.reload();
  await expect(message(phone, "See you at eight")).toBeVisible();
  await send(phone, "I am late");
  await expect(message(phone, "I am late")).toBeVisible();
  await recover();
  await expect(message(friend, "I am late")).toBeVisible({ timeout: 45_000 });
});

test("whoever opens the app without a network is not taken for signed out", async ({ newPage }) => {
  const { session } = await createUser();
  const page = await newPage({ user: { session: { ...session, expires_at: 1 } } });
  await page.clock.install();
  const recover = await loseBackend(page);
  await page.goto("/home/invite");
  await page.getByRole("navigation", { name: "Main navigation" }).waitFor();
  async function pass(seconds: number) {
    for (let passed = 0; passed < seconds; passed += 5) {
      await page.clock.runFor(5000);
      await expect(page).toHaveURL("/home/invite");
    }
  }
  await pass(60);
  await recover();
  // This clock outruns the requests, so the next attempt may be half a minute away.
  await expect(async () => {
    await pass(5);
    await expect(page.getByRole("heading", { name: "Invite Friends" }).first()).toBeVisible({ timeout: 500 });
  }).toPass({ timeout: 30_000 });
});

test("money that came while the phone was asleep shows within seconds, though its connection died without a sign", async ({
  newPage,
}) => {
  const user = await createUserWithQuon(5);
  const page = await newPage({ user });
  let isDead = false;
  await page.routeWebSocket(/realtime/, (socket) => {
    const server = socket.connectToServer();
    const wasDead = isDead;
    socket.onMessage((message) => isDead === wasDead && server.send(message));
    server.onMessage((message) => isDead === wasDead && socket.send(message));
  });
  const joined = page.waitForResponse(/user_wallets/);
  await page.goto("/home/wallet");
  await joined;
  // The second read follows the join.
  await page.waitForResponse(/user_wallets/);
  isDead = true;
  await fund(user, 7);
  await comeBack(page);
  await expect(page.getByText("12.00 Quon").first()).toBeVisible({ timeout: 20_000 });
});

test("a page that was left open for hours is read again when its reader comes back", async ({ newPage }) => {
  const [user, { productId }] = await Promise.all([createUser(), createSeller({ price_quon: 10 })]);
  const page = await newPage({ user });
  await page.clock.install();
  await page.goto(`/home/mall/${productId}`);
  await expect(button(page, "Buy now (10 Quon)")).toBeVisible();
  await sql`update mall_products set price_quon = 12 where id = ${productId}`;
  await page.clock.fastForward("03:00:00");
  await comeBack(page);
  await expect(button(page, "Buy now (12 Quon)")).toBeVisible();
});

test("whoever leaves the app in the middle of a comment finds it there, however many posts came meanwhile", async ({
  newPage,
}) => {
  const [user, author] = await Promise.all([createUser(), createUser()]);
  const post_id = await createPost(author, { description: "Up before the sun", original_language: "en" });
  const page = await newPage({ user });
  await page.clock.install();
  await page.goto("/home/create");
  const post = page.getByRole("article").filter({ hasText: author.displayName });
  await post.getByRole("button", { name: /^Comments/ }).click();
  const comment = page.getByRole("textbox", { name: "Write a comment..." });
  await comment.fill("Was it cold");

  let isFeedReplaced = false;
  page.on("request", (request) => {
    isFeedReplaced ||= request.url().includes("/posts?select=id");
  });
  await page.clock.fastForward("00:10:00");
  await sql`insert into post_comments ${sql({ post_id, user_id: author.id, content: "And windy" })}`;
  await comeBack(page);
  await expect(page.getByText("And windy")).toBeVisible();
  expect(isFeedReplaced).toBe(false);
  await expect(comment).toHaveValue("Was it cold");
});
