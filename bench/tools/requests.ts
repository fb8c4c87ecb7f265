import type { Locator, Page } from "@playwright/test";
import { backend } from "../../local-backend/testing/backend.ts";

/** Longer than a screen waits before it reads again, once its channels are live. */
export const SETTLE_MS = 2000;

/** What runs on a clock would count only how long a measurement took. */
const SIGNS_OF_LIFE = /\/(active_calls|renew_activity_seat|live_room_viewers)$/;
/** Files come from the delivery network. */
const FILES = "/storage/v1/object/public/";

/** Gives what the page asks of the backend from now on, once it has settled. */
export function watchBackend(page: Page) {
  const urls: URL[] = [];
  page.on("request", (request) => {
    if (request.url().startsWith(backend.url)) urls.push(new URL(request.url()));
  });
  return async () => {
    await page.waitForTimeout(SETTLE_MS);
    return urls.filter(({ pathname }) => !SIGNS_OF_LIFE.test(pathname) && !pathname.startsWith(FILES));
  };
}

/** Opens a screen, and gives what it asks of the backend until it has shown `shown` and settled. */
export async function requestsOfScreen(page: Page, path: string, shown: Locator) {
  const requests = watchBackend(page);
  await page.goto(path);
  await shown.waitFor();
  const urls = await requests();
  await page.close();
  return urls;
}
