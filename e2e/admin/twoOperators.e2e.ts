import { expect } from "@playwright/test";
import { sql } from "../../local-backend/testing/backend.ts";
import { createOperator } from "../../local-backend/testing/features/admins.ts";
import { createSplitRule } from "../../local-backend/testing/features/money.ts";
import { test } from "../fixtures/test.ts";
import { expectToast, findCard, press } from "./console.ts";

test("two operators with one rule open never undo each other", async ({ open }) => {
  const [ada, ben, key] = await Promise.all([
    createOperator(),
    createOperator(),
    createSplitRule({ creator: 0.6 }, 0.4),
  ]);
  const stored = async () => {
    const [rule] =
      await sql`select split_config, active from business_revenue_splits where business_key = ${key}`;
    return rule;
  };
  const first = await findCard(await open("/home/admin/platform", { user: ada }), key);
  const second = await findCard(await open("/home/admin/platform", { user: ben }), key);
  await expect(second.getByLabel("Ratio of creator")).toHaveValue("0.6");

  await first.getByLabel("Ratio of creator").fill("0.9");
  await first.getByLabel("ecosystem_ratio").fill("0.1");
  await press(first, "Save");
  await expectToast(first.page(), "Saved");

  await second.getByRole("switch", { name: "Active" }).click();
  await press(second, "Save");
  await expectToast(second.page(), "Saved");
  expect(await stored()).toEqual({ split_config: { creator: 0.9 }, active: false });

  await first.getByLabel("Ratio of creator").fill("0.8");
  await first.getByLabel("ecosystem_ratio").fill("0.2");
  await press(first, "Save");
  await second.getByLabel("Ratio of creator").fill("0.7");
  await second.getByLabel("ecosystem_ratio").fill("0.3");
  await press(second, "Save");
  const notice = second.getByRole("alert");
  await expect(notice).toContainText("creator 0.8");
  await expect(second.getByLabel("Ratio of creator")).toHaveValue("0.7");
  expect(await stored()).toMatchObject({ split_config: { creator: 0.8 } });

  await press(notice, "Keep mine");
  await press(second, "Save");
  await expect.poll(stored).toMatchObject({ split_config: { creator: 0.7 } });
});
