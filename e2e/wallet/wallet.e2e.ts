import { readFile } from "node:fs/promises";
import { expect, type Page } from "@playwright/test";
import { readSheet } from "read-excel-file/node";
import { runJob, sql } from "../../local-backend/testing/backend.ts";
import { createDirectChat, storedMessages } from "../../local-backend/testing/features/chats.ts";
import {
  assertBooksBalance,
  balanceOf,
  createUserWithQuon,
  expireRedPacket,
  fund,
  signContract,
} from "../../local-backend/testing/features/money.ts";
import { callFunction } from "../../local-backend/testing/functions.ts";
import { createUser } from "../../local-backend/testing/users.ts";
import { button } from "../fixtures/button.ts";
import { test } from "../fixtures/test.ts";
import { aiWallet, entries, mainWallet, pressTwice } from "../fixtures/wallet.ts";

test.afterEach(() => assertBooksBalance());

test("a transfer from the page reaches the recipient's open wallet, and a refused one changes nothing", async ({
  open,
}) => {
  const [sender, recipient] = await Promise.all([
    createUserWithQuon(2000),
    createUser({ displayName: "Bo" }),
  ]);
  const watching = await open("/home/wallet", { user: recipient });
  await expect(watching.getByText("No transactions yet")).toBeVisible();

  const page = await open("/home/wallet/transfer", { user: sender, screen: "desktop" });
  const number = page.getByLabel("Recipient Zumi number (11 digits)");
  const amount = page.getByLabel("Amount (Quon)");
  const submit = button(page, "Confirm transfer");
  await amount.fill("1001");
  for (const [typed, answer] of [
    [sender.zumiNumber, "Cannot transfer to yourself"],
    ["99999999999", "This Zumi number does not exist"],
  ] as const) {
    await number.fill(typed);
    await button(page, "Verify").click();
    await expect(page.getByText(answer)).toBeVisible();
    await expect(submit).toBeDisabled();
  }

  // As a shop shows it.
  await number.fill(`@${recipient.zumiNumber}`);
  await button(page, "Verify").click();
  await submit.click();
  await expect(page.getByText("Exceeds single transfer limit")).toBeVisible();

  await amount.fill("1.00001");
  await submit.click();
  await expect(page.getByText("Amount has more than 4 decimals")).toBeVisible();

  await number.fill("1");
  await expect(submit).toBeDisabled();
  await number.fill(recipient.zumiNumber);
  await number.press("Enter");
  await amount.fill("12.5");
  await expect(page.getByText("≈ 62.50 RMB")).toBeVisible();
  await page.getByLabel("Note (optional)").fill("Lunch");
  await pressTwice(submit);
  await expect(page.getByText("Successfully sent 12.5 Quon to Bo")).toBeVisible();
  await expect(mainWallet(page)).toContainText("1,987.50 Quon");

  await expect(mainWallet(watching)).toContainText("12.50 Quon");
  await expect(entries(watching)).toHaveText([/Transfer in.*\+12\.50 Quon/]);
  await entries(watching).click();
  await expect(watching.getByRole("dialog")).toContainText(
    new RegExp(`\\+12\\.5000 Quon.*From${sender.displayName} · .*Lunch.*Counterparty${sender.id}`),
  );
});

test("the dialog sends only with its own code, in time, and opens empty again", async ({ newPage, open }) => {
  const [sender, recipient] = await Promise.all([createUserWithQuon(1500), createUser()]);
  const watching = await open("/home/wallet", { user: recipient });
  const page = await newPage({ user: sender });
  await page.clock.install();
  await page.goto("/home/wallet");
  const dialog = page.getByRole("dialog", { name: "Send Transfer" });
  const amount = dialog.getByLabel("Amount (Quon)");
  const code = dialog.getByLabel("Confirmation code");
  const issuedCode = () => dialog.getByRole("status").innerText();

  await button(mainWallet(page), "Transfer").click();
  await amount.fill("1500.01");
  await expect(button(dialog, "Next")).toBeDisabled();
  await amount.fill("1001");
  await button(dialog, "Next").click();
  await expect(page.getByText("Enter an 11-digit Zumi number")).toBeVisible();
  await dialog.getByLabel("Recipient Zumi number").fill(`Zumi:${recipient.zumiNumber}`);
  await button(dialog, "Next").click();
  await expect(page.getByText("Failed to generate code: Exceeds single transfer limit")).toBeVisible();

  await amount.fill("30");
  await button(dialog, "Next").click();
  await code.fill("ab1o9z");
  await expect(code).toHaveValue("ABO9Z");
  await expect(button(dialog, "Confirm")).toBeDisabled();
  await code.fill("ABO9ZZ");
  await button(dialog, "Confirm").click();
  await expect(page.getByText("Confirmation failed: The code is wrong or has been used")).toBeVisible();

  await code.fill(await issuedCode());
  // Any reply would tell the page that it is not that late.
  await page.context().setOffline(true);
  await page.clock.fastForward("05:01");
  await expect(dialog.getByText("Code expired, please retry")).toBeVisible();
  await expect(button(dialog, "Confirm")).toBeDisabled();
  await page.clock.setSystemTime(Date.now());
  await page.context().setOffline(false);
  await button(dialog, "Re-enter").click();
  await button(dialog, "Next").click();
  const token = await issuedCode();
  await expect(code).toHaveAccessibleDescription(token);
  await code.fill(token);
  await button(dialog, "Confirm").click();

  await expect(mainWallet(page)).toContainText("1,470.00 Quon");
  await expect(mainWallet(watching)).toContainText("30.00 Quon");
  await expect(entries(watching)).toHaveText([/Received transfer.*\+30\.00 Quon/]);
  expect((await callFunction(sender.client, "myai-action-confirm", { token })).body.ok).toBe(false);
  expect(await balanceOf(sender)).toBe(1470);

  await button(mainWallet(page), "Transfer").click();
  await expect(amount).toHaveValue("");
});

test("a red packet sent in a chat leaves the wallet at once and comes back after a day", async ({ open }) => {
  const [sender, recipient] = await Promise.all([createUserWithQuon(100), createUser({ displayName: "Bo" })]);
  const chatId = await createDirectChat(sender, recipient);
  const wallet = await open("/home/wallet", { user: sender });
  const chat = await open(`/chat/${chatId}`, { user: sender });
  const dialog = chat.getByRole("dialog", { name: "Send Red Packet" });

  await button(chat, "More").last().click();
  await button(chat, "Red Packet").click();
  await expect(dialog).toContainText(`→ Bo (Zumi ${recipient.zumiNumber})`);
  await dialog.getByLabel("Amount (Quon)").fill("8");
  await button(dialog, "Next").click();
  const code = await dialog.getByRole("status").innerText();
  // As a phone's keyboard leaves it.
  await chat.setViewportSize({ width: 390, height: 374 });
  await expect(dialog.getByText(code).last()).toBeInViewport({ ratio: 1 });
  await dialog.getByLabel("Confirmation code").fill(code);
  await button(dialog, "Confirm").click();
  await expect(chat.getByText("Red packet sent (8 Quon)")).toBeVisible();
  await expect(mainWallet(wallet)).toContainText("92.00 Quon");

  const [{ id }] = await sql<
    [{ id: string }]
  >`select id from wallet_transfers where from_user_id = ${sender.id}`;
  await expect.poll(() => storedMessages(chatId)).toMatchObject([{ content: `🧧RP::${id}` }]);

  await expireRedPacket(id);
  await runJob("refund-expired-red-packets");
  await expect(mainWallet(wallet)).toContainText("100.00 Quon");
  await expect(entries(wallet)).toHaveText([
    /Red packet refund.*\+8\.00/,
    /Sent red packet.*-8\.00/,
    /Top-up/,
  ]);
});

test("the AI wallet is topped up once the contract is signed, and shows when it is paused or stopped", async ({
  open,
}) => {
  const user = await createUserWithQuon(60);
  const page = await open("/home/wallet", { user, screen: "desktop" });
  const dialog = page.getByRole("dialog", { name: "Top up AI wallet" });
  const topUp = button(aiWallet(page), "Top up AI");
  await expect(aiWallet(page)).toContainText("Not activated");

  await topUp.click();
  await button(dialog, "10").click();
  await expect(button(dialog, "100")).toBeDisabled();
  await button(dialog, "Confirm").click();
  await expect(page.getByText("Transfer failed: Please sign the My AI contract first")).toBeVisible();
  await signContract(user);
  await pressTwice(button(dialog, "Confirm"));
  await expect(aiWallet(page)).toContainText("10.00 Quon");
  await expect(mainWallet(page)).toContainText("50.00 Quon");
  await expect(entries(page).first()).toHaveText(/To AI.*-10\.00 Quon/);

  await sql`update ai_execution_wallets set paused = true where user_id = ${user.id}`;
  await expect(aiWallet(page)).toContainText(/Paused.*10\.00 Quon/);
  await expect(topUp).toBeEnabled();
  await sql`update ai_execution_wallets set killed_at = now() where user_id = ${user.id}`;
  await expect(aiWallet(page).getByText("Stopped")).toHaveCount(2);
  await expect(topUp).toBeDisabled();

  await aiWallet(page).getByRole("link", { name: "History" }).click();
  await expect(entries(page)).toHaveText([/Transfer in.*\+10\.00 Quon/]);
  await entries(page).click();
  await expect(page.getByText("Self (internal transfer) (main → ai)")).toBeVisible();
});

async function exportAs(page: Page, format: string) {
  const download = page.waitForEvent("download");
  await button(page, "Export").click();
  await page.getByRole("menuitem", { name: format }).click();
  const file = await download;
  return { name: file.suggestedFilename(), content: await readFile(await file.path()) };
}

test("45 entries of one transaction page without a gap or repeat, and export", async ({ open }) => {
  const [giver, user] = await Promise.all([createUserWithQuon(2000), createUser()]);
  await sql`
    select private.send_quon(gen_random_uuid()::text, 'transfer', ${giver.id}, ${user.id}, amount, null)
    from generate_series(1, 45) amount`;
  const page = await open("/home/wallet/main/history", { user });

  for (const shown of [20, 40]) {
    await expect(entries(page)).toHaveCount(shown);
    await button(page, "Load more").click();
  }
  await expect(entries(page)).toHaveText(
    Array.from({ length: 45 }, (_, row) => new RegExp(`\\+${45 - row}\\.00 Quon`)),
  );
  await expect(button(page, "Load more")).toBeHidden();

  const csv = await exportAs(page, "CSV");
  expect(csv.name).toMatch(/^wallet-main-\d{4}-\d\d-\d\d\.csv$/);
  expect(csv.content.toString().match(/receive_transfer/g)).toHaveLength(45);
  const xlsx = await exportAs(page, "XLSX");
  expect(xlsx.name).toMatch(/\.xlsx$/);
  expect((await readSheet(xlsx.content)).filter((row) => row.includes("receive_transfer"))).toHaveLength(45);

  await sql`select private.admit_wallet_export(${user.id}, 'main', 'csv') from generate_series(3, 10)`;
  await button(page, "Export").click();
  await page.getByRole("menuitem", { name: "CSV" }).click();
  await expect(page.getByText("Daily export quota reached (10/24h)")).toBeVisible();

  await fund(user, 0.5);
  await expect(entries(page).first()).toContainText("+0.5000 Quon");
  await expect(entries(page)).toHaveCount(20);
});

test("the wallet catches up on a failed read and on a change made before its channels were live", async ({
  newPage,
}) => {
  const user = await createUserWithQuon(5);
  const page = await newPage({ user });
  const mayJoin = Promise.withResolvers<void>();
  const walletChannels: string[] = [];
  await page.routeWebSocket(/realtime/, (socket) => {
    const server = socket.connectToServer();
    socket.onMessage(async (message) => {
      if (message.includes("phx_join"))
        walletChannels.push(...(String(message).match(/user_wallet:[\w-]+:\d{13}/) ?? []));
      await mayJoin.promise;
      server.send(message);
    });
  });
  await page.route("**/rest/v1/user_wallets?*", (route) =>
    route.fulfill({ status: 400, json: { message: "down" } }),
  );
  await page.goto("/home/wallet");
  await expect(mainWallet(page)).toContainText("— Quon");
  await expect(entries(page)).toHaveCount(1);

  await page.unrouteAll();
  await fund(user, 7);
  mayJoin.resolve();
  await expect(mainWallet(page)).toContainText("12.00 Quon");
  await expect(entries(page)).toHaveCount(2);
  // The card and the top-up dialog share one.
  expect(walletChannels).toHaveLength(1);
});

test("a visitor reads a charity pool's share of a sale, but not a private pool", async ({ open }) => {
  const payer = await createUserWithQuon(1000);
  const business = `sale-${payer.id}`;
  await sql`insert into business_revenue_splits (business_key, ecosystem_ratio) values (${business}, 1)`;
  await sql`select private.split_revenue(${payer.id}, ${business}, 777, '{}', null, ${business})`;

  const page = await open("/public/treasury/00880099005");
  await expect(page).toHaveTitle("Charity Green · Zumi Public Ledger");
  // A third of the charity ratio of 2 %, after the tax reserve of 10 %.
  await expect(page.getByText("+4.662", { exact: true }).first()).toBeVisible();

  await page.goto("/public/treasury/00880099001");
  await expect(page.getByText("This pool is not public or does not exist")).toBeVisible();
});
