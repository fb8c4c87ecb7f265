/*
 * Covers admin actions whose outcome the page cannot take for granted: a create whose reply never
 * arrives, and saves or reads made after the session or the role has ended. Each test causes the
 * failure itself, by catching a request or changing a row, then checks what the page says and, for
 * the create, what was stored.
 */
import { expect } from "@playwright/test";
import { sql } from "../../local-backend/testing/backend.ts";
import { createOperator, makeAdminWithPassword } from "../../local-backend/testing/features/admins.ts";
import { createSplitRule } from "../../local-backend/testing/features/money.ts";
import { createUser } from "../../local-backend/testing/users.ts";
import { loseReply } from "../fixtures/loseReply.ts";
import { stepUp } from "../fixtures/stepUp.ts";
import { test } from "../fixtures/test.ts";
import { expectToast, findCard, openTab, press, tabPath } from "./console.ts";

test("a partner whose reply was lost is there once, and one press lifts every freeze", async ({ open }) => {
  const [user, partner] = await Promise.all([createOperator(), createUser()]);
  const page = await open(tabPath("partners", "external_partners"), { user });
  let sent = 0;
  await page.route("**/external_partners*", async (route) => {
    // Other methods leave before the counter is touched, so only POSTs count. The first sees 0 and
    // loses its reply; the second sees 1 and passes through.
    if (route.request().method() !== "POST" || sent++ > 0) return route.fallback();
    await loseReply(route);
  });
  await press(page, "Add Partner");
  await page.getByLabel("Partner Zumi number").fill(partner.zumiNumber);
  await press(page, "Lookup");
  await page.getByLabel("Display Name").fill(partner.displayName);
  await press(page, "Create");
  await expectToast(page, "Partner created");
  // One press led to two POSTs but one stored partner, so the repeat did not create a duplicate.
  expect(sent).toBe(2);
  expect(await sql`select from external_partners where partner_user_id = ${partner.id}`).toHaveLength(1);

  // Two freezes on one user, both permanent, so neither can run out by itself. The button offering
  // a new freeze after a single “Lift” shows that both are gone.
  await sql`
    insert into user_trade_freezes (user_id, reason, is_permanent)
    values (${partner.id}, 'First', true), (${partner.id}, 'Second', true)`;
  await page.goto(tabPath("operations", "number_pool"));
  await openTab(page, "Holders");
  await page.getByRole("searchbox").fill(partner.zumiNumber);
  await page.getByRole("searchbox").press("Enter");
  await page.getByRole("button", { name: "Lift" }).first().click();
  await expect(page.getByRole("button", { name: "Freeze 30d" })).toBeEnabled();
});

test("a save says that the session has expired, and a read that the grant is gone", async ({ open }) => {
  const [user, key] = [await createUser(), await createSplitRule({ creator: 0.6 }, 0.4)];
  await makeAdminWithPassword(user, "second-secret");
  const page = await open("/home/admin/platform", { user });
  await stepUp(page);
  const rule = await findCard(page, key);
  // The switch is flipped once, before the session expires. The second “Save” relies on that
  // change still being in the card after the step-up.
  await rule.getByRole("switch", { name: "Active" }).click();
  await sql`update admin_sessions set expires_at = now() where user_id = ${user.id}`;
  await press(rule, "Save");
  await expectToast(page, "Your admin session has expired");
  await stepUp(page);
  await press(rule, "Save");
  await expectToast(page, "Saved");

  // The session from the last step-up is still good here, so the refusal comes from the role alone
  // and no password prompt is expected.
  await sql`update admin_roles set revoked_at = now() where user_id = ${user.id}`;
  await openTab(page, "Apps Hub");
  await expect(page.getByText("Access denied")).toBeVisible();
});
