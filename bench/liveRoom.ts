import assert from "node:assert/strict";
import { sql } from "../local-backend/testing/backend.ts";
import { openLiveRoom } from "../local-backend/testing/features/live.ts";
import { startOwnHost } from "../local-backend/testing/ownHost.ts";
import { createUser } from "../local-backend/testing/users.ts";
import { createStatelessClient } from "../supabase/functions/_shared/clients.ts";
import { launchBrowser } from "./tools/browser.ts";
import type { Figure } from "./tools/figure.ts";
import { requestsOfScreen } from "./tools/requests.ts";
import { compare, timed } from "./tools/timing.ts";

const FEW = 2;
const MANY = 200;
const ROUNDS = 100;
const LOADED_COMMENTS = 100;

/** What a viewer's page asks while that many others send heartbeats, far more often than real ones. */
async function requestsAmong(viewers: number) {
  await using browser = await launchBrowser();
  const [room, user] = await Promise.all([createUser().then(openLiveRoom), createUser()]);
  await sql.begin(async (tx) => {
    // Without foreign keys: these viewers have no accounts.
    await tx`set local session_replication_role = replica`;
    await tx`insert into live_room_viewers select ${room.id}, gen_random_uuid() from generate_series(1, ${viewers}::integer)`;
  });
  const beat = () =>
    sql`update live_room_viewers set last_seen_at = now() where room_id = ${room.id}`.execute();
  const heartbeats = setInterval(beat, 500);
  try {
    const page = await browser.newPage({ user });
    return (await requestsOfScreen(page, `/home/live/${room.id}`, page.getByText("等待主播画面"))).length;
  } finally {
    clearInterval(heartbeats);
  }
}

/** A backend of its own with that many comments, a fifth of them in the room that is read. */
async function startRoomWith(comments: number) {
  await using running = new AsyncDisposableStack();
  const { sql, url, anonKey, stop } = await startOwnHost();
  running.defer(stop);
  const [room] = await sql<
    [{ id: string; host_user_id: string }]
  >`select id, host_user_id from live_rooms limit 1`;
  await sql`alter publication supabase_realtime drop table live_comments`;
  await sql.begin(async (tx) => {
    await tx`set local session_replication_role = replica`;
    await tx`
      insert into live_comments (room_id, user_id, content, created_at)
      select case when n % 5 = 0 then ${room.id}::uuid else md5((n / 100)::text)::uuid end,
        ${room.host_user_id}, 'Line ' || n, now() - n * interval '1 second'
      from generate_series(1, ${comments}::integer) n`;
  });
  await sql`analyze`;

  const client = createStatelessClient(url, anonKey);
  const load = timed(async () => {
    const newest = client.from("live_comments_with_user").select().order("created_at", { ascending: false });
    assert.equal((await newest.eq("room_id", room.id).limit(LOADED_COMMENTS)).data?.length, LOADED_COMMENTS);
  });
  const started = running.move();
  return { load, [Symbol.asyncDispose]: () => started.disposeAsync() };
}

export async function measure(): Promise<Figure[]> {
  const [few, many] = [await requestsAmong(FEW), await requestsAmong(MANY)];
  await using small = await startRoomWith(1000);
  await using large = await startRoomWith(1_000_000);
  const [million, thousand] = await compare(large.load, small.load, ROUNDS);
  return [
    {
      name: `More requests for a live room with ${MANY} viewers than with ${FEW}`,
      value: many - few,
      atMost: 0,
      note: `${many} against ${few}`,
    },
    {
      name: "A live room's comments with a million rows in the table, against a thousand",
      value: million / thousand,
      atMost: 2,
      unit: "×",
      note: `${million.toFixed(2)} ms against ${thousand.toFixed(2)} ms`,
    },
  ];
}
