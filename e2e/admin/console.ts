import { expect, type Locator, type Page } from "@playwright/test";

export const tabPath = (group: string, section: string) =>
  `/home/admin/platform?group=${group}&section=${section}`;

export const card = (page: Page, name: string) => page.getByRole("group", { name, exact: true });

export const press = (scope: Page | Locator, name: string) =>
  scope.getByRole("button", { name, exact: true }).click();

export const openTab = (page: Page, name: string) => page.getByRole("tab", { name, exact: true }).click();

export const expectToast = (page: Page, text: string) =>
  expect(page.getByRole("listitem").filter({ hasText: text }).first()).toBeVisible();
