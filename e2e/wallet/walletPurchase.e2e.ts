/*
 * Buys Quon as a payer does: accept the terms, go to the checkout, come back and find the wallet
 * credited. The first two tests accept the terms in the dialog through readAndAccept, the other
 * two have them accepted in the backend so that they can start at the purchase itself. Payments
 * are made on the checkout page or by backend helpers while the purchase page stays open, which
 * shows whether that page notices a credit it did not bring about.
 */
import { expect, type Page } from "@playwright/test";
import {
  acceptPurchaseTerms,
  payUnnoticed,
  pressOnCheckout,
  startCheckout,
} from "../../local-backend/testing/features/checkout.ts";
import {
  assertBooksBalance,
  balanceOf,
  createUserWithQuon,
  freezeWallet,
} from "../../local-backend/testing/features/money.ts";
import { createUser } from "../../local-backend/testing/users.ts";
import { button } from "../fixtures/button.ts";
import { test } from "../fixtures/test.ts";
import { entries, mainWallet } from "../fixtures/wallet.ts";

const PURCHASE_PAGE = "/home/wallet/quon-recharge";

test.afterEach(() => assertBooksBalance());

/**
 * Needs the agreement dialog to be open, and passes its gates in order: the box stays disabled
 * until the text is scrolled to its end, and the button until the box is ticked.
 */
async function readAndAccept(page: Page) {
  const dialog = page.getByRole("dialog");
  const tick = dialog.getByRole("checkbox");
  await expect(tick).toBeDisabled();
  // A busy browser drops a key that comes before the text is drawn.
  await expect(async () => {
    await dialog.getByRole("region").press("End");
    // The short timeout lets toPass press End again soon, instead of waiting long for a key that
    // was dropped.
    await expect(tick).toBeEnabled({ timeout: 1000 });
  }).toPass();
  await expect(button(dialog, "Agree and continue")).toBeDisabled();
  await tick.check();
  await button(dialog, "Agree and continue").click();
  await expect(page.getByText("Agreement accepted")).toBeVisible();
}

test("a new user accepts the terms, cancels one checkout, pays another and is credited once", async ({
  open,
}) => {
  const user = await createUser();
  const page = await open(PURCHASE_PAGE, { user });
  await expect(page.getByText("Scroll down to read the full agreement")).toBeVisible();
  await page.keyboard.press("Escape");
  // Found inside the dialog, so this works only if Escape has not closed it.
  await button(page.getByRole("dialog"), "Cancel").click();
  await button(page, "Accept agreement first").click();
  await readAndAccept(page);

  await button(page, "Pay ¥250").click();
  // This Cancel is on the checkout, and it leads back to the purchase page with the outcome in the
  // query.
  await button(page, "Cancel").click();
  await expect(page).toHaveURL(`${PURCHASE_PAGE}?recharge=cancel`);
  expect(await balanceOf(user)).toBe(0);

  await button(page, "Pay ¥250").click();
  // Makes sure that the checkout has loaded before its address is kept for the second payment
  // below.
  await expect(button(page, "Pay")).toBeVisible();
  const checkoutUrl = page.url();
  await button(page, "Pay").click();
  await expect(page.getByText("Recharge successful. Quon credited.")).toBeVisible();
  await expect(page.getByRole("link", { name: "My Wallet" })).toContainText("50");

  // Pays the same checkout once more, outside the page. The wallet must still show 50 and a single
  // top-up entry further down.
  const returnUrl = (await pressOnCheckout(checkoutUrl, "pay")) ?? "";
  await page.goto(returnUrl);
  await expect(page).toHaveURL("/home/profile");
  // The phone app's payer may be a visitor to the browser.
  await expect(
    (await open(returnUrl)).getByText("If that was in the phone app, go back there"),
  ).toBeVisible();
  await page.getByRole("link", { name: "My Wallet" }).click();
  await expect(mainWallet(page)).toContainText("50.00 Quon");
  await expect(entries(page)).toHaveText([/Top-up.*\+50\.00 Quon/]);
  await entries(page).click();
  await expect(page.getByRole("dialog")).toContainText(/Fiat amount250 CNY/);
});

test("terms published while the page is open are fetched before they are offered", async ({ newPage }) => {
  const page = await newPage({ user: await createUser() });
  // All tests share the terms in force, so this page alone is told of an earlier, accepted version.
  await page.route("**/legal-agreement-fetch", async (route) => {
    // The real reply is fetched and only the version and needs_acceptance are changed, so the page
    // takes the terms as accepted and offers Pay.
    const response = await route.fetch();
    const { agreement } = await response.json();
    await route.fulfill({
      response,
      json: { agreement: { ...agreement, version: "earlier" }, needs_acceptance: false },
    });
  });
  await page.goto(PURCHASE_PAGE);
  await expect(button(page, "Pay ¥250")).toBeEnabled();
  // From here on the page gets the real terms, while it still holds the version called earlier.
  // The press has to bring out that difference.
  await page.unrouteAll();

  await button(page, "Pay ¥250").click();
  await expect(page.getByText("Agreement updated, please re-accept")).toBeVisible();
  await readAndAccept(page);
});

test("the account cap and a frozen wallet stop a purchase, each with its reason", async ({ open }) => {
  const user = await createUserWithQuon(9990);
  await Promise.all([acceptPurchaseTerms(user), freezeWallet(user)]);
  const page = await open(PURCHASE_PAGE, { user, screen: "desktop" });
  // 9990 + 50 is 10040, which is over the cap, so this reason comes first and the frozen wallet
  // does not show yet.
  await expect(page.getByText("Would exceed cap of 10000 (current 9990 + 50)")).toBeVisible();
  await expect(button(page, "Pay ¥250")).toBeDisabled();

  // What is typed takes the place of the suggested 50.
  await page.getByLabel(/^Custom amount/).click();
  await page.keyboard.type("10");
  // 10 Quon cost ¥50, at the same rate as 50 for ¥250. 9990 + 10 just meets the cap, so the
  // purchase gets as far as the frozen wallet.
  await button(page, "Pay ¥50").click();
  await expect(page.getByText("Account frozen, please contact support")).toBeVisible();
});

test("a payment that is credited while the purchase page waits behind the checkout's shows there", async ({
  open,
}) => {
  const user = await createUserWithQuon(7);
  await acceptPurchaseTerms(user);
  const page = await open(PURCHASE_PAGE, { user });
  await expect(page.getByText("7 Quon", { exact: true })).toBeVisible();
  const { session_url } = (await startCheckout(user, 250)).body;
  // Paid without touching the open page, which has to go from 7 to 57 by itself.
  await pressOnCheckout(session_url, "pay");
  await expect(page.getByText("57 Quon", { exact: true })).toBeVisible();

  // One that is still to show is not paid for again, however often the payer presses.
  await payUnnoticed((await startCheckout(user, 250)).body.session_id);
  // Eight presses in a row, none of which may lead away to a new checkout. The total of 107 is 57
  // plus the one payment made above.
  await button(page, "Pay ¥250").click({ clickCount: 8, delay: 100 });
  await expect(page.getByText("Your last payment has just arrived")).toBeVisible();
  await expect(page.getByText("107 Quon", { exact: true })).toBeVisible();
  await expect(button(page, "Pay ¥250")).toBeEnabled();
});
