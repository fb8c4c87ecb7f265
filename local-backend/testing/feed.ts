import { randomUUID } from "node:crypto";
import { once } from "node:events";
import type { RealtimeChannel, RealtimePostgresChangesPayload } from "@supabase/supabase-js";
import type { ISql } from "postgres";
import type { BackendClient } from "../../supabase/functions/_shared/clients.ts";

type TableChange = RealtimePostgresChangesPayload<Record<string, unknown>>;

/** For each next event, so that a long burst on a busy machine is not taken for a lost one. */
const PATIENCE_MS = 8000;

/**
 * Collects a table's changes as the client's user gets them. Live once it resolves; take it with `await using`.
 * Changes arrive in commit order, so to show that one was withheld, make a visible one after it and await that.
 */
export function watchTable(client: BackendClient, table: string, filter?: string) {
  return collect<TableChange>(client, client.channel(randomUUID()), (channel, add) =>
    channel.on("postgres_changes", { event: "*", schema: "public", table, filter }, add),
  );
}

/**
 * Follows all that is told of one thing, such as a room: changes of its own row in `table`, and of the rows that name it in
 * the column `key` of whichever other table has a change feed.
 */
export async function watchAllOf(
  client: BackendClient,
  sql: ISql,
  { table, key, id }: { table: string; key: string; id: string },
) {
  const others = await sql<{ name: string }[]>`
    select tablename as name from pg_publication_tables
    join information_schema.columns on table_name = tablename and table_schema = schemaname and column_name = ${key}
    where pubname = 'supabase_realtime'`;
  const feeds = await Promise.all([
    watchTable(client, table, `id=eq.${id}`),
    ...others.map(({ name }) => watchTable(client, name, `${key}=eq.${id}`)),
  ]);
  return {
    /** So far, such as "INSERT live_comments". */
    told: () => feeds.flatMap(({ events }) => events.map((event) => `${event.eventType} ${event.table}`)),
    [Symbol.asyncDispose]: async () =>
      void (await Promise.all(feeds.map((feed) => feed[Symbol.asyncDispose]()))),
  };
}

/** Collects the broadcasts on a channel, as `watchTable` collects changes. */
export function watchBroadcasts(client: BackendClient, name: string, options: { private?: boolean } = {}) {
  const config = { ...options, broadcast: { ack: true } };
  return collect<{ event: string; payload: unknown }>(
    client,
    client.channel(name, { config }),
    (channel, add) =>
      channel.on("broadcast", { event: "*" }, ({ event, payload }) => add({ event, payload })),
  );
}

async function collect<Item>(
  client: BackendClient,
  channel: RealtimeChannel,
  bind: (channel: RealtimeChannel, add: (event: Item) => void) => void,
) {
  const events: Item[] = [];
  const statuses: string[] = [];
  const arrivals = new EventTarget();
  const close = async () => void (await client.removeChannel(channel));
  bind(channel, (event) => {
    events.push(event);
    arrivals.dispatchEvent(new Event("arrival"));
  });

  await client.realtime.setAuth();
  const refusal = await new Promise<Error | null>((resolve) =>
    channel.subscribe((status, error) => {
      statuses.push(status);
      resolve(status === "SUBSCRIBED" ? null : (error ?? new Error(status)));
    }),
  );
  if (refusal) {
    await close();
    throw refusal;
  }

  return {
    channel,
    events,
    statuses,
    /** All events so far, as soon as there are at least `count`. */
    async received(count: number) {
      while (events.length < count) {
        const signal = AbortSignal.timeout(PATIENCE_MS);
        await once(arrivals, "arrival", { signal }).catch(() => {
          throw new Error(`Expected ${count} events, got ${JSON.stringify(events)}`);
        });
      }
      return [...events];
    },
    [Symbol.asyncDispose]: close,
  };
}
