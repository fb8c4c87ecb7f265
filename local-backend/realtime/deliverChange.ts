import { setTimeout as sleep } from "node:timers/promises";
import type { Sql } from "postgres";
import type { Change } from "./changeLog.ts";
import { type Channel, type Channels, checkToken } from "./channel.ts";
import type { EventRate } from "./eventRate.ts";
import { matches, type Watch } from "./watch.ts";

type Recipient = { channel: Channel; watches: Watch[] };

type View = { audience: number[]; columns: string[]; record: unknown; old_record: unknown };

/** Sends a change to those who watch for it and may read it. A change that nobody watches costs no query. */
export function deliverChange(sql: Sql, channels: Channels, change: Change) {
  const recipients: Recipient[] = [];
  for (const channel of channels) {
    const watches = channel.watches.filter((watch) => matches(watch, change));
    if (watches.length > 0 && checkToken(channel)) recipients.push({ channel, watches });
  }
  if (recipients.length === 0) return undefined;

  return deliverTo(sql, channels.changes, recipients, change).catch((error: unknown) => {
    console.error(`Realtime could not deliver a change of ${change.table}:`, error);
    for (const { channel } of recipients) channel.interrupt("A change could not be delivered");
  });
}

async function deliverTo(sql: Sql, rate: EventRate, recipients: Recipient[], change: Change) {
  // The row rules are asked once for each set of claims, however many channels share it.
  const byClaims = Map.groupBy(recipients, ({ channel }) => JSON.stringify(channel.claims));
  const groups = [...byClaims.values()];

  await untilVisible(sql, change.transaction);
  const views = await sql<View[]>`
    select * from realtime.views_of_change(
      format('%I.%I', ${change.schema}::text, ${change.table}::text)::regclass,
      ${change.type === "DELETE" ? null : JSON.stringify(change.cells)}::text::json,
      ${change.oldCells && JSON.stringify(change.oldCells)}::text::json,
      ${change.leftOut},
      ${`[${[...byClaims.keys()].join()}]`}::text::jsonb
    )`;

  const { type, schema, table, committedAt } = change;
  for (const { audience, columns, record, old_record } of views) {
    // No column types are sent: the values are final, and the client would convert them again.
    const data = {
      type,
      schema,
      table,
      commit_timestamp: committedAt,
      columns: [],
      record,
      old_record,
      errors: null,
    };
    for (const { channel, watches } of audience.flatMap((group) => groups[group] ?? [])) {
      // A channel may have changed its token since it joined, and a filter would betray a hidden column.
      const ids = watches
        .filter(({ filter }) => !filter || columns.includes(filter.column))
        .map(({ id }) => id);
      // Beyond the limit it vanishes without a sign.
      if (ids.length > 0 && rate.admit()) channel.push("postgres_changes", { ids, data });
    }
  }
}

/** A commit reaches the log a moment before other connections see it, and the row rules need to see it. */
async function untilVisible(sql: Sql, transaction: number) {
  for (;;) {
    const seen = await sql`
      select where pg_visible_in_snapshot(${String(transaction)}::text::xid8, pg_current_snapshot())`;
    if (seen.length > 0) return;
    await sleep(1);
  }
}
