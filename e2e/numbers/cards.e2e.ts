import { randomInt } from "node:crypto";
import { expect, type Page } from "@playwright/test";
import { sql } from "../../local-backend/testing/backend.ts";
import { createMyAIChat } from "../../local-backend/testing/features/chats.ts";
import { balanceOf, signContract } from "../../local-backend/testing/features/money.ts";
import {
  createListing,
  createTrader,
  giveNumber,
  stockNumber,
  unissuedNumber,
  usdOf,
} from "../../local-backend/testing/features/numbers.ts";
import { createUser } from "../../local-backend/testing/users.ts";
import { button, press } from "../fixtures/button.ts";
import { history, message, send } from "../fixtures/chat.ts";
import { signIn } from "../fixtures/signIn.ts";
import { test } from "../fixtures/test.ts";

test("a suggested number is looked up, bought first-hand, listed and unlisted in the chat", async ({
  open,
}) => {
  const user = await createTrader({ quon: 2000, verified: true });
  const digits = `21${randomInt(3000, 10_000)}4370`;
  const number = `${digits}5`;

  const page = await open("/home/apps/marketplace", { user });
  await page.getByRole("searchbox").fill(`Zumi:${digits}`);
  await press(page, `Zumi:${number}`);
  await expect(history(page).getByRole("link", { name: "Get it new" })).toHaveAttribute(
    "href",
    new RegExp(`mint=${number}`),
  );

  await send(page, `申请新号码 ${number}`);
  await press(page, /^Pay .* myself/);
  await expect(
    message(page, new RegExp(`^✅ You got Zumi:${number}. Nobody finds you by it yet`)),
  ).toBeVisible();
  await page.reload();
  await expect(page.getByText("This number is already yours", { exact: true })).toBeVisible();
  await send(page, `申请新号码 ${unissuedNumber()}`);
  await expect(page.getByText("You can get only one new number")).toBeVisible();

  await send(page, `Sell ${number} for $150`);
  await press(page, "✅ Put up for sale");
  await expect(message(page, `✅ Zumi:${number} is for sale at $150`)).toBeVisible();
  await send(page, `下架 ${number}`);
  await press(page, "✅ Take off sale");
  await expect(message(page, `✅ Zumi:${number} is off sale`)).toBeVisible();

  await page.reload();
  await expect(history(page).getByText(/^✅ (You got Zumi|Zumi:\d+ is (for|off) sale)/)).toHaveCount(3);
  await expect(message(page, `查 Zumi:${number}`)).toHaveCount(1);
});

test("a search that finds nothing leads on to the market's numbers, and a resale is bought by card", async ({
  open,
}) => {
  const user = await createTrader({ usd: 200 });
  const { number } = await createListing(await createTrader(), 20);
  const page = await open(`/chat/${await createMyAIChat(user)}`, { user });

  await send(page, "Find numbers starting with 999");
  await press(page, "✨ See numbers you can get");
  await expect(page.getByText("Looking for: all Zumi numbers")).toBeVisible();

  await send(page, "Sell my number");
  await expect(page.getByText("You have no number to sell.")).toBeVisible();

  await send(page, `Buy ${number}`);
  await press(page, "Buy Now $21");
  await press(page, "Buy Now $21");
  await press(page, "Confirm $21");
  await press(page, "Back to Market");
  await expect(message(page, `✅ Bought Zumi:${number}`)).toBeVisible();
});

/** Taps on whatever payment the card offers, until half a second after its refusal. */
const keepTapping = (page: Page) =>
  page.evaluate(async () => {
    let refusedAt = Number.POSITIVE_INFINITY;
    while (performance.now() < refusedAt + 500) {
      const buttons = [...document.querySelectorAll("button")];
      buttons.find(({ textContent }) => /Let My AI pay|Quon myself/.test(textContent ?? ""))?.click();
      await new Promise((resolve) => setTimeout(resolve, 50));
      if (document.body.textContent?.includes("Your main wallet is needed"))
        refusedAt = Math.min(refusedAt, performance.now());
    }
  });

test("whoever keeps tapping while My AI is refused pays nothing from their own wallet", async ({ open }) => {
  const user = await createTrader({ quon: 300, verified: true });
  await signContract(user);
  await sql`select private.top_up_ai_wallet(${`test:${user.id}`}, ${user.id}, 200, null)`;
  const number = unissuedNumber();
  const page = await open(`/chat/${await createMyAIChat(user)}`, { user });

  await send(page, `申请新号码 ${number}`);
  await expect(button(page, /Let My AI pay/)).toBeEnabled();
  await keepTapping(page);
  expect(await balanceOf(user)).toBe(100);
  await press(page, /^Pay .* myself/);
  await expect(
    message(page, new RegExp(`^✅ You got Zumi:${number}. Nobody finds you by it yet`)),
  ).toBeVisible();
  await page.reload();
  await expect(page.getByText("This number is already yours", { exact: true })).toBeVisible();
});

test("whoever wants a number that nobody resells is led to where it can be had", async ({ open }) => {
  const user = await createTrader();
  const number = await stockNumber(10);
  const page = await open(`/chat/${await createMyAIChat(user)}`, { user });

  await send(page, `查 Zumi:${number}`);
  await expect(history(page).getByRole("link", { name: "Buy now" })).toHaveCount(1);
  await send(page, `Buy ${number}`);
  await expect(history(page).getByRole("link", { name: "Buy now" })).toHaveCount(2);
  await send(page, `Buy ${unissuedNumber()}`);
  await expect(history(page).getByRole("link", { name: "Get it new" })).toBeVisible();
  await send(page, `Buy ${(await createTrader()).zumiNumber}`);
  await expect(button(history(page), "Other numbers")).toBeVisible();
  await history(page).getByRole("link", { name: "Buy now" }).last().click();
  await expect(button(page, "Buy Now $10")).toBeVisible();
});

test("a loan pays once, and its quote holds for one number only", async ({ open }) => {
  const user = await createTrader();
  const number = await giveNumber(user);
  const page = await open(`/chat/${await createMyAIChat(user)}`, { user });
  const collateral = page.getByLabel("Zumi number to pledge");

  await send(page, `Borrow $4 against ${number}`);
  await expect(button(page, "✅ Borrow")).toBeEnabled();
  await collateral.fill(user.zumiNumber);
  await press(page, "📊 Appraise first");
  await expect(
    page.getByText("Could not appraise it: This cannot be done with your benefit number"),
  ).toBeVisible();
  await expect(button(page, "✅ Borrow")).toBeDisabled();

  await collateral.fill(`Zumi:${number}`);
  await press(page, "📊 Appraise first");
  const amount = page.getByLabel("Amount (USD)");
  await amount.click();
  await amount.pressSequentially("3");
  await press(page, "✅ Borrow");
  await expect(message(page, `✅ Borrowed $3 against Zumi number ${number} (12% a year)`)).toBeVisible();

  await page.reload();
  await expect(page.getByText("Cannot be pledged: This number is locked as loan collateral")).toBeVisible();
  expect((await usdOf(user)).balance).toBe(3);
});

test("what a card on the desktop's home page brings once its user has signed out is not for whoever signs in next", async ({
  open,
}) => {
  const [buyer, next] = await Promise.all([createTrader({ quon: 2000 }), createUser()]);
  const page = await open("/home", { user: buyer, screen: "desktop" });
  const ask = async (text: string) => {
    await page.getByPlaceholder("Message My AI…").fill(text);
    await page.keyboard.press("Control+Enter");
  };
  await ask(`申请新号码 ${unissuedNumber()}`);
  const isPaid = Promise.withResolvers<void>();
  const isNext = Promise.withResolvers<void>();
  await page.route("**/rodeve-first-hand-generate", async (route) => {
    const response = await route.fetch();
    isPaid.resolve();
    await isNext.promise;
    await route.fulfill({ response });
  });
  await press(page, /^Pay .* myself/);
  await isPaid.promise;

  await press(page, "Sign out");
  await signIn(page, next.email, next.password);
  await expect(page.getByPlaceholder("Message My AI…")).toBeVisible();
  const arrived = page.waitForEvent("requestfinished", (request) =>
    /first-hand-generate$/.test(request.url()),
  );
  isNext.resolve();
  await arrived;
  await ask("Hello");
  await expect(page.getByRole("log")).toContainText(/I heard.*Hello/);
  await expect(page.getByRole("log")).not.toContainText("You got Zumi");
});
