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
import { button, press } from "../fixtures/button.ts";
import { history, message, send } from "../fixtures/chat.ts";
import { test } from "../fixtures/test.ts";

test("a suggested number is looked up, bought first-hand, listed and unlisted in the chat", async ({
  open,
}) => {
  const user = await createTrader({ quon: 2000, verified: true });
  const digits = `21${randomInt(3000, 10_000)}4370`;
  const number = `${digits}5`;

  const page = await open("/home/apps/marketplace", { user });
  await page.getByRole("searchbox").fill(digits);
  await press(page, `Zumi:${number}`);
  await expect(history(page).getByRole("link", { name: "一手购买" })).toHaveAttribute(
    "href",
    new RegExp(`mint=${number}`),
  );

  await send(page, `申请新号码 ${number}`);
  await press(page, /^用主钱包付/);
  await expect(message(page, `✅ 已成功获得 Zumi:${number}`)).toBeVisible();
  await send(page, `申请新号码 ${unissuedNumber()}`);
  await expect(page.getByText("一手号码终身限领 1 个")).toBeVisible();

  await send(page, `Sell ${number} for $150`);
  await press(page, "✅ 确认挂售");
  await expect(message(page, `✅ 已挂售 Zumi:${number} 售价 $150`)).toBeVisible();
  await send(page, `下架 ${number}`);
  await press(page, "✅ 确认下架");
  await expect(message(page, `✅ 已下架 Zumi:${number}`)).toBeVisible();

  await page.reload();
  await expect(history(page).getByText(/^✅ 已(成功获得|挂售|下架) Zumi/)).toHaveCount(3);
  await expect(message(page, `查 Zumi:${number}`)).toHaveCount(1);
});

test("a search that finds nothing leads on to the market's numbers, and a resale is bought by card", async ({
  open,
}) => {
  const user = await createTrader({ usd: 200 });
  const { number } = await createListing(await createTrader(), 20);
  const page = await open(`/chat/${await createMyAIChat(user)}`, { user });

  await send(page, "Find numbers starting with 999");
  await press(page, "✨ 看可一手生成的号");
  await expect(page.getByText("条件：全部 Zumi 号")).toBeVisible();

  await send(page, "Sell my number");
  await expect(page.getByText("You have no number to sell.")).toBeVisible();

  await send(page, `Buy ${number}`);
  await press(page, "立即购买 $21");
  await press(page, "立即购买 $21");
  await press(page, "确认支付 $21");
  await press(page, "返回市场");
  await expect(message(page, `✅ 购买成功 Zumi:${number}`)).toBeVisible();
});

/** Taps on whatever payment the card offers, until half a second after its refusal. */
const keepTapping = (page: Page) =>
  page.evaluate(async () => {
    let refusedAt = Number.POSITIVE_INFINITY;
    while (performance.now() < refusedAt + 500) {
      const buttons = [...document.querySelectorAll("button")];
      buttons.find(({ textContent }) => /代付|用主钱包付/.test(textContent ?? ""))?.click();
      await new Promise((resolve) => setTimeout(resolve, 50));
      if (document.body.textContent?.includes("需主钱包支付"))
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
  await expect(button(page, /让 My AI 代付/)).toBeEnabled();
  await keepTapping(page);
  expect(await balanceOf(user)).toBe(100);
  await press(page, /^用主钱包付/);
  await expect(message(page, `✅ 已成功获得 Zumi:${number}`)).toBeVisible();
});

test("a search for priced stock leads to its purchase", async ({ open }) => {
  const user = await createTrader();
  const number = await stockNumber(10);
  const page = await open(`/chat/${await createMyAIChat(user)}`, { user });

  await send(page, `查 Zumi:${number}`);
  await history(page).getByRole("link", { name: "立即购买" }).click();
  await expect(button(page, "Buy Now $10")).toBeVisible();
});

test("a loan pays once, and its quote holds for one number only", async ({ open }) => {
  const user = await createTrader();
  const number = await giveNumber(user);
  const page = await open(`/chat/${await createMyAIChat(user)}`, { user });
  const collateral = page.getByLabel("抵押的 Zumi 号");

  await send(page, `Borrow $4 against ${number}`);
  await expect(button(page, "✅ 确认借款")).toBeEnabled();
  await collateral.fill(user.zumiNumber);
  await press(page, "📊 先估值");
  await expect(page.getByText("估值失败: 权益号不能进行此操作")).toBeVisible();
  await expect(button(page, "✅ 确认借款")).toBeDisabled();

  await collateral.fill(number);
  await press(page, "📊 先估值");
  await press(page, "✅ 确认借款");
  await expect(message(page, `✅ 已用 Zumi 号 ${number} 抵押贷款 $4（年化 12%）`)).toBeVisible();

  await page.reload();
  await expect(page.getByText("无法抵押: 该号码已作为贷款抵押品锁定")).toBeVisible();
  expect((await usdOf(user)).balance).toBe(4);
});
