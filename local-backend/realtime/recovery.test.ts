/*
 * Cuts a running host's database connections and checks that a table feed reports the error,
 * subscribes again and delivers later rows.
 */
import { createClient } from "@supabase/supabase-js";
import { expect, test } from "vitest";
import { watchTable } from "../testing/feed.ts";
import { startOwnHost } from "../testing/ownHost.ts";

// On a backend of its own, since every other test's feed would be cut too.
test("when its database connections are killed, the feed has subscribers join again and goes on", async () => {
  await using running = new AsyncDisposableStack();
  const { sql, url, anonKey, stop } = await startOwnHost({}, { seeded: false });
  running.defer(stop);
  await sql`
    create table test_ticks (id int primary key);
    grant select on test_ticks to anon;
    alter publication supabase_realtime add table test_ticks`.simple();
  const feed = running.use(await watchTable(createClient(url, anonKey), "test_ticks"));

  // Spares only the session that runs this statement. Replication connections are listed as
  // `walsender`, apart from ordinary clients.
  await sql`
    select pg_terminate_backend(pid) from pg_stat_activity
    where pid <> pg_backend_pid() and backend_type in ('client backend', 'walsender')`;

  // The insert has to wait for the second "SUBSCRIBED": a row committed before the new watch would
  // not be delivered to it.
  await expect
    .poll(() => feed.statuses, { timeout: 15_000 })
    .toEqual(["SUBSCRIBED", "CHANNEL_ERROR", "SUBSCRIBED"]);
  await sql`insert into test_ticks values (1)`;
  expect(await feed.received(1)).toMatchObject([{ new: { id: 1 } }]);
}, 60_000);
