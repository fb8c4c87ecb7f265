import { randomUUID } from "node:crypto";
import { once } from "node:events";
import { connect } from "../local-backend/database/openDatabase.ts";
import { backend, sql } from "../local-backend/testing/backend.ts";
import { newsChannelOf } from "../local-backend/testing/features/chats.ts";
import { sessionClient } from "../local-backend/testing/tokenClient.ts";
import { openBareChat } from "./tools/bareChat.ts";
import type { Figure } from "./tools/figure.ts";
import { openMany } from "./tools/openMany.ts";
import { compare, median, timed } from "./tools/timing.ts";

const LISTS = 500;
const SENDS = 15;
const ROUNDS = 3;

/** Another user's messages list: what `useChatRows` subscribes to, on a socket of its own. */
async function openList() {
  const { client, session } = await sessionClient();
  const status = new EventTarget();
  await client.realtime.setAuth();
  client
    .channel(newsChannelOf({ session }), { config: { private: true } })
    .on("broadcast", { event: "news" }, () => {})
    .subscribe((name) => status.dispatchEvent(new Event(name)));
  await once(status, "SUBSCRIBED");
  return { [Symbol.asyncDispose]: async () => void (await client.removeAllChannels()) };
}

async function withLists<T>(work: () => Promise<T>) {
  await using _lists = await openMany(LISTS, openList);
  return await work();
}

async function medianOfSends(sample: () => Promise<number>) {
  const values: number[] = [];
  while (values.length < SENDS) values.push(await sample());
  return median(values);
}

/** Those inside functions and triggers too, where the row rules of a feed's readers would be asked. */
async function statementsOf(work: () => Promise<unknown>) {
  await sql`select extensions.pg_stat_statements_reset()`;
  await work();
  const [{ calls }] = await sql<[{ calls: number }]>`
    select sum(calls)::int as calls from extensions.pg_stat_statements where query not like '%pg_stat_statements%'`;
  return calls;
}

async function countNestedStatements() {
  const superuser = connect(backend.databaseUrl, 1, "supabase_admin");
  await superuser`create extension if not exists pg_stat_statements with schema extensions`;
  await superuser`alter system set pg_stat_statements.track = 'all'`;
  await superuser`select pg_reload_conf()`;
  await superuser.end();
}

export async function measure(): Promise<Figure[]> {
  await using chat = await openBareChat();
  const [sender, peer] = chat.sides;
  function send() {
    const id = randomUUID();
    return Promise.all([sender.send("Hello", id), peer.receive(id), sender.receive(id)]);
  }

  const time = () => medianOfSends(timed(send));
  const [crowded, alone] = await compare(() => withLists(time), time, ROUNDS);

  await countNestedStatements();
  const count = () => medianOfSends(() => statementsOf(send));
  const [crowdedStatements, aloneStatements] = await compare(() => withLists(count), count, 1);

  return [
    {
      name: `Send to the peer's client with ${LISTS} other users' lists open, against none`,
      value: crowded / alone,
      atMost: 1.5,
      unit: "times",
      note: `${crowded.toFixed(1)} ms against ${alone.toFixed(1)} ms`,
    },
    {
      name: `Database statements of one direct message with ${LISTS} lists open; the target is the count with none`,
      value: crowdedStatements,
      atMost: aloneStatements,
    },
  ];
}
