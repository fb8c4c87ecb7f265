import { expect, test } from "vitest";
import { sql } from "../../../local-backend/testing/backend.ts";
import { CLIENT_FUNCTIONS, OWNER_RIGHTS_VIEWS } from "./openings.ts";

// The local host's own tests make objects named test_… while these run.
const relations = sql`
  select c.*, c.oid::regclass::text as name from pg_class c
  where c.relnamespace::regnamespace::text in ('public', 'private') and c.relname !~ '^test_'`;

const functions = sql`
  select p.*, p.pronamespace::regnamespace || '.' || p.proname as name from pg_proc p
  where p.pronamespace::regnamespace::text in ('public', 'private') and p.proname !~ '^test_'`;

const names = (rows: { name: string }[]) => rows.map((row) => row.name).sort();

test("every table has row-level security", async () => {
  const open = await sql<{ name: string }[]>`
    select name from (${relations}) r where relkind in ('r', 'p') and not relrowsecurity`;
  expect(names(open)).toEqual([]);
});

test("every security definer function pins its search path", async () => {
  const unpinned = await sql<{ name: string }[]>`
    select name from (${functions}) f
    where prosecdef and not exists (select from unnest(proconfig) setting where setting like 'search_path=%')`;
  expect(names(unpinned)).toEqual([]);
});

test("only the reviewed views bypass row rules", async () => {
  const bypassing = await sql<{ name: string }[]>`
    select name from (${relations}) r
    where relkind in ('v', 'm')
      and not coalesce(reloptions && array['security_invoker=true', 'security_invoker=on'], false)`;
  expect(names(bypassing)).toEqual(OWNER_RIGHTS_VIEWS.toSorted());
});

test("clients may call only the reviewed functions", async () => {
  const callable = await sql<[string, string][]>`
    select name, case when has_function_privilege('anon', oid, 'execute') then 'visitor' else 'user' end
    from (${functions}) f
    where has_function_privilege('anon', oid, 'execute') or has_function_privilege('authenticated', oid, 'execute')
  `.values();
  expect(Object.fromEntries(callable)).toEqual(CLIENT_FUNCTIONS);
});

test("a new table or function is granted to no role of the API", async () => {
  await sql`
    create table public.test_fresh (id serial);
    create function public.test_fresh_function() returns int language sql return 1`.simple();
  const granted = await sql`
    select role from unnest(array['anon', 'authenticated', 'service_role']) role
    where has_table_privilege(role, 'public.test_fresh', 'select, insert, update, delete, truncate')
       or has_function_privilege(role, 'public.test_fresh_function()', 'execute')`;
  expect(granted).toHaveLength(0);
});
