import { readFile } from "node:fs/promises";
import { expect, type Page } from "@playwright/test";
import { sql } from "../../local-backend/testing/backend.ts";
import { createOperator } from "../../local-backend/testing/features/admins.ts";
import {
  acceptPurchaseTerms,
  pressOnCheckout,
  startCheckout,
} from "../../local-backend/testing/features/checkout.ts";
import {
  balanceOf,
  createSplitRule,
  createUserWithQuon,
} from "../../local-backend/testing/features/money.ts";
import { createUser } from "../../local-backend/testing/users.ts";
import { button, takesSecondPress } from "../fixtures/button.ts";
import { loseReply } from "../fixtures/loseReply.ts";
import { comeBack } from "../fixtures/sleep.ts";
import { test } from "../fixtures/test.ts";
import { card, expectToast, findCard, openTab, press, tabPath } from "./console.ts";

test("an edited split and a new division pay out, and the open treasury follows", async ({ open }) => {
  const [user, owner, seller, buyer, rule, otherRule] = await Promise.all([
    createOperator(),
    createUser(),
    createUser(),
    createUserWithQuon(100),
    createSplitRule({ creator: 0.6 }, 0.4),
    createSplitRule({ creator: 0.6 }, 0.4),
  ]);
  const page = await open("/home/admin/platform", { user, screen: "desktop" });
  const unsaved = await findCard(page, otherRule);
  await unsaved.getByLabel("Ratio of creator").fill("0.25");
  await expect(unsaved.getByRole("button", { name: "Save" })).toBeDisabled();
  const edited = await findCard(page, rule);
  await edited.getByLabel("Ratio of creator").fill("0.5");
  await edited.getByLabel("ecosystem_ratio").fill("0.5");
  await press(edited, "Save");
  await expectToast(page, "Saved");
  await expect(unsaved.getByLabel("Ratio of creator")).toHaveValue("0.25");

  await press(page, "5·Finance & Wallet");
  await openTab(page, "Country");
  for (const [code, mistake] of [
    ["b", "country_code must be 2 letters"],
    ["xx", 'No country has the code "xx".'],
  ] as const) {
    await page.getByLabel("country_code").fill(code);
    await press(page, "Submit");
    await expectToast(page, mistake);
  }
  await page.getByLabel("country_code").fill("bv");
  await page.getByLabel("Zumi number", { exact: true }).fill(owner.zumiNumber);
  await expect(page.getByText(owner.displayName)).toBeVisible();
  await press(page, "Submit");
  await expectToast(page, "Added");

  // Other journeys pay under these ratios meanwhile: the change is too small to move a share's fourth decimal.
  await openTab(page, "Ratios §2");
  await page.getByLabel("Maintenance").fill("0.020000000001");
  await page.getByLabel("Asset Pool").fill("0.339999999999");
  await press(page, "Save");
  await expectToast(page, "2 updated");
  await sql`update admin_config set value_num = round(value_num, 4) where key like 'profit.%'`;

  await openTab(page, "Treasury");
  const taxPool = page.getByRole("button", { name: /Tax\+Compliance/ });
  const before = await taxPool.textContent();
  await sql`select private.split_revenue(${buyer.id}, ${rule}, 100, ${sql.json({ creator: seller.id })}, 'BV', ${rule})`;
  await expect(taxPool).not.toHaveText(before ?? "");
  expect([await balanceOf(seller), await balanceOf(owner)]).toEqual([50, 0.45]);

  await taxPool.click();
  await expect(page.getByRole("dialog").getByText(rule)).toBeVisible();
  const [download] = await Promise.all([page.waitForEvent("download"), press(page, "CSV")]);
  expect(await readFile(await download.path(), "utf8")).toMatch(
    new RegExp(`,in,5,[\\d.]+,revenue_share,${rule},`),
  );
});

test("an operator logs a reconciliation and records a payout", async ({ open }) => {
  const [user, colleague, recipient] = await Promise.all([
    createOperator(),
    createOperator(),
    createUserWithQuon(24),
  ]);
  await acceptPurchaseTerms(recipient);
  const { session_url: payment } = (await startCheckout(recipient, 5)).body;
  await pressOnCheckout(payment, "pay");
  // Not among the hundred richest, who are listed first.
  async function beginToSettle(at: Page) {
    await at.getByRole("searchbox").fill(recipient.zumiNumber);
    await press(at.getByRole("row").filter({ hasText: recipient.zumiNumber }), "Settle");
  }
  const otherPage = await open("/home/admin/settlements", { user: colleague });
  await beginToSettle(otherPage);
  await otherPage.getByLabel("Amount (Quon)").fill("10");
  // Meanwhile the operator pays in their bank's tab.
  await pressOnCheckout(payment, "dispute");
  // A read that was still under way at the dispute answers without it, and the next return asks again.
  const warning = otherPage.getByText("Up to 1.0000 Quon may come from a card payment");
  await expect(async () => {
    await comeBack(otherPage);
    await expect(warning).toBeVisible({ timeout: 2000 });
  }).toPass();

  const page = await open(tabPath("finance", "reconciliation"), { user });
  await press(page, "Run & log");
  await expectToast(page, "Reconciled: ok · USD diff 0");
  await expect(card(page, "Latest run")).toBeVisible();

  await page.goto("/home/admin/settlements");
  await beginToSettle(page);
  await press(page, "Cancel");
  await expect(page.getByRole("alertdialog")).toBeHidden();
  // Whoever taps "Settle" twice must not settle the whole balance.
  const settle = button(page.getByRole("row").filter({ hasText: recipient.zumiNumber }), "Settle");
  expect(await takesSecondPress(settle, "Confirm settled")).toBe(false);
  for (const [amount, mistake] of [
    ["1,5,0", "Please check this entry"],
    ["", "Amount must be > 0"],
  ] as const) {
    await page.getByLabel("Amount (Quon)").fill(amount);
    await press(page, "Confirm settled");
    await expectToast(page, mistake);
  }
  await page.getByLabel("Amount (Quon)").fill("9,5");
  await page.getByLabel("Currency").selectOption("RMB");
  await expect(page.getByText("≈ 47.50 RMB (rate 1:5)")).toBeVisible();
  await press(page, "Confirm settled");
  await expectToast(page, "Fiat settlement requires payment reference");
  await page.getByLabel("Payment reference").fill("TX-1");
  await press(page, "Confirm settled");
  await expect(page.getByRole("cell", { name: "15.5000" })).toBeVisible();

  await press(otherPage, "Confirm settled");
  const question = otherPage.getByRole("alertdialog", { name: "There is a newer settlement" });
  await expect(question).toContainText("9.5000 Quon were settled with");
  await press(question, "It is another payment");
  await expectToast(otherPage, "Settlement recorded");
  expect(await balanceOf(recipient)).toBe(5.5);

  // Whoever reloads after a lost reply, and fills in the same again, is told first.
  await page.route("**/rpc/settle_business_payout", loseReply);
  for (const notice of ["We don't know yet", "This has gone through already"]) {
    await page.reload();
    await beginToSettle(page);
    await page.getByLabel("Amount (Quon)").fill("1");
    await press(page, "Confirm settled");
    await expectToast(page, notice);
    await page.unrouteAll();
  }
  expect(await balanceOf(recipient)).toBe(4.5);

  const history = await open("/home/wallet/main/history", { user: recipient });
  await expect(history.getByText("Settlement payout").first()).toBeVisible();
});
