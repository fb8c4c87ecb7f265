import { expect, type Page } from "@playwright/test";
import { backend } from "../../local-backend/testing/backend.ts";
import { createUserWithQuon } from "../../local-backend/testing/features/money.ts";
import { canSignIn, holdAccount, newcomerAnswers } from "../../local-backend/testing/features/recovery.ts";
import { latestMessage } from "../../local-backend/testing/outbox.ts";
import { createUser } from "../../local-backend/testing/users.ts";
import { createStatelessClient } from "../../supabase/functions/_shared/clients.ts";
import { press } from "../fixtures/button.ts";
import { loseReply } from "../fixtures/loseReply.ts";
import { test } from "../fixtures/test.ts";

async function choosePassword(page: Page, button: string, password: string, confirmation = password) {
  await page.getByPlaceholder("New password").fill(password);
  await page.getByPlaceholder("Confirm password").fill(confirmation);
  await press(page, button);
}

test("a reset link sets a new password, once", async ({ open }) => {
  const user = await createUser();
  const page = await open("/home/me/forgot");
  await page.getByRole("link", { name: "Email reset" }).click();
  const request = async (address: string) => {
    await page.getByRole("textbox", { name: "Email" }).fill(address);
    await press(page, "Send reset link");
  };
  await request("someone@localhost");
  await expect(page.getByText("Please enter a valid email")).toBeVisible();
  await request(` ${user.email} `);
  await expect(page.getByText("If this address has an account, a reset link is on its way")).toBeVisible();
  await page.reload();
  await request(user.email);
  await expect(page.getByText("Too many requests · try again in 60s")).toBeVisible();

  const { link } = await latestMessage(user.email);
  await page.goto(link);
  await press(page, "Cancel");
  await expect(page).toHaveURL("/home");
  await page.goto(link);
  await press(page, "Continue");
  const title = page.getByText("Set a new password");
  await expect(title).toBeVisible();
  // Whoever has signed in beside the page since must not get that password.
  for (const { session } of [await createUser(), user]) {
    await page.evaluate((own) => localStorage.setItem("sb-127-auth-token", own), JSON.stringify(session));
    await page.reload();
    await expect(session === user.session ? title : page.getByText("Link invalid or expired")).toBeVisible();
  }
  // For password managers, or they go on filling in the old one.
  await expect(page.locator("input[autocomplete=username]")).toHaveValue(user.email);
  await choosePassword(page, "Confirm reset", "7 chars");
  await expect(page.getByText("Password must be at least 8 characters")).toBeVisible();
  await choosePassword(page, "Confirm reset", "8 chars!", "8 chars?");
  await expect(page.getByText("Passwords do not match")).toBeVisible();
  await page.route("**/auth/v1/user*", loseReply, { times: 1 });
  await choosePassword(page, "Confirm reset", "8 chars!");
  await expect(page.getByText("Reset failed")).toBeVisible();
  await press(page, "Confirm reset");
  await expect(page).toHaveURL("/home");
  expect(await canSignIn(user.email, "8 chars!")).toBe(true);
  expect(await canSignIn(user.email, user.password)).toBe(false);

  // Where somebody else is signed in, a reload must not offer to set the password of that account.
  const elsewhere = await open(link, { user: await createUser() });
  for (const _ of ["opened", "loaded again"]) {
    await press(elsewhere, "Continue");
    await expect(elsewhere.getByText("Link invalid or expired")).toBeVisible();
    await elsewhere.reload();
  }
});

test("on the quiz page two right answers fail, and three let the owner set a password", async ({ open }) => {
  const [user, helper] = [await createUser(), await createUser()];
  const page = await open("/home/me/forgot/myai", { screen: "desktop", user: helper });
  async function takeQuiz(rightAnswers: number) {
    await press(page, "Start quiz");
    for (const [index, answer] of newcomerAnswers().entries()) {
      await page.getByLabel(`Q${index + 1}`).fill(index < rightAnswers ? answer : "99");
    }
    await press(page, "Submit answers");
  }

  await page.getByPlaceholder("Zumi number / email / phone").fill(user.zumiNumber);
  await takeQuiz(2);
  await expect(page.getByText("Score: 2 / 4 · need ≥ 3")).toBeVisible();
  await press(page, "Try again");
  await takeQuiz(3);
  await choosePassword(page, "Confirm reset", "a new password");
  await expect(page).toHaveURL("/home");
  expect(await canSignIn(user.email, "a new password")).toBe(true);
  expect((await helper.client.auth.getUser()).error).toBeNull();
});

test("an account that was recovered by quiz says why its past is missing", async ({ open }) => {
  const user = await createUserWithQuon(5);
  await holdAccount(user);
  const page = await open("/home/wallet/main/history", { user });
  const reason = page.getByText("What is older than the password reset stays hidden");
  await expect(reason).toBeVisible();
  await expect(page.getByText("No transactions yet")).toBeHidden();
  await page.goto("/home/messages");
  await expect(reason).toBeVisible();
});

test("My AI finds the account, and mails a link or asks about the last sign-in", async ({ open }) => {
  const user = await createUser();
  const userAgent = "Mozilla/5.0 (Linux; Android 15) Firefox/140.0";
  await createStatelessClient(backend.url, backend.anonKey, {
    "user-agent": userAgent,
  }).auth.signInWithPassword(user);
  const page = await open("/login");
  const chat = page.getByRole("log");
  async function reply(prompt: string, text: string) {
    await page.getByPlaceholder(prompt).fill(text);
    await press(page, "Send");
  }
  const today = new Date().toISOString().slice(0, 10);
  const askMyAI = () => page.getByRole("button", { name: "My AI" }).click();

  await askMyAI();
  await reply("Zumi / email / phone", "12345");
  await expect(chat).toContainText("I couldn't find a match");
  await press(page, "Try again");
  await reply("Zumi / email / phone", user.zumiNumber);
  await expect(chat).toContainText("us***********@example.com");
  await press(page, "✅ Yes, send");
  expect((await latestMessage(user.email)).link).toContain("reset-password");
  await press(page, "Done");

  await askMyAI();
  await reply("Zumi / email / phone", user.email);
  await press(page, "I can't use that email → verify with My AI");
  for (const [index, answer] of ["I forget", today, "an Android phone", "Firefox"].entries()) {
    await reply(`Answer Q${index + 1}`, answer);
  }
  await expect(chat).toContainText("You got 3/4 right");
  await choosePassword(page, "Set new password", "sixsix");
  await expect(chat).toContainText("You can sign in now");
  expect(await canSignIn(user.email, "sixsix")).toBe(true);
});
