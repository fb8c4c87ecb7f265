import { expect } from "@playwright/test";
import { bindReferrer, nominate, setVipLevel } from "../../local-backend/testing/features/circles.ts";
import { createUser, passIdentityCheck } from "../../local-backend/testing/users.ts";
import { answer, button, press } from "../fixtures/button.ts";
import { test } from "../fixtures/test.ts";

test("a V authorizes a verified member, who is evaluated until it is cancelled", async ({ open }) => {
  const [mentor, member] = await Promise.all([createUser(), createUser()]);
  await Promise.all([setVipLevel(mentor, "v"), bindReferrer(member, mentor)]);
  const page = await open("/home/profile/vip-status", { user: mentor });
  async function verifyMember() {
    await press(page, "Authorize");
    await page.getByLabel("Authorized Zumi number").fill(member.zumiNumber);
    await press(page, "Verify");
  }

  await verifyMember();
  await expect(page.getByText("User has not passed KYC")).toBeVisible();
  await expect(button(page, "Confirm")).toBeDisabled();
  await passIdentityCheck(member);
  await press(page, "Verify");
  await press(page, "Confirm");
  await expect(page.getByText("1 / 15")).toBeVisible();

  const pageOfMember = await open("/home/profile/vip-status", { user: member });
  await expect(pageOfMember.getByText("Pseudo CV", { exact: true })).toBeVisible();
  await expect(pageOfMember.getByText("Day 0")).toBeVisible();

  await verifyMember();
  await press(page, "Confirm");
  await expect(page.getByText("Already under another authorization")).toBeVisible();
  await press(page.getByRole("dialog"), "Cancel");

  await press(page, "Cancel");
  await answer(page, "Cancel authorization");
  await expect(page.getByText("No authorizations yet")).toBeVisible();
  await pageOfMember.reload();
  await expect(pageOfMember.getByText("Standard")).toBeVisible();
});

test("a nominator revokes a nomination, and the nominee sees it", async ({ open }) => {
  const [nominator, nominee] = await Promise.all([createUser(), createUser()]);
  await nominate(nominator, nominee);
  const page = await open("/home/admin/me/nominations", { user: nominator });
  await press(page, "Revoke");
  await answer(page, "Revoke");
  await expect(page.getByRole("tabpanel")).toContainText("Revoked");

  const pageOfNominee = await open("/home/admin/me/nominations", { user: nominee });
  await pageOfNominee.getByRole("tab", { name: "Received (1)" }).click();
  await expect(pageOfNominee.getByRole("tabpanel")).toContainText("Revoked");
});
