import { expect, type Page } from "@playwright/test";
import { deliverMail } from "../../local-backend/stand-ins/gmail.ts";
import { backend, sql } from "../../local-backend/testing/backend.ts";
import { createMyAIChat } from "../../local-backend/testing/features/chats.ts";
import { createMailUser, newMailboxAddress } from "../../local-backend/testing/features/letterloom.ts";
import { callFunction } from "../../local-backend/testing/functions.ts";
import { createUser, passIdentityCheck } from "../../local-backend/testing/users.ts";
import { answer, button, press } from "../fixtures/button.ts";
import { loseReply } from "../fixtures/loseReply.ts";
import { signIn } from "../fixtures/signIn.ts";
import { comeBack } from "../fixtures/sleep.ts";
import { test } from "../fixtures/test.ts";

const HOME = "/home/apps/letterloom";
const SETTINGS = "/home/admin/me/apps-letterloom";

const counters = (page: Page) => page.getByRole("definition");
const openTab = (page: Page, name: string) => page.getByRole("tab", { name }).click();

test("a user connects a mailbox through the consent page and pulls its mail", async ({ open, newPage }) => {
  const user = await createUser();
  const address = newMailboxAddress();
  const page = await open(HOME, { user });
  await press(page, "Connect Gmail");
  await expect(page.getByText("Complete the identity check first")).toBeVisible();
  await press(page, "Go to KYC");
  await expect(page).toHaveURL("/home/me/kyc");
  await page.goBack();

  await passIdentityCheck(user);
  await press(page, "Connect Gmail");
  await press(page, "Deny");
  await expect(page.getByText("Gmail auth failed")).toBeVisible();

  await press(page, "Connect Gmail");
  await deliverMail(sql, { mailbox: address, from: "bob@gmail.com", subject: "Lunch?", text: "Hello" });
  await page.getByLabel("Gmail address").fill(address);
  await press(page, "Allow");
  await expect(page.getByText("Gmail connected ✓")).toBeVisible();
  await expect(page).toHaveURL(HOME);
  await expect(page.getByRole("link", { name: /Lunch\?.*Action.*Hello/ })).toBeVisible();

  const outbox = await newPage();
  await outbox.goto(`${backend.url}/outbox/gmail`);
  await outbox.getByLabel("Mailbox").selectOption(address);
  await outbox.getByLabel("Sender").fill("no-reply@shop.example");
  await outbox.getByLabel("Subject").fill("Your receipt");
  await outbox.getByLabel("Text").fill("Hello");
  await press(outbox, "Deliver");
  await expect(outbox.getByLabel("Text")).toBeEmpty();
  await press(page, "Refresh");
  await expect(counters(page)).toHaveText(["2", "1", "1"]);

  await sql`delete from stand_ins.gmail_grants where mailbox = ${address}`;
  await press(page, "Refresh");
  await expect(page.getByText("This mailbox is not connected")).toBeVisible();
  await expect(button(page, "Connect Gmail")).toBeVisible();
});

test("a consent from the phone app is finished in the phone's browser, which first has its user sign in", async ({
  open,
  newPage,
}) => {
  const user = await passIdentityCheck(await createUser());
  const app = await open(HOME, { user });
  await button(app, "Connect Gmail").waitFor();
  const { body } = await callFunction(user.client, "gmail-oauth-start");

  const browser = await newPage();
  await browser.goto(body.url);
  await browser.getByLabel("Gmail address").fill(newMailboxAddress());
  await press(browser, "Allow");
  await press(browser, "Sign in");
  await signIn(browser.getByRole("dialog"), user.email, user.password);
  await expect(browser.getByText("Gmail connected ✓")).toBeVisible();

  await comeBack(app);
  await expect(counters(app)).toHaveText(["0", "0", "0"]);
});

test("an edited draft is sent with the signature, and a stranger finds no such mail", async ({ open }) => {
  const user = await createMailUser();
  const threadId = await user.receive();
  const page = await open(SETTINGS, { user });
  await page.getByLabel("Identity signature").fill("Ann · Founder");
  await Promise.all([
    page.waitForResponse((reply) => reply.url().endsWith("/save_edits")),
    page.keyboard.press("Tab"),
  ]);

  await page.goto(HOME);
  await expect(counters(page).first()).toHaveText("1");
  await page.getByRole("link", { name: "Lunch" }).click();
  await press(page, "AI Summary");
  await expect(page.getByText("Summary ready")).toBeVisible();
  await press(page, "Draft 3 reply options");
  await press(page, "Decline");
  const editor = page.getByRole("textbox", { name: "Reply" });
  await expect(editor).toHaveValue(/declines/);
  await expect(page.getByText("To: bob@gmail.com")).toBeVisible();
  await editor.fill("Not this week, sorry.");
  await page.reload();
  await press(page, "Agree");
  await answer(page, "Cancel");
  await expect(editor).toHaveValue("Not this week, sorry.");
  await page.route("**/gmail-send-reply", loseReply);
  await press(page, "🔴 Send Email");
  await expect(page.getByRole("alertdialog")).toContainText("To: bob@gmail.com");
  await answer(page, "Send");
  await expect(page.getByText("We don't know yet")).toBeVisible();
  await page.unrouteAll({ behavior: "wait" });
  await page.reload();
  await expect(page.getByText("Your last try went through")).toBeVisible();
  await expect(editor).toBeHidden();
  await page.goto(HOME);
  await expect(counters(page).first()).toHaveText("0");
  expect(await user.sent()).toMatchObject([
    { to: "bob@gmail.com", text: "Not this week, sorry.\n\nAnn · Founder" },
  ]);

  const stranger = await open(`${HOME}/thread/${threadId}`, { user: await createUser() });
  await expect(stranger.getByText("Email not found")).toBeVisible();
});

test("what a mail asks for still awaits its owner once the delegate has answered, and nothing once they have", async ({
  open,
}) => {
  const user = await createMailUser();
  const chatId = await createMyAIChat(user);
  await user.client
    .from("user_email_delegate_rules")
    .insert({ user_id: user.id, enabled: true })
    .throwOnError();
  const page = await open(HOME, { user });
  await user.deliver({ receivedAt: new Date(Date.now() + 1000) });
  await press(page, "Refresh");
  await expect(page.getByRole("link", { name: /Lunch.*Action.*Auto-answered/ })).toBeVisible();
  await expect(counters(page)).toHaveText(["1", "1", "0"]);

  await page.goto(`/chat/${chatId}`);
  await press(page, "Reply");
  await expect(
    page.getByText("Your delegate has answered that you will read this email yourself."),
  ).toBeVisible();
  await press(page, "Draft 3 reply options");
  await press(page, "🔴 Send Email");
  await expect(page.getByRole("alertdialog")).toContainText("Your delegate has answered");
  await answer(page, "Send");
  await expect(page.getByText("Sent ✓")).toBeVisible();
  await page.goto(HOME);
  await expect(page.getByRole("link", { name: /Lunch.*Answered/ })).toBeVisible();
  await expect(counters(page)).toHaveText(["0", "0", "0"]);
});

test("whoever answers a mail that came after the page was opened reads what it says", async ({ open }) => {
  const user = await createMailUser();
  const id = await user.receive();
  const page = await open(`${HOME}/thread/${id}`, { user });
  await expect(page.getByText("Noon?")).toBeVisible();
  const [{ threadId }] = await sql<[{ threadId: string }]>`
    select gmail_thread_id as "threadId" from email_threads where id = ${id}`;
  await user.deliver({ threadId, text: "And will you sign the lease?" });
  await press(page, "Draft 3 reply options");
  await press(page, "🔴 Send Email");
  await expect(page.getByRole("alertdialog")).toContainText("In answer to “And will you sign the lease?”");
});

test("the rules survive a reload, and let one of three mails into the chat", async ({ open }) => {
  const user = await createMailUser();
  const chatId = await createMyAIChat(user);
  const page = await open(SETTINGS, { user, screen: "desktop" });
  const muted = page.getByRole("group", { name: "Blacklist (Mute)" });
  const save = () =>
    Promise.all([page.waitForResponse((reply) => reply.url().endsWith("/save_edits")), press(page, "Save")]);

  await openTab(page, "Traffic");
  await page.getByRole("slider").press("Home");
  await page.getByRole("slider").press("ArrowRight");
  await save();
  await openTab(page, "Delegate");
  await page.getByRole("slider").press("ArrowLeft");
  await page.getByLabel("Add keyword").fill("Divorce");
  await save();

  await openTab(page, "Contacts");
  await muted.getByRole("textbox").fill("gmail.com");
  await press(muted, "Add");
  await expect(page.getByText("Please enter a whole email address")).toBeVisible();
  await muted.getByRole("textbox").fill(" Spam & Co <Spam@Gmail.com>\u202c ");
  await page.route("**/user_email_delegate_rules*", (route) => route.abort(), { times: 1 });
  await press(muted, "Add");
  await expect(page.getByText("No connection")).toBeVisible();
  await expect(muted.getByRole("listitem")).toHaveCount(0);
  await press(muted, "Add");
  await expect(page.getByText("Added to blacklist")).toHaveCount(1);

  await page.reload();
  await openTab(page, "Contacts");
  await expect(muted.getByRole("listitem")).toHaveText(["spam@gmail.com"]);
  await openTab(page, "Delegate");
  await expect(page.getByRole("slider")).toHaveAttribute("aria-valuenow", "45");
  await expect(page.getByText("Divorce", { exact: true })).toBeVisible();
  await openTab(page, "Traffic");
  await expect(page.getByRole("slider")).toHaveAttribute("aria-valuenow", "1");

  await user.receive({ from: "spam@gmail.com", subject: "Offer" });
  const threadId = await user.receive();
  await user.receive({ subject: "Dinner" });
  await page.goto(`/chat/${chatId}`);
  await expect(button(page, "Open")).toHaveCount(1);
  await press(page, "Open");
  await expect(page).toHaveURL(`${HOME}/thread/${threadId}`);
});
