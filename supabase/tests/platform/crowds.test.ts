/*
 * Checks that a crowd of 100 does not flood those who follow a class, a live room or an auction.
 * Each test sets up its scene, starts a follower with watchAllOf, makes the crowd act through SQL,
 * and then polls told() until the list of events matches exactly. The order matters: what happens
 * before the follower starts is not meant to be among the expected events.
 */
import { expect, test } from "vitest";
import { sql } from "../../../local-backend/testing/backend.ts";
import { openLiveRoom } from "../../../local-backend/testing/features/live.ts";
import { liveMeeting } from "../../../local-backend/testing/features/meetings.ts";
import { createUserWithQuon } from "../../../local-backend/testing/features/money.ts";
import { createAuction, createTrader } from "../../../local-backend/testing/features/numbers.ts";
import { watchAllOf } from "../../../local-backend/testing/feed.ts";
import { createUser } from "../../../local-backend/testing/users.ts";

/** Each event goes to everyone who follows, and the service delivers only so many. */
const CROWD = 100;

/** Bare accounts. */
const gatherCrowd = () => sql<{ id: string }[]>`
  insert into auth.users (email)
  select gen_random_uuid() || '@example.com' from generate_series(1, ${CROWD}::integer) returning id`;

const times = (event: string, count: number) => Array<string>(count).fill(event);

test("a class hears of a question that is made public, and not of each who arrives or asks the like", async () => {
  const [host, member] = await Promise.all([createUser(), createUser()]);
  const { id } = await liveMeeting(host, { max_audience: 2 * CROWD });
  await sql`select private.take_seat(${id}, ${member.id}, null, 'home', gen_random_uuid(), false)`;
  await sql`select private.ask_question(${member.id}, ${id}, 'When?', 'when')`;
  // Following starts after the member's own seat and question, so that neither belongs to the
  // events compared below.
  await using follower = await watchAllOf(member.client, sql, {
    table: "act_sessions",
    key: "session_id",
    id,
  });

  await sql`select private.promote_question(${host.id}, id) from act_qa_clusters where session_id = ${id}`;
  for (const person of await gatherCrowd()) {
    await sql`select private.take_seat(${id}, ${person.id}, null, 'away', gen_random_uuid(), false)`;
    await sql`select private.ask_question(${person.id}, ${id}, 'when?', 'when')`;
  }
  // Proves that the crowd's writes took effect, since silence alone could also mean that nothing
  // happened. The member and 100 others make 101, and the same last argument, 'when', puts all
  // their questions into one cluster.
  expect([
    ...(await sql`
      select session.current_audience as seated, cluster.question_count as askers
      from act_sessions as session join act_qa_clusters as cluster on session_id = session.id
      where session.id = ${id}`),
  ]).toEqual([{ seated: CROWD + 1, askers: CROWD + 1 }]);

  // Ending comes last, so the list is compared after the crowd has acted. One promotion, 200 calls
  // by the crowd and this one may yield just two events.
  await sql`select private.end_session(${host.id}, ${id})`;
  await expect
    .poll(() => follower.told().toSorted())
    .toEqual(["UPDATE act_qa_clusters", "UPDATE act_sessions"]);
});

test("a live room hears once of each tip, and of its viewers now and then", async () => {
  const [host, fan, viewer] = await Promise.all([createUser(), createUserWithQuon(CROWD), createUser()]);
  const { id } = await openLiveRoom(host);
  await using follower = await watchAllOf(viewer.client, sql, { table: "live_rooms", key: "room_id", id });
  const viewers = (await gatherCrowd()).map((person) => ({ room_id: id, viewer_id: person.id }));
  await sql`insert into live_room_viewers ${sql(viewers)}`;
  // Each tip has its own first argument, made of the room and its number. At 1 Quon each, the tips
  // add up to the amount that the fan was created with.
  for (let tip = 0; tip < CROWD; tip++)
    await sql`select private.tip_live_room(${`tip ${id} ${tip}`}, ${fan.id}, ${id}, 1)`;

  const room = viewer.client.from("live_rooms").select("tip_total_quon, host_share_total_quon").eq("id", id);
  // The viewer reads the full totals, 100 and 70, although a single update of the room is expected
  // among the events.
  expect((await room.single()).data).toEqual({ tip_total_quon: CROWD, host_share_total_quon: 0.7 * CROWD });
  await expect
    .poll(() => follower.told().toSorted())
    .toEqual([...times("INSERT livestream_tips", CROWD), "UPDATE live_rooms"]);
});

test("those who watch an auction hear once of each bid", async () => {
  const [viewer, ...bidders] = await Promise.all([
    createUser(),
    createTrader({ usd: 9000 }),
    createTrader({ usd: 9000 }),
  ]);
  const { id } = await createAuction();
  await using follower = await watchAllOf(viewer.client, sql, {
    table: "number_auctions",
    key: "auction_id",
    id,
  });
  for (let bid = 1; bid <= CROWD; bid++) {
    // Bids 1, 2, 3 go to bidders 1, 0, 1, so nobody bids against themselves. The amounts climb
    // from 105 to 600 in steps of 5.
    const bidder = bidders[bid % 2]?.id ?? "";
    await sql`select private.place_auction_bid(${`bid ${id} ${bid}`}, ${bidder}, ${id}, ${100 + 5 * bid})`;
  }
  await expect.poll(follower.told).toEqual(times("UPDATE number_auctions", CROWD));
});
