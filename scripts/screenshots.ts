// Takes the README's pictures of the production build, on a fresh development seed.
import { mkdirSync } from "node:fs";
import { chromium, type Page } from "@playwright/test";
import type { Device } from "../e2e/fixtures/device.ts";
import { defaultSettings } from "../local-backend/settings.ts";
import { startTestHost } from "../local-backend/testing/testHost.ts";
import { demoUsers } from "../supabase/seed/core.ts";
import { chromiumFlags, findChromium } from "./checks/chromium.ts";

const FOLDER = "docs/screenshots";
/**
 * Waited at least once for each picture, and again for as long as a loading status is still on the
 * page.
 */
const SETTLE_MS = 1200;

interface Shot extends Pick<Device, "screen" | "theme"> {
  as?: keyof typeof demoUsers;
  /**
   * After a press this is compared with the bare pathname, so such a shot needs a path without a
   * query; with one, the wait would end at once.
   */
  path: string;
  /** The text of a link to follow first. */
  press?: string;
}

/**
 * Each key becomes a file name: wallet is saved as docs/screenshots/wallet.jpg.
 */
const SHOTS: Record<string, Shot> = {
  home: { path: "/home" },
  chat: { path: "/home/messages", press: "陈伟" },
  wallet: { path: "/home/wallet" },
  messages: { as: "wei", theme: "light", path: "/home/messages" },
  desktop: { screen: "desktop", path: "/home/mall" },
  moments: { as: "wei", path: "/home/create" },
  arena: { path: "/home/arena" },
  numbers: { as: "wei", theme: "light", path: "/home/apps/marketplace" },
  letterloom: { path: "/home/apps/letterloom" },
};

// Disposed of in reverse order, also after an error: the browser closes first, then the host
// stops.
await using running = new AsyncDisposableStack();
running.defer(await startTestHost({ withApp: true }));
// These read the backend's address when they load.
const { sql, visitorClient } = await import("../local-backend/testing/backend.ts");
const { contextOptions } = await import("../e2e/fixtures/device.ts");
const browser = running.use(await chromium.launch({ executablePath: findChromium(), args: chromiumFlags }));

/**
 * Signs in through the backend, not the login form, and puts the session into the new page's
 * context. Each page has a context of its own, so closing it also ends that user's stay in the
 * browser.
 */
async function open({ as = "alice", path, ...device }: Shot): Promise<Page> {
  const { data, error } = await visitorClient().auth.signInWithPassword({
    email: demoUsers[as].email,
    password: defaultSettings().DEMO_PASSWORD ?? "",
  });
  if (error) throw error;
  const page = await browser.newPage({
    ...contextOptions({ ...device, user: data }),
    deviceScaleFactor: 1.5,
  });
  await page.goto(path);
  return page;
}

// Has to come before the first page opens, so that the pages load without announcements.
await sql`delete from platform_announcements`;
mkdirSync(FOLDER, { recursive: true });
for (const [name, shot] of Object.entries(SHOTS)) {
  const page = await open(shot);
  if (shot.press) {
    await page.getByText(shot.press).click();
    // The click may return before the route changes, and the old page could already count as idle.
    await page.waitForURL(({ pathname }) => pathname !== shot.path);
  }
  await page.waitForLoadState("networkidle");
  // A loading state may give way to another.
  do await page.waitForTimeout(SETTLE_MS);
  while (await page.getByRole("status", { name: /^(Loading|加载中)/ }).count());
  await page.screenshot({ path: `${FOLDER}/${name}.jpg`, quality: 75 });
  await page.close();
}
// The host still runs here, since the stack is disposed of only after the last line.
await sql.end();
