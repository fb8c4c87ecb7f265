import { expect, type Page } from "@playwright/test";
import { addMessage, createDirectChat, createGroupChat } from "../../local-backend/testing/features/chats.ts";
import { createUser, type TestUser } from "../../local-backend/testing/users.ts";
import { answer, button, press } from "../fixtures/button.ts";
import { chooseFromMenu, composer, history, message, send } from "../fixtures/chat.ts";
import { holdBack } from "../fixtures/holdBack.ts";
import { loseReply } from "../fixtures/loseReply.ts";
import { test } from "../fixtures/test.ts";

const LIST = "/home/messages";
const threeUsers = () => Promise.all([createUser(), createUser(), createUser()]);
const rowOf = (page: Page, text: string) => page.getByRole("listitem").filter({ hasText: text });

async function addPerson(page: Page, { zumiNumber }: TestUser) {
  await chooseFromMenu(page, "Add people");
  await page.getByRole("searchbox").fill(zumiNumber);
  await button(page, "Add").click();
}

test("a text that waits for the network reaches only the person it was written to, also once that one has added a third", async ({
  open,
}) => {
  const [ann, ben, cat] = await threeUsers();
  const path = `/chat/${await createDirectChat(ann, ben)}`;
  const [annPage, benPage, benDesktop, catPage] = await Promise.all([
    open(path, { user: ann }),
    open(path, { user: ben }),
    open(LIST, { user: ben, screen: "desktop" }),
    open(LIST, { user: cat }),
  ]);
  await expect(annPage.getByText("No messages yet")).toBeVisible();
  await annPage.context().setOffline(true);
  await send(annPage, "Cat must not know");
  await expect(annPage.getByText("Message not sent")).toBeVisible();

  // The reply to the first press is lost.
  await benPage.route("**/chat-member-add", loseReply, { times: 1 });
  await addPerson(benPage, cat);
  await expect(message(benPage, `You added ${cat.displayName}`)).toBeVisible();
  await expect(benPage.getByText("3 members")).toBeVisible();
  const others = `${ann.displayName}, ${cat.displayName}`;
  await expect(benPage.getByRole("heading", { name: others })).toBeVisible();
  await send(benPage, "Welcome, Cat");
  await expect(rowOf(benDesktop, "Welcome, Cat")).toContainText(others);

  await annPage.context().setOffline(false);
  await expect(rowOf(benDesktop, "Cat must not know")).toContainText(ann.displayName);
  await rowOf(catPage, "Welcome, Cat").getByRole("link").click();
  await expect(message(catPage, /added|Cat/)).toHaveText([`${ben.displayName} added you`, "Welcome, Cat"]);
  await benPage.goBack();
  await expect(message(benPage, "Cat must not know")).toBeVisible();
});

test("a chat that opens late does not take the place of the one in which its user writes by then", async ({
  open,
}) => {
  const [ann, ben, cat] = await threeUsers();
  const path = `/home/messages/chat/${await createDirectChat(ann, ben)}`;
  const page = await open(path, { user: ann, screen: "desktop" });
  const added = await holdBack(page, "**/chat-member-add");
  await addPerson(page, cat);
  await press(page.getByRole("dialog"), "Close");
  await composer(page).fill("Cat must not");
  await added();
  await expect(page.getByText(`Added ${cat.displayName}`)).toBeVisible();

  async function openCat() {
    await page.getByRole("searchbox", { name: "Search Zumi users" }).fill(cat.displayName);
    await press(page, new RegExp(cat.displayName));
  }
  const found = await holdBack(page, "**/find-or-create-direct-conversation");
  await openCat();
  await composer(page).click();
  await found();
  await page.keyboard.type(" know");
  await expect(composer(page)).toHaveValue("Cat must not know");
  await expect(page).toHaveURL(path);
  await openCat();
  await expect(page.getByRole("heading", { name: cat.displayName })).toBeVisible();
});

test("whoever was put out of a group and comes back reads nothing of between, and whoever leaves twice stays out", async ({
  open,
}) => {
  const [ann, ben, cat] = await threeUsers();
  const group = await createGroupChat(ann, [ben, cat], "Trip");
  const [annPage, benPage, catPage] = await Promise.all([
    open(`/chat/${group}`, { user: ann }),
    open(`/chat/${group}`, { user: ben }),
    open(LIST, { user: cat }),
  ]);
  await chooseFromMenu(annPage, "View members");
  const listed = annPage.getByRole("listitem").filter({ hasText: cat.zumiNumber });
  await listed.getByRole("button", { name: "Remove" }).click();
  await answer(annPage, "Remove");
  await annPage.getByRole("dialog").getByRole("button", { name: "Close" }).click();
  await send(annPage, "What do we give Cat?");
  await expect(message(benPage, "What do we give Cat?")).toBeVisible();

  await addPerson(benPage, cat);
  await expect(message(annPage, `${ben.displayName} added ${cat.displayName}`)).toBeVisible();
  await rowOf(catPage, "New member").getByRole("link").click();
  await expect(message(catPage, `${ben.displayName} added you`)).toBeVisible();
  await expect(catPage.getByText("What do we give Cat?")).toBeHidden();

  async function leave() {
    await chooseFromMenu(catPage, "Leave group");
    await answer(catPage, "Leave");
    await expect(catPage).toHaveURL(LIST);
    await expect(annPage.getByText("2 members")).toBeVisible();
  }
  await leave();
  await addPerson(annPage, cat);
  await rowOf(catPage, "Trip").getByRole("link").click();
  await leave();
  await addPerson(annPage, cat);
  await expect(
    annPage.getByText("This person has left the group twice and can't be added again."),
  ).toBeVisible();
  await expect(rowOf(catPage, "Trip")).toBeHidden();
});

test("whoever has left a group keeps their name there, a friend or not", async ({ open }) => {
  const [ann, ben, cat] = await threeUsers();
  await createDirectChat(ann, cat);
  const conversation_id = await createGroupChat(ann, [ben, cat]);
  for (const { id, client } of [ben, cat]) {
    const goodbye = { conversation_id, sender_id: id, content: "Goodbye" };
    await client.from("chat_messages").insert(goodbye).throwOnError();
    await client.from("chat_members").delete().match({ conversation_id, user_id: id }).throwOnError();
  }

  const page = await open(`/chat/${conversation_id}`, { user: ann });
  await expect(message(page, "Goodbye")).toHaveCount(2);
  await expect(history(page)).toContainText(ben.displayName);
  await expect(history(page)).toContainText(cat.displayName);
});

test("a group member's card leads to the chat with them alone", async ({ open }) => {
  const [ann, ben, cat] = await threeUsers();
  const group = await createGroupChat(ann, [ben, cat], "Cat's party");
  await addMessage(group, ben, "What shall we give her?");
  const page = await open(`/chat/${group}`, { user: ann });
  await button(history(page), "Open profile").click();
  await button(page, "Continue chat").click();
  await expect(page.getByRole("heading", { name: ben.displayName })).toBeVisible();
  await send(page, "Tulips");
  await expect(message(page, "Tulips")).toBeVisible();
  await page.goBack();
  await expect(message(page, "What shall we give her?")).toBeVisible();
  await expect(message(page, "Tulips")).toBeHidden();
});

test("a chat tells who has blocked its other person, and leads to where that is lifted", async ({ open }) => {
  const [ann, ben] = await Promise.all([createUser(), createUser()]);
  const page = await open(`/chat/${await createDirectChat(ann, ben)}`, { user: ann });
  await button(page, ben.displayName).click();
  const card = page.getByRole("dialog", { name: ben.displayName });
  await button(card, "Block").click();
  await button(card, "Continue chat").click();

  await page.reload();
  await button(page, /You blocked this user/).click();
  await button(card, "Unblock").click();
  await button(card, "Continue chat").click();
  await expect(button(page, /You blocked this user/)).toBeHidden();
});
