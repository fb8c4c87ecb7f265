import { randomBytes, randomUUID } from "node:crypto";
import { setTimeout as sleep } from "node:timers/promises";
import { createClient } from "@supabase/supabase-js";
import { beforeAll, expect, test } from "vitest";
import { backend, serviceClient, sql, visitorClient } from "../testing/backend.ts";
import { watchTable } from "../testing/feed.ts";
import { tokenClient, userToken } from "../testing/tokenClient.ts";

beforeAll(async () => {
  await sql`
    create table test_feed_notes (id serial primary key, owner uuid, room uuid, body text, secret text);
    alter table test_feed_notes enable row level security, replica identity full;
    create policy own_or_open on test_feed_notes for select using (owner is null or owner = (select auth.uid()));
    revoke all on test_feed_notes from anon, authenticated;
    grant select (id, owner, room, body) on test_feed_notes to authenticated;
    grant select (id, body) on test_feed_notes to anon;

    create table test_feed_values (
      id bigint primary key, amount numeric(12, 2), code text, at timestamptz, flag boolean, tags text[],
      document jsonb, word jsonb, large text, doubled bigint generated always as (id * 2) stored
    );
    alter table test_feed_values enable row level security;
    grant select on test_feed_values to service_role;
    alter publication supabase_realtime add table test_feed_notes, test_feed_values;
    notify pgrst, 'reload schema'`.simple();
});

const addNote = (note: { body: string; owner?: string; room?: string }) =>
  sql`insert into test_feed_notes ${sql({ ...note, secret: "hidden" })}`;

const bodies = (events: { new: object }[]) => events.map((event) => "body" in event.new && event.new.body);

test("on one unfiltered feed, each subscriber gets only the rows and columns they may read", async () => {
  const [ann, bo] = await Promise.all([tokenClient(), tokenClient()]);
  await addNote({ body: "before the subscriptions" });
  await using annFeed = await watchTable(ann.client, "test_feed_notes");
  await using boFeed = await watchTable(bo.client, "test_feed_notes");
  await using visitorFeed = await watchTable(visitorClient(), "test_feed_notes");

  await addNote({ body: "Ann's", owner: ann.id });
  await addNote({ body: "Bo's", owner: bo.id });
  await addNote({ body: "open" });

  expect(bodies(await annFeed.received(2))).toEqual(["Ann's", "open"]);
  expect(bodies(await boFeed.received(2))).toEqual(["Bo's", "open"]);
  expect(annFeed.events[0]?.new).toEqual({
    id: expect.any(Number),
    owner: ann.id,
    room: null,
    body: "Ann's",
  });
  expect((await visitorFeed.received(1)).map((event) => event.new)).toEqual([
    { id: expect.any(Number), body: "open" },
  ]);
});

test("the new owner of a row never sees the version that the last one had", async () => {
  const { id: heir, client } = await tokenClient();
  await using feed = await watchTable(client, "test_feed_notes");

  await sql.begin(async (tx) => {
    const owner = randomUUID();
    await tx`insert into test_feed_notes (owner, body) values (${owner}, 'private')`;
    await tx`update test_feed_notes set owner = ${heir}, body = 'handed over' where owner = ${owner}`;
    await tx`update test_feed_notes set body = 'edited' where owner = ${heir}`;
  });

  expect(bodies(await feed.received(3))).toEqual(["edited", "handed over", "edited"]);
});

test("a filter selects inserts, updates and deletes, and an old row shows only its key", async () => {
  const { id: owner, client } = await tokenClient();
  const room = randomUUID();
  await using feed = await watchTable(client, "test_feed_notes", `room=eq.${room.toUpperCase()}`);

  await addNote({ body: "elsewhere", owner, room: randomUUID() });
  await addNote({ body: "first", owner, room });
  await sql`update test_feed_notes set body = 'second' where owner = ${owner}`;
  await feed.received(2);
  const deleted = await sql`delete from test_feed_notes where owner = ${owner} returning id, room`;

  const id = deleted.find((row) => row.room === room)?.id;
  expect((await feed.received(3)).map((event) => [event.eventType, event.new, event.old])).toEqual([
    ["INSERT", { id, owner, room, body: "first" }, {}],
    ["UPDATE", { id, owner, room, body: "second" }, { id }],
    ["DELETE", {}, { id }],
  ]);
});

test("changes arrive in commit order, and none of a burst is lost", async () => {
  const { id: owner, client } = await tokenClient();
  await using feed = await watchTable(client, "test_feed_notes", `owner=eq.${owner}`);
  const burst = Array.from({ length: 200 }, (_, index) => String(index));

  await sql.begin(async (tx) => {
    await tx`insert into test_feed_notes (owner, body) values (${owner}, 'begun first')`;
    for (const body of burst) await addNote({ body, owner });
  });

  expect(bodies(await feed.received(201))).toEqual([...burst, "begun first"]);
});

test("values equal what REST gives, but only a full replica identity has the large ones an update left alone", async () => {
  await using feed = await watchTable(serviceClient, "test_feed_values");
  const untypedClient = createClient(backend.url, backend.serviceKey);
  const stored = async () => (await untypedClient.from("test_feed_values").select().single()).data;

  await sql`
    insert into test_feed_values values (
      7, 1.50, '00880000001', '2026-03-01 10:00:00.123456+08', true, '{"a,b","中文",NULL}',
      '{"list": [1, "2"]}', '"true"', ${randomBytes(20_000).toString("hex")}
    )`;
  const [inserted] = await feed.received(1);
  await expect.poll(stored).toEqual(inserted?.new);

  await sql`update test_feed_values set flag = false`;
  const { large: _, ...small } = await stored();
  expect((await feed.received(2))[1]?.new).toEqual(small);

  await sql`alter table test_feed_values replica identity full`;
  await sql`update test_feed_values set flag = true`;
  expect((await feed.received(3))[2]?.new).toEqual(await stored());
});

test.each([
  ["an unpublished table", "test_feed_missing", undefined, "not a published table"],
  ["a hostile table name", 'x"; drop table test_feed_notes; --', undefined, "not a published table"],
  ["a filter on a hidden column", "test_feed_notes", "secret=eq.hidden", "cannot be filtered on"],
  ["an unsupported operator", "test_feed_notes", "body=like.a%", "Unsupported filter"],
  ["a value of the wrong type", "test_feed_notes", "room=eq.' or true --", "is not a value"],
])("%s is refused", async (_case, table, filter, reason) => {
  const { client } = await tokenClient();
  await expect(watchTable(client, table, filter)).rejects.toThrow(reason);
});

test("an expired token gets no more rows, unless it was renewed", async () => {
  const [lapsed, renewed] = await Promise.all([tokenClient(), tokenClient()]);
  await using lapsedFeed = await watchTable(lapsed.client, "test_feed_notes");
  await using renewedFeed = await watchTable(renewed.client, "test_feed_notes");
  // Only now, so that on a busy machine their short life is not over before the feeds are live.
  for (const { id, client } of [lapsed, renewed]) await client.realtime.setAuth(await userToken(id, 3));
  await renewed.client.realtime.setAuth(await userToken(renewed.id));

  await sleep(3000);
  await addNote({ body: "late" });

  expect(bodies(await renewedFeed.received(1))).toEqual(["late"]);
  await expect.poll(() => lapsedFeed.statuses).toContain("CHANNEL_ERROR");
  expect(lapsedFeed.events).toEqual([]);
});
