import { expect, type Page } from "@playwright/test";
import { runJob, sql } from "../../local-backend/testing/backend.ts";
import { acceptPurchaseTerms, payUnnoticed } from "../../local-backend/testing/features/checkout.ts";
import { assertBooksBalance, balanceOf } from "../../local-backend/testing/features/money.ts";
import {
  billHoldingFee,
  createAuction,
  createListing,
  createTrader,
  giveNumber,
  marketRow,
  stockNumber,
  usdOf,
} from "../../local-backend/testing/features/numbers.ts";
import { passIdentityCheck } from "../../local-backend/testing/users.ts";
import { button, press, takesSecondPress } from "../fixtures/button.ts";
import { holdBack } from "../fixtures/holdBack.ts";
import { signIn } from "../fixtures/signIn.ts";
import { test } from "../fixtures/test.ts";
import { pressWithLostReply } from "../fixtures/wallet.ts";

const holding = (page: Page, number: string) => page.getByRole("group", { name: `Zumi:${number}` });

test("a pool number is bought in Quon and resold, at a price that the buyer has seen", async ({ open }) => {
  const [first, second] = await Promise.all([createTrader({ quon: 50 }), createTrader({ usd: 200 })]);
  const number = await stockNumber(10);

  const seller = await open(`/home/apps/marketplace?mint=${number}`, { user: first });
  await press(seller, "Buy Now $10");
  await expect(seller).not.toHaveURL(/mint/);
  await press(seller, "Confirm $10");
  await expect(seller.getByText("Not enough USD: $0.00 available")).toBeVisible();
  await press(seller, "Pay with Quon");
  await pressWithLostReply(button(seller, "Confirm 12.96 Quon"), /rodeve-first-hand-generate/);
  await press(seller, "Confirm 12.96 Quon");
  await press(seller, "Back to Market");
  expect(await balanceOf(first)).toBe(37.04);

  await seller.goto("/home/me/numbers");
  await press(holding(seller, number), "List");
  const price = seller.getByLabel("Price (USD, min $1)");
  await expect(price, "the recommended price").not.toHaveValue("");
  await price.pressSequentially("90");
  await expect(seller.getByText("$85.5")).toBeVisible();
  await press(seller, "Confirm Listing");
  await expect(seller.getByRole("link", { name: new RegExp(`${number}.*Mine`) })).toBeVisible();

  const buyer = await open("/home/apps/marketplace/secondary");
  await buyer.getByRole("searchbox").fill(`Zumi:${number}`);
  await buyer.getByRole("link", { name: new RegExp(number) }).click();
  await press(buyer, "Buy Now $94.5");
  await expect(buyer.getByText(/^Platform fee 5.0%/)).toBeVisible();
  await expect(buyer.getByText("KYC required")).toBeHidden();
  await press(buyer, "Buy Now $94.5");
  await press(buyer, "Sign in");
  await signIn(buyer.getByRole("dialog").last(), second.email, second.password);
  await expect(buyer.getByLabel("Password", { exact: true })).toBeHidden();
  expect(await takesSecondPress(button(buyer, "Buy Now $94.5"), "Confirm $94.5")).toBe(false);
  await expect(button(buyer, "Confirm $94.5")).toBeEnabled();
  await sql`select private.list_number(${first.id}, ${number}, 100, null)`;
  // Whoever taps on and on has the new price under their finger, and has not agreed to it.
  await button(buyer, "Confirm $94.5").click({ clickCount: 25, delay: 100 });
  await expect(buyer.getByText("The price has changed")).toBeVisible();
  await press(buyer, "Confirm $105");
  await press(buyer, "Back to Market");
  await expect(holding(buyer, number)).toBeVisible();

  await seller.goto("/home/me/numbers");
  await expect(holding(seller, first.zumiNumber)).toBeVisible();
  await expect(holding(seller, number)).toBeHidden();
  await seller.goto("/home/wallet");
  await expect(seller.getByText("And $95.00, which buys numbers")).toBeVisible();
  expect([(await usdOf(first)).balance, (await usdOf(second)).balance]).toEqual([95, 95]);
  await assertBooksBalance();
});

test("whoever closes the sheet while their number is being put on sale stays where they go", async ({
  open,
}) => {
  const user = await createTrader();
  const number = await giveNumber(user);
  const page = await open("/home/me/numbers", { user });
  await press(holding(page, number), "List");
  const answered = await holdBack(page, "**/rodeve-list-for-sale");
  await press(page, "Confirm Listing");
  await page.keyboard.press("Escape");
  await page.getByRole("link", { name: "Messages" }).click();
  await expect(page).toHaveURL("/home/messages");

  await answered();
  await expect(page.getByText("Listed ✓")).toBeVisible();
  await expect(page).toHaveURL("/home/messages");
});

test("a dear number leads an unverified buyer to the identity check, and a verified one through the top-up", async ({
  open,
}) => {
  const user = await createTrader();
  const { listingId } = await createListing(await createTrader(), 10_000, 3);
  const page = await open(`/home/apps/marketplace/secondary/${listingId}`, { user });
  async function start() {
    await press(page, "Buy Now $10,500");
    await press(page, "Buy Now $10,500");
  }

  await start();
  await press(page, "Start KYC");
  await expect(page).toHaveURL("/home/me/kyc");

  await passIdentityCheck(user);
  await acceptPurchaseTerms(user);
  await page.goto(`/home/apps/marketplace/secondary/${listingId}`);
  await start();
  await press(page, "Quon 10% off");
  await press(page, "Confirm 13,680 Quon");
  await press(page, "Create Top-Up Order (13680 Quon)");
  const [checkout] = await Promise.all([page.waitForEvent("popup"), press(page, "Pay now")]);
  await expect(checkout).toHaveURL(/checkout/);

  // The provider's notification is late. The next try finds the payment, and asks for no other.
  const [order] = await sql`select session_id from payment_orders where user_id = ${user.id}`;
  await payUnnoticed(order?.session_id);
  await press(page, "Confirm 13,680 Quon");
  await press(page, "Create Top-Up Order (13680 Quon)");
  await expect(page.getByText("Your last payment has just arrived")).toBeVisible();
  await press(page, "Confirm 13,680 Quon");
  await press(page, "Back to Market");

  // The highest tiers ask for more.
  const auction = await createAuction();
  await sql`update number_auctions set tier_level = 7 where id = ${auction.id}`;
  await page.goto(`/home/apps/marketplace/auction/${auction.id}`);
  await press(page, "Bid $105+");
  await press(page, "Confirm Bid");
  await press(page, "Verify");
  await expect(page.getByText("Required for L7+ numbers")).toBeVisible();
});

test("a holder frees a frozen number and makes it the account's own", async ({ open }) => {
  const user = await createTrader({ quon: 20, verified: true });
  const number = await giveNumber(user);
  await billHoldingFee(number);
  await sql`update number_holding_fees set due_at = now() - interval '31 days' where zumi_number = ${number}`;
  await runJob("collect-holding-fees");

  const page = await open("/home/messages", { user });
  await page.getByRole("link", { name: "My AI" }).click();
  // Another test may have run the job between the two, and it told of the bill first.
  await button(page, "My Zumi Numbers").last().click();
  await press(holding(page, number), "Renew");
  await expect(page.getByText("Renewing will unfreeze this number.")).toBeVisible();
  await press(page, "Confirm Renewal");
  await press(holding(page, number), "Set as Benefit");
  await press(page, "Confirm (10 Quon)");

  await expect(holding(page, number)).toContainText("Main · Free");
  await expect(holding(page, user.zumiNumber)).toContainText("Quarantine ends");
  expect(await balanceOf(user)).toBe(5);
});

test("a bidder sees the lead pass to another, who wins the number", async ({ open }) => {
  const [first, second] = await Promise.all([createTrader({ usd: 200 }), createTrader({ usd: 200 })]);
  const { id, number } = await createAuction();
  const path = `/home/apps/marketplace/auction/${id}`;
  const [leader, rival] = await Promise.all([open(path, { user: first }), open(path, { user: second })]);

  await press(rival, "Bid $105+");
  await press(leader, "Bid $105+");
  await pressWithLostReply(button(leader, "Confirm Bid"), /auction-bid/);
  await leader.reload();
  await expect(leader.getByText("Bid placed!")).toBeVisible();
  await expect(leader.getByText("You lead", { exact: true })).toBeVisible();

  await expect(rival.getByText("Minimum $110")).toBeVisible();
  await press(rival, "Confirm Bid");
  await expect(rival.getByText("Min bid $110")).toBeVisible();
  await rival.getByLabel("Bid amount (USD)").fill("201");
  await expect(rival.getByText("You have $200 in USD")).toBeVisible();
  await rival.getByLabel("Bid amount (USD)").fill("150");
  const answered = await holdBack(rival, "**/auction-bid");
  await press(rival, "Confirm Bid");
  await expect(button(rival, "Cancel"), "a bid on its way cannot be called off").toBeDisabled();
  await answered();
  await expect(button(leader, "Bid $155+")).toBeVisible();
  await expect(leader.getByText("You lead", { exact: true })).toBeHidden();

  await sql`update number_auctions set ends_at = now() where id = ${id}`;
  await runJob("run-number-auctions");
  await expect(rival.getByText("won", { exact: true })).toBeVisible();
  expect((await marketRow(number)).holder_user_id).toBe(second.id);
  expect([await usdOf(first), await usdOf(second)]).toEqual([
    { balance: 200, frozen: 0 },
    { balance: 50, frozen: 0 },
  ]);
});
