/*
 * Follows two bug reports from their sender through the triage job to the owner's alert page,
 * where one is marked fixed. The job is run by the test itself, after the reports and before the
 * page opens.
 */
import { expect } from "@playwright/test";
import { runJob } from "../../local-backend/testing/backend.ts";
import { createOperator } from "../../local-backend/testing/features/admins.ts";
import { makePlatformOwner, reportBug } from "../../local-backend/testing/features/organizations.ts";
import { createUser } from "../../local-backend/testing/users.ts";
import { press } from "../fixtures/button.ts";
import { test } from "../fixtures/test.ts";

test("the owner finds a payment bug first and marks it fixed; an operator is kept out", async ({ open }) => {
  const [owner, sender, operator] = await Promise.all([createUser(), createUser(), createOperator()]);
  await makePlatformOwner(owner);
  await reportBug(sender, "P0", `${sender.displayName} paid twice`);
  await reportBug(sender, "P1", `${sender.displayName} saw a crash`);
  await runJob("feedback-triage");

  const page = await open("/admin/feedback-alerts", { user: owner });
  const rows = page.getByRole("button", { name: sender.displayName });
  // Given an array, the check wants exactly these rows in this order. Filtering by the sender's
  // name leaves reports of other users out of it.
  await expect(rows).toContainText(["paid twice", "saw a crash"]);
  await rows.first().click();
  await expect(page.getByRole("region", { name: "LLM Analysis" })).toContainText("summary");
  await press(page, "✅ 已修");
  // Confirmed with the hash still empty, to see it refused while the form stays open for the next
  // try.
  await press(page, "确认");
  await expect(page.getByText("commit hash 不能为空")).toBeVisible();
  await page.getByRole("textbox").fill("0123456789abcdef");
  await press(page, "确认");
  await expect(page.getByText("commit: 0123456789abcdef")).toBeVisible();
  // After the reload the fixed P0 stands below the open P1, and its hash is cut to eight
  // characters: 0123456789abcdef becomes 01234567.
  await page.reload();
  // What is still open comes first.
  await expect(rows).toContainText(["saw a crash", "✅ 已修 · 01234567"]);

  await expect(
    (await open("/admin/feedback-alerts", { user: operator })).getByText("403 · 没权限"),
  ).toBeVisible();
});
