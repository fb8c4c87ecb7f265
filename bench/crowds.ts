import { randomUUID } from "node:crypto";
import { setTimeout as sleep } from "node:timers/promises";
import { watchAllOf } from "../local-backend/testing/feed.ts";
import { grantMoney } from "../supabase/seed/wallet.ts";
import { joinBareChat } from "./tools/bareChat.ts";
import type { Figure } from "./tools/figure.ts";
import { type LimitedHost, type Person, startLimitedHost } from "./tools/limitedHost.ts";

const ASKERS = 200;
const MESSAGES = 40;
const TALK_MS = 40_000;

/** The plan delivers 6,000 table changes a minute, and each goes to all of them. */
const FOLLOWERS = 100;
const RUSH_MS = 20_000;
const PATIENCE_MS = 10_000;

/** Opens their My AI chats. Gives the function by which all ask at once, and read the answers. */
async function gatherAskers({ sql, addPeople }: LimitedHost) {
  async function open(person: Person) {
    const [chat] = await sql<[{ id: string }]>`
      select private.find_or_create_personal_chat(${person.id}, 'my_ai') as id`;
    const { send } = await joinBareChat(chat.id, person);
    return async () => {
      const message = "Count, please";
      const message_id = randomUUID();
      await send(message, message_id);
      const body = { conversation_id: chat.id, message, message_id, skip_persist_user: true, stream: true };
      const { data, error } = await person.client.functions.invoke<Response>("ai-chat", { body });
      if (error) throw error;
      await data?.text();
      const mark = { last_read_at: new Date().toISOString() };
      await person.client.from("chat_members").update(mark).eq("user_id", person.id).throwOnError();
    };
  }
  const asks = await Promise.all((await addPeople(ASKERS)).map(open));
  return () => Promise.all(asks.map((ask) => ask()));
}

async function talkAmongAskers(): Promise<Figure> {
  await using host = await startLimitedHost();
  const ask = await gatherAskers(host);
  const [one, other] = await host.addPeople(2);
  if (!one || !other) throw new Error("Nobody came");
  const [chat] = await host.sql<[{ id: string }]>`
    select private.find_or_create_direct_chat(${one.id}, ${other.id}) as id`;
  const sides = [await joinBareChat(chat.id, one), await joinBareChat(chat.id, other)] as const;

  const sent: string[] = [];
  async function talk() {
    for (let count = 0; count < MESSAGES; count++) {
      const id = randomUUID();
      await sides[count % 2 ? 0 : 1].send("Still there?", id);
      sent.push(id);
      await sleep(TALK_MS / MESSAGES);
    }
  }
  await Promise.all([talk(), ask()]);
  await sleep(PATIENCE_MS);
  const missed = sides.map((side) => new Set(sent).difference(new Set(side.heard())).size);
  return {
    name: `Messages that two people miss while ${ASKERS} others ask My AI`,
    value: Math.max(...missed),
    atMost: 0,
    note: `of ${MESSAGES}`,
  };
}

interface Place {
  /** What is followed there, as `watchAllOf` takes it. */
  of: { table: string; key: string; id: string };
  /** What nobody may miss, such as "INSERT act_subtitles", and how often that happens. */
  news: string;
  count: number;
  happen(turn: number): Promise<unknown>;
  /** What else each of the crowd does there. */
  join?(person: Person): Promise<unknown>;
}

/** Has all follow a place while they crowd into it, and counts what they miss. */
async function missedIn(prepare: (host: LimitedHost, crowd: Person[]) => Promise<Place>) {
  await using host = await startLimitedHost();
  const crowd = await host.addPeople(FOLLOWERS);
  const { of, news, count, happen, join } = await prepare(host, crowd);
  const followers = await Promise.all(crowd.map(({ client }) => watchAllOf(client, host.sql, of)));

  const spread = async (turns: number, act: (turn: number) => Promise<unknown>) => {
    for (let turn = 0; turn < turns; turn++) {
      await act(turn);
      await sleep(RUSH_MS / turns);
    }
  };
  await Promise.all([
    spread(count, happen),
    join && spread(crowd.length, async (turn) => crowd[turn] && join(crowd[turn])),
  ]);
  await sleep(PATIENCE_MS);
  const heard = followers.flatMap((follower) => follower.told().filter((event) => event === news)).length;
  const all = count * crowd.length;
  return { value: all - heard, atMost: 0, note: `of ${all}` };
}

const classThatFillsUp = () =>
  missedIn(async ({ sql, addPeople }, pupils) => {
    const [teacher] = await addPeople(1);
    const [session] = await sql<[{ id: string }]>`
      insert into act_sessions (
        host_id, host_zumi_number, title, session_type, scheduled_at, max_audience, meeting_number, meeting_password
      )
      values (${teacher?.id ?? ""}, '', 'Chemistry', 'education', now(), ${2 * FOLLOWERS}, '123456789', '0000')
      returning id`;
    const { id } = session;
    await sql`select private.start_session(${teacher?.id ?? ""}, ${id})`;
    await sql`insert into act_participants ${sql(pupils.map((pupil) => ({ session_id: id, user_id: pupil.id })))}`;
    await sql`select private.ask_question(${teacher?.id ?? ""}, ${id}, 'Why?', 'why')`;
    await sql`select private.promote_question(${teacher?.id ?? ""}, id) from act_qa_clusters`;
    return {
      of: { table: "act_sessions", key: "session_id", id },
      news: "INSERT act_subtitles",
      count: 20,
      happen: () => sql`
        insert into act_subtitles (session_id, source_lang, source_text) values (${id}, 'en-US', 'Salt is a salt')`,
      async join(pupil) {
        await sql`select private.take_seat(${id}, ${pupil.id}, null, '', gen_random_uuid(), false)`;
        await sql`select private.ask_question(${pupil.id}, ${id}, 'Why?', 'why')`;
      },
    };
  });

const liveRoomFullOfTips = () =>
  missedIn(async ({ sql, addPeople }) => {
    const [host, fan] = await addPeople(2);
    const [room] = await sql<[{ id: string }]>`
      insert into live_rooms (host_user_id, title, agora_channel)
      values (${host?.id ?? ""}, 'Show', ${`live_${host?.id.slice(0, 8)}_1`}) returning id`;
    await grantMoney(sql, { key: "tips", userId: fan?.id ?? "", amount: 100, currency: "Quon" });
    return {
      of: { table: "live_rooms", key: "room_id", id: room.id },
      news: "INSERT livestream_tips",
      count: 50,
      happen: (turn) => sql`select private.tip_live_room(${`tip ${turn}`}, ${fan?.id ?? ""}, ${room.id}, 1)`,
      join: ({ id }) => sql`insert into live_room_viewers (room_id, viewer_id) values (${room.id}, ${id})`,
    };
  });

const contestedAuction = () =>
  missedIn(async ({ sql, addPeople }) => {
    const bidders = await addPeople(2);
    for (const { id } of bidders)
      await grantMoney(sql, { key: id, userId: id, amount: 9000, currency: "USD" });
    const [auction] = await sql<[{ id: string }]>`
      insert into number_auctions (zumi_number, starting_price_usd, current_price_usd, status, starts_at, ends_at)
      values ('21345678904', 100, 100, 'active', now() - interval '1 minute', now() + interval '1 hour') returning id`;
    return {
      of: { table: "number_auctions", key: "auction_id", id: auction.id },
      news: "UPDATE number_auctions",
      count: 50,
      happen: (turn) => sql`
        select private.place_auction_bid(
          ${`bid ${turn}`}, ${bidders[turn % 2]?.id ?? ""}, ${auction.id}, ${105 + 5 * turn}
        )`,
    };
  });

/** Each plays a busy minute of its own, at the limits of the service's free plan. */
export async function measure(): Promise<Figure[]> {
  return [
    await talkAmongAskers(),
    {
      name: `Phrases that a class of ${FOLLOWERS} misses while it arrives and asks`,
      ...(await classThatFillsUp()),
    },
    { name: `Tips that ${FOLLOWERS} viewers miss while they arrive`, ...(await liveRoomFullOfTips()) },
    { name: `Bids that ${FOLLOWERS} people miss who watch an auction`, ...(await contestedAuction()) },
  ];
}
