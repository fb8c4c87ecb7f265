/*
 * Takes an enterprise administrator from the password prompt through the read-only panels to a
 * module request. The approval is then written by SQL, and a reload lets the page pick it up.
 */
import { expect } from "@playwright/test";
import { sql } from "../../local-backend/testing/backend.ts";
import { makeEnterprise } from "../../local-backend/testing/features/organizations.ts";
import { createUser } from "../../local-backend/testing/users.ts";
import { button, press } from "../fixtures/button.ts";
import { test } from "../fixtures/test.ts";

test("an enterprise administrator steps up, reads the panels and requests a module", async ({ open }) => {
  const user = await createUser();
  await makeEnterprise(user, { steppedUp: false });
  await sql`select private.set_secondary_password(${user.id}, 'second-secret')`;
  // The rejected application is the newer by a day, yet the Legal View below must read “Approved”:
  // a later rejection does not hide an earlier approval.
  await sql`
    insert into institutional_kyc_applications (user_id, status, created_at)
    values (${user.id}, 'approved', now() - interval '1 day'), (${user.id}, 'rejected', now())`;
  const page = await open("/home/admin/org", { user });
  await page.getByLabel("请输入您的二级密码").fill("second-secret");
  await press(page, "确认");
  await expect(page.getByText("There is nothing for you to manage yet")).toBeVisible();
  for (const [tile, shown] of [
    [/^Partners/, `Partner of ${user.displayName}`],
    [/^Business Splits/, "mall_digital"],
    [/^Legal View/, "Approved"],
  ] as const) {
    // The patterns are anchored at the start only, so a tile may carry more text after its title.
    // Going back restores the tiles for the next round.
    await press(page, tile);
    await expect(page.getByText(shown)).toBeVisible();
    await page.goBack();
  }

  await press(page, "Flight");
  await press(page, "Request");
  // Limited to the dialog, since the page has a “Flight” button of its own.
  await press(page.getByRole("dialog"), /^Flight/);
  await press(page, "Submit");
  await expect(button(page, "Flight pending")).toBeVisible();

  await sql`update enterprise_business_modules set status = 'active' where enterprise_id = ${user.id}`;
  await page.reload();
  await press(page, "Flight");
  await expect(page.getByText("This business module is coming soon.")).toBeVisible();
});
