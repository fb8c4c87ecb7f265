/*
 * Measures how soon the app's first screens show and how quickly its tabs open. The screens are
 * timed on a slowed processor and divided by the time of a bare React page, built and served here,
 * so that the targets depend less on the machine. Each sample opens a page of its own and
 * `timeUntil` closes it. The tabs are timed in milliseconds at full speed, and the slowest median
 * counts.
 */
import { join } from "node:path";
import { setTimeout as sleep } from "node:timers/promises";
import type { Page } from "@playwright/test";
import { build, preview } from "vite";
import { type Sight, watchFor } from "../e2e/fixtures/shownAt.ts";
import { backend } from "../local-backend/testing/backend.ts";
import { createDirectChat } from "../local-backend/testing/features/chats.ts";
import { createUser } from "../local-backend/testing/users.ts";
import { launchBrowser } from "./tools/browser.ts";
import type { Figure } from "./tools/figure.ts";
import { compare, median } from "./tools/timing.ts";

const ROUNDS = 9;
const CPU_SLOWDOWN = 4;
/**
 * Awaited on the bare page, the sign-in page and the visitor's home alike, so their times end at
 * the same kind of sight.
 */
const INPUT = { selector: "input" };
const TABS = ["/home/messages", "/home/create", "/home/apps", "/home/profile"];
/** How long a user looks at the first screen before tapping. */
const LOOK_MS = 2500;

/** A page with only React and one input. */
async function serveFloor() {
  const outDir = join(import.meta.dirname, "../.local/floor");
  const config = {
    root: join(import.meta.dirname, "floor"),
    configFile: false,
    logLevel: "warn",
    build: { outDir, emptyOutDir: true },
    preview: { host: "127.0.0.1", port: 0 },
  } as const;
  // The preview serves what the build wrote to `outDir`, so the build has to end first.
  await build(config);
  const server = await preview(config);
  // Port 0 lets the system pick a free one, so the address is known only after the server has
  // started.
  return { url: server.resolvedUrls?.local[0] ?? "", [Symbol.asyncDispose]: () => server.close() };
}

/** On a slow device with nothing in its HTTP cache. Closes the page. */
async function timeUntil(page: Page, address: string, sight: Sight, { backendAnswers = true } = {}) {
  // The watch is set up before the page is opened, so that an early sight is not missed.
  const shownAt = await watchFor(page, sight);
  const devTools = await page.context().newCDPSession(page);
  await devTools.send("Network.clearBrowserCache");
  // Requests that are paused and never resumed.
  if (!backendAnswers)
    await devTools.send("Fetch.enable", { patterns: [{ urlPattern: `${backend.url}/*` }] });
  await devTools.send("Emulation.setCPUThrottlingRate", { rate: CPU_SLOWDOWN });
  // Returns once the navigation is committed. Waiting for the load event could outlast the sight
  // that is being timed.
  await page.goto(address, { waitUntil: "commit" });
  const time = await shownAt();
  await page.close();
  return time;
}

/** From the tap until the tab is painted. A spinner in the place of the whole page is not the tab. */
function timeOfTap(page: Page, path: string) {
  // The clock and the click both run inside the page, so the time holds no round trip to the test
  // process.
  return page.locator(`[data-bottom-nav] a[href="${path}"]`).evaluate(async (tab: HTMLElement) => {
    const start = performance.now();
    tab.click();
    // Looks once a frame until the tab is marked as current and the main part has a heading.
    do await new Promise(requestAnimationFrame);
    while (!tab.ariaCurrent || !document.querySelector("main :is(h1, h2)"));
    // Frame callbacks run before the frame is painted, so a timer set from there lets the painting
    // go first.
    await new Promise((painted) => setTimeout(painted));
    return performance.now() - start;
  });
}

export async function measure(): Promise<Figure[]> {
  await using browser = await launchBrowser();
  await using floor = await serveFloor();
  const [user, friend] = await Promise.all([createUser(), createUser()]);
  await createDirectChat(user, friend);

  async function againstFloor(name: string, atMost: number, sample: () => Promise<number>): Promise<Figure> {
    const floorSample = async () => timeUntil(await browser.newPage(), floor.url, INPUT);
    const [ours, least] = await compare(sample, floorSample, ROUNDS);
    const note = `${ours.toFixed(0)} ms against ${least.toFixed(0)} ms`;
    // With 580 ms against 400 ms the value is 1.45.
    return { name, value: ours / least, atMost, unit: "times a bare React page", note };
  }

  const visit = (path: string) => async () => timeUntil(await browser.newPage(), path, INPUT);

  const list = { selector: "li", text: friend.displayName };
  // One ordinary visit leaves behind what the app keeps in local storage. It waits for the
  // friend's name, so the list has been shown before the copy is taken.
  const earlier = await browser.newPage({ user });
  await earlier.goto("/home/messages");
  await earlier.getByRole("listitem").getByText(friend.displayName).waitFor();
  // The spread makes a plain object of the entries, which can be passed out of the page.
  const stored = await earlier.evaluate(() => ({ ...localStorage }));
  await earlier.close();
  // Every sample starts from the same stored entries on a new page, so no round profits from the
  // one before.
  const comeBack = (backendAnswers: boolean) => async () =>
    timeUntil(await browser.newPage({ stored }), "/home/messages", list, { backendAnswers });

  async function slowestTab(): Promise<Figure> {
    const times = new Map<string, number[]>(TABS.map((path) => [path, []]));
    for (let round = 0; round < ROUNDS; round++) {
      const page = await browser.newPage({ user });
      await page.goto("/home");
      await sleep(LOOK_MS);
      // The tabs are tapped in turn on one page that is new in each round, so each tap is that
      // page's first on its tab.
      for (const [path, taps] of times) taps.push(await timeOfTap(page, path));
      await page.close();
    }
    // The map keeps the order of `TABS`, which is why the index below finds the right median.
    const medians = [...times.values()].map(median);
    const note = TABS.map((path, index) => `${path} ${medians[index]?.toFixed(0)}`).join(", ");
    return {
      name: "The first visit to another tab",
      value: Math.max(...medians),
      atMost: 100,
      unit: "ms",
      note,
    };
  }

  // The awaits run one after another, so no two measurements compete for the processor.
  return [
    await againstFloor("Until the sign-in form shows", 1.45, visit("/login")),
    await againstFloor("Until a visitor's ask box shows", 1.7, visit("/home")),
    await againstFloor("Until a returning user's messages list shows", 1.7, comeBack(true)),
    await againstFloor("The same while the backend does not answer", 1.7, comeBack(false)),
    await slowestTab(),
  ];
}
