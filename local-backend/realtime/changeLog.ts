import postgres from "postgres";
import type { HostContext } from "../context.ts";

export const PUBLICATION = "supabase_realtime";

/** A row as the log has it: each value in PostgreSQL's text form, apart from JSON, which is parsed. */
export type Cells = Record<string, unknown>;

export type Change = {
  type: "INSERT" | "UPDATE" | "DELETE";
  schema: string;
  table: string;
  transaction: number;
  committedAt: Date;
  /** The new row; of a delete, as much of the old row as the table's replica identity keeps. */
  cells: Cells;
  /** Large columns that an update did not change, unless the table's replica identity is full. */
  leftOut: string[];
  /** Holds at least the key that the row had. Null for an insert. */
  oldCells: Cells | null;
};

type Listener = {
  /** Called in commit order; the log waits for the promise. */
  onChange(change: Change): Promise<void> | undefined;
  /** The connection was lost and is back. What was committed in between is gone. */
  onGap(): void;
};

const TYPES = { insert: "INSERT", update: "UPDATE", delete: "DELETE" } as const;

/** Follows the publication by logical replication. Resolves, once it is live, to a function that stops it. */
export async function followChangeLog(context: HostContext, listener: Listener) {
  // The driver's parsers would round times to milliseconds, so values stay text until PostgreSQL reads them back.
  const builtInTypes = await context.sql<{ oid: number }[]>`
    select oid::int from pg_type where oid < 16384 and typname not in ('json', 'jsonb')`;
  const replication = postgres(context.databaseUrl, {
    publications: PUBLICATION,
    types: {
      verbatim: { to: 25, from: builtInTypes.map(({ oid }) => oid), serialize: String, parse: String },
    },
  });

  let wasLive = false;
  await replication.subscribe(
    "*",
    (row, info) => {
      if (info.command === "truncate" || !row || !info.xid || !info.time) return;
      const before = info.command === "update" ? info.old : null;
      // A whole old row still has the large values that an update leaves out.
      const written = Object.entries(row).filter(([, value]) => value !== undefined);
      const cells = {
        ...(info.command === "update" && !info.key ? before : null),
        ...Object.fromEntries(written),
      };
      return listener.onChange({
        type: TYPES[info.command],
        schema: info.relation.schema,
        table: info.relation.table,
        transaction: info.xid,
        committedAt: info.time,
        cells,
        leftOut: Object.keys(row).filter((column) => cells[column] === undefined),
        oldCells: info.command === "insert" ? null : (before ?? cells),
      });
    },
    () => {
      if (wasLive) listener.onGap();
      wasLive = true;
    },
    (error) => console.warn(`Realtime lost the change log and is reconnecting: ${error.message}`),
  );
  return () => replication.end({ timeout: 1 });
}
