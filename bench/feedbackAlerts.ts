/*
 * Checks that listing the feedback alerts does not slow down as chat messages pile up. Two
 * backends are filled with a thousand and a million messages, of which the same number are alerts,
 * so only the rows to be searched differ. The list is then read from both in many rounds, and the
 * ratio of the times is the figure.
 */
import assert from "node:assert/strict";
import { demoUsers } from "../supabase/seed/core.ts";
import type { Figure } from "./tools/figure.ts";
import { startBackendFilledBy } from "./tools/filledBackend.ts";
import { compare, timed } from "./tools/timing.ts";

const ALERTS = 100;
const ROUNDS = 100;

const { alice, wei } = demoUsers;

/** The reading user becomes the platform's owner. The alerts are spread evenly over the messages. */
const startWithMessages = (rows: number) =>
  startBackendFilledBy(async (sql) => {
    await sql`
      insert into admin_roles (user_id, tier, notes)
      values (${alice.id}, 'platform', private.setting_text('admin.owner_marker', null))`;
    await sql.begin(async (tx) => {
      // Without triggers and foreign keys, which only slow the filling down.
      await tx`set local session_replication_role = replica`;
      // Every tenth of 1000 messages is an alert, and every 10,000th of a million, which makes 100
      // in both. The others have null metadata. Each message also lends its id to its
      // conversation, for which no row is needed here.
      await tx`
        insert into chat_messages (id, conversation_id, sender_id, content, metadata)
        select id, id, ${wei.id}, 'Line ' || n,
          case when n % ${rows / ALERTS}::integer = 0 then '{"p0_alert": true, "severity": "P1"}'::jsonb end
        from generate_series(1, ${rows}::integer) as n, lateral (select lpad(to_hex(n), 32, '0')::uuid as id) as line`;
    });
    return {};
  });

export async function measure(): Promise<Figure[]> {
  await using small = await startWithMessages(1000);
  await using large = await startWithMessages(1_000_000);
  // Fails if fewer than the 100 alerts come back, so that a refused or partial list is not timed.
  const listOn = ({ read }: typeof small) =>
    timed(async () => assert((await read("/rest/v1/rpc/list_feedback_alerts")) >= ALERTS));

  const [million, thousand] = await compare(listOn(large), listOn(small), ROUNDS);
  return [
    {
      name: "The alert list with a million chat messages, against a thousand",
      value: million / thousand,
      atMost: 2,
      unit: "×",
      note: `${million.toFixed(2)} ms against ${thousand.toFixed(2)} ms`,
    },
  ];
}
