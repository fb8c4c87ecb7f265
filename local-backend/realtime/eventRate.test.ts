/*
 * Drives one host to its event limits and checks what subscribers notice. At 100 events a second,
 * averaged over 60 seconds, table changes and broadcasts each have 6,000 to spend.
 */
import { createClient } from "@supabase/supabase-js";
import { expect, test } from "vitest";
import { watchBroadcasts, watchTable } from "../testing/feed.ts";
import { startOwnHost } from "../testing/ownHost.ts";

const FEEDS = 100;

test("beyond a hosted project's limits, table changes and SQL's broadcasts vanish, and others close channels", async () => {
  await using running = new AsyncDisposableStack();
  const host = await startOwnHost({ REALTIME_EVENTS_PER_SECOND: "100" }, { seeded: false });
  running.defer(host.stop);
  const { sql } = host;
  await sql`
    create table test_ticks (id int primary key);
    grant select on test_ticks to anon;
    alter publication supabase_realtime add table test_ticks`.simple();
  const client = createClient(host.url, host.anonKey);
  running.defer(async () => void (await client.removeAllChannels()));

  // Each row costs one event per feed, so 60 rows for 100 feeds use up the 6,000 and the 61st
  // reaches nobody.
  const feeds = await Promise.all(Array.from({ length: FEEDS }, () => watchTable(client, "test_ticks")));
  await sql`insert into test_ticks select generate_series(1, 61)`;
  for (const feed of feeds) await feed.received(60);

  // Broadcasts are counted apart: here 3,000 that are sent and received.
  const hearer = await watchBroadcasts(client, "ticks");
  // A broadcast with one hearer counts twice, once sent and once delivered, so 3,000 of them spend
  // the whole allowance.
  const broadcast = (event: string, times: number) =>
    sql`select realtime.send('{}', ${event}, 'ticks', false) from generate_series(1, ${times}::integer)`;
  await broadcast("tick", 3000);
  await hearer.received(3000);
  await broadcast("beyond", 1);
  await client.channel("other").httpSend("other", {});
  expect([hearer.events.length, hearer.statuses]).toEqual([3000, ["SUBSCRIBED"]]);

  // Unlike the one from SQL, this broadcast is still attempted beyond the limit, and the failed
  // delivery closes the hearer's channel. The feeds are in other rooms and stay subscribed.
  await createClient(host.url, host.anonKey).channel("ticks").httpSend("tick", {});
  await expect.poll(() => hearer.statuses).toEqual(["SUBSCRIBED", "CLOSED"]);
  expect(hearer.events).toHaveLength(3000);
  for (const feed of feeds) expect([feed.events.length, feed.statuses]).toEqual([60, ["SUBSCRIBED"]]);
}, 60_000);
