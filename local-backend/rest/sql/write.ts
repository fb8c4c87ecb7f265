/*
 * Builds inserts, updates and deletes as a common table expression named `_written`, followed by a
 * select that answers from the rows it returns. The answer is built first, because it decides
 * which columns the write has to return. Updates and deletes take their filters out of the query
 * beforehand, and sent values arrive as one JSON parameter that is read as typed rows.
 */
import { RestError, unsupported } from "../errors.ts";
import type { Body } from "../request/body.ts";
import type { Preferences } from "../request/preferences.ts";
import type { Query } from "../request/query.ts";
import type { Column } from "../schema/catalogue.ts";
import { findColumn } from "../schema/lookup.ts";
import { answerSql, type Form } from "./answer.ts";
import { type Builder, quote, type Source } from "./builder.ts";
import { conditionSql } from "./select.ts";

/** A write, and what is asked of the rows that it touches. */
export type Write = { builder: Builder; target: Source; query: Query; form: Form };

/** Reads the JSON object `json` as the row `_sent`, each value as the type of its column. */
export function sentSql(json: string, columns: Pick<Column, "name" | "type">[]) {
  // `json` is an SQL expression, either a parameter or `_row.value`. Names and types come from the
  // catalogue; a key that the object lacks reads as null.
  return `json_to_record(${json}) as _sent (${columns.map(({ name, type }) => `${quote(name)} ${type}`).join(", ")})`;
}

const namesOf = (columns: Column[]) => columns.map(({ name }) => quote(name)).join(", ");

/** Returning a column takes the right to read it, so a write returns only those that its answer uses. */
function answered({ builder, target, query, form }: Write, statement: (returning: string) => string) {
  const used = new Map<string, string>();
  const written: Source = {
    relation: target.relation,
    from: "_written",
    // Asking for a column also records it in `used`, and `target.column` refuses unknown names. A
    // map keeps a column that is asked for twice from being returned twice.
    column(name) {
      used.set(name, `${target.column(name)} as ${quote(name)}`);
      return `_written.${quote(name)}`;
    },
  };
  // Has to run before `statement` is called, since it fills `used`. Both halves share one builder,
  // so their parameter numbers do not collide.
  const answer = answerSql(builder, written, query, form);
  // `returning` needs at least one expression, so a constant stands in when the answer uses no
  // column; the rows can still be counted.
  return `with _written as (${statement([...used.values()].join(", ") || "1")}) ${answer}`;
}

/** An update's or a delete's filters choose the rows to change; they do not thin out the answer. */
function splitFilters(write: Write, command: "UPDATE" | "DELETE") {
  const { builder, target, query } = write;
  // Without this check a request with no filter would change the whole table.
  if (query.where.length === 0) throw new RestError(400, "21000", `${command} requires a WHERE clause`);
  if (query.limit !== undefined || query.offset !== undefined) throw unsupported(`a range on ${command}`);
  return {
    where: query.where.map((condition) => conditionSql(builder, target, query, condition)).join(" and "),
    unfiltered: { ...write, query: { ...query, where: [] } },
  };
}

/**
 * Gives nothing if no handling of duplicates was asked for or there is no key, and a conflict then
 * fails as usual. With no columns sent there is nothing to set, so even a merge does nothing.
 */
function conflictSql(key: Column[], sent: Column[], duplicates: Preferences["duplicates"]) {
  if (!duplicates || key.length === 0) return "";
  if (duplicates === "ignore" || sent.length === 0) return `on conflict (${namesOf(key)}) do nothing`;
  const changes = sent.map(({ name }) => `${quote(name)} = excluded.${quote(name)}`);
  return `on conflict (${namesOf(key)}) do update set ${changes.join(", ")}`;
}

export function insertSql(
  write: Write,
  body: Body,
  preferences: Preferences,
  conflictKey: string[] | undefined,
) {
  const { builder, target, query } = write;
  if (query.where.length > 0) throw unsupported("filters on an insert");
  const columns = body.keys.map((name) => findColumn(target.relation, name));
  // A key named by the caller takes precedence over the primary key.
  const key = (conflictKey ?? target.relation.primaryKey).map((name) => findColumn(target.relation, name));

  const values = columns.map((column) => {
    const sent = `_sent.${quote(column.name)}`;
    if (!preferences.missingIsDefault || column.default === null) return sent;
    // `->` gives an SQL null only for an absent key. For `{"a": null}` it gives a JSON null, so an
    // explicit null is stored and not replaced by the default.
    const isMissing = `_row.value -> ${builder.parameter(column.name)}::text is null`;
    return `case when ${isMissing} then ${column.default} else ${sent} end`;
  });
  const rows = `json_array_elements(${builder.parameter(body.json)}) as _row`;
  // Without columns, each element of the array still inserts one row made of defaults.
  const content =
    columns.length > 0
      ? `(${namesOf(columns)}) select ${values.join(", ")} from ${rows}, ${sentSql("_row.value", columns)}`
      : `select from ${rows}`;
  const conflict = conflictSql(key, columns, preferences.duplicates);
  return answered(
    write,
    (returning) => `insert into ${target.from} ${content} ${conflict} returning ${returning}`,
  );
}

export function updateSql(write: Write, body: Body) {
  const { builder, target } = write;
  const { where, unfiltered } = splitFilters(write, "UPDATE");
  const columns = body.keys.map((name) => findColumn(target.relation, name));
  if (columns.length === 0) {
    // Nothing to set touches no row.
    return answered(
      unfiltered,
      (returning) => `select ${returning} from ${target.from} where ${where} limit 0`,
    );
  }
  const changes = columns.map(({ name }) => `${quote(name)} = _sent.${quote(name)}`).join(", ");
  // The body is read as a single object and so as one row, which means each matching target row is
  // updated once.
  const sent = sentSql(builder.parameter(body.json), columns);
  return answered(
    unfiltered,
    (returning) => `update ${target.from} set ${changes} from ${sent} where ${where} returning ${returning}`,
  );
}

export function deleteSql(write: Write) {
  const { where, unfiltered } = splitFilters(write, "DELETE");
  return answered(
    unfiltered,
    (returning) => `delete from ${write.target.from} where ${where} returning ${returning}`,
  );
}
