import assert from "node:assert/strict";
import type { Sql } from "postgres";
import { startOwnHost } from "../../local-backend/testing/ownHost.ts";
import { createStatelessClient } from "../../supabase/functions/_shared/clients.ts";
import { demoUsers } from "../../supabase/seed/core.ts";

const { alice, wei } = demoUsers;

/**
 * Writes `rows` messages and as many ledger lines, meetings and posts. A tenth of all but the
 * posts belongs to one chat and its user, so their own history grows with the table; the rest is spread thinly
 * over strangers.
 */
async function fillChatsAndLedger(sql: Sql, rows: number) {
  const [chat] = await sql<[{ id: string }]>`
    select private.create_group_chat(${alice.id}, 'Busy', null, array[${wei.id}::uuid]) as id`;

  await sql`alter publication supabase_realtime drop table act_sessions, quon_wallet_ledger`;
  await sql.begin(async (tx) => {
    // Without triggers and foreign keys, which only slow the filling down.
    await tx`set local session_replication_role = replica`;
    const stranger = tx`md5((n % (${rows}::integer / 50))::text)::uuid`;
    const series = tx`
      generate_series(1, ${rows}::integer) as n,
      lateral (select lpad(to_hex(n), 32, '0')::uuid as id, now() - (${rows}::integer - n) * interval '1 second' as at) as line`;
    await tx`
      insert into chat_messages (id, conversation_id, sender_id, content, created_at)
      select id, case when n % 10 = 0 then ${chat.id}::uuid else ${stranger} end, ${wei.id}, 'Line ' || n, at
      from ${series}`;
    await tx`
      insert into quon_wallet_ledger
        (id, user_id, posting_id, type, direction, amount, balance_after, idempotency_key, created_at)
      select id, case when n % 10 = 0 then ${alice.id}::uuid else ${stranger} end, id, 'transfer_in', 'in', 1, n, n, at
      from ${series}`;
    await tx`
      insert into posts (id, user_id, type, description, created_at)
      select id, ${stranger}, ('{moment,video,article,product,news}'::text[])[n % 5 + 1], 'Post ' || n, at
      from ${series}`;
    await tx`
      insert into act_sessions
        (id, host_id, host_zumi_number, title, scheduled_at, meeting_number, meeting_password, status, end_at)
      select id, case when n % 10 = 0 then ${alice.id}::uuid else ${stranger} end, '', 'Meeting ' || n, at,
        lpad(n::text, 9, '0'), '0000', (case when is_open then 'scheduled' else 'ended' end)::act_session_status,
        case when not is_open then at end
      from ${series}, lateral (select n > ${rows}::integer - 500 as is_open) as state
      on conflict do nothing`;
  });
  return { chatId: chat.id };
}

export const startFilledBackend = (rows: number) =>
  startBackendFilledBy((sql) => fillChatsAndLedger(sql, rows));

/** A backend of its own, with whatever `fill` writes and gives. */
export async function startBackendFilledBy<Made>(fill: (sql: Sql) => Promise<Made>) {
  await using running = new AsyncDisposableStack();
  const { sql, url, anonKey, settings, stop } = await startOwnHost();
  running.defer(stop);
  const made = await fill(sql);
  await sql`analyze`;

  const credentials = { email: alice.email, password: settings.DEMO_PASSWORD ?? "" };
  const { data, error } = await createStatelessClient(url, anonKey).auth.signInWithPassword(credentials);
  if (error) throw error;
  const headers = { apikey: anonKey, authorization: `Bearer ${data.session.access_token}` };

  /** Reads as that user, under the row rules, and gives the number of rows. */
  async function read(path: string) {
    const found: unknown = await (await fetch(url + path, { headers })).json();
    assert(Array.isArray(found), `${path} answered ${JSON.stringify(found)}`);
    return found.length;
  }

  const started = running.move();
  return { ...made, userId: alice.id, read, [Symbol.asyncDispose]: () => started.disposeAsync() };
}
