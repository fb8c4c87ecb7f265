/*
 * Finds and presses parts of the admin console by accessible role and name. Names must match in
 * full, while a toast is found by part of its text.
 */
import { expect, type Locator, type Page } from "@playwright/test";

export const tabPath = (group: string, section: string) =>
  `/home/admin/platform?group=${group}&section=${section}`;

export const card = (page: Page, name: string) => page.getByRole("group", { name, exact: true });

/** The same in a long list, which draws more as the reader comes near its end. */
export async function findCard(page: Page, name: string) {
  const found = card(page, name);
  // Each failed try scrolls to the last group drawn so far and gives new ones half a second to
  // appear; `toPass` then starts over from the visibility check.
  await expect(async () => {
    if (await found.isVisible()) return;
    await page.getByRole("group").last().scrollIntoViewIfNeeded();
    await expect(found).toBeVisible({ timeout: 500 });
  }).toPass();
  return found;
}

export const press = (scope: Page | Locator, name: string) =>
  scope.getByRole("button", { name, exact: true }).click();

export const openTab = (page: Page, name: string) => page.getByRole("tab", { name, exact: true }).click();

export const expectToast = (page: Page, text: string) =>
  expect(page.getByRole("listitem").filter({ hasText: text }).first()).toBeVisible();
