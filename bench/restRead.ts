/*
 * Compares one read made through the REST client with the same read sent straight to the database.
 * Both run as the same user over the same filled table, and their results must be equal before
 * either is timed. The figure is the ratio of the two times.
 */
import assert from "node:assert/strict";
import { becomeCaller } from "../local-backend/database/asCaller.ts";
import { sql } from "../local-backend/testing/backend.ts";
import { createTestSchema, untypedClient } from "../local-backend/testing/testSchema.ts";
import { createUser } from "../local-backend/testing/users.ts";
import type { Figure } from "./tools/figure.ts";
import { compare, timed } from "./tools/timing.ts";

/** What the REST service adds to a typical read: the latest 50 of a user's rows, under a row rule. */
export async function measure(): Promise<Figure[]> {
  // The index on owner and time serves both the row rule's filter and the newest-first order.
  // Wrapped in a `select`, `auth.uid()` can be evaluated once for the statement instead of per
  // row.
  await createTestSchema(`
    create table test_lines (
      id uuid primary key default gen_random_uuid(),
      owner uuid not null, body text not null, extra jsonb, created_at timestamptz not null
    );
    create index on test_lines (owner, created_at);
    alter table test_lines enable row level security;
    create policy own on test_lines to authenticated using (owner = (select auth.uid()));
    grant select on test_lines to authenticated`);
  const user = await createUser();
  // Every tenth row is the user's, 2,000 of 20,000. The newest fifty are n = 10, 20 up to 500.
  // `now()` is fixed within a statement, so the times lie whole minutes apart and the order has no
  // ties.
  await sql`
    insert into test_lines (owner, body, extra, created_at)
    select
      case when n % 10 = 0 then ${user.id}::uuid else gen_random_uuid() end,
      'Line ' || n || ': see you at the station at half past six',
      jsonb_build_object('language', 'en', 'position', n),
      now() - n * interval '1 minute'
    from generate_series(1, 20000) as n`;
  await sql`analyze test_lines`;

  const client = untypedClient(user.session.access_token);
  async function throughClient() {
    const newest = client.from("test_lines").select().order("created_at", { ascending: false }).limit(50);
    return (await newest.throwOnError()).data;
  }

  // Neither query names an owner: the row rule picks the rows by these claims, which must stand
  // for the same user as the client's token.
  const claims = { role: "authenticated", sub: user.id } as const;
  // In one round trip, as the service sends it: a transaction sent step by step would flatter the service.
  async function straight() {
    // The caller's role has to be set before the read. Its result is skipped, and the first row of
    // the second one holds the whole page as JSON.
    const [, [page]] = await sql.batch([
      becomeCaller(sql, claims, { readOnly: true }),
      sql`select json_agg(line) as rows from (select * from test_lines order by created_at desc limit 50) as line`,
    ]);
    return page?.rows;
  }

  const rows = await throughClient();
  // Fifty rows rule out two equally empty answers, which the comparison after it would accept.
  assert.equal(rows.length, 50);
  assert.deepEqual(rows, await straight());

  const [rest, direct] = await compare(timed(throughClient), timed(straight), 1000);
  return [
    {
      name: "A 50-row read through the client, against the same transaction in SQL",
      value: rest / direct,
      atMost: 4,
      unit: "×",
      note: `${rest.toFixed(2)} ms against ${direct.toFixed(2)} ms`,
    },
  ];
}
