import { expect } from "@playwright/test";
import { addMessage, createDirectChat } from "../../local-backend/testing/features/chats.ts";
import { createUserWithQuon } from "../../local-backend/testing/features/money.ts";
import { createUser } from "../../local-backend/testing/users.ts";
import { answer, button, press } from "../fixtures/button.ts";
import { chooseFromMenu, message } from "../fixtures/chat.ts";
import { signIn } from "../fixtures/signIn.ts";
import { test } from "../fixtures/test.ts";
import { mainWallet } from "../fixtures/wallet.ts";

const MINUTE_MS = 60_000;

for (const [name, offset] of [
  ["ten minutes fast", 10 * MINUTE_MS],
  ["ten minutes slow", -10 * MINUTE_MS],
  ["a day fast", 1440 * MINUTE_MS],
  ["a day slow", -1440 * MINUTE_MS],
] as const) {
  test(`a device whose clock is ${name} pays, loses no message and renews no session early`, async ({
    newPage,
  }) => {
    const [user, friend] = await Promise.all([createUserWithQuon(100), createUser()]);
    const chat = await createDirectChat(user, friend);
    await addMessage(chat, friend, "An old joke");

    const page = await newPage();
    let renewals = 0;
    page.on("request", (request) => (renewals += Number(request.url().includes("grant_type=refresh_token"))));
    await page.clock.install({ time: Date.now() + offset });
    await page.goto("/login");
    await signIn(page, user.email, user.password);
    await expect(page).toHaveURL("/home");

    await page.goto("/home/wallet");
    await button(mainWallet(page), "Transfer").click();
    const dialog = page.getByRole("dialog", { name: "Send Transfer" });
    await dialog.getByLabel("Recipient Zumi number").fill(friend.zumiNumber);
    await dialog.getByLabel("Amount (Quon)").fill("30");
    await press(dialog, "Next");
    await dialog.getByLabel("Confirmation code").fill(await dialog.getByRole("status").innerText());
    await press(dialog, "Confirm");
    await expect(mainWallet(page)).toContainText("70.00 Quon");

    await page.goto(`/chat/${chat}`);
    await expect(message(page, "An old joke")).toBeVisible();
    await chooseFromMenu(page, "Clear messages");
    await answer(page, "Clear");
    await expect(message(page, "An old joke")).toHaveCount(0);
    await addMessage(chat, friend, "I am in hospital, please call");
    await expect(message(page, "I am in hospital, please call")).toBeVisible();
    await page.reload();
    await expect(message(page, "I am in hospital, please call")).toBeVisible();
    expect(renewals).toBe(0);
  });
}
