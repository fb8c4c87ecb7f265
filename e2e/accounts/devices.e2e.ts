/*
 * Runs biometric sign-in across accounts and devices in real browser pages, each with an
 * authenticator of its own where a finger is scanned. The helpers sign up, sign out, scan and
 * switch biometrics through the visible controls, and the tests chain them, since each step starts
 * from the account and page that the last one left. Who is signed in is read from the session that
 * the page has stored.
 */
import { expect, type Page } from "@playwright/test";
import { visitorClient } from "../../local-backend/testing/backend.ts";
import { ageMessages, latestMessage } from "../../local-backend/testing/outbox.ts";
import { createUser, newAddress } from "../../local-backend/testing/users.ts";
import { addAuthenticator } from "../fixtures/authenticator.ts";
import { answer, press } from "../fixtures/button.ts";
import { signIn } from "../fixtures/signIn.ts";
import { stored } from "../fixtures/stored.ts";
import { test } from "../fixtures/test.ts";

/**
 * The address /home is the same for everybody, so the stored session is searched for the email as
 * well. Without that, a scan that opened the wrong account would pass.
 */
async function expectSignedIn(page: Page, email: string) {
  await expect(page).toHaveURL("/home");
  const session = await stored(page, "sb-127-auth-token");
  expect(session).toContain(email);
}

async function signUpInOneTap(page: Page, email: string) {
  await press(page, /Biometric signup/);
  await page.getByLabel("Your email").fill(email);
  await press(page, /Sign up & bind biometric/);
  await expectSignedIn(page, email);
}

async function signOut(page: Page) {
  await press(page, "Sign out");
  await expect(page).toHaveURL("/login");
}

/**
 * Only starts the scan. What follows differs by test: straight in, a choice of accounts, a code or
 * a request for the password.
 */
const scanFinger = (page: Page) => press(page, /Biometric 1-sec sign-in/);

/**
 * The click toggles, so the switch must stand the other way when this is called. Only turning it
 * off asks for confirmation. The wait for the new state comes before leaving the page, which could
 * otherwise cut the change short.
 */
async function switchBiometrics(page: Page, on: boolean) {
  await page.goto("/home/settings");
  const biometrics = page.getByRole("switch", { name: "Biometric Login" });
  await biometrics.click();
  if (!on) await answer(page, "Turn off");
  await expect(biometrics).toBeChecked({ checked: on });
  await page.goto("/home");
}

test("two people who signed up with one tap on one device each keep their own way in", async ({ open }) => {
  const [alice, wei] = [newAddress(), newAddress()];
  const page = await open("/register", { screen: "desktop" });
  await addAuthenticator(page);
  await signUpInOneTap(page, alice);
  await signOut(page);
  await page.goto("/register");
  await signUpInOneTap(page, wei);

  // Wei is signed in at first. The first round signs Wei out and picks Alice, the second does the
  // reverse, so Wei is signed in again when the loop ends.
  for (const email of [alice, wei]) {
    await signOut(page);
    await scanFinger(page);
    await press(page.getByRole("dialog", { name: "Who is signing in?" }), email);
    await expectSignedIn(page, email);
  }
  // This turns biometrics off for Wei, which leaves Alice as the one account to scan for. That is
  // why the next scan signs her in without the dialog that asks who it is.
  await switchBiometrics(page, false);
  await signOut(page);
  await scanFinger(page);
  await expectSignedIn(page, alice);
});

test("whoever signed up with one tap signs in on a second device, and then with biometrics on both", async ({
  open,
}) => {
  const email = newAddress();
  const [first, second] = [
    await open("/register", { screen: "desktop" }),
    await open("/login", { screen: "desktop" }),
  ];
  const [firstReader, secondReader] = [await addAuthenticator(first), await addAuthenticator(second)];
  await signUpInOneTap(first, email);

  // Both devices ask for a code at the same address, so the count says which message is meant: 1
  // for the second device, then 2 for the first.
  const enterCode = async (page: Page, count: number) => {
    await press(page, "Email me a code");
    const { code } = await latestMessage(email, { count });
    await page.getByRole("textbox", { name: "Enter the 6-digit code" }).fill(code);
    await press(page, "Verify");
    await expectSignedIn(page, email);
    await ageMessages(email, 60);
  };
  // The one-tap sign-up never asked for a password, so a made-up one is entered to get to the
  // offer of a code.
  await signIn(second, email, "a guess");
  await enterCode(second, 1);

  // Whoever knows only the address could have made the account, so its first device proves it too.
  await first.reload();
  await expect(
    first
      .getByRole("link", { name: "Sign in" })
      .or(first.getByRole("button", { name: "Sign in" }))
      .first(),
  ).toBeVisible();
  await first.goto("/login");
  await scanFinger(first);
  await enterCode(first, 2);
  // A phone and a computer share their passkeys.
  await secondReader.sync(firstReader);
  // The readers are synced once more after this switch, so that both are up to date when each
  // device signs out and scans in the loop.
  await switchBiometrics(second, true);
  await firstReader.sync(secondReader);
  for (const device of [first, second]) {
    await signOut(device);
    await scanFinger(device);
    await expectSignedIn(device, email);
  }
});

test("whoever signed up with one tap opens their account with their phone where the computer knows somebody else", async ({
  open,
}) => {
  const [alice, wei] = [newAddress(), newAddress()];
  const [phone, computer] = [
    await open("/register", { screen: "desktop" }),
    await open("/register", { screen: "desktop" }),
  ];
  const phonesReader = await addAuthenticator(phone);
  const computersReader = await addAuthenticator(computer);
  await signUpInOneTap(phone, wei);
  await signUpInOneTap(computer, alice);
  await signOut(computer);

  await phonesReader.holdOutTo(computer);
  // The computer's own reader refuses from here on, so the sign-in as Wei has to come from the
  // phone held out to it.
  await computersReader.recognises(false);
  await scanFinger(computer);
  await press(computer, "Other account");
  await expectSignedIn(computer, wei);
});

test("whoever has lost a device signs it out in the settings of another", async ({ open }) => {
  const user = await createUser();
  const lost = visitorClient();
  await lost.auth.signInWithPassword(user);
  const page = await open("/home/settings", { user });
  await page.getByText("Device Management").click();
  await press(page, "Sign out other devices");
  await press(page, "Sign them out");
  await expect(page.getByText("All other devices are signed out")).toBeVisible();
  // Asking for the user goes to the auth server, which notices an ended session even though the
  // lost client still holds its token. The next line makes sure that not all sessions of the user
  // were ended.
  expect((await lost.auth.getUser()).error).not.toBeNull();
  expect((await user.client.auth.getUser()).error).toBeNull();
});

test("whoever chose a password signs in with it once more before biometrics work, and is told so", async ({
  open,
}) => {
  const { email, password } = await createUser();
  const page = await open("/login", { screen: "desktop" });
  await addAuthenticator(page);
  await signIn(page, email, password);
  await expectSignedIn(page, email);
  await page.goto("/home/settings");
  await page.getByRole("switch", { name: "Biometric Login" }).click();
  await expect(page.getByText("Next time you still need your password")).toBeVisible();

  // The first scan after switching on cannot sign in yet and asks for the password. Once that has
  // been given, the same sign-out and scan work without it.
  await signOut(page);
  await scanFinger(page);
  await expect(page.getByText("Sign in with your password, and biometrics work again")).toBeVisible();
  await signIn(page, email, password);
  await expectSignedIn(page, email);
  await signOut(page);
  await scanFinger(page);
  await expectSignedIn(page, email);
});
