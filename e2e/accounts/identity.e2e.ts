/*
 * Walks through identity checks at the hub: binding a phone, uploading a passport picture, binding
 * biometrics, and turning away a visitor. The steps that can go wrong are first made to fail, with
 * a wrong code, a file too large or a reader that refuses, and then done properly on the same
 * page. The first test also reloads the hub and reads the database, to see that the results were
 * kept.
 */
import { mkdir, writeFile } from "node:fs/promises";
import { dirname } from "node:path";
import { expect } from "@playwright/test";
import { sql } from "../../local-backend/testing/backend.ts";
import { freshPhoneDigits } from "../../local-backend/testing/features/recovery.ts";
import { createUser } from "../../local-backend/testing/users.ts";
import { addAuthenticator } from "../fixtures/authenticator.ts";
import { test } from "../fixtures/test.ts";

const HUB = "/home/me/kyc";
const TEN_MB = 10 * 1024 * 1024;

test("a user verifies a phone and a passport, and the hub keeps both ticks", async ({ open }) => {
  const user = await createUser();
  const digits = freshPhoneDigits();
  const page = await open(HUB, { user });
  // Gives a locator that is looked up afresh at each use, so one name serves before and after the
  // button's content changes.
  const button = (name: string) => page.getByRole("button", { name });
  await expect(button("ID Document")).toContainText("!");

  await button("Bind phone").click();
  await page.getByLabel("Dial code").selectOption("+852");
  // Typed with a separator, as people do: 51234567 would go in as "5123 - 4567", and the message
  // below must show +85251234567.
  await page.getByLabel("Phone number").fill(`${digits.slice(0, 4)} - ${digits.slice(4)}`);
  await button("Send code").click();
  await expect(page.getByText(`Code sent to +852${digits} · Mock mode`)).toBeVisible();
  await expect(page.getByRole("button", { name: /^\d+s$/ })).toBeDisabled();
  await page.getByLabel("Verification code").fill("000000");
  await button("Verify & bind").click();
  await expect(page.getByText("That code is not right.")).toBeVisible();
  // A letter and seven digits, which must be accepted all the same, unlike the plain but wrong
  // code before it.
  await page.getByLabel("Verification code").fill("48x09177");
  await button("Verify & bind").click();
  await expect(button("Bind phone")).toContainText("✓");

  await button("ID Document").click();
  async function upload(bytes: number) {
    // A file on disk: a buffer of this size takes the browser many seconds to receive.
    const path = test.info().outputPath(String(bytes), "me.JPEG");
    // The folder is named after the size, so that both uploads can be called me.JPEG without
    // overwriting each other. It has to exist before the file is written.
    await mkdir(dirname(path), { recursive: true });
    // It begins as a JPEG does.
    await writeFile(path, Buffer.concat([Buffer.from("ffd8", "hex"), Buffer.alloc(bytes - 2)]));
    await page.getByLabel("Tap to upload").setInputFiles(path);
  }
  // One byte above the limit: 10,485,761 instead of 10,485,760.
  await upload(TEN_MB + 1);
  await expect(page.getByText("File exceeds 10MB")).toBeVisible();
  // A small file: a full-sized one is slow to send from a busy browser, and has its backend test.
  await upload(1024);
  // The stored name ends in lower case although the file was called me.JPEG, and its folder is the
  // user's id.
  await expect(page.getByText(new RegExp(`^${user.id}/passport_\\d+\\.jpeg$`))).toBeVisible();
  await page.getByRole("link", { name: "Back to KYC hub" }).click();

  await page.reload();
  await expect(button("Bind phone")).toContainText(`✓+852${digits}`);
  await expect(button("ID Document")).toContainText(/✓.*Verified/);
  // Spreading gives a plain array of the rows, without the extras that the database client adds to
  // its result.
  expect([...(await sql`select country_code, kyc_level from users where user_id = ${user.id}`)]).toEqual([
    { country_code: "HK", kyc_level: 2 },
  ]);
});

test("a biometric binding that fails can be retried, and ticks the first step", async ({ open }) => {
  const page = await open(HUB, { user: await createUser(), screen: "desktop" });
  const button = (name: string) => page.getByRole("button", { name });
  const reader = await addAuthenticator(page);

  await button("Biometric binding").click();
  // The refusal must be set before Start is pressed. Retry alone does not scan again: Start has to
  // be pressed a second time.
  await reader.recognises(false);
  await page.getByRole("button", { name: "Start", exact: true }).click();
  await expect(page.getByText("Registration cancelled")).toBeVisible();
  await reader.recognises(true);
  await button("Retry").click();
  await page.getByRole("button", { name: "Start", exact: true }).click();

  await expect(page.getByRole("heading", { name: "STEP 1" })).toContainText("✓");
  await expect(button("Biometric binding")).toContainText("✓");
  await expect(button("Bind phone")).not.toContainText("✓");
});

test("a visitor is sent from the hub to the home page", async ({ open }) => {
  const page = await open(HUB);
  await expect(page.getByText("Sign in first", { exact: true })).toBeVisible();
  await expect(page).toHaveURL("/home");
});
