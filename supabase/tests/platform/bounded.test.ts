import { expect, test } from "vitest";
import { sql } from "../../../local-backend/testing/backend.ts";

/** Whether a check, as PostgreSQL prints it, limits the column's length or lists its values. */
function bounds(check: string, column: string) {
  const name = `"?\\b${column}"?`;
  const length = `length\\(\\(?${name}(\\)::text)?\\) (<=|<|=) `;
  const listed = `\\(${name} (= ANY \\(ARRAY\\[|= '|<@ )`;
  return new RegExp(`${length}|${listed}`).test(check);
}

// A foreign key admits only what is stored already, and varchar(n) is a bound by itself.
test("every text, JSON or array column that a client writes has a bound", async () => {
  const columns = await sql<{ relation: string; name: string; checks: string[] }[]>`
    select attrelid::regclass::text as relation, attname as name,
      array(
        select pg_get_constraintdef(oid) from pg_constraint
        where conrelid = attrelid and contype = 'c' and conkey = array[attnum]
      ) as checks
    from pg_attribute join pg_class on pg_class.oid = attrelid join pg_type on pg_type.oid = atttypid
    where relkind = 'r' and relnamespace = 'public'::regnamespace and relname !~ '^test_'
      and attnum > 0 and not attisdropped and attgenerated = ''
      and (typcategory = 'A' or typcategory = 'S' and atttypmod < 0 or typname in ('json', 'jsonb', 'bytea'))
      and (has_column_privilege('anon', attrelid, attnum, 'insert, update')
        or has_column_privilege('authenticated', attrelid, attnum, 'insert, update'))
      and not exists (select from pg_constraint where conrelid = attrelid and contype = 'f' and attnum = any (conkey))`;

  const unbounded = columns.filter(({ name, checks }) => !checks.some((check) => bounds(check, name)));
  expect(
    unbounded.map(({ relation, name }) => `${relation}.${name}`),
    "add check (length(column) <= n), or length(column::text) for JSON and arrays",
  ).toEqual([]);
});

test("every bucket has a size limit", async () => {
  const unlimited = await sql`select id from storage.buckets where file_size_limit is null and id !~ '^test'`;
  expect(unlimited.map(({ id }) => id)).toEqual([]);
});
