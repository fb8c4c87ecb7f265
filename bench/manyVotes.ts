import assert from "node:assert/strict";
import { startOwnHost } from "../local-backend/testing/ownHost.ts";
import { createStatelessClient } from "../supabase/functions/_shared/clients.ts";
import { demoUsers } from "../supabase/seed/core.ts";
import type { Figure } from "./tools/figure.ts";
import { compare, timed } from "./tools/timing.ts";

const ROUNDS = 50;

/** A backend of its own with that many votes of strangers, a tenth of them lucky. */
async function startArena(votes: number) {
  await using running = new AsyncDisposableStack();
  const { sql, url, anonKey, settings, stop } = await startOwnHost();
  running.defer(stop);
  const [star] = await sql<
    [{ id: string; contest_id: string }]
  >`select id, contest_id from contestants limit 1`;
  await sql.begin(async (tx) => {
    await tx`update arena_config set free_votes_per_day = 1000`;
    // Without triggers and foreign keys, which only slow the filling down.
    await tx`set local session_replication_role = replica`;
    await tx`
      insert into votes (voter_id, contest_id, contestant_id, arena_contestant_id, vote_type, device_key)
      select voter::uuid, ${star.contest_id}, ${star.id}, ${star.id},
        case when n % 10 = 0 then 'lucky' else 'free' end, voter
      from generate_series(1, ${votes}::integer) n, md5((n / 20)::text) voter`;
    await tx`
      insert into lottery_entries (user_id, contest_id, candidate_id, payment_intent_id, ticket_number)
      select md5((n / 20)::text)::uuid, ${star.contest_id}, ${star.id}, n, 1000 + n
      from generate_series(10, ${votes}::integer, 10) n`;
  });
  await sql`analyze`;

  const { id: voter_id, email } = demoUsers.alice;
  const client = createStatelessClient(url, anonKey);
  await client.auth.signInWithPassword({ email, password: settings.DEMO_PASSWORD ?? "" });
  const all = async (requests: PromiseLike<{ error: unknown }>[]) => {
    for (const { error } of await Promise.all(requests)) assert.ifError(error);
  };
  const vote = { voter_id, contest_id: star.contest_id, contestant_id: star.id, vote_type: "free" };

  const started = running.move();
  return {
    "A free vote": timed(() => all([client.from("votes").insert({ ...vote, device_key: "bench" })])),
    "Reading the arena": timed(() =>
      all([
        client.from("contestants").select().eq("contest_id", star.contest_id),
        client.from("lottery_entries").select("ticket_number").eq("user_id", voter_id).order("ticket_number"),
        client.rpc("lucky_tickets_sold"),
        client.rpc("free_votes_used_today", { p_device_fingerprint: "" }),
      ]),
    ),
    [Symbol.asyncDispose]: () => started.disposeAsync(),
  };
}

export async function measure(): Promise<Figure[]> {
  await using small = await startArena(1000);
  await using large = await startArena(1_000_000);

  const figures: Figure[] = [];
  for (const task of ["A free vote", "Reading the arena"] as const) {
    const [million, thousand] = await compare(large[task], small[task], ROUNDS);
    figures.push({
      name: `${task} with a million votes, against a thousand`,
      value: million / thousand,
      atMost: 2,
      unit: "×",
      note: `${million.toFixed(2)} ms against ${thousand.toFixed(2)} ms`,
    });
  }
  return figures;
}
