import { expect } from "@playwright/test";
import { createSeller } from "../../local-backend/testing/features/mall.ts";
import { createUser } from "../../local-backend/testing/users.ts";
import { button } from "../fixtures/button.ts";
import { failReads } from "../fixtures/failReads.ts";
import { test } from "../fixtures/test.ts";

test("a failed read offers a retry, and what was read stays when a refresh fails", async ({ newPage }) => {
  const { productId, productTitle } = await createSeller();
  const page = await newPage();
  const product = page.getByRole("heading", { name: productTitle, level: 1 });

  const recover = await failReads(page);
  await page.goto(`/home/mall/${productId}`);
  await expect(page.getByRole("alert")).toContainText("Something went wrong");
  await recover();
  await button(page, "Retry").click();
  await expect(product).toBeVisible();

  await page.locator('a[href="/home/mall/about"]').click();
  await expect(product).toBeHidden();
  await failReads(page);
  const refresh = page.waitForResponse(/mall_products.*mall_merchants/);
  await page.goBack();
  await refresh;
  await expect(product).toBeVisible();
  await expect(button(page, "Retry")).toBeHidden();
});

test("a number that cannot be looked up is not said to be nobody's", async ({ open }) => {
  const [user, recipient] = await Promise.all([createUser(), createUser()]);
  const page = await open("/home/wallet/transfer", { user });
  await page.getByPlaceholder("21100000XXX").fill(recipient.zumiNumber);

  const recover = await failReads(page);
  await button(page, "Verify").click();
  await expect(page.getByText("The number could not be checked")).toBeVisible();
  await recover();
  await button(page, "Verify").click();
  await expect(page.getByText(recipient.displayName)).toBeVisible();
});
