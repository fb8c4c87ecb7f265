/*
 * Covers pages that belong to a user's account: feedback, support mail, announcements, a linked
 * Telegram account and their own posts. The tests arrange rows through the backend's helpers, act
 * on the page as the user would, and check either the page or the stored rows. Users are made anew
 * for each signed-in test, and random ids serve as titles and account names, so rows left by other
 * tests do not match.
 */
import { randomUUID } from "node:crypto";
import { expect } from "@playwright/test";
import { backend, sql } from "../../local-backend/testing/backend.ts";
import { makePlatformAdmin } from "../../local-backend/testing/features/admins.ts";
import { announce } from "../../local-backend/testing/features/announcements.ts";
import { createPost } from "../../local-backend/testing/features/posts.ts";
import { createUser, passIdentityCheck } from "../../local-backend/testing/users.ts";
import { answer, button, press } from "../fixtures/button.ts";
import { shake } from "../fixtures/shake.ts";
import { test } from "../fixtures/test.ts";

test("a shaken phone reports a bug about a payment as an alert, and not where its user was", async ({
  open,
}) => {
  const user = await createUser();
  // The random id stands in the address so that the report can be checked for leaving it out: the
  // stored path has * in its place.
  const page = await open(`/home/activity/${randomUUID()}/details`, { user });
  await expect(page.getByRole("main")).toBeVisible();
  await shake(page);
  await page.getByLabel("Title").fill("Paid twice");
  await page.getByLabel("Description").fill("My payment failed");
  await press(page, "Submit feedback");
  await expect(page.getByText(/Submitted BUG#\d{14}/)).toBeVisible();

  // The report is a chat message, found as one this user sent in a conversation that has the
  // account with the given number as a member.
  const [report] = await sql`
    select content, metadata from chat_messages join chat_members using (conversation_id) join users using (user_id)
    where sender_id = ${user.id} and zumi_number = '21150002001'`;
  expect(report).toMatchObject({
    content: expect.stringContaining("**当前路径**: `/home/activity/*/details`\n**来源**: shake"),
    metadata: { severity: "P0", p0_alert: true, source: "shake" },
  });

  // Nobody would read a chat message there.
  await page.goto("/home/messages");
  await page.getByRole("link", { name: "Zumi Feedback" }).click();
  await page.getByRole("link", { name: "Write a report" }).click();
  await expect(page).toHaveURL("/home/feedback");
});

test("whoever cannot sign in writes to support by e-mail, and types nothing twice", async ({ open }) => {
  const page = await open("/home/feedback");
  await page.getByLabel("Title").fill("Locked out");
  await page.getByLabel("Description").fill("My phone is gone & so is my mailbox");
  // Without an href the empty string makes new URL throw, so a missing link fails here. The & in
  // the description matters: unescaped it would end the body after "My phone is gone " and begin
  // another parameter.
  const mail = new URL((await page.getByRole("link", { name: "Send by e-mail" }).getAttribute("href")) ?? "");
  expect(mail.pathname).toMatch(/^support@/);
  expect(mail.searchParams.get("subject")).toBe("Locked out");
  expect(mail.searchParams.get("body")).toContain("My phone is gone & so is my mailbox");
});

test("even an administrator is listed only what was announced to them, and it is marked read", async ({
  open,
}) => {
  const [user, other] = await Promise.all([createUser(), createUser()]);
  await makePlatformAdmin(user);
  const title = randomUUID();
  const mine = { title, target_filter: { user_ids: [user.id] } };
  // All five share one title, and only the first may be listed, although it has expired. The
  // others are a draft, a revoked one, one that starts in 2999 and one for somebody else. Its id
  // is kept for the check of the read mark.
  const [shown] = await Promise.all([
    announce({ title, status: "expired", body: "For everybody", target_filter: { all: true } }),
    announce({ ...mine, status: "draft" }),
    announce({ ...mine, status: "revoked" }),
    announce({ ...mine, starts_at: "2999-01-01T00:00:00Z" }),
    announce({ title, target_filter: { user_ids: [other.id] } }),
  ]);

  const page = await open("/home/notifications", { user });
  // An array makes toHaveText compare the number of articles too, so a second one with this title
  // would fail the test.
  await expect(page.getByRole("article").filter({ hasText: title })).toHaveText([/For everybody/]);
  // The query selects no columns, as only the number of rows counts. It is polled because the mark
  // may be stored after the article is shown.
  const marks = () => sql`
    select from user_announcement_states where user_id = ${user.id} and announcement_id = ${shown} and read_at is not null`;
  await expect.poll(marks).toHaveLength(1);
});

test("a Telegram account is bound by sending the code from it, until its user unlinks it", async ({
  open,
}) => {
  const user = await passIdentityCheck(await createUser());
  const account = randomUUID();
  const page = await open("/home/settings/external-accounts", { user });
  await press(page, "Link Telegram");
  const code = await page.getByRole("code").innerText();

  // This page of the local backend plays the messenger: it sends the code in the name of the
  // random account, which the settings page must then show as linked.
  const outbox = await open(`${backend.url}/outbox/messengers`, { screen: "desktop" });
  await outbox.getByLabel("Send on").selectOption("telegram");
  await outbox.getByLabel("The sender").fill(account);
  await outbox.getByLabel("The code").fill(code);
  await press(outbox, "Send");
  // The emptied field is awaited before the refresh below, which could otherwise ask for the
  // account before the code has been handled.
  await expect(outbox.getByLabel("The code")).toBeEmpty();

  await press(page, "Done / Refresh");
  await expect(page.getByText(`Linked: ${account}`)).toBeVisible();
  await press(page, "Unlink Telegram");
  await answer(page, "Unlink");
  await expect(button(page, "Link Telegram")).toBeVisible();
});

test("an author filters their posts, asks for view counts and deletes one", async ({ open }) => {
  const user = await createUser();
  // One post is an article and the other is given no type; the filter for moments must list the
  // second alone.
  await createPost(user, { title: "Essay", type: "article" });
  await createPost(user, { description: "Harbour" });
  const page = await open("/home/profile/posts?type=moment", { user });
  await expect(page.getByRole("article")).toHaveText([/Harbour/]);

  await press(page, "View-count notifications");
  await press(page, "Hourly");
  await expect(page.getByRole("switch", { name: "Let My AI notify me" })).toBeChecked();
  await expect(button(page, "1 day")).toHaveAttribute("aria-pressed", "true");
  await press(page, "Done");

  await press(page, "Blog");
  await expect(page.getByRole("article")).toHaveText([/Essay/]);
  // Deleting happens under "All", where both posts are listed. Under a filter for one type, the
  // last check could not tell a deleted post from a hidden one.
  await press(page, "All");
  await press(page.getByRole("article", { name: "Essay" }), /^More/);
  await page.getByRole("menuitem", { name: "Delete" }).click();
  await answer(page, "Delete");
  await expect(page.getByRole("article")).toHaveText([/Harbour/]);
});
