import { expect } from "@playwright/test";
import { addMessage, createDirectChat } from "../../local-backend/testing/features/chats.ts";
import { createUserWithQuon, fund } from "../../local-backend/testing/features/money.ts";
import { createUser } from "../../local-backend/testing/users.ts";
import { test } from "../fixtures/test.ts";

test("behind a proxy that lets no live connection through, money and messages still come", async ({
  newPage,
}) => {
  const [ann, ben] = await Promise.all([createUserWithQuon(5), createUser()]);
  const chatId = await createDirectChat(ann, ben);
  await addMessage(chatId, ben, "Lunch?");

  async function openUnheard(path: string, known: string) {
    const page = await newPage({ user: ann });
    await page.routeWebSocket(/realtime/, (socket) => socket.close());
    await page.clock.install();
    await page.goto(path);
    await expect(page.getByText(known).first()).toBeVisible();
    return page;
  }
  const [wallet, list] = await Promise.all([
    openUnheard("/home/wallet", "5.00 Quon"),
    openUnheard("/home/messages", "Lunch?"),
  ]);
  await Promise.all([fund(ann, 7), addMessage(chatId, ben, "At noon")]);

  for (const [page, news] of [
    [wallet, "12.00 Quon"],
    [list, "At noon"],
  ] as const)
    await expect(async () => {
      await page.clock.runFor(60_000);
      await expect(page.getByText(news).first()).toBeVisible({ timeout: 1000 });
    }).toPass();
});
