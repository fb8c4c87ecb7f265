/*
 * Interrupts people in the middle of paying, voting, sharing, signing up or writing feedback, and
 * checks that they can go on from there without paying or sending twice. The interruptions are
 * made by routes that act on a single request, by holding a request back until the test lets it
 * go, and by deleting the user's sessions from the database. Each is set up before the press that
 * it is to disturb. Where a double or lost write is the risk, the rows in the database are counted
 * at the end.
 */
import { expect, type Page, type Route } from "@playwright/test";
import { GOOD_CARD } from "../../local-backend/stand-ins/cardPayment.ts";
import { sql } from "../../local-backend/testing/backend.ts";
import { createContestant, type TestContestant } from "../../local-backend/testing/features/arena.ts";
import { createUserWithQuon } from "../../local-backend/testing/features/money.ts";
import { createEvent, enterContestant } from "../../local-backend/testing/features/pageants.ts";
import { freshPhoneDigits } from "../../local-backend/testing/features/recovery.ts";
import { latestMessage } from "../../local-backend/testing/outbox.ts";
import { createUser, newAddress } from "../../local-backend/testing/users.ts";
import { ARENA, openVoteSheet, stripCard } from "../arena/arena.ts";
import { addAuthenticator } from "../fixtures/authenticator.ts";
import { button, press } from "../fixtures/button.ts";
import { holdBack } from "../fixtures/holdBack.ts";
import { loseReply } from "../fixtures/loseReply.ts";
import { signIn } from "../fixtures/signIn.ts";
import { test } from "../fixtures/test.ts";
import { mainWallet } from "../fixtures/wallet.ts";

/**
 * Needs a page that shows the arena. It returns right after the press without waiting for a
 * result, because the tests differ in what comes between: a dialog that asks for a phone, a held
 * request or a finished vote.
 */
async function payForVote(page: Page, star: TestContestant) {
  await (await openVoteSheet(page, star)).getByRole("tab", { name: "Lucky" }).click();
  await page.getByRole("textbox", { name: "Card number" }).fill(GOOD_CARD);
  await press(page, "Pay $20.00 & Enter Draw");
}

test("a visitor who links a phone while paying for a vote sees that vote, also if a reply was lost", async ({
  open,
}) => {
  const star = await createContestant();
  const page = await open(ARENA);
  await payForVote(page, star);
  // Who has an account already is not led to a second one.
  await button(page, "Sign in").click();
  const signInDialog = page.getByRole("dialog", { name: "Sign in" });
  await press(signInDialog, "Close");
  await expect(signInDialog).toBeHidden();
  // The card number is not filled in again, so the sheet must have kept it while the sign-in
  // dialog was open over it.
  await button(page, "Pay $20.00 & Enter Draw").click();

  const digits = freshPhoneDigits();
  await page.getByLabel("Phone number").fill(digits);
  // The route serves one request only, so the first press fails and the second gets through. The
  // code is then read from the latest message to that number.
  await page.route("**/auth/v1/otp*", loseReply, { times: 1 });
  await button(page, "Send code").click();
  await expect(page.getByText("Send failed")).toBeVisible();
  await button(page, "Send code").click();
  const { code } = await latestMessage(`+61${digits}`);
  await page.getByLabel("Verification code").fill(code ?? "");
  await button(page, "Verify & link").click();

  await expect(page.getByRole("dialog", { name: "Lucky Vote Cast!" })).toContainText(/Ticket Number: #\d{4}/);
  // A select without columns still returns one empty row for each match, which is enough to count
  // them.
  expect(await sql`select from votes where contestant_id = ${star.id}`).toHaveLength(1);
});

test("whoever opens another account while paying for a vote, since their session has ended, pays once", async ({
  open,
}) => {
  const [star, user, digits] = [await createContestant(), await createUser(), freshPhoneDigits()];
  const page = await open(ARENA, { user });
  await expect(stripCard(page, star.name)).toBeVisible();
  // Deleted only once the arena shows, so the page has loaded as a signed-in user and still
  // believes that it is one when the payment starts.
  await sql`delete from auth.sessions where user_id = ${user.id}`;
  await payForVote(page, star);
  await page.getByLabel("Phone number").fill(digits);
  await press(page, "Send code");
  await page.getByLabel("Verification code").fill((await latestMessage(`+61${digits}`)).code ?? "");
  await press(page, "Verify & link");
  await expect(page.getByText("Account linked")).toBeVisible();

  // Linking has opened another account, so the payment is made anew. The count of one below shows
  // that the interrupted attempt did not go through as well.
  await payForVote(page, star);
  await expect(page.getByRole("dialog", { name: "Lucky Vote Cast!" })).toBeVisible();
  expect(await sql`select from votes where contestant_id = ${star.id}`).toHaveLength(1);
});

test("whoever closes a vote's sheet, or the dialog that asks who they are, before it is known pays nothing", async ({
  open,
}) => {
  const [star, user, digits] = [await createContestant(), await createUser(), freshPhoneDigits()];
  const page = await open(ARENA, { user });
  // Keeps the page from learning who is paying. The sheet is closed during that wait, and only
  // then is the answer let through, when it must no longer lead to a payment.
  const tellWho = await holdBack(page, "**/auth/v1/user", "GET");
  await payForVote(page, star);
  // A second press would pay again.
  await expect(button(page, "Processing...")).toBeDisabled();
  await press(page, "Close");
  await tellWho();

  const visited = await open(ARENA);
  await payForVote(visited, star);
  await visited.getByLabel("Phone number").fill(digits);
  await press(visited, "Send code");
  await visited.getByLabel("Verification code").fill((await latestMessage(`+61${digits}`)).code ?? "");
  // Set up just before the press that sends this request, so that the dialog can be closed while
  // the link is still under way. The link itself still succeeds, but must not set off the payment.
  const link = await holdBack(visited, "**/exchange-sign-in-code");
  await press(visited, "Verify & link");
  await press(visited, "Close");
  await link();
  await expect(visited.getByText("Account linked")).toBeVisible();

  // The one deliberate payment. Both pages vote for the same contestant, so a single row at the
  // end covers the sheet closed earlier as well as the dialog closed here.
  await press(visited, "Pay $20.00 & Enter Draw");
  await expect(visited.getByRole("dialog", { name: "Lucky Vote Cast!" })).toBeVisible();
  expect(await sql`select from votes where contestant_id = ${star.id}`).toHaveLength(1);
});

test("what a visitor has chosen outlasts a sign-up that fails, and is still there once they have signed in", async ({
  open,
}) => {
  // The event and the fan do not depend on each other and are made together, whereas the
  // contestant needs the event first.
  const [event, fan] = await Promise.all([createEvent(), createUserWithQuon(1)]);
  await enterContestant(event, 1);
  const path = `/pageant/${event.slug}/contestant/1`;
  const page = await open(path);
  // The reader refuses from the start, so that the one-tap sign-up further down fails at its
  // biometric step.
  await (await addAuthenticator(page)).recognises(false);
  await page.getByRole("button", { name: "Vote for this Contestant" }).click();
  await page.getByRole("tab", { name: "Paid" }).click();
  await page.getByRole("textbox", { name: "Votes" }).fill("7");
  // The price follows the number of votes: 7 at 2.88 Quon each make 20.16.
  await button(page, "Cast 7 votes (20.16 Quon)").click();

  await button(page.getByRole("listitem").filter({ hasText: "Please sign in" }), "Sign in").click();
  await press(page, "Sign up");
  await press(page, /Biometric signup/);
  await page.getByLabel("Your email").fill(newAddress());
  await press(page, /Sign up & bind biometric/);
  await expect(page.getByText("Fingerprint / Face ID binding failed")).toBeVisible();
  await press(page, "Sign in");

  const dialog = page.getByRole("dialog", { name: "Sign in" });
  await signIn(dialog, fan.email, fan.password);

  await expect(dialog).toBeHidden();
  await expect(page).toHaveURL(path);
  // Nothing is chosen again after signing in. That the button still names 7 votes shows that the
  // tab and the number outlasted both dialogs.
  await button(page, "Cast 7 votes (20.16 Quon)").click();
  await expect(page.getByText("Test mode · 7 votes + 7 tickets")).toBeVisible();
});

test("a visitor who signs up in the middle of a page goes on where they were", async ({ open }) => {
  const page = await open("/share-in?text=Look");
  // Differs from the text in the address on purpose: had the page been loaded anew, the caption
  // would have been lost and could not be taken for the one typed here.
  await page.getByLabel("Caption").fill("My own words");
  await press(page, "Share");
  await button(page.getByRole("listitem").filter({ hasText: "Please log in" }), "Sign in").click();

  await press(page, "Forgot password?");
  await expect(page.getByRole("heading", { name: "My AI · Recover account" })).toBeVisible();
  await press(page, "Back");

  await press(page, "Sign up");
  const email = newAddress();
  await page.getByLabel("Your email").fill(email);
  await press(page, "Continue");
  await press(page, /^6-digit code/);
  await page.getByRole("textbox", { name: "Enter the 6-digit code" }).fill((await latestMessage(email)).code);
  await press(page, "Verify");

  await expect(page.getByRole("dialog")).toBeHidden();
  await expect(page.getByLabel("Caption")).toHaveValue("My own words");
  await press(page, "Share");
  await expect(page.getByText("Shared to Zumi")).toBeVisible();
});

test("whoever signs in to the account that they have, while a sign-up is slow, stays in it", async ({
  open,
}) => {
  // The balance tells the two accounts apart: 500.00 Quon belongs to the existing user, not to the
  // account being signed up.
  const [user, email] = [await createUserWithQuon(500), newAddress()];
  const page = await open("/login?mode=signup&redirect=/home/wallet");
  await page.getByLabel("Your email").fill(email);
  await press(page, "Continue");
  await press(page, /^6-digit code/);
  await page.getByRole("textbox", { name: "Enter the 6-digit code" }).fill((await latestMessage(email)).code);
  // Holds the sign-up's last request, so that the sign-in with a password, started later, finishes
  // first.
  const answerSignUp = await holdBack(page, "**/exchange-sign-in-code");
  await press(page, "Verify");
  await press(page, "Sign in");
  await signIn(page, user.email, user.password);
  await expect(mainWallet(page)).toContainText("500.00 Quon");

  // The late answer arrives now and must not replace the session in use. The reload then checks
  // that the stored session, too, is still that of the user with the balance.
  await answerSignUp();
  await expect(page.getByText("This has changed in the meantime")).toBeVisible();
  await page.reload();
  await expect(mainWallet(page)).toContainText("500.00 Quon");
});

test("a session that was ended elsewhere is told of, and its user signs in again and goes on", async ({
  open,
}) => {
  const user = await createUser();
  const page = await open("/home/feedback", { user, screen: "desktop" });
  await page.getByLabel("Title").fill("A typo");
  await page.getByLabel("Description").fill("It says teh.");
  // Ended any earlier, the page may hear of it before the press, and offer a visitor's way to write.
  async function endSession(route: Route) {
    await sql`delete from auth.sessions where user_id = ${user.id}`;
    await route.continue();
  }
  await page.route("**/rpc/send_feedback_message", endSession, { times: 1 });
  await press(page, "Submit feedback");

  const notice = page.getByRole("listitem").filter({ hasText: "Please sign in again" });
  // The notice is picked by its text and by having a button, since an item with the same words but
  // no button could not be pressed.
  await button(notice.filter({ has: page.getByRole("button", { name: "Sign in" }) }), "Sign in").click();
  await signIn(page.getByRole("dialog", { name: "Sign in" }), user.email, user.password);
  await press(page, "Submit feedback");
  await expect(page.getByText(/Submitted BUG#/)).toBeVisible();
  // One message from two submissions: the refused one has written nothing.
  expect(await sql`select from chat_messages where sender_id = ${user.id}`).toHaveLength(1);
});
