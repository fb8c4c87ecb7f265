/*
 * Checks what steps through the browser history do while dialogs are open and after they have
 * gone. Both tests open dialogs, step through the history and compare the panels or the address
 * after each step.
 */
import { expect } from "@playwright/test";
import { createGroupChat } from "../../local-backend/testing/features/chats.ts";
import { createUser } from "../../local-backend/testing/users.ts";
import { button } from "../fixtures/button.ts";
import { test } from "../fixtures/test.ts";

const LIST = "/home/messages";

test("Back closes the topmost dialog first, even on the page that the app was opened on", async ({
  open,
}) => {
  const [ann, ben] = await Promise.all([createUser(), createUser()]);
  const path = `/chat/${await createGroupChat(ann, [ben])}`;
  const page = await open(path, { user: ann });
  const panels = page.locator("[role=dialog], [role=alertdialog]");

  await page.getByRole("heading", { level: 1 }).click();
  await button(page, "Leave Group").click();
  await expect(panels).toHaveCount(2);
  // The count goes from 2 to 1 to 0, one panel for each step back, while the address stays.
  for (const left of [1, 0]) {
    await page.goBack();
    await expect(panels).toHaveCount(left);
    await expect(page).toHaveURL(path);
  }
  // With no dialog left, the next step leaves the app for the blank page the tab began with.
  await page.evaluate(() => history.back());
  await expect(page).toHaveURL("about:blank");
});

test("a dialog that was closed, or that led on to a page, costs no step back or forward", async ({
  open,
}) => {
  const page = await open("/home", { user: await createUser() });
  const openSheet = () => page.getByRole("main").getByRole("button", { name: "New Conversation" }).click();
  await page.getByRole("navigation").getByText("Messages").click();

  await openSheet();
  await button(page, "Close").click();
  await openSheet();
  await page.getByRole("dialog").getByRole("button", { name: "New Group" }).click();
  await expect(page.getByRole("textbox", { name: "Group Name" })).toBeVisible();

  // Two sheets were opened, yet one step leads to the list and one more to /home.
  await page.goBack();
  await expect(page).toHaveURL(LIST);
  await page.goBack();
  await expect(page).toHaveURL("/home");
  await page.goForward();
  // Waits for the marked history entry before stepping on.
  await expect.poll(() => page.evaluate(() => history.state.copy)).toBe(true);
  await page.goForward();
  await expect(page.getByRole("textbox", { name: "Group Name" })).toBeVisible();
});
