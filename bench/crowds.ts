import { randomUUID } from "node:crypto";
import { setTimeout as sleep } from "node:timers/promises";
import { createClient } from "@supabase/supabase-js";
import { connect as connectDatabase } from "../local-backend/database/openDatabase.ts";
import { watchTable } from "../local-backend/testing/feed.ts";
import { startKillableHost } from "../local-backend/testing/killableHost.ts";
import { createTokens } from "../local-backend/tokens.ts";
import type { BackendClient } from "../supabase/functions/_shared/clients.ts";
import { joinBareChat } from "./tools/bareChat.ts";
import type { Figure } from "./tools/figure.ts";
import { startTalkativeModel } from "./tools/talkativeModel.ts";

const ASKERS = 200;
const VIEWERS = 1000;
const VIEWERS_PER_SOCKET = 100;
const CROWD_MS = 40_000;
const MESSAGES = 40;
const PATIENCE_MS = 10_000;

type Person = { id: string; client: BackendClient; session: { access_token: string } };

/** A backend with the limits of the service's free plan, and people without an app around them. */
async function startLimitedHost() {
  await using running = new AsyncDisposableStack();
  const model = running.use(await startTalkativeModel(20));
  const settings = { ...model.settings, REALTIME_EVENTS_PER_SECOND: "100" };
  // In a process of its own, since this one is busy being the crowd.
  const host = running.use(await startKillableHost("http://localhost", settings));
  const { url, anonKey, databaseUrl } = host.address();
  const sql = connectDatabase(databaseUrl, 10);
  running.defer(() => sql.end());
  const tokens = await createTokens(host.jwtSecret);
  const clients: BackendClient[] = [];
  running.defer(async () => void (await Promise.all(clients.map((client) => client.removeAllChannels()))));

  function connect(token?: string) {
    const client = createClient(url, anonKey, token ? { accessToken: async () => token } : {});
    clients.push(client);
    return client;
  }
  async function addPeople(count: number): Promise<Person[]> {
    const sessions = await sql<{ id: string; session_id: string }[]>`
      with person as (
        insert into auth.users (email)
        select gen_random_uuid() || '@example.com' from generate_series(1, ${count}::integer) returning id
      )
      insert into auth.sessions (user_id) select id from person returning user_id as id, id as session_id`;
    return Promise.all(
      sessions.map(async ({ id, session_id }) => {
        const access_token = await tokens.sign({ role: "authenticated", sub: id, session_id }, 3600);
        return { id, client: connect(access_token), session: { access_token } };
      }),
    );
  }
  const started = running.move();
  return { sql, connect, addPeople, [Symbol.asyncDispose]: () => started.disposeAsync() };
}

type LimitedHost = Awaited<ReturnType<typeof startLimitedHost>>;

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

/** Opens a live room. Gives the function by which all enter it, one after the other. */
async function gatherViewers({ sql, connect, addPeople }: LimitedHost) {
  const [host, ...viewers] = await addPeople(1 + VIEWERS);
  const [room] = await sql<[{ id: string }]>`
    insert into live_rooms (host_user_id, title, agora_channel)
    values (${host?.id ?? ""}, 'Show', ${`live_${host?.id.slice(0, 8)}_1`}) returning id`;
  for (let count = 0; count < VIEWERS; count += VIEWERS_PER_SOCKET) {
    const client = connect();
    const follow = () => watchTable(client, "live_rooms", `id=eq.${room.id}`);
    await Promise.all(Array.from({ length: VIEWERS_PER_SOCKET }, follow));
  }
  async function enter({ id }: Person, place: number) {
    await sleep((place / VIEWERS) * CROWD_MS);
    await sql`insert into live_room_viewers (room_id, viewer_id) values (${room.id}, ${id})`;
  }
  return () => Promise.all(viewers.map(enter));
}

export async function measure(): Promise<Figure[]> {
  await using host = await startLimitedHost();
  const [ask, enter] = [await gatherAskers(host), await gatherViewers(host)];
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
      await sleep(CROWD_MS / MESSAGES);
    }
  }
  await Promise.all([talk(), ask(), enter()]);
  await sleep(PATIENCE_MS);
  const missed = sides.map((side) => new Set(sent).difference(new Set(side.heard())).size);
  return [
    {
      name: `Messages that two people miss while ${ASKERS} others ask My AI and ${VIEWERS} enter a live room`,
      value: Math.max(...missed),
      atMost: 0,
      note: `of ${MESSAGES} within a minute, at the limits of the service's free plan`,
    },
  ];
}
