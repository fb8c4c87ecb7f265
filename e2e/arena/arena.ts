/*
 * Holds the addresses and steps that arena journeys share. openVoteSheet returns the vote dialog's
 * locator without waiting for it to appear.
 */
import type { Page } from "@playwright/test";
import type { TestContestant } from "../../local-backend/testing/features/arena.ts";

export const ARENA = "/home/arena";
export const CONSOLE = "/home/admin/org/arena";

export const stripCard = (page: Page, name: string) => page.getByRole("listitem", { name });

/** From the strip through the picker to the vote sheet. */
export async function openVoteSheet(page: Page, { name }: Pick<TestContestant, "name">) {
  // The exact name keeps out buttons whose names merely contain Vote.
  await stripCard(page, name).getByRole("button", { name: "Vote", exact: true }).click();
  await page.getByRole("button", { name: "Confirm Vote" }).click();
  return page.getByRole("dialog", { name: `Vote for ${name}` });
}

export const closeDialog = (page: Page) =>
  page.getByRole("dialog").getByRole("button", { name: "Close" }).click();
