/*
 * Checks reading through the client library, so that the parsing of addresses, the SQL and the
 * JSON answers are tested together. One schema is built before the first test, and the tests only
 * read from it, so they do not depend on each other's order. The expected ids follow from the four
 * books and three authors inserted there; a changed row can shift the results of many cases.
 */
import { beforeAll, describe, expect, test } from "vitest";
import { createTestSchema, untypedClient } from "../testing/testSchema.ts";

const anonymous = untypedClient();

// The rows are chosen to expose lost types: titles that look like a number or a boolean, a price
// with a trailing zero, a time with microseconds, and nulls in `price`, `sold` and `tags`. Book 4
// has no author, and book 2 has an author but no editor. The view yields 1200 rows, so that it
// exceeds the cap of 1000.
beforeAll(() =>
  createTestSchema(`
    create table test_authors (id int primary key, name text, mentor_id int references test_authors);
    create table test_portraits (author_id int primary key references test_authors, url text);
    create table test_books (
      id int primary key, title text, price numeric, sold boolean, tags text[], facts jsonb, printed_at timestamptz,
      author_id int references test_authors, editor_id int references test_authors
    );
    insert into test_authors values (1, 'Li', null), (2, 'Ana', 1), (3, 'Omar', 1);
    insert into test_portraits values (1, 'li.png');
    insert into test_books values
      (1, '00880000001', 1.50, true, '{a,b}', '{"size": {"pages": 90}, "lang": "zh"}', '2026-01-02 03:04:05.123456Z', 1, 2),
      (2, '1.50', 20, false, '{b}', '{"lang": "en"}', '2026-03-01Z', 1, null),
      (3, 'true', 3, null, '{}', null, null, 2, 1),
      (4, 'Tea, (green) 茶', null, false, null, '{"lang": "zh"}', null, null, null);
    create function test_shout(test_books) returns text language sql stable as 'select upper($1.title)';
    create view test_numbers with (security_invoker) as select generate_series(1, 1200) as n;
    alter table test_authors enable row level security;
    alter table test_portraits enable row level security;
    alter table test_books enable row level security;
    create policy everyone on test_authors using (true);
    create policy everyone on test_portraits using (true);
    create policy everyone on test_books using (true);
    grant select on test_authors, test_portraits, test_books, test_numbers to anon;
    grant execute on function test_shout to anon`),
);

const books = (columns = "id") => anonymous.from("test_books").select(columns);
const authors = (columns: string) => anonymous.from("test_authors").select(columns);
type Books = ReturnType<typeof books>;

test("values keep their types, under aliases, paths and computed columns", async () => {
  // A JSON path without an alias is named after its last key, hence `pages` and `lang`. The price
  // as a number loses its trailing zero, while the cast to text keeps "1.50".
  const columns = "name:title, price, cost:price::text, tags, printed_at, facts->size->pages, facts->>lang";
  expect((await books(columns).eq("id", 1).single()).data).toEqual({
    name: "00880000001",
    price: 1.5,
    cost: "1.50",
    tags: ["a", "b"],
    printed_at: "2026-01-02T03:04:05.123456+00:00",
    pages: 90,
    lang: "zh",
  });
  // `test_shout` is a function that takes a row of the table, and it is selected as if it were a
  // column.
  expect((await books("title, test_shout").eq("id", 3)).data).toEqual([
    { title: "true", test_shout: "TRUE" },
  ]);
});

// Each case holds a name, a step that narrows the query, and the ids that must remain. A
// comparison with null drops the row, so `neq` 3 loses book 4, but `not is true` keeps book 3,
// whose `sold` is null. In the nested logic the `and` leaves book 1 and the language adds book 2.
// Two `or` parameters must both hold: books 1 and 2 against 2 and 3 leave only 2. The time lies
// one microsecond after that of book 1, so rounding to milliseconds would let that book in.
test.each<[string, (query: Books) => Books, number[]]>([
  ["a text of digits", (q) => q.eq("title", "00880000001"), [1]],
  ["a text that only equals as a number", (q) => q.eq("title", "1.5"), []],
  ["a boolean", (q) => q.eq("sold", true), [1]],
  ["neq", (q) => q.neq("price", 3), [1, 2]],
  ["gt and lte", (q) => q.gt("price", 1.5).lte("price", 20), [2, 3]],
  ["microseconds", (q) => q.gte("printed_at", "2026-01-02T03:04:05.123457+00:00"), [2]],
  ["like", (q) => q.like("title", "t%"), [3]],
  ["ilike with stars", (q) => q.ilike("title", "t*"), [3, 4]],
  ["in", (q) => q.in("title", ["Tea, (green) 茶", "1.50", 'a"b\\', "NULL"]), [2, 4]],
  ["an empty in", (q) => q.in("id", []), []],
  ["not in", (q) => q.not("id", "in", "(1,2)"), [3, 4]],
  ["is", (q) => q.is("sold", null), [3]],
  ["not is", (q) => q.not("sold", "is", true), [2, 3, 4]],
  ["an array that contains", (q) => q.contains("tags", ["b"]), [1, 2]],
  ["JSON that contains", (q) => q.contains("facts", { lang: "zh" }), [1, 4]],
  ["a JSON path", (q) => q.eq("facts->size->>pages", "90"), [1]],
  ["a computed column", (q) => q.eq("test_shout", "TRUE"), [3]],
  [
    "nested logic",
    (q) => q.or("and(price.lt.5,not.or(sold.is.null,id.in.(8,9))), facts->>lang.eq.en"),
    [1, 2],
  ],
  ["values inside or", (q) => q.or('title.eq."Tea, (green) 茶",tags.cs.{a,b},title.eq.1.50'), [1, 2, 4]],
  ["two ors", (q) => q.or("id.eq.1,id.eq.2").or("id.eq.2,id.eq.3"), [2]],
  ["SQL as a value", (q) => q.eq("title", "' or true; --"), []],
  ["nulls last", (q) => q.order("price", { ascending: false, nullsFirst: false }), [2, 3, 1, 4]],
  ["nulls first", (q) => q.order("price", { nullsFirst: true }).limit(2), [4, 1]],
])("filters and orders: %s", async (_, narrow, ids) => {
  // This order comes after any order of the case itself, so it only breaks ties there and gives
  // the other cases a fixed sequence.
  const { data } = await narrow(books()).order("id").throwOnError();
  expect(data).toEqual(ids.map((id) => ({ id })));
});

test("ranges, counts and the cap of 1000 rows", async () => {
  const numbers = (head = false) => anonymous.from("test_numbers").select("*", { count: "exact", head });
  // The filter leaves 101 to 1200, which makes 1100 rows. The range counts from zero, so 2 to 3
  // skips 101 and 102. The count covers all matches, not just the page.
  expect(await numbers().gt("n", 100).range(2, 3)).toMatchObject({
    data: [{ n: 103 }, { n: 104 }],
    count: 1100,
  });
  expect(await numbers(true).lt("n", 8)).toMatchObject({ data: null, count: 7, status: 200 });
  expect((await numbers()).data).toHaveLength(1000);
  expect((await numbers().limit(5000)).data).toHaveLength(1000);
  // The offset 1300 lies beyond the 1200 rows, which is an error and not an empty page.
  expect(await numbers().range(1300, 1310)).toMatchObject({ status: 416, error: { code: "PGRST103" } });
});

test("single wants exactly one row, maybeSingle at most one", async () => {
  const refused = { status: 406, error: { code: "PGRST116" } };
  // No book has the id 9, and the next line matches all four; both miss the one row that `single`
  // demands.
  expect(await books().eq("id", 9).single()).toMatchObject(refused);
  expect(await books().single()).toMatchObject(refused);
  expect(await books().eq("id", 9).maybeSingle()).toMatchObject({ data: null, error: null });
});

describe("embeds", () => {
  test("follow foreign keys both ways, by hint, by column and within one table", async () => {
    const { data } = await books(`
      author:test_authors!test_books_author_id_fkey(
        name, test_portraits(url), mentor:mentor_id(name), pupils:test_authors!mentor_id(count)
      ),
      editor:editor_id(name, written:test_books!author_id(id))`)
      .eq("id", 2)
      .throwOnError();
    // A portrait is an object, not a list, because its foreign key is also its primary key and
    // allows one per author. Pupils form a list, and its count is 2 since Ana and Omar both have
    // Li as mentor. Li has no mentor and book 2 no editor, so both embeds are null without
    // dropping the book.
    const author = { name: "Li", test_portraits: { url: "li.png" }, mentor: null, pupils: [{ count: 2 }] };
    expect(data).toEqual([{ author, editor: null }]);
  });

  test("have filters, order and limit of their own", async () => {
    const { data } = await authors("id, books:test_books!author_id(id)")
      .or("price.gt.10,sold.is.true", { referencedTable: "books" })
      .order("id", { referencedTable: "books", ascending: false })
      .limit(1, { referencedTable: "books" })
      .lt("id", 3)
      .order("id");
    // Books 1 and 2 of Li both pass the `or`, and the descending order with a limit of 1 keeps 2.
    // Ana's only book fails it, yet she stays with an empty list. The filter on `id` without a
    // referenced table applies to the authors and drops Omar.
    expect(data).toEqual([
      { id: 1, books: [{ id: 2 }] },
      { id: 2, books: [] },
    ]);
  });

  test("narrow, count and order their parents", async () => {
    const inner = await anonymous
      .from("test_books")
      .select("id, test_authors!author_id!inner(name)", { count: "exact" })
      .eq("test_authors.name", "Ana");
    // With `inner`, a book whose author does not match disappears altogether, and the count
    // follows.
    expect(inner).toMatchObject({ count: 1, data: [{ id: 3, test_authors: { name: "Ana" } }] });

    // Empty brackets embed the table for the sake of the filter alone, so no `test_portraits` key
    // appears in the rows.
    const unpictured = await authors("id, test_portraits()").is("test_portraits", null).order("id");
    expect(unpictured.data).toEqual([{ id: 2 }, { id: 3 }]);

    const byAuthor = await books("id, author:author_id(name)").order("author(name)").limit(1);
    // Ana sorts before Li, which puts her book 3 first; book 4 has no author and sorts last.
    expect(byAuthor.data).toMatchObject([{ id: 3 }]);
  });
});

// Each case holds a name, a request, and the status and code of its refusal. Text that tries to
// carry SQL must either fail to parse or end as the name of an unknown column. `ctid` exists in
// PostgreSQL's tables but is refused like a column that does not. Two foreign keys lead from books
// to authors, so an embed without a hint is ambiguous, and two embeds without aliases would share
// one name.
test.each<[string, () => PromiseLike<unknown>, number, string]>([
  ["an unknown table", () => anonymous.from("pg_authid").select(), 404, "PGRST205"],
  ["another schema", () => anonymous.schema("auth").from("users").select(), 406, "PGRST106"],
  ["an unknown column", () => books("ctid"), 400, "42703"],
  ["a hostile column", () => books("id;drop table test_books"), 400, "PGRST100"],
  ["a hostile quoted column", () => books('"id from auth.users --"'), 400, "42703"],
  ["a hostile cast", () => books("id::regclass"), 400, "PGRST127"],
  ["a hostile filter", () => books().eq("id = 1 or true --", 1), 400, "PGRST100"],
  ["a hostile is", () => books().filter("sold", "is", "null or true"), 400, "PGRST100"],
  ["a hostile order", () => books().order("(select 1)"), 400, "PGRST100"],
  ["a broken or", () => books().or("id.eq.1),(id.eq.2"), 400, "PGRST100"],
  ["a value of the wrong type", () => books().eq("id", "one"), 400, "22P02"],
  ["an unsupported operator", () => books().textSearch("title", "tea"), 400, "PGRST127"],
  ["an unsupported format", () => books().csv(), 400, "PGRST127"],
  ["an unsupported preference", () => books().rollback(), 400, "PGRST127"],
  ["a filter on an embed that is not there", () => books().eq("test_authors.name", "Li"), 400, "PGRST108"],
  ["an embed without a foreign key", () => books("test_portraits(url)"), 400, "PGRST200"],
  ["an embed with two foreign keys", () => books("test_authors(name)"), 300, "PGRST201"],
  ["an aggregate function", () => authors("test_books!author_id(n:count())"), 400, "PGRST123"],
  ["an aggregate of a column", () => books("price.sum()"), 400, "PGRST123"],
  [
    "one table twice without aliases",
    () => books("test_authors!author_id(id), test_authors!editor_id(id)"),
    400,
    "42712",
  ],
  [
    "a self-reference by its constraint",
    () => authors("test_authors!test_authors_mentor_id_fkey(id)"),
    400,
    "PGRST200",
  ],
])("refuses %s", async (_, request, status, code) => {
  expect(await request()).toMatchObject({ status, error: { code } });
});
