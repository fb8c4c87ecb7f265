import { randomInt } from "node:crypto";
import { expect, type Page } from "@playwright/test";
import { sql, visitorClient } from "../../local-backend/testing/backend.ts";
import { canSignIn, freshPhoneDigits } from "../../local-backend/testing/features/recovery.ts";
import { ageMessages, latestMessage } from "../../local-backend/testing/outbox.ts";
import { enterCode } from "../../local-backend/testing/signInCodes.ts";
import { createUser, newAddress } from "../../local-backend/testing/users.ts";
import { sessionIdOf } from "../../src/core/backend/tokenClaims.ts";
import { randomHex } from "../../src/platform/text/hex.ts";
import { storeGuestTurn } from "../../supabase/functions/assistant/guests/guestTurns.ts";
import { addAuthenticator } from "../fixtures/authenticator.ts";
import { answer, button, press } from "../fixtures/button.ts";
import { loseReply } from "../fixtures/loseReply.ts";
import { runAsPhoneApp } from "../fixtures/phoneApp.ts";
import { signIn } from "../fixtures/signIn.ts";
import { stored } from "../fixtures/stored.ts";
import { test } from "../fixtures/test.ts";

const newPhone = () => `+61 4${randomInt(10, 100)} ${randomInt(100_000, 1_000_000)}`;

async function signedInAs(page: Page) {
  const session = await stored(page, "sb-127-auth-token");
  return session && JSON.parse(session).user.email;
}

async function accountOf(email: string) {
  const [account] = await sql`
    select users.*, referrer_id, fingerprint, webauthn_credential
    from auth.users login join public.users on user_id = login.id
      join user_profiles using (user_id) left join private.user_referrers using (user_id)
      left join private.signup_fingerprints using (user_id)
    where email = ${email}`;
  return account;
}

async function chooseMethod(page: Page, email: string, method: RegExp) {
  await page.getByLabel("Your email").fill(email);
  await press(page, "Continue");
  await press(page, method);
}

/** A link that this browser did not ask for names its account first. */
async function agreeTo(page: Page, email: string) {
  const question = page.getByRole("alertdialog", { name: "Sign in to this account?" });
  await expect(question).toContainText(email);
  await press(question, "Sign in");
}

/** The phone app gets a session of its own: it and the browser would sign each other out if they shared one. */
async function handOffFrom(page: Page) {
  const link = await page.waitForRequest(/^zephachat:\/\/auth\/callback\?access_token=.+&refresh_token=./);
  const access_token = new URL(link.url()).searchParams.get("access_token") ?? "";
  const own = JSON.parse((await stored(page, "sb-127-auth-token")) ?? "");
  expect(new Set([sessionIdOf({ access_token }), sessionIdOf(own), null]).size).toBe(3);
}

async function signOut(page: Page) {
  await press(page, "Sign out");
  await expect(page).toHaveURL("/login");
  expect(await signedInAs(page)).toBeNull();
}

async function fillOneTapForm(page: Page, phone: string) {
  await press(page, /Biometric signup/);
  await page.getByRole("radio", { name: "Phone" }).click();
  await page.getByLabel("Your phone").fill(phone);
}

test("an invited visitor signs up with a password, follows the link and signs in by number", async ({
  open,
}) => {
  const inviter = await createUser();
  const email = newAddress();
  const page = await open(`/join?ref=${inviter.zumiNumber}`, { screen: "desktop" });
  await expect(page).toHaveURL(/\/home/);

  await page.goto("/register");
  await expect(page.getByLabel("Invite code")).toHaveValue(inviter.zumiNumber);
  await chooseMethod(page, email, /^Set a password/);
  await page.getByLabel("Set a password").fill("secret-1");
  await press(page, "That's it, let's go");
  await expect(page.getByText(`a link is on its way to ${email}`)).toBeVisible();
  await expect(page).toHaveURL("/register");

  await page.goto("/login");
  await signIn(page, email, "secret-1");
  await press(page, "Send again");
  await expect(page.getByText("Email resent")).toBeVisible();

  const { link } = await latestMessage(email);
  const fromMail = await page.context().newPage();
  // The link works only once, so a lost reply must not cost the visitor its tokens.
  await fromMail.route("**/auth/v1/user", (route) => route.abort(), { times: 1 });
  await fromMail.goto(link);
  // A mail filter may have opened it before, and a reload keeps it.
  await expect(fromMail.getByRole("alertdialog")).toBeVisible();
  await fromMail.reload();
  await press(fromMail, "Continue");
  // On a computer nothing is handed to the phone app: the browser's question about that would swallow this press.
  await press(fromMail, "Continue in this browser");
  await expect(fromMail).toHaveURL(/\/home/);
  await fromMail.goto(link);
  await press(fromMail, "Continue");
  await expect(fromMail.getByText(`You are signed in already, as ${email}`)).toBeVisible();
  await expect(fromMail).toHaveURL(/\/home/);
  await fromMail.close();
  const account = await accountOf(email);
  expect(account).toMatchObject({
    zumi_number: expect.stringMatching(/^\d{11}$/),
    referrer_id: inviter.id,
    account_status: "active",
    fingerprint: expect.stringMatching(/^[0-9a-f]{64}$/),
  });
  expect(await stored(page, "zumi_ref_code")).toBeNull();

  await page.goto("/home");
  await signOut(page);
  await press(page, "Sign up");
  await expect(page.getByLabel("Your email")).toHaveValue("");
  await press(page, "Sign in");
  await signIn(page, account?.zumi_number, "secret-2");
  await expect(page.getByText("Sign-in failed")).toBeVisible();
  await signIn(page, account?.zumi_number, "secret-1");
  await expect(page).toHaveURL("/home");
  expect(await signedInAs(page)).toBe(email);
});

test("a sign-up begun anew within a minute goes on with the mail that was sent", async ({ open }) => {
  const [inviter, email] = [await createUser(), newAddress()];
  await visitorClient().auth.signUp({ email, password: "secret-1" });

  const page = await open("/register", { stored: { zumi_ref_code: inviter.zumiNumber } });
  // Whoever wants no inviter has none.
  await page.getByLabel("Invite code").fill("");
  await chooseMethod(page, email, /^Set a password/);
  await page.getByLabel("Set a password").fill("密".repeat(25));
  await press(page, "That's it, let's go");
  await expect(page.getByText(/24 Chinese characters/)).toBeVisible();
  await page.getByLabel("Set a password").fill("secret-1");
  await press(page, "That's it, let's go");
  await expect(page.getByText(`a link is on its way to ${email}`)).toBeVisible();

  await press(page, "Change email");
  await press(page, "Change");
  await press(page, /^6-digit code/);
  await page.getByRole("textbox", { name: "Enter the 6-digit code" }).fill((await latestMessage(email)).code);
  await press(page, "Verify");
  await expect(page).toHaveURL("/home");
  expect(await signedInAs(page)).toBe(email);
  expect((await accountOf(email))?.referrer_id).toBeNull();
});

test("a link opened in another browser asks for the password there, and the waiting page offers the sign-in", async ({
  open,
}) => {
  const [inviter, email] = [await createUser(), newAddress()];
  const guestKey = randomHex(24);
  await storeGuestTurn(sql, guestKey, "Remember me", "I will");
  const page = await open("/register", {
    stored: { zumi_ref_code: inviter.zumiNumber, zumi_guest_key: guestKey },
  });
  await chooseMethod(page, email, /^Set a password/);
  await page.getByLabel("Set a password").fill("planted");
  await press(page, "That's it, let's go");
  await expect(page.getByRole("button", { name: "Resend (" })).toBeVisible();
  // As on a phone that needs the room for the mail app.
  await page.reload();
  await expect(page.getByText(`a link is on its way to ${email}`)).toBeVisible();

  const elsewhere = await open((await latestMessage(email)).link);
  await press(elsewhere, "Continue");
  await agreeTo(elsewhere, email);
  await elsewhere.getByLabel("Your password", { exact: true }).fill("my own");
  await elsewhere.getByLabel("Confirm password", { exact: true }).fill("my own");
  const handOff = handOffFrom(elsewhere);
  await press(elsewhere, "Save password");
  await handOff;
  await expect(elsewhere.getByText("Email verified!")).toBeVisible();
  expect(await canSignIn(email, "planted")).toBe(false);

  await press(page, "Sign in");
  await signIn(page, email, "my own");
  await expect(page).toHaveURL("/home");
  const account = await accountOf(email);
  expect(account?.referrer_id).toBe(inviter.id);
  // The other browser could not bring what was said here as a guest.
  await expect
    .poll(
      () => sql`select content from chat_messages where sender_id = ${account?.user_id} order by created_at`,
    )
    .toMatchObject([{ content: "Remember me" }, { content: "I will" }]);
});

test("who closes that step without a password gets a link for one, and who had an account is led to sign in", async ({
  open,
}) => {
  const [email, member] = [newAddress(), await createUser()];
  const page = await open("/register");
  const signUpAs = async (address: string) => {
    await chooseMethod(page, address, /^Set a password/);
    await page.getByLabel("Set a password").fill("planted");
    await press(page, "That's it, let's go");
    await expect(page.getByText(`If this address is new, a link is on its way to ${address}`)).toBeVisible();
  };
  await signUpAs(email);
  const elsewhere = await open((await latestMessage(email)).link);
  await press(elsewhere, "Continue");
  await agreeTo(elsewhere, email);
  await expect(elsewhere.getByRole("heading", { name: "One last step" })).toBeVisible();
  await elsewhere.close();

  await press(page, "Mail me a password link");
  await expect(page.getByText("Link sent. Check your inbox")).toBeVisible();
  await page.goto((await latestMessage(email)).link);
  await press(page, "Continue");
  await page.getByPlaceholder("New password").fill("my own password");
  await page.getByPlaceholder("Confirm password").fill("my own password");
  await press(page, "Confirm reset");
  await expect(page).toHaveURL("/home");
  expect(await canSignIn(email, "my own password")).toBe(true);

  await page.goto("/register");
  await signUpAs(member.email);
  await press(page, "Sign in");
  // As a Chinese keyboard writes it.
  await signIn(page, member.email.replace("@", "＠").replace(".", "。"), member.password);
  await expect(page).toHaveURL("/home");
});

test("whoever misses that link and asks for a new password instead still belongs to their inviter", async ({
  open,
}) => {
  const [inviter, email] = [await createUser(), newAddress()];
  const data = { invite_code: inviter.zumiNumber };
  await visitorClient().auth.signUp({ email, password: "secret-1", options: { data } });
  await ageMessages(email, 61);
  const page = await open("/home/me/forgot/email");
  await page.getByRole("textbox", { name: "Email" }).fill(email);
  await press(page, "Send reset link");
  await expect(page.getByText("a reset link is on its way")).toBeVisible();
  await page.goto((await latestMessage(email)).link);
  await press(page, "Continue");
  await expect(page.getByText("Set a new password")).toBeVisible();
  expect((await accountOf(email))?.referrer_id).toBe(inviter.id);
});

test("tokens in an address count only where mails lead, and replace a user only on request", async ({
  open,
}) => {
  const [reader, sender] = await Promise.all([createUser(), createUser()]);
  const { access_token, refresh_token } = sender.session;
  const tokens = new URLSearchParams({
    access_token,
    refresh_token,
    expires_in: "3600",
    token_type: "bearer",
  });

  const page = await open(`/home/wallet#${tokens}`, { user: reader });
  await expect(page.getByRole("main")).toBeVisible();
  expect(await signedInAs(page)).toBe(reader.email);

  for (const [answer, user] of [
    ["Cancel", reader],
    ["Switch account", sender],
  ] as const) {
    await page.goto(`/auth/callback#${tokens}`);
    await expect(page.getByRole("alertdialog")).toContainText(sender.email);
    await press(page, answer);
    await expect(page).toHaveURL("/home");
    expect(await signedInAs(page)).toBe(user.email);
  }

  const visitor = await open(`/auth/callback#${tokens}`);
  await expect(visitor.getByRole("alertdialog")).toContainText(sender.email);
  await press(visitor, "Cancel");
  await expect(visitor).toHaveURL("/home");
  expect(await signedInAs(visitor)).toBeNull();
});

test("the landing pages send a visitor without a good link to sign in", async ({ newPage }) => {
  const page = await newPage();
  for (const path of [
    "/auth/verified#error=access_denied&error_code=otp_expired",
    "/auth/verified",
    "/auth/callback",
  ]) {
    await page.goto(path);
    await expect(page.getByText("Verification link expired or invalid")).toBeVisible();
    await expect(page).toHaveURL("/login");
  }
});

test("a wrong code gives no session, and the right one signs in once a slow registration has ended", async ({
  open,
}) => {
  const inviter = await createUser();
  const email = newAddress();
  const page = await open("/login?mode=signup&redirect=/feature/next");
  await page.route("**/register-user", (route) => setTimeout(() => route.continue(), 1500));
  await page.getByLabel("Invite code").fill(inviter.zumiNumber);
  await chooseMethod(page, email, /^6-digit code/);
  const { code } = await latestMessage(email);
  // No second mail goes out within the minute, and the first one's code can still be entered.
  await press(page, "Change method");
  await press(page, /^6-digit code/);

  const field = page.getByRole("textbox", { name: "Enter the 6-digit code" });
  await field.fill(code === "000000" ? "111111" : "000000");
  await press(page, "Verify");
  await expect(page.getByText("Verification failed")).toBeVisible();
  expect(await signedInAs(page)).toBeNull();

  await field.fill(code);
  await press(page, "Verify");
  await expect(page.getByRole("heading", { name: "Welcome to Zumi Chat!" })).toBeVisible();
  await expect(page).toHaveURL("/feature/next");
  expect(await signedInAs(page)).toBe(email);
  expect(await accountOf(email)).toMatchObject({ referrer_id: inviter.id });

  // There is no password, which the user may have forgotten by the time they come back.
  await ageMessages(email, 60);
  const elsewhere = await open("/login");
  await signIn(elsewhere, email, "a guess");
  await expect(elsewhere.getByRole("button", { name: "Email me a code" })).toBeEnabled();
  await elsewhere.context().setOffline(true);
  await press(elsewhere, "Email me a code");
  await expect(elsewhere.getByText("Check your network")).toBeVisible();
  await elsewhere.context().setOffline(false);
  await expect(elsewhere.getByRole("button", { name: "Email me a code" })).toHaveCount(0);
  await press(elsewhere, "Sign in");
  await press(elsewhere, "Email me a code");
  const sent = await latestMessage(email, { count: 2 });
  await elsewhere.getByRole("textbox", { name: "Enter the 6-digit code" }).fill(sent.code);
  await press(elsewhere, "Verify");
  await expect(elsewhere).toHaveURL("/home");
  expect(await signedInAs(elsewhere)).toBe(email);
});

test("whoever signs in with another address than their account's reads that this is a new one", async ({
  open,
}) => {
  const email = newAddress();
  const page = await open("/login");
  await signIn(page, email, "");
  await press(page, "Email me a code");
  await page.getByRole("textbox", { name: "Enter the 6-digit code" }).fill((await latestMessage(email)).code);
  await press(page, "Verify");
  await expect(page.getByText("This is a new account")).toBeVisible();
});

test("a one-tap sign-up survives a lost reply and a failed binding, and signs in again with biometrics alone", async ({
  open,
}) => {
  const inviter = await createUser();
  const phone = newPhone();
  const email = `${phone.replace(/\D/g, "")}@biometric.zumi.invalid`;
  const page = await open("/register", { screen: "desktop", stored: { zumi_ref_code: inviter.zumiNumber } });
  const reader = await addAuthenticator(page);
  await fillOneTapForm(page, phone);

  await page.route("**/auth/v1/signup*", loseReply, { times: 1 });
  const signUp = page.waitForRequest(
    (request) => request.url().includes("/signup") && request.method() === "POST",
  );
  await press(page, /Sign up & bind biometric/);
  const { password } = (await signUp).postDataJSON();
  expect(password).toMatch(/^[0-9a-f]{20}Aa1!$/);
  await expect(page.getByText("Registration failed")).toBeVisible();

  await reader.recognises(false);
  await press(page, /Sign up & bind biometric/);
  await expect(page.getByText("Fingerprint / Face ID binding failed")).toBeVisible();
  expect(await signedInAs(page)).toBeNull();

  // A phone drops the page while its user is in the settings.
  await page.reload();
  await fillOneTapForm(page, phone);
  await reader.recognises(true);
  await press(page, /Sign up & bind biometric/);
  await expect(page).toHaveURL("/home");
  const account = await accountOf(email);
  expect(account).toMatchObject({
    referrer_id: inviter.id,
    webauthn_credential: { userId: account?.user_id },
  });

  const readable = JSON.stringify([
    await page.context().storageState({ indexedDB: true }),
    await page.evaluate(() => ({ ...sessionStorage })),
  ]);
  expect(readable).toContain("zumi-remembered-sign-in");
  expect(readable).not.toContain(password);

  // Nothing but this device opens the account, and a session that is no longer new gets no other password.
  await sql`update auth.sessions set created_at = now() - interval '1 hour' where user_id = ${account?.user_id}`;
  await page.goto("/home/settings");
  const biometrics = page.getByRole("switch", { name: "Biometric Login" });
  await biometrics.click();
  await answer(page, "Turn off");
  await expect(biometrics).not.toBeChecked();
  await biometrics.click();
  await expect(biometrics).toBeChecked();
  await page.goto("/home");

  await signOut(page);
  await reader.recognises(false);
  await press(page, /Biometric 1-sec sign-in/);
  await expect(page.getByText("Biometric sign-in failed")).toBeVisible();
  expect(await signedInAs(page)).toBeNull();
  await reader.recognises(true);
  await press(page, /Biometric 1-sec sign-in/);
  await expect(page).toHaveURL("/home");
  expect(await signedInAs(page)).toBe(email);

  const other = await open("/register");
  await addAuthenticator(other);
  await fillOneTapForm(other, phone);
  await press(other, /Sign up & bind biometric/);
  await expect(other.getByText("Already registered — please sign in")).toBeVisible();
});

test("whoever signed up with one tap and a phone number chooses a password later, which opens a new phone", async ({
  open,
}) => {
  const phone = newPhone();
  const page = await open("/register", { screen: "desktop" });
  const reader = await addAuthenticator(page);
  await fillOneTapForm(page, phone);
  await press(page, /Sign up & bind biometric/);
  await press(page, "Set now");
  await expect(button(page, /^Login Password/)).toBeVisible();
  const email = await signedInAs(page);
  const [account] = await sql`
    update auth.sessions set created_at = now() - interval '1 hour'
    where user_id = (select id from auth.users where email = ${email}) returning user_id`;

  await page.goto("/home/profile");
  await press(page, "Account & Verification");
  await page.getByRole("link", { name: /^Login Password/ }).click();
  await press(page, /^Login Password/);
  const dialog = page.getByRole("dialog", { name: "Set a login password" });
  await dialog.getByLabel("New password").fill("my own 1");
  await dialog.getByLabel("Confirm password").fill("my own 1");
  await reader.recognises(false);
  await press(dialog, "Save password");
  await expect(page.getByText("This device could not confirm that it's you")).toBeVisible();
  await reader.recognises(true);
  await page.route("**/auth/v1/user*", loseReply, { times: 1 });
  await press(dialog, "Save password");
  await expect(dialog).toBeHidden();
  await expect(button(page, "Login Password")).toBeVisible();
  expect(await sql`select from auth.sessions where user_id = ${account?.user_id}`).toHaveLength(1);

  await signOut(page);
  await press(page, /Biometric 1-sec sign-in/);
  await expect(page).toHaveURL("/home");

  const newPage = await open("/login");
  await signIn(newPage, phone, "my own 1");
  await expect(newPage).toHaveURL("/home");
  expect(await signedInAs(newPage)).toBe(email);
  await newPage.goto("/home/profile");
  await press(newPage, "Account & Verification");
  await expect(button(newPage, /^Fingerprint/)).toContainText("Bind now");
});

/** The browser loses what it stored, and its user signs in by fingerprint. */
async function forgetAndScan(page: Page, storageTypes: "all" | "indexeddb") {
  const devtools = await page.context().newCDPSession(page);
  const { origin } = new URL(page.url());
  await page.goto("about:blank");
  await devtools.send("Storage.clearDataForOrigin", { origin, storageTypes });
  await page.goto("/login");
  await press(page, /Biometric 1-sec sign-in/);
}

for (const contact of ["a phone number", "an e-mail address"])
  test(`whoever signed up with one tap and ${contact} gets back in after the browser has forgotten them`, async ({
    open,
  }) => {
    const page = await open("/register", { screen: "desktop" });
    await addAuthenticator(page);
    if (contact === "a phone number") await fillOneTapForm(page, newPhone());
    else {
      await press(page, /Biometric signup/);
      await page.getByLabel("Your email").fill(newAddress());
    }
    await press(page, /Sign up & bind biometric/);
    await expect(page).toHaveURL("/home");
    const email = await signedInAs(page);
    await forgetAndScan(page, "all");
    await expect(page.getByText("Welcome back")).toBeVisible();
    expect(await signedInAs(page)).toBe(email);
    if (contact === "a phone number") {
      await page.goto("/home");
      await signOut(page);
      await forgetAndScan(page, "indexeddb");
      await expect(page.getByText("Welcome back")).toBeVisible();
    }

    await page.goto("/home/settings");
    await page.getByRole("switch", { name: "Biometric Login" }).click();
    await answer(page, "Turn off");
    await expect(page.getByRole("switch", { name: "Biometric Login" })).not.toBeChecked();
    await forgetAndScan(page, "all");
    await expect(page.getByText("Biometric sign-in failed")).toBeVisible();
    expect(await signedInAs(page)).toBeNull();
  });

test("whoever signed up with a code and biometrics needs one more code after the browser has forgotten them, and no second passkey", async ({
  open,
}) => {
  const email = newAddress();
  const page = await open("/register", { screen: "desktop" });
  const reader = await addAuthenticator(page);
  const enterCode = async (count: number) => {
    const { code } = await latestMessage(email, { count });
    await page.getByRole("textbox", { name: "Enter the 6-digit code" }).fill(code);
    await press(page, "Verify");
    await expect(page).toHaveURL("/home");
  };
  await chooseMethod(page, email, /^Biometric/);
  await enterCode(1);
  await ageMessages(email, 60);

  await forgetAndScan(page, "all");
  await press(page, "Email me a code");
  await enterCode(2);
  await signOut(page);
  await press(page, /Biometric 1-sec sign-in/);
  await expect(page).toHaveURL("/home");
  expect(await reader.passkeys()).toHaveLength(1);
});

test("whoever signed up with one tap opens a computer with their phone, and it keeps nothing", async ({
  open,
}) => {
  const phone = await open("/register", { screen: "desktop" });
  const reader = await addAuthenticator(phone);
  await fillOneTapForm(phone, newPhone());
  await press(phone, /Sign up & bind biometric/);
  await expect(phone).toHaveURL("/home");

  const computer = await open("/login", { screen: "desktop" });
  await addAuthenticator(computer);
  await reader.holdOutTo(computer);
  await press(computer, /Biometric 1-sec sign-in/);
  await expect(computer).toHaveURL("/home");
  await signOut(computer);
  await press(computer, /Biometric 1-sec sign-in/);
  await expect(computer).toHaveURL("/home");
  expect(await stored(computer, "zumi-webauthn-cred")).toBeNull();

  // If it is to know them from now on, that must not lock the phone out.
  await press(computer, "Settings");
  await computer.getByRole("switch", { name: "Biometric Login" }).click();
  await expect(computer.getByText("Biometric login enabled")).toBeVisible();
  await signOut(phone);
  await press(phone, /Biometric 1-sec sign-in/);
  await expect(phone).toHaveURL("/home");
});

test("biometrics bound after an e-mail code sign in by themselves, although there is no password", async ({
  open,
}) => {
  const email = newAddress();
  const page = await open("/register", { screen: "desktop" });
  await addAuthenticator(page);
  await chooseMethod(page, email, /^6-digit code/);
  // Whoever would rather do without the mail cannot, once the address has a sign-up that waits for it.
  await press(page, "Change method");
  await press(page, "Back to change email");
  await press(page, /Biometric signup/);
  await page.getByLabel("Your email").fill(email);
  await press(page, /Sign up & bind biometric/);
  await expect(page.getByText("is waiting for its email")).toBeVisible();
  await press(page, /^Biometric/);
  await page.getByRole("textbox", { name: "Enter the 6-digit code" }).fill((await latestMessage(email)).code);
  await press(page, "Verify");
  await expect(page).toHaveURL("/home");

  await signOut(page);
  await press(page, /Biometric 1-sec sign-in/);
  await expect(page).toHaveURL("/home");
  expect(await signedInAs(page)).toBe(email);
});

test("whoever leaves the page at the fingerprint's prompt still belongs to their inviter", async ({
  open,
}) => {
  const [inviter, email] = [await createUser(), newAddress()];
  const page = await open("/register", { stored: { zumi_ref_code: inviter.zumiNumber } });
  await page.evaluate(() => Object.assign(navigator.credentials, { create: () => new Promise(() => {}) }));
  await chooseMethod(page, email, /^Biometric/);
  await page.getByRole("textbox", { name: "Enter the 6-digit code" }).fill((await latestMessage(email)).code);
  await press(page, "Verify");
  await expect(page.getByText("Waiting for Fingerprint")).toBeVisible();
  await page.reload();
  await expect.poll(() => accountOf(email)).toMatchObject({ referrer_id: inviter.id });
});

test("whoever opened an account with a phone signs in by text, also with the zero that is dialled at home", async ({
  open,
}) => {
  const national = freshPhoneDigits();
  const phone = `+61${national}`;
  const client = visitorClient();
  await client.auth.signInWithOtp({ phone });
  await enterCode(client, { phone }, (await latestMessage(phone)).code);
  await ageMessages(phone, 61);

  const page = await open("/login", { screen: "desktop" });
  await addAuthenticator(page);
  async function askForText() {
    await page.getByLabel("Zumi number / Email / Phone").fill(`0${national}`);
    await press(page, "Sign in");
    await press(page, "Text me a code");
    await press(page, "Send code");
  }
  async function enterText(count: number) {
    const { code } = await latestMessage(phone, { count });
    await page.getByRole("textbox", { name: "Verification code" }).fill(code);
    await press(page.getByRole("dialog"), "Sign in");
    await expect(page).toHaveURL("/home");
  }
  await askForText();
  await enterText(2);
  await press(page, "Sign out");
  await askForText();
  await expect(
    page.getByText("Your last code is used up. You can ask for another in 60 seconds."),
  ).toBeVisible();
  await ageMessages(phone, 61);
  await press(page, "Send code");
  await enterText(3);

  // Whoever has a new number must not take this for the way to sign in with it.
  await page.goto("/home/me/kyc/phone");
  await expect(page.getByText(`You sign in with codes that are texted to ${phone}`)).toBeVisible();

  // Biometrics, which open a remembered password, find none.
  await page.goto("/home/settings");
  await page.getByRole("switch", { name: "Biometric Login" }).click();
  await expect(page.getByText("you still need your password, or a code if you have none")).toBeVisible();
  await page.goto("/home");
  await press(page, "Sign out");
  await press(page, /Biometric 1-sec sign-in/);
  await press(page, "Text me a code");
  const byText = page.getByRole("dialog", { name: "Sign in with a text message" });
  await expect(byText.getByLabel("Phone number")).toBeVisible();

  // Nor is there a password to recover.
  await press(byText, "Close");
  await page.getByRole("link", { name: "Forgot password?" }).click();
  await press(page, /Sign in with a text message/);
  await expect(byText.getByLabel("Phone number")).toBeVisible();
});

test("signing out does not wait for a backend that never answers", async ({ open }) => {
  const page = await open("/home", { screen: "desktop", user: await createUser() });
  await page.route("**/auth/v1/logout*", () => {});
  await signOut(page);
});

test("the phone app keeps the sign-in in its keychain and offers it unasked at the next start", async ({
  newPage,
}) => {
  const page = await newPage();
  let keychain: unknown = { data: null };
  await runAsPhoneApp(page, {
    answers: {
      "BiometricAuthNative.checkBiometry": { isAvailable: true, biometryType: 3 },
      "BiometricAuthNative.internalAuthenticate": {},
      "SecureStorage.internalGetItem": () => Object(keychain),
      "SecureStorage.internalRemoveItem": { success: true },
      "SecureStorage.internalSetItem": (entry) => {
        keychain = entry;
        return {};
      },
    },
  });
  await page.goto("/register");
  await fillOneTapForm(page, newPhone());
  await press(page, /Sign up & bind biometric/);
  await expect(page).toHaveURL("/home");
  const email = await signedInAs(page);
  expect(await accountOf(email)).toMatchObject({ webauthn_credential: { native: true } });

  await page.evaluate(() => {
    localStorage.removeItem("sb-127-auth-token");
    sessionStorage.clear();
  });
  await page.goto("/login");
  await expect(page).toHaveURL("/home");
  expect(await signedInAs(page)).toBe(email);
});

test("signing in leads to the page that was asked for, and never to another site", async ({ open }) => {
  const user = await createUser();
  const phone = newPhone();
  await sql`select private.record_verified_phone(${user.id}, ${phone.replaceAll(" ", "")})`;

  const asked = await open("/login?mode=signup&redirect=%2Ffeature%2Fasked");
  await press(asked, "Sign in");
  await expect(asked).toHaveURL("/login?redirect=%2Ffeature%2Fasked");
  await signIn(asked, "21100000000", user.password);
  await expect(asked.getByText("Account not found")).toBeVisible();
  await signIn(asked, phone, user.password);
  await expect(asked).toHaveURL("/feature/asked");

  const remembered = await open("/feature/first");
  await remembered.evaluate(() => sessionStorage.setItem("postLoginRedirect", "/feature/remembered"));
  await remembered.goto("/login?redirect=//example.com");
  await signIn(remembered, user.email, user.password);
  await expect(remembered.getByText("Welcome back")).toBeVisible();
  await expect(remembered).toHaveURL("/feature/remembered");
});

test("the callback keeps the invite code when the registration fails, and returns only within the app", async ({
  newPage,
}) => {
  const [user, inviter] = await Promise.all([createUser(), createUser()]);
  const page = await newPage({
    user,
    stored: { zumi_ref_code: ` ${inviter.zumiNumber} `, zumi_auth_return_to: "//example.com" },
  });
  await page.route("**/register-user", (route) => route.abort(), { times: 1 });
  await page.goto("/auth/callback");
  await expect(page).toHaveURL("/home");
  expect(await stored(page, "zumi_ref_code")).not.toBeNull();

  await page.evaluate(() => localStorage.setItem("zumi_auth_return_to", "/feature/back"));
  await page.goto("/auth/callback");
  await expect(page).toHaveURL("/feature/back");
  expect(await accountOf(user.email)).toMatchObject({ referrer_id: inviter.id });
});

test("the language that a visitor picks outlasts a reload, and a new account begins with it", async ({
  open,
}) => {
  const user = await createUser();
  const page = await open("/login");
  await press(page, /^Language/);
  await page.getByRole("menuitemradio", { name: /简体/ }).click();
  await expect(page.getByRole("heading", { name: "登录" })).toBeVisible();
  await page.reload();
  await page.getByLabel("Zumi号 / 邮箱 / 手机号").fill(user.email);
  await page.getByLabel("密码", { exact: true }).fill(user.password);
  await press(page, "登录");
  await expect
    .poll(() => sql`select language from user_profiles where user_id = ${user.id}`)
    .toEqual([{ language: "zh" }]);
});
