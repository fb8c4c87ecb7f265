import assert from "node:assert/strict";
import { startOwnHost } from "../local-backend/testing/ownHost.ts";
import { createStatelessClient } from "../supabase/functions/_shared/clients.ts";
import type { Figure } from "./tools/figure.ts";
import { compare, timed } from "./tools/timing.ts";

const ROUNDS = 50;

/** A backend of its own, whose seeded event has that many more votes. */
async function startPageant(votes: number) {
  await using running = new AsyncDisposableStack();
  const host = await startOwnHost();
  running.defer(host.stop);
  const [star] = await host.sql<[{ id: string; event_id: string }]>`
    update pageant_contestants set free_votes = free_votes + ${votes} where contestant_number = 7
    returning id, event_id`;
  await host.sql.begin(async (tx) => {
    // The total above stands in for the triggers, which would only slow the filling down.
    await tx`set local session_replication_role = replica`;
    await tx`
      insert into votes (voter_id, event_id, contestant_id, vote_type)
      select md5((n / 20)::text)::uuid, ${star.event_id}, ${star.id}, 'free' from generate_series(1, ${votes}::integer) n`;
    await tx`analyze`;
  });

  const visitor = createStatelessClient(host.url, host.anonKey);
  const started = running.move();
  return {
    readLeaderboard: timed(async () => {
      const rows = visitor.from("contestant_total_votes").select().eq("event_id", star.event_id);
      const { data } = await rows.order("total_votes", { ascending: false }).limit(100);
      assert.equal(data?.[0]?.free_votes, votes);
    }),
    [Symbol.asyncDispose]: () => started.disposeAsync(),
  };
}

export async function measure(): Promise<Figure[]> {
  await using small = await startPageant(1000);
  await using large = await startPageant(1_000_000);
  const [million, thousand] = await compare(large.readLeaderboard, small.readLeaderboard, ROUNDS);
  return [
    {
      name: "A pageant's leaderboard with a million votes, against a thousand",
      value: million / thousand,
      atMost: 2,
      unit: "×",
      note: `${million.toFixed(2)} ms against ${thousand.toFixed(2)} ms`,
    },
  ];
}
