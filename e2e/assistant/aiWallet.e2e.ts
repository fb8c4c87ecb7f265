/*
 * Drives the AI wallet page in a browser and compares what it shows with the rows in the database.
 * The first test goes from an unsigned account through contract, grant and top-up; the other two
 * call signContract beforehand and begin at the authorization form. Two tests pass through
 * readAndSign, whose returned text lets the caller check the stored hash. The last test changes a
 * setting shared by all accounts, and has to put it back.
 */
import { createHash } from "node:crypto";
import { expect, type Page } from "@playwright/test";
import { sql } from "../../local-backend/testing/backend.ts";
import { makePlatformAdmin } from "../../local-backend/testing/features/admins.ts";
import {
  assertBooksBalance,
  createUserWithQuon,
  signContract,
} from "../../local-backend/testing/features/money.ts";
import { callFunction } from "../../local-backend/testing/functions.ts";
import { createUser } from "../../local-backend/testing/users.ts";
import { button } from "../fixtures/button.ts";
import { test } from "../fixtures/test.ts";

const PATH = "/home/wallet/myai";
const checks = (page: Page) => page.getByRole("region", { name: "Three Checks" }).getByRole("status");
const grantDialog = (page: Page) => page.getByRole("dialog", { name: "Set My AI authorization" });

/** Gives the text that was shown. */
async function readAndSign(page: Page) {
  const dialog = page.getByRole("dialog", { name: "My AI Risk Self-Bearing Contract v1.1" });
  const contract = dialog.getByRole("region", { name: "Contract text" });
  // The clauses stay locked until the text is scrolled to its end. Waiting here also ensures that
  // the dialog is rendered before all() below, which takes the checkboxes present at that moment
  // and does not wait.
  await expect(dialog.getByRole("checkbox").first()).toBeDisabled();
  const shown = await contract.textContent();
  await contract.evaluate((box) => box.scrollTo(0, box.scrollHeight));
  for (const clause of await dialog.getByRole("checkbox").all()) {
    // Checked before each tick, so the button must still be locked when a single clause is left
    // open.
    await expect(button(dialog, "Sign contract")).toBeDisabled();
    await clause.check();
  }
  await button(dialog, "Sign contract").click();
  await expect(dialog).toBeHidden();
  return shown ?? "";
}

test("signing, authorizing and topping up turn the three checks green, and a second grant revokes the first", async ({
  open,
}) => {
  const user = await createUserWithQuon(80);
  const page = await open(PATH, { user });
  await expect(checks(page)).toHaveText(["Not signed", "None", "Not activated"]);
  await expect(button(page, "Set authorization")).toBeDisabled();

  await button(page, "Sign contract").click();
  // The stored hash has to be the SHA-256 of the very text on screen: one differing space between
  // the shown and the signed contract fails here.
  const digest = createHash("sha256")
    .update(await readAndSign(page))
    .digest("hex");
  const signatures = await sql`select payload_hash from ai_contracts where user_id = ${user.id}`;
  expect([...signatures]).toEqual([{ payload_hash: digest }]);

  await button(page, "Set authorization").click();
  await button(page, "Submit authorization").click();
  await expect(page.getByText("Pick at least one app scope")).toBeVisible();
  await expect(page.getByRole("checkbox", { name: "Crypto" })).toBeDisabled();
  await page.getByRole("checkbox", { name: "Travel" }).check();
  await button(page, "Submit authorization").click();

  await button(page, "Top up AI wallet").click();
  // What a phone's keyboard leaves.
  await page.setViewportSize({ width: 390, height: 380 });
  // The main wallet holds 80 Quon, so 99 is refused, and the message must fit into the shortened
  // viewport. The button then replaces the amount with 50, which leaves 80 - 50 = 30.00 Quon.
  await page.getByRole("dialog").getByRole("textbox").fill("99");
  await expect(page.getByText("Exceeds main wallet balance")).toBeInViewport();
  await button(page, "50").click();
  await button(page, "Confirm").click();
  await expect(checks(page)).toHaveText(["Signed", "Active", "Alive"]);
  await expect(page.getByText("Main wallet: 30.00 Quon")).toBeVisible();

  await button(page, "Modify authorization").click();
  await expect(page.getByRole("checkbox", { name: "Travel" })).toBeChecked();
  // One key press moves the slider by one step, which gives the 11 Quon expected below.
  await page.getByRole("slider", { name: "Per-call cap" }).press("ArrowRight");
  await page.getByRole("radio", { name: "Neutral" }).check();
  await page.getByRole("radio", { name: "All apps" }).check();
  await button(page, "Replace authorization").click();
  await expect(page.getByText("Authorization updated (previous revoked)")).toBeVisible();
  await expect(page.getByRole("region", { name: "Active authorization" }).getByRole("definition")).toHaveText(
    ["11 Quon", "50 Quon", "200 Quon", "Neutral", "*", "Indefinite"],
  );
  const grants = await sql`
    select scope_apps, revoked_at is null as active from ai_authorizations where user_id = ${user.id} order by created_at`;
  expect([...grants]).toEqual([
    { scope_apps: ["apps:travel"], active: false },
    { scope_apps: ["*"], active: true },
  ]);
  await assertBooksBalance();
});

test("a grant whose contract has been revoked meanwhile is sent after signing again", async ({ open }) => {
  const user = await createUser();
  await signContract(user);
  const page = await open(PATH, { user, screen: "desktop" });
  await button(page, "Set authorization").click();
  await page.getByRole("checkbox", { name: "Ride" }).check();

  // The contract is revoked behind the filled-in form, so submitting is what brings the contract
  // dialog up again.
  await sql`update ai_contracts set revoked_at = now() where user_id = ${user.id}`;
  await button(page, "Submit authorization").click();
  await readAndSign(page);
  // Submit is not pressed a second time: once the contract is signed, the waiting grant goes out
  // by itself and still carries the Ride scope.
  await expect(grantDialog(page)).toBeHidden();
  await expect(page.getByText("apps:ride")).toBeVisible();
});

// No other test depends on the monthly maximum being lower than this, and deleting it leaves the same default.
test("an open page follows a setting that an administrator changes and then deletes", async ({ open }) => {
  const key = "myai.auth.cap.monthly_max";
  const [user, admin] = await Promise.all([createUser(), createUser()]);
  await Promise.all([signContract(user), makePlatformAdmin(admin)]);
  const page = await open(PATH, { user });
  await button(page, "Set authorization").click();
  const monthly = grantDialog(page).getByRole("slider", { name: "Monthly cap" });
  await expect(monthly).toHaveAttribute("aria-valuemax", "2000");

  // The whole row is kept, so that finally can restore it even when an expectation fails halfway.
  const [setting] = await sql`select * from admin_config where key = ${key}`;
  try {
    await callFunction(admin.client, "admin-config-update", { param_key: key, new_value: 3000 });
    await expect(monthly).toHaveAttribute("aria-valuemax", "3000");
    // Settings are deleted only in the database: no client has that right.
    await sql`delete from admin_config where key = ${key}`;
    await expect(monthly).toHaveAttribute("aria-valuemax", "2000");
  } finally {
    // If the test stopped before its own delete, the changed row is still there and would stand
    // beside or collide with the restored one; if not, this deletes nothing.
    await sql`delete from admin_config where key = ${key}`;
    await sql`insert into admin_config ${sql({ ...setting })}`;
  }
});
