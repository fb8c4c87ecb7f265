import { expect } from "@playwright/test";
import { sql } from "../../local-backend/testing/backend.ts";
import { grantAdminRole, openAdminSession } from "../../local-backend/testing/features/admins.ts";
import { createUser } from "../../local-backend/testing/users.ts";
import { press } from "../fixtures/button.ts";
import { test } from "../fixtures/test.ts";

/** Nothing else reads this setting, so it can be changed on the shared backend. */
const KEY = "letterloom.personal.pro.monthly_price_quon";

test("only an administrator with a session changes a price, and it is audited", async ({ open }) => {
  const user = await createUser();
  await grantAdminRole(user, { scope_module: "ads" });
  const page = await open("/home/admin/platform/apps-letterloom", { user });
  await expect(page.getByText("Access denied")).toBeVisible();

  await grantAdminRole(user);
  await page.reload();
  const entry = page.getByRole("group", { name: KEY });
  await press(entry, "Edit");
  await entry.getByLabel("New value").fill("42.5");
  await entry.getByLabel("Reason").fill("Winter prices");
  await press(entry, "Save");
  await expect(page.getByText("Enter Admin Mode first.")).toBeVisible();
  await expect(entry).toContainText("30 Quon");

  await openAdminSession(user);
  await press(entry, "Save");
  await expect(entry).toContainText("42.5 Quon");
  expect(await sql`select resource_id, reason from admin_audit_logs where user_id = ${user.id}`).toEqual([
    { resource_id: KEY, reason: "Winter prices" },
  ]);
});

test("a deactivated organisation does not hide a member's active one", async ({ open }) => {
  const [user, owner] = await Promise.all([createUser(), createUser()]);
  const join = (name: string, deactivatedAt: Date | null) => sql`
    with org as (
      insert into organizations (org_name, country_code, owner_user_id, deactivated_at)
      values (${name}, 'US', ${owner.id}, ${deactivatedAt}) returning id
    )
    insert into organization_members (org_id, user_id) select id, ${user.id} from org`;

  await join("Closed Ltd", new Date());
  const page = await open("/home/admin/org/apps-letterloom", { user });
  await expect(page.getByText("No organization linked")).toBeVisible();

  await join("Acme", null);
  await page.reload();
  await expect(page.getByText("Acme")).toBeVisible();
});
