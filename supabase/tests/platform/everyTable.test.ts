import { randomUUID } from "node:crypto";
import { afterAll, beforeAll, expect, test } from "vitest";
import { asCaller } from "../../../local-backend/database/asCaller.ts";
import { startOwnHost } from "../../../local-backend/testing/ownHost.ts";
import type { Claims } from "../../../local-backend/tokens.ts";
import { demoUsers } from "../../seed/core.ts";
import { READABLE_TABLES } from "./openings.ts";

const { sql, stop } = await startOwnHost();
afterAll(stop);

const OWNER = demoUsers.alice.id;
/** Has a row in every table too, as a shop's owner who looks at the orders of other shops. */
const NEIGHBOUR = randomUUID();
const signedIn = (sub: string): Claims => ({ role: "authenticated", sub, is_anonymous: false });
const CALLERS = {
  visitor: { role: "anon" },
  user: signedIn(randomUUID()),
  neighbour: signedIn(NEIGHBOUR),
} satisfies Record<string, Claims>;

const tables = await sql<{ name: string; is_view: boolean }[]>`
  select oid::regclass::text as name, relkind = 'v' as is_view from pg_class
  where relkind in ('r', 'v') and relnamespace::regnamespace::text in ('public', 'private') order by name`;

/** The table's columns, each with SQL for a value: the owner for every id, else something of its type. */
function columnsOf(table: string, { owner = OWNER, role = "postgres" } = {}) {
  return sql<{ name: string; value: string; readable: boolean; insertable: boolean; updatable: boolean }[]>`
    select quote_ident(attname) as name,
      has_column_privilege(${role}, attrelid, attnum, 'select') as readable,
      has_column_privilege(${role}, attrelid, attnum, 'insert') as insertable,
      has_column_privilege(${role}, attrelid, attnum, 'update') as updatable,
      case
        when atttypid = 'uuid'::regtype then quote_literal(${owner}::text)
        when atthasdef or attidentity <> '' or not attnotnull then 'default'
        when typcategory = 'E' then format('enum_first(null::%s)', atttypid::regtype)
        when typcategory = 'D' then 'now()'
        when typcategory = 'A' then quote_literal('{}')
        when typcategory = 'R' then quote_literal('empty')
        when typcategory = 'S' then quote_literal(left(${owner}, 8))
        else quote_literal('1')
      end as value
    from pg_attribute join pg_type on pg_type.oid = atttypid
    where attrelid = ${table}::regclass and attnum > 0 and not attisdropped and attgenerated = ''`;
}

const insertInto = (table: string, columns: { name: string; value: string }[]) =>
  `insert into ${table} (${columns.map(({ name }) => name)}) values (${columns.map(({ value }) => value)})`;

// The seed leaves many tables empty, so each gets a made-up row of the owner's and one of the neighbour's. Constraints
// and triggers would refuse such rows; without them, the grants and the row rules stand alone.
beforeAll(async () => {
  const constraints = await sql<{ statement: string }[]>`
    select format('alter table %s drop constraint if exists %I', conrelid::regclass, conname) as statement
    from pg_constraint
    where contype in ('c', 'f') and conrelid <> 0 and connamespace::regnamespace::text in ('public', 'private')`;
  for (const { statement } of constraints) await sql.unsafe(statement);

  for (const { name } of tables.filter((table) => !table.is_view)) {
    await sql.unsafe(`alter table ${name} disable trigger user`);
    for (const owner of [OWNER, NEIGHBOUR]) {
      await sql.unsafe(`${insertInto(name, await columnsOf(name, { owner }))} on conflict do nothing`);
    }
  }
});

/** Whether the statement got past the access rules to a row. A constraint's error means that it did. */
async function reachesRow(claims: Claims, statement: string) {
  try {
    return (await asCaller(sql, claims, async (tx) => (await tx.unsafe(statement)).count)) > 0;
  } catch (error) {
    const code = error instanceof Error && "code" in error ? String(error.code) : "";
    if (code === "42501") return false;
    if (code.startsWith("23")) return true;
    throw error;
  }
}

/** Which rows are not the neighbour's, by what a signed-in user may read of them. */
async function ofOthers(table: string) {
  const columns = (await columnsOf(table, { role: "authenticated" })).filter((column) => column.readable);
  return `concat_ws(' ', ${["''", ...columns.map(({ name }) => name)]}) not like '%${NEIGHBOUR}%'`;
}

test("only the reviewed tables show a row to another user or a visitor", async () => {
  const readable: Record<string, string> = {};
  for (const { name } of tables) {
    const others = `select from ${name} where ${await ofOthers(name)}`;
    if (await reachesRow(CALLERS.neighbour, others)) readable[name] = "user";
    if (await reachesRow(CALLERS.visitor, `select from ${name}`)) readable[name] = "visitor";
  }
  expect(readable).toEqual(READABLE_TABLES);
});

test.each(Object.entries(CALLERS))(
  "a %s changes no row of another user and adds none in their name",
  async (_, claims) => {
    const passed: string[] = [];
    for (const { name: table } of tables.filter(({ is_view }) => !is_view)) {
      const columns = await columnsOf(table, claims);
      const insertable = columns.filter((column) => column.insertable);
      // Without a WHERE clause no read rule applies, so the write rule is on its own.
      const rows = claims === CALLERS.neighbour ? ` where ${await ofOthers(table)}` : "";
      const attempts = [
        ...(insertable.length > 0 ? [insertInto(table, insertable)] : []),
        ...columns
          .filter((column) => column.updatable)
          .map(({ name, value }) => `update ${table} set ${name} = ${value}${rows}`),
        `delete from ${table}${rows}`,
      ];
      for (const attempt of attempts)
        if (await reachesRow(claims, attempt)) passed.push(attempt.replace(rows, ""));
    }
    expect(passed).toEqual([]);
  },
);

test.each(Object.entries(CALLERS))(
  "a %s neither lists nor writes another's files, in any bucket",
  async (who, claims) => {
    const passed: string[] = [];
    for (const { id } of await sql<{ id: string }[]>`select id from storage.buckets`) {
      const upload = (name: string) =>
        `insert into storage.objects (bucket_id, name) values ('${id}', '${OWNER}/${name}')`;
      await sql.unsafe(upload(who));
      if (await reachesRow(claims, upload(`planted by a ${who}`))) passed.push(`upload to ${id}`);
    }
    for (const attempt of [
      "select from storage.objects",
      "update storage.objects set metadata = '{}'",
      "delete from storage.objects",
    ])
      if (await reachesRow(claims, attempt)) passed.push(attempt);
    expect(passed).toEqual([]);
  },
);

test("an account that was just recovered by quiz sees what it had only where that is stated", async () => {
  await sql`
    insert into private.recovery_holds (user_id, held_since, held_until)
    values (${NEIGHBOUR}, now() + interval '1 hour', now() + interval '1 day')
    on conflict (user_id) do update set held_since = excluded.held_since, held_until = excluded.held_until`;
  const open = await sql<{ name: string }[]>`select table_id::text as name from private.open_while_held`;
  const names = [...open.map(({ name }) => name), ...Object.keys(READABLE_TABLES)];

  const shown: string[] = [];
  for (const { name } of tables.filter((table) => !table.is_view && !names.includes(table.name)))
    if (await reachesRow(CALLERS.neighbour, `select from ${name}`)) shown.push(name);
  expect(shown, "add: call private.guard_table('public.<table>')").toEqual([]);
});
