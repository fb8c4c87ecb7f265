/*
 * Calls SQL functions through the REST interface as the anonymous role and checks results, side
 * effects and errors. The setup creates functions of different shapes, some of which write to a
 * table of visits. Counting the visits to a place shows how often a call really took effect, so
 * each test that writes uses a place of its own.
 */
import { beforeAll, expect, test } from "vitest";
import { createTestSchema, untypedClient } from "../testing/testSchema.ts";

const anonymous = untypedClient();

// The functions run with the caller's rights, so anon itself needs the insert grant, the sequence
// behind `id` and a row policy. The policy's `using (true)` also serves as the check for inserted
// rows. PostgreSQL lets everyone execute a new function, hence the explicit revoke for
// `test_closed`.
beforeAll(() =>
  createTestSchema(`
    create table test_visits (id serial primary key, place text);
    alter table test_visits enable row level security;
    create policy everyone on test_visits using (true);
    grant select, insert on test_visits to anon;
    grant usage on test_visits_id_seq to anon;

    create function test_echo(p_text text, p_json jsonb default '"unset"', p_list int[] default '{}') returns jsonb
      language sql stable as 'select jsonb_build_array(p_text, p_json, p_list)';
    create function test_double(p_number numeric) returns numeric language sql as 'select p_number * 2';
    create function test_double(p_text text) returns text language sql as 'select p_text || p_text';
    create function test_series(p_last int) returns setof int language sql as 'select generate_series(1, p_last)';
    create function test_squares(p_last int) returns table (n int, square int)
      language sql stable as 'select n, n * n from generate_series(1, p_last) as n';
    create function test_column() returns table (n int) language sql as 'select 1';
    create function test_pair(out low int, p_middle int, out high int)
      language sql as 'select p_middle - 1, p_middle + 1';
    create function test_visit(p_place text) returns test_visits
      language sql as 'insert into test_visits (place) values (p_place) returning *';
    create function test_visit_quietly(p_place text) returns void
      language sql as 'insert into test_visits (place) values (p_place)';
    create function test_fail(p_place text) returns void language plpgsql as $$ begin
      perform test_visit(p_place);
      raise 'CLOSED' using detail = 'On Mondays', hint = 'Come back';
    end $$;
    grant execute on function test_echo, test_double(numeric), test_double(text), test_series, test_squares,
      test_column, test_pair, test_visit, test_visit_quietly, test_fail to anon;
    create function test_closed() returns int language sql stable as 'select 1';
    revoke execute on function test_closed from public, anon`),
);

/**
 * A head request with an exact count fetches no rows, only their number.
 */
const visitsTo = async (place: string) =>
  (await anonymous.from("test_visits").select("*", { count: "exact", head: true }).eq("place", place)).count;

// Text that looks like a number, a boolean or JSON must stay text, and omitted parameters take
// their defaults. The two `test_double` functions are told apart by parameter name. A set of plain
// integers comes back as bare values, but a table of one column as objects, and `out` parameters
// as a single object.
test.each<[string, object, unknown]>([
  ["test_echo", { p_text: "007" }, ["007", "unset", []]],
  ["test_echo", { p_list: [1, 2], p_text: null, p_json: { a: [true] } }, [null, { a: [true] }, [1, 2]]],
  ["test_echo", { p_text: "true", p_json: "{}" }, ["true", "{}", []]],
  ["test_double", { p_number: 1.25 }, 2.5],
  ["test_double", { p_number: null }, null],
  ["test_double", { p_text: "1" }, "11"],
  ["test_series", { p_last: 3 }, [1, 2, 3]],
  ["test_squares", { p_last: 0 }, []],
  ["test_column", {}, [{ n: 1 }]],
  ["test_pair", { p_middle: 5 }, { low: 4, high: 6 }],
])("%s(%j) gives %j", async (name, given, result) => {
  expect((await anonymous.rpc(name, given).throwOnError()).data).toEqual(result);
});

test("returned rows are filtered, ordered and counted like a table's, also in a GET", async () => {
  for (const get of [false, true]) {
    const squares = () => anonymous.rpc("test_squares", { p_last: 5 }, { get, count: "exact" });
    // Of the squares of 1 to 5, three have `n` above 2, and the count ignores the limit of two.
    // Ordering by `n` works although only `square` is selected: 5 and 4 come first, giving 25 and
    // 16.
    const page = await squares().gt("n", 2).select("square").order("n", { ascending: false }).limit(2);
    expect(page).toMatchObject({ count: 3, data: [{ square: 25 }, { square: 16 }] });
    expect((await squares().eq("n", 2).single()).data).toEqual({ n: 2, square: 4 });
  }
});

// One call returns its row with a count and the other returns nothing. Two visits in the end prove
// that neither the count nor the empty result made a function run again.
test("a procedure that writes runs exactly once", async () => {
  const row = await anonymous.rpc("test_visit", { p_place: "park" }, { count: "exact" });
  expect(row.data).toEqual({ id: expect.any(Number), place: "park" });
  const nothing = await anonymous.rpc("test_visit_quietly", { p_place: "park" });
  expect(nothing).toMatchObject({ status: 204, data: null, error: null });
  expect(await visitsTo("park")).toBe(2);
});

// `test_fail` inserts a visit before it raises, so zero visits show that the insert was rolled
// back. The GET of a function that writes is refused with 405 and leaves no row either.
test("a failure keeps PostgreSQL's words and undoes the call", async () => {
  const error = { code: "P0001", message: "CLOSED", details: "On Mondays", hint: "Come back" };
  expect(await anonymous.rpc("test_fail", { p_place: "zoo" })).toMatchObject({ status: 400, error });
  expect(await anonymous.rpc("test_visit", { p_place: "zoo" }, { get: true })).toMatchObject({ status: 405 });
  expect(await visitsTo("zoo")).toBe(0);
});

// Lacking the right to execute gives PostgreSQL's own code 42501. The others count as not found: a
// required parameter is missing, a parameter name is unknown even when it contains SQL, or the
// function is PostgreSQL's own.
test.each<[string, object, number, string]>([
  ["test_closed", {}, 401, "42501"],
  ["test_echo", {}, 404, "PGRST202"],
  ["test_echo", { p_text: "a", "p_json => null) --": 1 }, 404, "PGRST202"],
  ["pg_sleep", {}, 404, "PGRST202"],
])("%s(%j) is refused", async (name, given, status, code) => {
  expect(await anonymous.rpc(name, given)).toMatchObject({ status, error: { code } });
});
