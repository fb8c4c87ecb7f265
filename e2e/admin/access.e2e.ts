/*
 * Checks who gets into the admin console and what an open page does once that right ends. Entry
 * needs both a role and an unlocked session; these live in separate tables, so a test can set up
 * either alone or end one by SQL while the page is open. A missing role brings a refusal, a
 * missing session the secondary-password prompt. The last test walks the tabs with full rights.
 */
import { randomUUID } from "node:crypto";
import { expect } from "@playwright/test";
import { sql } from "../../local-backend/testing/backend.ts";
import {
  createOperator,
  grantAdminRole,
  makeAdminWithPassword,
  openAdminSession,
} from "../../local-backend/testing/features/admins.ts";
import { createUser } from "../../local-backend/testing/users.ts";
import { secondaryPassword, stepUp } from "../fixtures/stepUp.ts";
import { test } from "../fixtures/test.ts";
import { card, expectToast, openTab, press, tabPath } from "./console.ts";

// The stranger holds a session without a role, the operator a role without a session. Each page
// words its own refusal, but both ask the operator for the password.
test("a session alone opens nothing, and a grant alone asks for the password", async ({ open }) => {
  const [stranger, operator] = await Promise.all([createUser(), createUser()]);
  await Promise.all([openAdminSession(stranger), grantAdminRole(operator)]);
  for (const [path, refusal] of [
    ["/home/admin/platform", "Access denied"],
    ["/home/admin/settlements", "You are not a platform admin"],
  ] as const) {
    await expect((await open(path, { user: stranger })).getByText(refusal)).toBeVisible();
    await expect(secondaryPassword(await open(path, { user: operator }))).toBeVisible();
  }
});

test("an operator of one module is told which tabs are not theirs", async ({ open }) => {
  const user = await createOperator({ scope_module: "ads" });
  const page = await open(tabPath("operations", "ads"), { user });
  await expect(page.getByText("Base Ads Params")).toBeVisible();
  await openTab(page, "VIP");
  // The notice names the module that is needed as well as the one held: an “ads” operator lacks
  // “vip_nominations” here and “finance” on the settlements page.
  const notice = page.getByText("This needs admin rights for “vip_nominations”. Yours cover: ads.");
  await expect(notice).toBeVisible();
  await page.goto("/home/admin/settlements");
  await expect(page.getByText("This needs admin rights for “finance”.")).toBeVisible();
});

test("a session that was ended on another device asks for the password, and shows no zeros", async ({
  open,
}) => {
  const user = await createUser();
  await makeAdminWithPassword(user, "second-secret");
  await openAdminSession(user);
  const page = await open(tabPath("finance", "reconciliation"), { user });
  await expect(page.getByRole("button", { name: "Run & log" })).toBeVisible();
  // A list that is still being read would learn of the end before the next tab does.
  const settled = () => expect(page.getByRole("status", { name: "Loading" })).toHaveCount(0);
  await settled();
  await sql`update admin_sessions set revoked_at = now() where user_id = ${user.id}`;

  await openTab(page, "Treasury");
  const pool = page.getByText("Tax+Compliance");
  // The prompt has to be awaited first. `toBeHidden` also passes for an element that does not
  // exist yet, so checked earlier it would pass before the refusal had arrived.
  await expect(secondaryPassword(page)).toBeVisible();
  await expect(pool).toBeHidden();
  await stepUp(page);
  await expect(pool).toBeVisible();

  await press(page, "3·Operations");
  await settled();
  await sql`update admin_sessions set revoked_at = now() where user_id = ${user.id}`;
  await openTab(page, "Apps Hub");
  await expect(secondaryPassword(page)).toBeVisible();
  // `nth` counts from zero, so this is the third such count. The pattern matches “0 items” as
  // well, so hiding it means that not even a zero is shown in place of the refused read.
  const vips = page.getByText(/^\d+ items$/).nth(2);
  await expect(vips).toBeHidden();
  await stepUp(page);
  await expect(vips).toBeVisible();
});

test("a list begun before the step-up is read anew, and a revoked grant closes the console at once", async ({
  newPage,
}) => {
  const user = await createUser();
  await makeAdminWithPassword(user, "second-secret");
  const page = await newPage({ user });
  // The first read of the list is never answered.
  await page.route("**/business_revenue_splits*", () => {}, { times: 1 });
  await page.goto("/home/admin/platform");
  await stepUp(page);
  // The held request stays open for good, and `times: 1` lets later ones through, so this row
  // shows that the list was asked for again after the step-up.
  await expect(page.getByText("mall_digital")).toBeVisible();

  await page.getByRole("link", { name: "P0 Alerts" }).click();
  // Waiting for the row to go makes sure the page was left before the role is revoked; going back
  // must then end in the refusal, not in the rows seen earlier.
  await expect(page.getByText("mall_digital")).toBeHidden();
  await sql`update admin_roles set revoked_at = now() where user_id = ${user.id}`;
  await page.goBack();
  await expect(page.getByText("Access denied")).toBeVisible();
});

test("an operator whose session ends steps up again, and saves the edit that was kept", async ({ open }) => {
  // The random key keeps runs apart, so the audit query at the end finds the edit of this run
  // alone.
  const [user, key] = [await createUser(), `test.${randomUUID()}`];
  await makeAdminWithPassword(user, "second-secret");
  await openAdminSession(user);
  await sql`insert into admin_config (key, category, value_type, value_num) values (${key}, 'test', 'number', 1)`;

  const page = await open(tabPath("system_config", "config_center"), { user });
  await press(page, `Edit ${key}`);
  // The field takes exponent notation: “1e3” is saved as the number 1000, which the audit row
  // confirms.
  await page.getByLabel("New value").fill("1e3");
  await page.getByLabel("Reason").fill("Ops review");
  await sql`update admin_sessions set expires_at = now() where user_id = ${user.id}`;
  await press(page, "Save");

  await stepUp(page);
  // Neither field is filled again, so this press sends what survived the step-up. The single audit
  // row also shows that the refused save recorded nothing.
  await press(page, "Save");
  await expectToast(page, "Saved");
  expect(await sql`select after_value, reason from admin_audit_logs where resource_id = ${key}`).toEqual([
    { after_value: 1000, reason: "Ops review" },
  ]);
});

test("every tab opens without a failed request, and the address follows", async ({ open }) => {
  const page = await open("/home/admin/platform", { user: await createOperator(), screen: "desktop" });
  // The address opened had no query; the console picked this group and section itself.
  await expect(page).toHaveURL(/group=operations&section=profit_splits/);
  const failed: string[] = [];
  // Keeps addresses rather than a count, so that a failing run names the requests that went wrong.
  page.on("response", (response) => response.status() >= 400 && failed.push(response.url()));

  let opened = 0;
  for (const group of await card(page, "Console groups").getByRole("button").all()) {
    await group.click();
    // The tab list carries the name of its group, which ties the tabs to the group just clicked.
    // `all()` does not wait: tabs not yet drawn would be left out, and the total below would fall
    // short.
    for (const tab of await page
      .getByRole("tablist", { name: await group.innerText() })
      .getByRole("tab")
      .all()) {
      await tab.click();
      await expect(page.getByRole("tabpanel").first()).toHaveText(/\S/);
      await expect(page.getByRole("status", { name: /Loading/ })).toHaveCount(0);
      opened++;
    }
  }
  // Both values are compared at once so that a failure prints them together. A tab added or
  // removed for this operator changes the 29, and a new last tab changes the address expected
  // next.
  expect({ opened, failed }).toEqual({ opened: 29, failed: [] });
  await expect(page).toHaveURL(/group=security&section=compliance/);
});
