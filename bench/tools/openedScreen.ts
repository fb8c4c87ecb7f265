import { setTimeout as sleep } from "node:timers/promises";
import type { Page } from "@playwright/test";

/** A screen that shows may still gain a tenth of its texts, such as a badge. */
const MOST_OF_THE_TEXTS = 0.9;
/** Longer than a screen waits before it reads again, once its channels are live. */
const SETTLE_MS = 1500;
const GIVE_UP_MS = 15_000;

/** Not the ornament of a notice that says what the user waits for, such as a live host's picture. */
const LOADING = '[role="status"][aria-label="Loading"]:not([aria-hidden] *), [data-skeleton]';

/** Times are the browser's own, in ms since the page was loaded. */
type Fetched = { address: string; isPicture: boolean; start: number; end: number };
/** What stands on the page from `time` on, without what an earlier screen had drawn. */
type Look = { time: number; texts: number; isLoading: boolean };

declare global {
  interface Window {
    opening: { since: number; earlier: WeakSet<Node>; looks: Look[] };
    textNodes(): Node[];
  }
}

/** A page for `openScreen`, which notes how much it shows each time that this changes. */
export async function watchLooks(page: Page) {
  await page.addInitScript((loading) => {
    performance.setResourceTimingBufferSize(5000);
    window.opening = { since: 0, earlier: new WeakSet(), looks: [] };
    window.textNodes = () => {
      const nodes: Node[] = [];
      const walker = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT);
      while (walker.nextNode()) nodes.push(walker.currentNode);
      return nodes;
    };

    let isDue = false;
    const { port1, port2 } = new MessageChannel();
    port1.onmessage = () => {
      isDue = false;
      const { earlier, looks } = window.opening;
      looks.push({
        time: performance.now(),
        texts: window.textNodes().filter((node) => !earlier.has(node)).length,
        isLoading: document.querySelector(loading) !== null,
      });
    };
    new MutationObserver(() => {
      // A message from within a frame arrives once that frame is painted.
      if (!isDue) requestAnimationFrame(() => port2.postMessage(null));
      isDue = true;
    }).observe(document, { childList: true, characterData: true, subtree: true });
  }, LOADING);
}

/** What the open screen has fetched. The poll for incoming calls runs on all of them, and is left out. */
const fetched = (page: Page) =>
  page.evaluate(() =>
    performance.getEntriesByType("resource").flatMap((entry): Fetched[] => {
      if (!(entry instanceof PerformanceResourceTiming)) return [];
      const { name: address, startTime: start, responseEnd: end, initiatorType } = entry;
      const isPicture = ["img", "image", "css", "video", "audio"].includes(initiatorType);
      const counts = start >= window.opening.since && !address.includes("/active_calls");
      return counts ? [{ address, isPicture, start, end }] : [];
    }),
  );

/** Waits until a page fetches nothing more. */
export async function settled(page: Page) {
  const givingUpAt = Date.now() + GIVE_UP_MS;
  let count = -1;
  while (Date.now() < givingUpAt) {
    const { length } = await fetched(page);
    if (length === count) return;
    count = length;
    await sleep(SETTLE_MS);
  }
}

/** The longest row of requests of which each was sent only after the one before had come. */
function longestRow(requests: Fetched[]): Fetched[] {
  const longest = (rows: Fetched[][]) =>
    rows.reduce((best, row) => (row.length > best.length ? row : best), []);
  const rows: Fetched[][] = [];
  for (const request of requests.toSorted((a, b) => a.start - b.start)) {
    const earlier = rows.filter((row) => (row.at(-1)?.end ?? 0) <= request.start);
    rows.push([...longest(earlier), request]);
  }
  return longest(rows);
}

/** Goes to another screen of the running app, by its link if the page has one, and tells how that came to show. */
export async function openScreen(page: Page, path: string) {
  await page.evaluate((path) => {
    window.opening = { since: performance.now(), earlier: new WeakSet(window.textNodes()), looks: [] };
    const link = [...document.links].find(({ pathname, search }) => pathname + search === path);
    if (link) return link.click();
    history.pushState(null, "", path);
    dispatchEvent(new PopStateEvent("popstate"));
  }, path);
  await settled(page);

  const requests = await fetched(page);
  const { since, looks } = await page.evaluate(() => window.opening);
  const most = (looks.at(-1)?.texts ?? 0) * MOST_OF_THE_TEXTS;
  const lastPartial = looks.findLastIndex(({ texts, isLoading }) => isLoading || texts < most);
  const shownAt = looks[lastPartial + 1]?.time ?? Number.POSITIVE_INFINITY;
  // A read that is repeated once its channel is live holds nobody up.
  const isFirst = ({ address }: Fetched, index: number) =>
    requests.findIndex((request) => request.address === address) === index;
  return {
    requests,
    /** From the tap until the content is painted. */
    ms: shownAt - since,
    /** The code and data that the content waited for, one after the other. */
    steps: longestRow(requests.filter(isFirst).filter(({ end, isPicture }) => end <= shownAt && !isPicture)),
  };
}
