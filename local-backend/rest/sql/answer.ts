import type { Query } from "../request/query.ts";
import type { Builder, Source } from "./builder.ts";
import { pageSql, rowsSql } from "./select.ts";

const maxRows = 1000;

/** Every statement answers with one such row. */
export type Answer = { json: string | null; size: number; total: number | null };

export type Form = {
  shape: "list" | "single" | "none";
  /** Whether to count the matching rows beyond the page. */
  count: boolean;
};

export const capped = (query: Query): Query => ({
  ...query,
  limit: Math.min(query.limit ?? maxRows, maxRows),
});

/** The select that makes an `Answer` of a query. `item` is what stands in the JSON for each row of `_page`. */
export function answerSql(builder: Builder, source: Source, query: Query, form: Form, item = "_page.*") {
  const rows = rowsSql(builder, source, query);
  const json = {
    list: `coalesce(json_agg(${item}), '[]')`,
    single: `json_agg(${item}) -> 0`,
    none: "null",
  }[form.shape];
  const total = form.count ? `select count(*) ${rows}` : "null";
  return `select (${json})::text as json, count(*)::int as size, (${total})::float8 as total
    from (${pageSql(builder, source, query, rows)}) as _page`;
}
