/*
 * Pays from the browser and disturbs the payment on its way: a reply is lost, a call comes in
 * between, or a read fails. The tests then press again, or only wait, and compare what the page
 * says with the balances, orders and messages in the backend, so a payment taken twice shows up as
 * a wrong number. Users, funds and chats are arranged through backend helpers, and the paying
 * itself is done on the page. The red packet tests share one path: fillRedPacket opens the dialog
 * and hands it back, then typeNewCode takes it to the point where Confirm can be pressed.
 */
import { expect, type Locator, type Page } from "@playwright/test";
import { ring } from "../../local-backend/testing/features/calls.ts";
import { createDirectChat, storedMessages } from "../../local-backend/testing/features/chats.ts";
import { acceptPurchaseTerms } from "../../local-backend/testing/features/checkout.ts";
import { createSeller, orderStatuses } from "../../local-backend/testing/features/mall.ts";
import {
  assertBooksBalance,
  balanceOf,
  createUserWithQuon,
  signContract,
} from "../../local-backend/testing/features/money.ts";
import { createUser, type TestUser } from "../../local-backend/testing/users.ts";
import { button } from "../fixtures/button.ts";
import { failReads } from "../fixtures/failReads.ts";
import { test } from "../fixtures/test.ts";
import { aiWallet, pressWithLostReply } from "../fixtures/wallet.ts";

// Covers the tests that never look at a balance themselves, such as the two in which a call is
// taken.
test.afterEach(() => assertBooksBalance());

test("a transfer whose reply was lost is paid once", async ({ open }) => {
  const [sender, recipient] = await Promise.all([createUserWithQuon(100), createUser()]);
  const page = await open("/home/wallet/transfer", { user: sender });
  await page.getByLabel("Recipient Zumi number").fill(recipient.zumiNumber);
  await button(page, "Verify").click();
  await page.getByLabel("Amount (Quon)").fill("10");

  // This press loses its reply and the next one is the payer's retry. One transfer of 10 leaves 90
  // of the 100, two would leave 80.
  await pressWithLostReply(button(page, "Confirm transfer"), /transfer_quon_atomic/);
  await button(page, "Confirm transfer").click();
  await expect(page.getByText("Successfully sent 10 Quon")).toBeVisible();
  expect(await balanceOf(sender)).toBe(90);
});

/** Presses what pays, and takes a call before the reply to it. */
async function pressAndTakeCall(control: Locator, user: TestUser, calls: RegExp) {
  const page = control.page();
  // The request itself is held back here, so the server has not seen it while the call is being
  // accepted. The route must stand before the click, or the request could get through first.
  const inCall = Promise.withResolvers<void>();
  await page.route(calls, async (route) => {
    await inCall.promise;
    await route.continue();
  });
  await control.click();
  await ring(await createUser(), user);
  await button(page, "Accept").click();
  await expect(button(page, "End call")).toBeVisible();
  // End call is showing by now, so the payment surely continues during the call. The function
  // returns without waiting for the reply, which is left to the test.
  inCall.resolve();
}

test("whoever takes a call while they pay finds it done afterwards, and nothing that asks to be pressed again", async ({
  open,
}) => {
  const [sender, recipient] = await Promise.all([createUserWithQuon(100), createUser()]);
  const page = await open("/home/wallet/transfer", { user: sender });
  await page.getByLabel("Recipient Zumi number").fill(recipient.zumiNumber);
  await button(page, "Verify").click();
  await page.getByLabel("Amount (Quon)").fill("10");

  await pressAndTakeCall(button(page, "Confirm transfer"), sender, /transfer_quon_atomic/);
  // Must show while the call is still running, as nobody has hung up yet.
  await expect(page.getByText("Successfully sent 10 Quon")).toBeVisible();
  await button(page, "End call").click();
  // The pattern ends at the wallet's own address, so staying on the transfer page, where Confirm
  // transfer could be pressed again, fails.
  await expect(page).toHaveURL(/\/home\/wallet$/);
});

test("a call is not cut off by the checkout that was on its way: that opens afterwards", async ({ open }) => {
  const user = await createUser();
  await acceptPurchaseTerms(user);
  const page = await open("/home/wallet/quon-recharge", { user });
  let isTalking = true;
  // Reads isTalking at the moment the browser asks for the checkout page, so a checkout that opens
  // during the call gives true. Both waits start before the press, since Playwright does not
  // report a request that came earlier.
  const leftCall = page.waitForRequest(/\/outbox\/checkout\//).then(() => isTalking);
  const reply = page.waitForResponse(/payment-create-session/);
  await pressAndTakeCall(button(page, "Pay ¥250"), user, /payment-create-session/);
  // Waits for the whole body, not just the headers, so the page has had the answer while the call
  // goes on.
  await (await reply).finished();
  // Hovering fails if the page has already left the call, and it puts the mouse in place so that
  // little time passes between clearing the flag and the click.
  await button(page, "End call").hover();
  // Cleared before the click, because the click may set off the checkout before it returns.
  isTalking = false;
  await button(page, "End call").click();
  expect(await leftCall).toBe(false);
});

/**
 * Leaves the dialog at the amount step with 8 Quon filled in. What it returns is a locator, looked
 * up afresh at each use, so it still fits after the dialog has changed its step.
 */
async function fillRedPacket(page: Page) {
  const dialog = page.getByRole("dialog", { name: "Send Red Packet" });
  await button(page, "More").last().click();
  await button(page, "Red Packet").click();
  await dialog.getByLabel("Amount (Quon)").fill("8");
  return dialog;
}

/**
 * Copies the code that the dialog shows into its field, but does not confirm. It needs the step
 * that has Next, so after a failed try Re-enter has to come first.
 */
async function typeNewCode(dialog: Locator) {
  await button(dialog, "Next").click();
  await dialog.getByLabel("Confirmation code").fill(await dialog.getByRole("status").innerText());
}

test("a red packet whose reply was lost is paid once, even under a new code, and gets its card", async ({
  open,
}) => {
  const [sender, recipient] = await Promise.all([createUserWithQuon(100), createUser()]);
  const chatId = await createDirectChat(sender, recipient);
  const page = await open(`/chat/${chatId}`, { user: sender });
  const dialog = await fillRedPacket(page);
  await typeNewCode(dialog);

  await pressWithLostReply(button(dialog, "Confirm"), /myai-action-confirm/);
  await button(dialog, "Re-enter").click();
  await typeNewCode(dialog);
  await button(dialog, "Confirm").click();
  // Polled, as the card may be stored some time after the click. One message and 100 - 8 = 92 mean
  // one payment with one card; a second payment would leave 84.
  await expect.poll(() => storedMessages(chatId)).toHaveLength(1);
  expect(await balanceOf(sender)).toBe(92);
});

test("the card of a red packet whose reply was lost stands in its own chat, though another is open by then", async ({
  open,
}) => {
  const [sender, ann, ben] = await Promise.all([createUserWithQuon(100), createUser(), createUser()]);
  // Promise.all keeps the order of the list, so the first chat is Ann's and the second is Ben's.
  const [withAnn, withBen] = await Promise.all([ann, ben].map((friend) => createDirectChat(sender, friend)));
  const page = await open(`/chat/${withAnn}`, { user: sender });
  const forAnn = await fillRedPacket(page);
  await typeNewCode(forAnn);
  await pressWithLostReply(button(forAnn, "Confirm"), /myai-action-confirm/);

  // A full page load, so whatever the scripts held in memory about the first try is gone.
  await page.goto(`/chat/${withBen}`);
  const forBen = await fillRedPacket(page);
  await expect(page.getByText("Your last try went through")).toBeVisible();
  await typeNewCode(forBen);
  await button(forBen, "Confirm").click();
  for (const chatId of [withAnn, withBen]) {
    // toMatchObject also compares the length of a list, so a chat with no card or with two fails.
    // Two packets of 8 then leave 84.
    await expect
      .poll(() => storedMessages(chatId ?? ""))
      .toMatchObject([{ content: expect.stringContaining("🧧RP::") }]);
  }
  expect(await balanceOf(sender)).toBe(84);
});

test("a red packet is sent although the balance cannot be read, and its lost card can be sent again", async ({
  newPage,
}) => {
  const [sender, recipient] = await Promise.all([createUserWithQuon(100), createUser()]);
  const chatId = await createDirectChat(sender, recipient);
  const page = await newPage({ user: sender });
  // Has to be in place before the chat is loaded, which is why the page is made first and sent to
  // its address afterwards.
  await failReads(page, /\/rest\/v1\/user_wallets/);
  await page.goto(`/chat/${chatId}`);
  const dialog = await fillRedPacket(page);
  await typeNewCode(dialog);

  // Starts only now, with the code already typed, and lasts until recover is called. In between
  // the payment goes through but its card does not.
  const recover = await failReads(page, /\/rest\/v1\/chat_messages/);
  await button(dialog, "Confirm").click();
  await expect(page.getByText("its card was not sent")).toBeVisible();
  await recover();
  // Sends the card alone: the balance below is 92, so the 8 Quon were taken once.
  await button(page, "Send card").click();
  await expect(button(page, "Red Packet Tap to open")).toBeVisible();
  expect(await balanceOf(sender)).toBe(92);
});

test("a top-up of the whole balance whose reply was lost can be pressed again", async ({ open }) => {
  const user = await createUserWithQuon(50);
  await signContract(user);
  const page = await open("/home/wallet", { user });
  const dialog = page.getByRole("dialog", { name: "Top up AI wallet" });
  await button(aiWallet(page), "Top up AI").click();
  await button(dialog, "50").click();

  await pressWithLostReply(button(dialog, "Confirm"), /myai-transfer-to-ai/);
  // The lost try has moved all 50, so the choice is no longer covered by the main wallet. Confirm
  // must still work, or the payer could not learn how the try ended.
  await expect(button(dialog, "50")).toBeDisabled();
  await button(dialog, "Confirm").click();
  await expect(page.getByText("Transferred 50 Quon to AI wallet")).toBeVisible();
  expect(await balanceOf(user, "ai")).toBe(50);
});

test("a purchase during which the connection broke is paid once", async ({ open }) => {
  const [seller, buyer] = await Promise.all([createSeller(), createUserWithQuon(100)]);
  const page = await open(`/home/mall/${seller.productId}`, { user: buyer });
  const buy = button(page, "Buy now (10 Quon)");

  // The pattern matches two kinds of request, the revenue function and mall_orders asked for by
  // id.
  await pressWithLostReply(buy, /distribute_revenue_atomic|mall_orders\?id=/);
  await buy.click();
  await expect(page.getByText("Purchase complete")).toBeVisible();
  // A list of exactly one status, so a second order would fail here even if it were unpaid.
  expect(await orderStatuses(buyer)).toEqual(["paid"]);
  expect(await balanceOf(buyer)).toBe(90);
});
