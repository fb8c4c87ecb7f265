import type { Page } from "@playwright/test";
import { arrangeStops } from "../../e2e/fixtures/routeStops.ts";
import { readFeatures, readRouteTable } from "../../e2e/fixtures/routeTable.ts";
import type { Browser } from "../tools/browser.ts";
import type { Figure } from "../tools/figure.ts";
import { openScreen, settled, watchLooks } from "../tools/openedScreen.ts";
import { slowDown } from "../tools/slowPhone.ts";

const PAGES_AT_ONCE = 4;

/** Every address of the app is opened from the settings page, in a browser that has fetched no other. */
export async function mostSteps(browser: Browser): Promise<Figure> {
  const arranged = await Promise.all((await readFeatures()).map(arrangeStops));
  const table = await readRouteTable();
  const isRedirect = (address: string) => "redirect" in (table[address] ?? {});
  const stops = arranged.flatMap(({ user, stops }) =>
    stops.flatMap(({ address }) => (isRedirect(address) ? [] : { user, address })),
  );
  const results: { address: string; steps: number }[] = [];
  // The console's page completes its address, but keeps its path.
  const isOpen = (page: Page, address: string) =>
    new URL(page.url()).pathname === new URL(address, page.url()).pathname;

  async function openSome() {
    for (let stop = stops.pop(); stop; stop = stops.pop()) {
      const page = await browser.newPage({ user: stop.user });
      await watchLooks(page);
      await page.goto("/home/settings");
      await settled(page);
      await slowDown(page);
      const { steps } = await openScreen(page, stop.address);
      // Some lead on to a page that has a turn of its own.
      if (isOpen(page, stop.address)) results.push({ address: stop.address, steps: steps.length });
      await page.close();
    }
  }
  await Promise.all(Array.from({ length: PAGES_AT_ONCE }, openSome));

  const most = Math.max(...results.map(({ steps }) => steps));
  const longest = results.flatMap(({ address, steps }) => (steps === most ? address : []));
  return {
    name: "Code and data fetched one after the other before a screen shows, at most",
    value: most,
    atMost: 3,
    unit: "steps",
    note: `${results.length} addresses; ${longest.join(", ")}`,
  };
}
