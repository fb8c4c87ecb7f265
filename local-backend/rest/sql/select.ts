/*
 * Builds the reading parts of a statement from a parsed query: the matching rows, the selected
 * columns, and the order and range. Embeds make it recursive: a page selects its embeds as
 * subqueries, each of which has rows and a page of its own. Conditions, inner embeds and related
 * orders follow the same links. Each time a link is followed the target gets a fresh alias, so a
 * table can appear at several levels without a clash.
 */
import { RestError, unsupported } from "../errors.ts";
import type { Condition } from "../request/conditions.ts";
import {
  type Embed,
  embedsOf,
  findEmbed,
  type Ordering,
  type Query,
  requireEmbed,
  type Selected,
} from "../request/query.ts";
import { findLink, findRelation } from "../schema/lookup.ts";
import { type Builder, quote, type Source } from "./builder.ts";
import { comparisonSql } from "./comparison.ts";

/**
 * A type name cannot be a parameter, so only names from this list reach the statement.
 */
const casts = "text int integer bigint numeric float8 boolean date timestamptz uuid json jsonb".split(" ");

/** The rows of `embed` that belong to the current row of `parent`. */
function follow(builder: Builder, parent: Source, embed: Embed) {
  const link = findLink(builder.catalogue, parent.relation.name, embed.name, embed.hint);
  const source = builder.source(findRelation(builder.catalogue, link.target));
  // For a key from `author_id` to `id`, followed forwards, this gives `_1."id" = _0."author_id"`,
  // which ties the subquery to the current parent row.
  const join = link.pairs.map(({ near, far }) => `${source.column(far)} = ${parent.column(near)}`);
  return { source, many: link.many, rows: rowsSql(builder, source, embed.query, join) };
}

/**
 * Follows the link anew, so the test has its own alias and parameters even where the same embed is
 * also selected.
 */
const existsSql = (builder: Builder, parent: Source, embed: Embed) =>
  `exists (select ${follow(builder, parent, embed).rows})`;

export function conditionSql(builder: Builder, source: Source, query: Query, condition: Condition): string {
  // The parentheses let `not` cover the whole test and keep an `or` together when the caller joins
  // it with `and`.
  const signed = (test: string) => `${condition.negated ? "not " : ""}(${test})`;
  if ("junction" in condition) {
    const parts = condition.conditions.map((part) => conditionSql(builder, source, query, part));
    return signed(parts.join(` ${condition.junction} `));
  }
  // `author=is.null` asks for the rows whose embed found nothing, unless a column has that name.
  const { name } = condition.field;
  const asksForNull = condition.operator === "is" && condition.value === "null";
  const embed = asksForNull && findEmbed(query, name);
  if (embed && !source.relation.columns.some((column) => column.name === name)) {
    // `author=not.is.null` comes out as `not (not exists (…))`, the parents whose embed found
    // something.
    return signed(`not ${existsSql(builder, source, embed)}`);
  }
  return signed(comparisonSql(builder, source, condition));
}

/** `from … where …`: all rows that the query matches, before order and range. */
export function rowsSql(builder: Builder, source: Source, query: Query, join: string[] = []): string {
  // An inner embed drops parents without a matching row, and the embed's own filters count in that
  // match.
  const tests = [
    ...join,
    ...query.where.map((condition) => conditionSql(builder, source, query, condition)),
    ...embedsOf(query)
      .filter((embed) => embed.inner)
      .map((embed) => existsSql(builder, source, embed)),
  ];
  return `from ${source.from}${tests.length > 0 ? ` where ${tests.join(" and ")}` : ""}`;
}

function embedSql(builder: Builder, parent: Source, embed: Embed) {
  const { source, many, rows } = follow(builder, parent, embed);
  // `json_agg` over no rows is null, so an empty list needs the fallback. A single embed without a
  // row stays null.
  const json = many ? "coalesce(json_agg(_embed.*), '[]')" : "row_to_json(_embed.*)";
  return `(select ${json} from (${pageSql(builder, source, embed.query, rows)}) as _embed)`;
}

function selectedSql(builder: Builder, source: Source, item: Selected): string[] {
  const { columns } = source.relation;
  // Columns are listed from the catalogue, which leaves out computed columns; those have to be
  // asked for by name.
  if (item.kind === "all") return columns.map(({ name }) => `${source.column(name)} as ${quote(name)}`);
  if (item.kind === "embed") {
    // An embed without columns is there only to be filtered on.
    return item.query.select.length > 0 ? [`${embedSql(builder, source, item)} as ${quote(item.alias)}`] : [];
  }
  // A real column named `count` wins over the aggregate.
  if (item.field.name === "count" && !columns.some(({ name }) => name === "count")) {
    return [`count(*) as ${quote(item.alias)}`];
  }
  const cast = casts.find((type) => type === item.cast);
  if (item.cast && !cast) throw unsupported(`a cast to "${item.cast}"`);
  return [`${builder.field(source, item.field)}${cast ? `::${cast}` : ""} as ${quote(item.alias)}`];
}

function sortKeySql(builder: Builder, parent: Source, query: Query, { embed, field }: Ordering) {
  if (!embed) return builder.field(parent, field);
  const { source, many, rows } = follow(builder, parent, requireEmbed(query, embed));
  // Several related rows would give no single value to sort by.
  if (many) throw new RestError(400, "PGRST118", `A related order on '${embed}' is not possible`);
  return `(select ${builder.field(source, field)} ${rows})`;
}

/** The asked columns of `rows`, ordered and cut to the asked range. */
export function pageSql(builder: Builder, source: Source, query: Query, rows: string): string {
  // `rows` must have been made from the same `source`, since the columns refer to its alias. An
  // empty list is fine: PostgreSQL accepts a select without columns.
  const columns = query.select.flatMap((item) => selectedSql(builder, source, item));
  const order = query.order.map((ordering) => {
    const nulls = ordering.nulls ? ` nulls ${ordering.nulls}` : "";
    return `${sortKeySql(builder, source, query, ordering)} ${ordering.descending ? "desc" : "asc"}${nulls}`;
  });
  return [
    `select ${columns.join(", ")} ${rows}`,
    order.length > 0 && `order by ${order.join(", ")}`,
    query.limit !== undefined && `limit ${builder.parameter(query.limit)}`,
    query.offset !== undefined && `offset ${builder.parameter(query.offset)}`,
  ]
    .filter(Boolean)
    .join(" ");
}
