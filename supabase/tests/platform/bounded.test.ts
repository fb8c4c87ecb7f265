import { expect, test } from "vitest";
import { sql } from "../../../local-backend/testing/backend.ts";
import { createUser } from "../../../local-backend/testing/users.ts";
import { LONGEST } from "../../functions/_shared/catalogues/textLimits.ts";
import { READABLE_TABLES } from "./openings.ts";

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

test("a column's check and the catalogue of text limits agree", async () => {
  const checks = await sql<{ relation: string; check: string }[]>`
    select conrelid::regclass::text as relation, pg_get_constraintdef(oid) as check from pg_constraint
    where contype = 'c' and connamespace = 'public'::regnamespace`;
  const limitOf = (table: string, column: string) => {
    const figure = new RegExp(`length\\(${column}\\) <= (\\d+)`);
    return Math.min(
      ...checks
        .filter(({ relation }) => relation === table)
        .map(({ check }) => Number(figure.exec(check)?.[1] ?? Number.POSITIVE_INFINITY)),
    );
  };

  const stored = Object.entries(LONGEST).map(([table, columns]) => [
    table,
    Object.fromEntries(Object.keys(columns).map((column) => [column, limitOf(table, column)])),
  ]);
  expect(Object.fromEntries(stored)).toEqual(LONGEST);
});

// These two count what a day adds in bytes and characters.
const LIMITED_BY_SIZE = ["mobile_diagnostics", "runtime_translations"];

test("every table that a client may insert into limits what one user adds", async () => {
  const unlimited = await sql<{ name: string }[]>`
    select oid::regclass::text as name from pg_class
    where relkind in ('r', 'p', 'v', 'f') and relnamespace = 'public'::regnamespace and relname !~ '^test_'
      and (has_any_column_privilege('anon', oid, 'insert') or has_any_column_privilege('authenticated', oid, 'insert'))
      and not exists (
        select from pg_trigger
        where tgrelid = pg_class.oid and tgfoid = 'private.count_inserts()'::regprocedure and tgenabled = 'O'
      )
    order by name`;
  expect(
    unlimited.map(({ name }) => name),
    "add: call private.limit_inserts('public.<table>', <rows>, '<window>')",
  ).toEqual(LIMITED_BY_SIZE);
});

const WITHOUT_NEWCOMERS_LIMIT = [
  // Only administrators add rows.
  "arena_config",
  "contestants",
  "contests",
  // A shop is met only through its products.
  "mall_merchants",
  // Strangers see only a pageant contestant's.
  "my_ai_avatars",
  "pageant_events",
  // The translator vouches for each.
  "runtime_translations",
];

test("what strangers see has a limit for all the new accounts of a network", async () => {
  const limited = await sql<{ name: string }[]>`
    select tgrelid::regclass::text as name from pg_trigger
    where tgfoid = 'private.count_inserts()'::regprocedure and tgnargs > 3`;
  const insertable = await sql<{ name: string }[]>`
    select oid::regclass::text as name from pg_class
    where oid::regclass::text in ${sql(Object.keys(READABLE_TABLES))} and relkind = 'r'
      and has_any_column_privilege('authenticated', oid, 'insert')
    order by name`;
  const names = limited.map(({ name }) => name);
  expect(
    insertable.map(({ name }) => name).filter((name) => !names.includes(name)),
    "add p_newcomers to the table's limit_inserts",
  ).toEqual(WITHOUT_NEWCOMERS_LIMIT);
});

test("a limit counts every row of a request, and the rows that a trigger adds elsewhere", async () => {
  const { id: user_id, client } = await createUser();
  const threads = Array.from({ length: 501 }, (_, n) => ({ user_id, gmail_thread_id: `thread ${n}` }));
  expect((await client.from("email_threads").insert(threads)).error?.message).toBe("RATE_LIMITED");
  await client.from("email_threads").insert(threads.slice(1)).throwOnError();

  const videos = Array.from({ length: 11 }, (_, n) => ({
    user_id,
    source_video_url: `https://files.example/${n}.mp4`,
    languages: ["en"],
    targets: ["zumi"],
  }));
  const { data: tasks } = await client.from("video_publish_tasks").insert(videos).select("id").throwOnError();
  const outputs = tasks.map(({ id }) => ({ task_id: id, language: "en", target: "zumi", status: "queued" }));
  expect((await client.from("video_publish_outputs").insert(outputs)).error?.message).toBe("RATE_LIMITED");
  await client.from("video_publish_outputs").insert(outputs.slice(1)).throwOnError();
});

test("what a deleted row leaves behind elsewhere is found by an index", async () => {
  const unindexed = await sql<{ name: string }[]>`
    select conrelid::regclass || '.' || attname as name
    from pg_constraint join pg_attribute on attrelid = conrelid and attnum = conkey[1]
    where contype = 'f' and connamespace::regnamespace::text in ('public', 'private')
      and conrelid::regclass::text !~ 'test_'
      and not exists (
        select from pg_index
        where indrelid = conrelid and indkey[0] = conkey[1]
          and (indpred is null or pg_get_expr(indpred, indrelid) = format('(%I IS NOT NULL)', attname))
      )`;
  expect(unindexed.map(({ name }) => name)).toEqual([]);
});

test("every bucket has a size limit", async () => {
  const unlimited = await sql`select id from storage.buckets where file_size_limit is null and id !~ '^test'`;
  expect(unlimited.map(({ id }) => id)).toEqual([]);
});

test("a user stores a thousand files or five gigabytes a day, however the service records them", async () => {
  const [{ client, id }, other] = await Promise.all([createUser(), createUser()]);
  const upload = async (bucket: string, by = { client, id }) =>
    (await by.client.storage.from(bucket).upload(`${by.id}/${crypto.randomUUID()}.png`, picture)).error
      ?.message;
  const picture = new Blob(["picture"], { type: "image/png" });
  // The hosted service records a file without a caller, once it has the content.
  const record = (size: number) => sql`
    insert into storage.objects (bucket_id, name, owner_id, version, metadata)
    values ('short-videos', gen_random_uuid(), ${id}, 'v1', ${sql.json({ size })})`;

  await record(4999 * 2 ** 20);
  await expect(record(2 ** 21)).rejects.toThrow("too_many_files");
  expect([await upload("published-media"), await upload("posts")]).toEqual([undefined, "too_many_files"]);

  await sql`select private.count_call(${`files:${other.id}`}, '1 day', 999)`;
  expect([await upload("posts", other), await upload("posts", other)]).toEqual([undefined, "too_many_files"]);
});
