/*
 * Asks the assistant in chat for a wallet statement, confirms the offered document and reads the
 * downloaded spreadsheet back, so the file's contents are checked as well as its name.
 */
import { expect } from "@playwright/test";
import { readSheet } from "read-excel-file/node";
import { createMyAIChat } from "../../local-backend/testing/features/chats.ts";
import { createUserWithQuon, fund } from "../../local-backend/testing/features/money.ts";
import { button } from "../fixtures/button.ts";
import { test } from "../fixtures/test.ts";

test("a requested wallet statement downloads as a file that holds the user's entries", async ({ open }) => {
  const user = await createUserWithQuon(120);
  await fund(user, 7.5);
  const page = await open(`/chat/${await createMyAIChat(user)}`, { user });
  await page.getByRole("textbox").fill("Export my wallet statement as Excel");
  await page.keyboard.press("Control+Enter");
  await expect(page.getByText("Ready to generate: Wallet ledger (XLSX)")).toBeVisible();

  await button(page, "Generate & send").click();
  // The wait is registered together with the click, since a download that began before anyone
  // listened would be missed.
  const [download] = await Promise.all([page.waitForEvent("download"), button(page, "Download").click()]);
  await expect(button(page, "Preview")).toBeHidden();

  expect(download.suggestedFilename()).toMatch(/^Wallet-ledger-[\d-]+\.xlsx$/);
  const rows = await readSheet(await download.path());
  // Newest entry first, each with the balance after it: 120, then 120 + 7.5 = 127.5.
  expect(rows.map((row) => row.slice(3, 6))).toEqual([
    ["Amount", "Currency", "Balance"],
    [7.5, "Quon", 127.5],
    [120, "Quon", 120],
  ]);
});
