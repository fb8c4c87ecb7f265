/*
 * Times the reads behind the number market's page on a small and a large table. `recordReads`
 * opens the page once in a browser and keeps the paths it asked for; `startMarket` fills a
 * separate backend and replays those paths against it. The reads must be recorded first, since
 * both markets need them, and the figure follows the page when its queries change.
 */
import assert from "node:assert/strict";
import { startOwnHost } from "../local-backend/testing/ownHost.ts";
import { launchBrowser } from "./tools/browser.ts";
import type { Figure } from "./tools/figure.ts";
import { requestsOfScreen } from "./tools/requests.ts";
import { compare, timed } from "./tools/timing.ts";

const ROUNDS = 100;

async function recordReads() {
  await using browser = await launchBrowser();
  const page = await browser.newPage({});
  const urls = await requestsOfScreen(page, "/home/apps/marketplace", page.getByText("User Listings"));
  // The origin is dropped, because the paths are later sent to other hosts.
  return urls
    .filter((url) => url.pathname.endsWith("/number_marketplace"))
    .map((url) => url.pathname + url.search);
}

/** A backend of its own whose market holds the demo stock, and the numbers of `accounts` sign-ups. */
async function startMarket(accounts: number, reads: string[]) {
  // Stops the host if any later step throws. `move` hands that duty to the returned object,
  // without which the host would stop on return.
  await using running = new AsyncDisposableStack();
  const { sql, url, anonKey, stop } = await startOwnHost();
  running.defer(stop);
  // `set local` lasts until the transaction ends, so the setting and the insert must share one.
  await sql.begin(async (tx) => {
    // Without triggers and foreign keys, which only slow the filling down.
    await tx`set local session_replication_role = replica`;
    // One number makes a whole row: n = 255 gives number 21200000255 and an id of thirty zeros and
    // "ff", used as holder too. Ids and numbers thus stay distinct.
    await tx`
      insert into number_marketplace (id, zumi_number, holder_user_id, tier_level, created_at)
      select id, (21200000000 + n)::text, id, 1, null
      from generate_series(1, ${accounts}::integer) as n, cast(lpad(to_hex(n), 32, '0') as uuid) as id`;
  });
  // Gives the planner statistics that match the filled table.
  await sql`analyze number_marketplace`;

  async function read(path: string) {
    // An error reply is an object and fails the check, so a quick failure can't pass for a quick
    // read.
    const rows: unknown = await (await fetch(url + path, { headers: { apikey: anonKey } })).json();
    assert(Array.isArray(rows) && rows.length > 0, `${path} must find numbers`);
  }
  const started = running.move();
  return {
    open: timed(() => Promise.all(reads.map(read))),
    [Symbol.asyncDispose]: () => started.disposeAsync(),
  };
}

export async function measure(): Promise<Figure[]> {
  const reads = await recordReads();
  assert(reads.length > 0, "The page must read the market");
  await using small = await startMarket(1000, reads);
  await using large = await startMarket(1_000_000, reads);
  const [million, thousand] = await compare(large.open, small.open, ROUNDS);
  return [
    {
      name: "Opening the number market with a million held numbers, against a thousand",
      value: million / thousand,
      atMost: 2,
      unit: "×",
      note: `${million.toFixed(2)} ms against ${thousand.toFixed(2)} ms`,
    },
  ];
}
