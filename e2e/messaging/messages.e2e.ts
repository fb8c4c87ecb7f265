import { randomUUID } from "node:crypto";
import { expect, type Page } from "@playwright/test";
import { sql } from "../../local-backend/testing/backend.ts";
import {
  addMessage,
  createDirectChat,
  createGroupChat,
  createMyAIChat,
} from "../../local-backend/testing/features/chats.ts";
import { createUserWithQuon, sendQuon } from "../../local-backend/testing/features/money.ts";
import { createUser } from "../../local-backend/testing/users.ts";
import { accessibilityFindings } from "../fixtures/accessibility.ts";
import { button } from "../fixtures/button.ts";
import { composer } from "../fixtures/chat.ts";
import { test } from "../fixtures/test.ts";

const LIST = "/home/messages";

const rows = (page: Page) => page.getByRole("list", { name: "Conversations" }).getByRole("listitem");
const rowOf = (page: Page, title: string) => rows(page).filter({ hasText: title });

async function startConversation(page: Page, entry: string) {
  await page.getByRole("main").getByRole("button", { name: "New Conversation" }).click();
  await page.getByRole("dialog").getByRole("button", { name: entry }).click();
}

async function pickByNumber(page: Page, zumiNumber: string) {
  await page.getByRole("searchbox", { name: "Search by name or Zumi number" }).fill(zumiNumber);
  await page.getByRole("button", { name: zumiNumber }).click();
}

test("a long name shows its beginning, also one in Arabic", async ({ open }) => {
  const [user, friend] = await Promise.all([
    createUser(),
    createUser({ displayName: "محمد ".repeat(20).trim() }),
  ]);
  await createDirectChat(user, friend);
  const page = await open(LIST, { user });
  const showsFirstLetter = page.getByText(friend.displayName).evaluate((name) => {
    const letter = document.createRange();
    letter.setStart(name.firstChild ?? name, 0);
    letter.setEnd(name.firstChild ?? name, 1);
    return letter.getBoundingClientRect().right <= name.getBoundingClientRect().right + 1;
  });
  expect(await showsFirstLetter).toBe(true);
});

test("a chat started by number appears in the other's open list, and is found again after a delete", async ({
  open,
}) => {
  const [ann, ben] = await Promise.all([createUserWithQuon(1), createUser()]);
  const [annPage, benPage] = await Promise.all([
    open(LIST, { user: ann }),
    open(LIST, { user: ben, screen: "desktop" }),
  ]);
  await expect(benPage.getByText("No conversations yet")).toBeVisible();

  await startConversation(annPage, "New Chat");
  await pickByNumber(annPage, ben.zumiNumber);
  await expect(annPage).toHaveURL(/\/chat\/[0-9a-f-]{36}$/);
  const chat = annPage.url().slice(-36);
  await annPage.getByRole("textbox").fill("Lunch at noon?");
  await button(annPage, "Send").click();

  const row = rowOf(benPage, ann.displayName);
  await expect(row).toContainText("Lunch at noon?");
  await expect(row.getByRole("img", { name: "Unread" })).toBeVisible();

  await row.click();
  await expect(benPage).toHaveURL(`${LIST}/chat/${chat}`);
  await expect(benPage.getByRole("log").getByText("Lunch at noon?")).toBeVisible();
  await benPage.goBack();
  await expect(row.getByRole("link")).toBeVisible();
  await expect(row.getByRole("img", { name: "Unread" })).toBeHidden();

  await row.hover();
  await row.getByRole("button", { name: "Delete conversation" }).click();
  await addMessage(chat, ann, `🧧RP::${await sendQuon("redpacket", ann, ben, 1)}`);
  await addMessage(chat, ann, "Or at one?");
  await button(benPage, "Delete").click();
  await expect(benPage.getByText("Not deleted")).toBeVisible();
  await expect(row).toContainText("Or at one?");
  await row.hover();
  await row.getByRole("button", { name: "Delete conversation" }).click();
  await button(benPage, "Delete").click();
  await expect(benPage.getByRole("alertdialog")).toContainText("You have not opened a red packet");
  await button(benPage, "Delete").click();
  await expect(row).toBeHidden();
  await annPage.goBack();
  await expect(rowOf(annPage, "Or at one?")).toBeVisible();

  await startConversation(benPage, "New Chat");
  await pickByNumber(benPage, ann.zumiNumber);
  await expect(benPage).toHaveURL(`${LIST}/chat/${chat}`);
});

test("a group is made in two steps, and leaves the list of a member who is removed", async ({ open }) => {
  const [ann, ben, cat] = await Promise.all([createUser(), createUser(), createUser()]);
  const [page, benPage] = await Promise.all([open(LIST, { user: ann }), open(LIST, { user: ben })]);

  await startConversation(page, "New Group");
  const name = page.getByRole("textbox", { name: "Group Name" });
  await name.fill("   ");
  await expect(button(page, "Next")).toBeDisabled();
  await name.fill("x".repeat(40));
  await expect(page.getByText("Characters to remove: 10")).toBeVisible();
  await name.fill(" Book club ");
  await page.getByLabel("Description (optional)").fill("Sundays at nine");
  await button(page, "Next").click();

  await expect(button(page, "Create")).toBeDisabled();
  await pickByNumber(page, cat.zumiNumber);
  await pickByNumber(page, ben.zumiNumber);
  await button(page, `Remove ${cat.displayName}`).click();
  await button(page, "Back").click();
  await button(page, "Next").click();
  await page.goBack();
  await expect(name).toHaveValue(" Book club ");
  await button(page, "Next").click();
  await expect(page.getByText("Selected 1/500")).toBeVisible();
  // Both taps come before the button can be disabled.
  await button(page, "Create").evaluate((create: HTMLElement) => {
    create.click();
    create.click();
  });

  await expect(benPage.getByRole("link", { name: "Book club (2)" })).toBeVisible();
  await button(page, "Book club").click();
  await expect(page.getByRole("dialog", { name: "Members (2)" })).toContainText("Sundays at nine");
  await ann.client.from("chat_members").delete().eq("user_id", ben.id).throwOnError();
  await expect(rowOf(benPage, "Book club")).toBeHidden();
});

test("My AI and linked platforms stand above the chats, and filters and search narrow the list", async ({
  open,
}) => {
  const [ann, ben] = await Promise.all([createUser(), createUser({ displayName: "Ben" })]);
  const myAI = await createMyAIChat(ann);
  await sql`
    insert into user_external_accounts (user_id, platform, verified)
    values (${ann.id}, 'line', true), (${ann.id}, 'gmail', true), (${ann.id}, 'discord', false)`;
  for (const [text, line_user_id] of [
    ["Hi", "U1"],
    ["Hello", "U2"],
    ["Still there?", "U1"],
  ]) {
    await addMessage(myAI, ann, JSON.stringify({ text, line_user_id }), {
      content_type: "line_notification",
    });
  }
  await createGroupChat(ann, [ben], "Silent group");
  await addMessage(await createDirectChat(ann, ben), ben, "See you soon");

  const page = await open(LIST, { user: ann });
  await expect(rows(page)).toContainText([
    "My AI",
    "2 contacts · Still there?",
    "No emails yet",
    "Ben",
    "Silent group",
  ]);
  await expect(rows(page)).toHaveCount(5);
  expect(await accessibilityFindings(page)).toEqual([]);

  await button(page, "Groups").click();
  await expect(rows(page)).toHaveText([/Silent group/]);

  await button(page, "All").click();
  await button(page, "Search").click();
  await page.keyboard.type("YOU SOON");
  await expect(rows(page)).toHaveText([/Ben/]);
  await page.keyboard.type("er");
  await expect(page.getByText("No matching conversations")).toBeVisible();
});

test("the pinned row leads a new user to My AI, and Back returns to the list", async ({ open }) => {
  const page = await open(LIST, { user: await createUser() });
  await rowOf(page, "Pinned").getByRole("button", { name: "My AI" }).click();
  await expect(composer(page)).toBeVisible();
  await button(page, "Back").click();
  await expect(rowOf(page, "Pinned")).toBeVisible();
  await expect(page).toHaveURL(LIST);
});

test("500 chats come in one short request, and news brings only its own; they keep their place, and stay on the list while the backend fails", async ({
  newPage,
}) => {
  const [ann, ben] = await Promise.all([createUser(), createUser()]);
  const title = randomUUID().slice(0, 8);
  const [chat, other] = await sql<[{ id: string }, { id: string }]>`
    select private.create_group_chat(${ann.id}, ${title}, null, ${[ben.id]}::uuid[]) as id
    from generate_series(1, 500)`;

  const page = await newPage({ user: ann });
  const reads = new Set<string>();
  page.on("request", (request) => {
    const address = request.url();
    // The badge at the tab reads My AI's chat alone.
    if (address.includes("/rest/v1/chat_") && !address.includes("kind=eq.my_ai")) reads.add(address);
  });
  await page.goto(LIST);
  await expect(rowOf(page, title)).toHaveCount(500);
  expect([...reads].map((address) => address.length < 500)).toEqual([true]);

  // The first may still come with the whole list, which is read again once the channel is live.
  for (const text of ["Hello?", "Any news?"]) {
    await addMessage(chat.id, ben, text);
    await expect(rows(page).filter({ hasText: title }).first()).toContainText(text);
  }
  expect([...reads].slice(1)).toEqual([expect.stringContaining(`id=in.%28${chat.id}%29`)]);

  await rows(page).nth(300).getByRole("link").click();
  await expect(composer(page)).toBeVisible();
  await button(page, "Back").click();
  await expect(rows(page).nth(300)).toBeInViewport();

  await page.route("**/rest/v1/chat_list*", (route) =>
    route.fulfill({ status: 500, json: { message: "down" } }),
  );
  // The second visit shows that the failure left the cache alone.
  for (const _visit of [1, 2]) {
    const failed = page.waitForResponse((response) => response.status() === 500);
    await page.reload();
    await failed;
    await expect(rowOf(page, title)).toHaveCount(500);
  }

  await addMessage(other.id, ben, "Missed");
  await expect(page.getByText("New messages may be missing")).toBeVisible();
  await page.unroute("**/rest/v1/chat_list*");
  await addMessage(chat.id, ben, "Heard");
  await expect(rows(page).filter({ hasText: "Missed" })).toBeVisible();
});
