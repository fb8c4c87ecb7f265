import { expect, type Page, type Request } from "@playwright/test";
import { backend, sql } from "../local-backend/testing/backend.ts";
import { addMessage, createDirectChat } from "../local-backend/testing/chats.ts";
import { createUserWithQuon } from "../local-backend/testing/money.ts";
import { createUser } from "../local-backend/testing/users.ts";
import { demoUsers } from "../supabase/seed/core.ts";
import { accessibilityFindings } from "./fixtures/accessibility.ts";
import { readRouteTable } from "./fixtures/routeTable.ts";
import { test } from "./fixtures/test.ts";

const QUIET_MS = 100;

/** A user with something to look at, and a function that turns a route's pattern into an address of it. */
async function arrange() {
  const [user, peer] = await Promise.all([createUserWithQuon(50), createUser()]);
  const chatId = await createDirectChat(user, peer);
  await addMessage(chatId, peer, "Shall we meet at the station?");
  await addMessage(chatId, user, "Yes, at eight.");
  const [{ product, shop, pool }] = await sql<[{ product: string; shop: string; pool: string }]>`
    select product.id as product, shop_zumi_number as shop,
      (select min(zumi_number) from treasury_pools where is_public) as pool
    from mall_products product join mall_merchants merchant on merchant.id = merchant_id
    where merchant.user_id = ${demoUsers.sofia.id} limit 1`;

  const examples = {
    ":conversationId": chatId,
    ":platform": "line",
    "mall/:id": `mall/${product}`,
    "shop/:zumi_number": `shop/${shop}`,
    "treasury/:zumi_number": `treasury/${pool}`,
  };
  const addressOf = (pattern: string) =>
    Object.entries(examples)
      .reduce((address, [parameter, example]) => address.replace(parameter, example), pattern)
      .replace(/:\w+|\*/g, "example")
      .replace(/^\/?/, "/");
  return { user, addressOf };
}

/** Reports failed requests and those to third parties, and gives a way to wait until none is under way. */
function watchRequests(page: Page, report: (fault: string) => void) {
  const pending = new Set<Request>();
  let lastActivity = Date.now();
  const isThirdParty = (url: string) =>
    url.startsWith("http") && ![backend.url, backend.appUrl].includes(new URL(url).origin);
  const end = (request: Request) => {
    pending.delete(request);
    lastActivity = Date.now();
  };

  page.on("request", (request) => {
    pending.add(request);
    if (isThirdParty(request.url())) report(`asks a third party for ${request.url()}`);
  });
  page.on("response", (response) => {
    if (response.status() >= 400) report(`got ${response.status()} from ${response.url()}`);
  });
  page.on("requestfinished", end);
  page.on("requestfailed", (request) => {
    end(request);
    const reason = request.failure()?.errorText;
    if (reason !== "net::ERR_ABORTED") report(`got ${reason} from ${request.url()}`);
  });

  return async function settled() {
    lastActivity = Date.now();
    await expect
      .poll(() => pending.size === 0 && Date.now() - lastActivity >= QUIET_MS, { intervals: [25] })
      .toBe(true);
    await expect(page.getByRole("status", { name: "Loading" })).toHaveCount(0);
  };
}

/** The page itself or a vertical scroller in it is wider than its box. Rows made to be swiped are fine. */
const scrollsSideways = (page: Page) =>
  page.evaluate(() =>
    [document.documentElement, ...document.querySelectorAll("main, .overflow-y-auto")].some(
      (element) =>
        element.scrollWidth > element.clientWidth + 1 && getComputedStyle(element).overflowX !== "hidden",
    ),
  );

for (const signedIn of [true, false]) {
  for (const screen of ["phone", "desktop"] as const) {
    for (const theme of ["dark", "light"] as const) {
      test(`every route is sound: ${signedIn ? "signed in" : "signed out"}, ${screen}, ${theme}`, async ({
        newPage,
      }) => {
        test.setTimeout(5 * 60_000);
        const { user, addressOf } = await arrange();
        const page = await newPage({ user: signedIn ? user : undefined, screen, theme });
        const faults: string[] = [];
        let address = "/home";
        const report = (fault: string) => faults.push(`${address} ${fault}`);
        const settled = watchRequests(page, report);
        await page.goto(address);
        await settled();

        // Many patterns share one page, such as the coming-soon page; axe needs to see it once in and out of the shell.
        const checked = { inShell: new Set<object>(), alone: new Set<object>() };
        for (const [pattern, entry] of Object.entries(await readRouteTable())) {
          address = addressOf(pattern);
          await page.evaluate((path) => {
            history.pushState(null, "", path);
            dispatchEvent(new PopStateEvent("popstate"));
          }, address);
          await settled();

          if (await page.getByRole("button", { name: "Reload" }).isVisible()) report("crashed");
          if (await scrollsSideways(page)) report("scrolls sideways");
          const seen = checked[address.startsWith("/home") ? "inShell" : "alone"];
          if ("redirect" in entry || seen.has(entry)) continue;
          seen.add(entry);
          (await accessibilityFindings(page)).forEach(report);
        }
        expect(faults).toEqual([]);
      });
    }
  }
}
