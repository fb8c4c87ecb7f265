import type { Page } from "@playwright/test";
import type { TestUser } from "../../local-backend/testing/users.ts";
import { press } from "../fixtures/button.ts";

export const callWith = (page: Page, peer: TestUser) =>
  page.getByRole("dialog", { name: `Zumi:${peer.zumiNumber}` });

export async function callByLink(page: Page, callee: TestUser, more = "") {
  await page.goto(`/home/dial?to=${callee.zumiNumber}&auto=1${more}`);
  await press(page, /Call now|立即呼叫/);
}
