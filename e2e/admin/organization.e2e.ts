import { expect, type Page } from "@playwright/test";
import {
  createOrganization,
  createVerifiedUser,
} from "../../local-backend/testing/features/organizations.ts";
import { createUser } from "../../local-backend/testing/users.ts";
import { answer, press } from "../fixtures/button.ts";
import { test } from "../fixtures/test.ts";

const SCAN = { name: "scan.PDF", mimeType: "application/pdf", buffer: Buffer.from("%PDF") };

const activeIdentity = (page: Page) => page.evaluate(() => sessionStorage.getItem("zumi.activeIdentity"));

test("a verified user founds an organisation", async ({ open }) => {
  const page = await open("/home/profile/org-upgrade", { user: await createVerifiedUser() });
  await page.getByLabel("Organization name").fill("Tidewater");
  await page.getByLabel("Country / Region").fill("中国");
  await press(page, "China CN");
  await page.getByRole("checkbox").check();
  for (const name of ["Company registration", "Company address", "Director ID", "Chairman ID"]) {
    if (name === "Chairman ID") {
      await press(page, "Submit");
      await expect(page.getByText("Please upload all required documents")).toBeVisible();
      // As a phone does that needs its memory for the camera.
      await page.reload();
      await page.getByRole("checkbox").check();
    }
    const row = page.getByRole("group", { name });
    await row.locator("input").setInputFiles(SCAN);
    await expect(row).toContainText("Uploaded");
  }
  await press(page, "Submit");
  await expect(page.getByRole("heading", { name: "Tidewater" })).toBeVisible();
  expect(await activeIdentity(page)).toContain("Tidewater");

  await page.goto("/home/admin/org");
  await expect(page.getByRole("link", { name: /^Tidewater/ })).toBeVisible();
});

test("an owner gives a member two permissions", async ({ open }) => {
  const [owner, member, stranger] = await Promise.all([createUser(), createUser(), createUser()]);
  const page = await open(`/home/admin/org/${await createOrganization(owner)}`, { user: owner });
  await press(page, "Add");
  const dialog = page.getByRole("dialog");
  await dialog.getByLabel("Target Zumi number").fill(member.zumiNumber);
  await expect(dialog.getByText(member.displayName)).toBeVisible();
  for (const name of ["View ledger", "Campaigns", "Withdraw", "Withdraw"]) {
    await dialog.getByRole("checkbox", { name }).click();
  }
  await press(dialog, "Add");
  await expect(page.getByText("finance.view, ops.campaign")).toBeVisible();

  const membersPage = await open("/home/profile", { user: member });
  await press(membersPage, "Personal");
  await membersPage.getByRole("menu").getByText("Acme").click();
  await membersPage.getByRole("link", { name: /^Acme/ }).click();
  await expect(membersPage.getByRole("region", { name: "My Permissions" })).toHaveText(
    "My Permissionsfinance.viewops.campaign",
  );
  await expect(membersPage.getByText("Owner Actions")).toBeHidden();
  await expect((await open(page.url(), { user: stranger })).getByText("Not a member")).toBeVisible();

  await press(membersPage, "Leave organization");
  await answer(membersPage, "Leave organization");
  await expect(membersPage).toHaveURL("/home/profile");
  await press(page, "Remove");
  await answer(page, "Remove");
  await expect(page.getByText("This user is no longer a member.")).toBeVisible();
  await expect(page.getByText("No sub-roles yet")).toBeVisible();
});

test("an organisation changes hands and is deactivated", async ({ open }) => {
  const [owner, heir, member] = await Promise.all([createUser(), createVerifiedUser(), createUser()]);
  const path = `/home/admin/org/${await createOrganization(owner, [member])}`;
  // An owner who opens the upgrade is moved on, as their organisation.
  const page = await open("/home/profile/org-upgrade", { user: owner });
  await press(page, /Transfer ownership/);
  expect(await activeIdentity(page)).toContain("org_owner");
  await page.getByLabel("New owner Zumi").fill(member.zumiNumber);
  // Their name also stands in the list of members behind.
  await expect(page.getByRole("dialog").getByText(member.displayName)).toBeVisible();
  await page.getByLabel("Type CONFIRM:Acme to confirm").fill("CONFIRM:Acme");
  await press(page, "Confirm Transfer");
  await expect(page.getByText("The new owner has not passed strict KYC.")).toBeVisible();
  await page.getByLabel("New owner Zumi").fill(heir.zumiNumber);
  await expect(page.getByText(heir.displayName)).toBeVisible();
  await press(page, "Confirm Transfer");
  await expect(page).toHaveURL("/home/profile");
  await expect.poll(() => activeIdentity(page)).toBeNull();

  const heirsPage = await open(path, { user: heir });
  await press(heirsPage, /Deactivate org/);
  await heirsPage.getByLabel('Type "Acme" to confirm').fill("Acme");
  await press(heirsPage, "Confirm Deactivate");
  await expect(heirsPage).toHaveURL("/home/profile");
  await expect((await open(path, { user: member })).getByText("Not a member")).toBeVisible();
});
