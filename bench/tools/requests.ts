import type { Locator, Page, Request } from "@playwright/test";
import { backend } from "../../local-backend/testing/backend.ts";

/** Longer than a screen waits before it reads again, once its channels are live. */
const SETTLE_MS = 2000;

/** Opens a screen, and gives what it asks of the backend until it has shown `shown` and settled. */
export async function requestsOfScreen(page: Page, path: string, shown: Locator) {
  const requests: Request[] = [];
  page.on("request", (request) => request.url().startsWith(backend.url) && requests.push(request));
  await page.goto(path);
  await shown.waitFor();
  await page.waitForTimeout(SETTLE_MS);
  await page.close();
  // The poll for incoming calls runs on every screen, and would count only how long this took.
  return requests
    .map((request) => new URL(request.url()))
    .filter((url) => !url.pathname.endsWith("/active_calls"));
}
