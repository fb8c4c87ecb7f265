/*
 * Walks through sign-up, account recovery, a transfer and joining a meeting with key presses, then
 * checks that text composed by an input method lands in a field once. goTo moves the focus with
 * Tab, and choose and type build on it, so a control that Tab cannot reach fails the test that
 * needs it. hears closes a step by checking the tab's title and the focused heading. A walk starts
 * from where the last press left the focus, so the order of the steps matters.
 */
import { expect, type Page } from "@playwright/test";
import { liveMeeting } from "../../local-backend/testing/features/meetings.ts";
import { createUserWithQuon } from "../../local-backend/testing/features/money.ts";
import { canSignIn, newcomerAnswers } from "../../local-backend/testing/features/recovery.ts";
import { latestMessage } from "../../local-backend/testing/outbox.ts";
import { createUser, newAddress } from "../../local-backend/testing/users.ts";
import { test } from "../fixtures/test.ts";

/**
 * Bounds the presses of Tab, so that a control out of reach ends in a failed focus check and not
 * in an endless loop.
 */
const MOST_STOPS = 80;

/** Tabs on until the control has the focus: all that counts is its role and name, and what stands before it. */
async function goTo(page: Page, role: "button" | "link" | "textbox", name: string | RegExp) {
  const control = page.getByRole(role, { name, exact: true });
  // Tab skips a disabled control, so the walk waits until this one can take the focus.
  await expect(control).toBeEnabled();
  const isReached = () => control.evaluate((element) => element === document.activeElement);
  // The focus is looked at before each press: a control that has it already costs no Tab.
  for (let stop = 0; stop < MOST_STOPS && !(await isReached()); stop++) await page.keyboard.press("Tab");
  await expect(control).toBeFocused();
}

async function choose(page: Page, name: string | RegExp, role: "button" | "link" = "button") {
  await goTo(page, role, name);
  await page.keyboard.press("Enter");
}

/**
 * Types at the caret and clears nothing first, so it counts on an empty field.
 */
async function type(page: Page, name: string | RegExp, text: string) {
  await goTo(page, "textbox", name);
  await page.keyboard.type(text);
}

/** The tab's name and the focus tell of the new page or step. */
async function hears(page: Page, heading: string) {
  await expect(page).toHaveTitle(`${heading} · Zumi Chat`);
  // A string matches part of a heading's name, so "My AI" would also fit "My AI · by Zumi"; the
  // title above has to match in full.
  await expect(page.getByRole("heading", { name: heading })).toBeFocused();
}

test("a visitor signs up by keyboard, and hears of each step", async ({ open }) => {
  const email = newAddress();
  const page = await open("/login", { screen: "desktop" });
  await choose(page, "Sign up");
  await hears(page, "Create your account");
  await type(page, "📧 Your email", email);
  await page.keyboard.press("Enter");
  await hears(page, "How would you like to verify?");
  await choose(page, /^6-digit code/);
  // The field that waits for the code has the focus already.
  await expect(page.getByRole("textbox", { name: "Enter the 6-digit code" })).toBeFocused();
  await page.keyboard.type((await latestMessage(email)).code);
  await page.keyboard.press("Enter");
  await hears(page, "My AI · by Zumi");
});

test("an owner recovers their account by keyboard", async ({ open }) => {
  const user = await createUser();
  const page = await open("/login");
  await choose(page, "Forgot password?", "link");
  await hears(page, "Recover password");
  await choose(page, /My AI recovery/, "link");
  await type(page, "Zumi number / email / phone", user.zumiNumber);
  await page.keyboard.press("Enter");
  // The index starts at 0, so the first answer goes to the field that begins with "Q1 "; the space
  // keeps Q1 from matching Q10.
  for (const [index, answer] of newcomerAnswers().entries())
    await type(page, new RegExp(`^Q${index + 1} `), answer);
  await page.keyboard.press("Enter");
  await expect(page.getByText("✅ Identity verified")).toBeFocused();
  await type(page, /^New password/, "a new password");
  await type(page, "Confirm password", "a new password");
  await page.keyboard.press("Enter");
  await hears(page, "My AI");
  expect(await canSignIn(user.email, "a new password")).toBe(true);
});

test("a user pays by keyboard, and is back in the wallet", async ({ open }) => {
  // Of the payer's 20 Quon 12 are sent, which leaves the 8.00 looked for at the end.
  const [payer, payee] = await Promise.all([createUserWithQuon(20), createUser()]);
  const page = await open("/home/wallet/transfer", { user: payer, screen: "desktop" });
  await type(page, "Recipient Zumi number (11 digits)", payee.zumiNumber);
  await page.keyboard.press("Enter");
  await expect(page.getByText(payee.displayName)).toBeVisible();
  await type(page, "Amount (Quon)", "12");
  await choose(page, "Confirm transfer");
  await hears(page, "My Wallet");
  await expect(page.getByText("8.00").first()).toBeVisible();
});

test("a user joins a meeting by keyboard", async ({ open }) => {
  const [host, member] = await Promise.all([createUser(), createUser()]);
  const page = await open("/home/meeting", { user: member, screen: "desktop" });
  await choose(page, "Join meeting", "link");
  await hears(page, "Join meeting");
  const { meeting_number, meeting_password } = await liveMeeting(host);
  await type(page, "Meeting # (9 digits)", meeting_number);
  await type(page, "Password (4 digits)", meeting_password);
  await page.keyboard.press("Enter");
  await hears(page, "Weekly sync");
});

test("digits that a Japanese input method composes are entered once", async ({ open }) => {
  const page = await open("/home/add-friend", { user: await createUser() });
  const number = page.getByLabel("Enter 11-digit Zumi number");
  await number.focus();
  const devtools = await page.context().newCDPSession(page);
  // A composition replaces the one before it. A field that took each as fresh text would end up
  // with 221213 instead of 213.
  for (const text of ["２", "２１", "２１３"])
    await devtools.send("Input.imeSetComposition", { text, selectionStart: 0, selectionEnd: 0 });
  // This commits the composed text, still in full-width digits; the field must turn them into the
  // plain 213.
  await devtools.send("Input.insertText", { text: "２１３" });
  await expect(number).toHaveValue("213");
});
