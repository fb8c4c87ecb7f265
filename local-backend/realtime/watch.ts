import type { Sql } from "postgres";
import { z } from "zod";
import type { Claims } from "../tokens.ts";
import { type Change, PUBLICATION } from "./changeLog.ts";
import { Refusal } from "./frames.ts";

export const watchRequest = z.strictObject({
  event: z.enum(["*", "INSERT", "UPDATE", "DELETE"]),
  schema: z.string(),
  table: z.string(),
  filter: z.string().optional(),
});
type WatchRequest = z.infer<typeof watchRequest> & { id: number };

/** A channel's interest in the changes of one table. */
export type Watch = Omit<WatchRequest, "filter"> & {
  filter: { column: string; value: string } | null;
  /** The log runs a little behind, so it may still hold changes from before the watch. */
  precedes(transaction: number): boolean;
};

/** Checks a request, so that a watch that could never fire is an error and not a silence. */
export async function prepareWatch(sql: Sql, claims: Claims, request: WatchRequest): Promise<Watch> {
  const [source] = await sql<{ oid: number; snapshot: string }[]>`
    select prrelid as oid, pg_current_snapshot()::text as snapshot
    from pg_publication_rel join pg_publication on pg_publication.oid = prpubid
    where pubname = ${PUBLICATION}
      and prrelid = to_regclass(format('%I.%I', ${request.schema}::text, ${request.table}::text))
      and realtime.key_columns(prrelid) is not null`;
  if (!source)
    throw new Refusal(`${request.schema}.${request.table} is not a published table with a primary key`);

  const filter = request.filter ? await prepareFilter(sql, claims, source.oid, request.filter) : null;
  return { ...request, filter, precedes: unseenBy(source.snapshot) };
}

export function matches(watch: Watch, change: Change): boolean {
  return (
    watch.table === change.table &&
    watch.schema === change.schema &&
    (watch.event === "*" || watch.event === change.type) &&
    (!watch.filter || change.cells[watch.filter.column] === watch.filter.value) &&
    watch.precedes(change.transaction)
  );
}

/** Filters are matched as text, which is right for the types whose equal values are written alike. */
async function prepareFilter(sql: Sql, claims: Claims, source: number, filter: string) {
  const [, column, value] = /^(\w+)=eq\.([^,"]*)$/.exec(filter) ?? [];
  if (column === undefined || value === undefined) {
    throw new Refusal(`Unsupported filter "${filter}": use <column>=eq.<value>`);
  }
  const [found] = await sql<{ type: string }[]>`
    select format_type(atttypid, null) as type
    from pg_attribute join pg_type on pg_type.oid = atttypid
    where attrelid = ${source} and attname = ${column}
      and attname = any (realtime.readable_columns(attrelid, ${claims.role}))
      and (typtype = 'e' or typname in ('text', 'varchar', 'uuid', 'bool', 'int2', 'int4', 'int8', 'date'))`;
  if (!found) throw new Refusal(`The column "${column}" cannot be filtered on`);

  const [written] = await sql<{ value: string }[]>`
    select format('%s', ${value}::text::${sql.unsafe(found.type)}) as value`.catch(() => []);
  if (!written) throw new Refusal(`"${value}" is not a value of the column "${column}"`);
  return { column, value: written.value };
}

/** A snapshot reads "oldest running:first not begun:those running in between". */
function unseenBy(snapshot: string) {
  const [, firstNotBegun, running = ""] = snapshot.split(":");
  const stillRunning = new Set(running.split(",").map(Number));
  return (transaction: number) => transaction >= Number(firstNotBegun) || stillRunning.has(transaction);
}
