import { createClient } from "@supabase/supabase-js";
import { connect as connectDatabase } from "../../local-backend/database/openDatabase.ts";
import { startKillableHost } from "../../local-backend/testing/killableHost.ts";
import { createTokens } from "../../local-backend/tokens.ts";
import type { BackendClient } from "../../supabase/functions/_shared/clients.ts";
import { startTalkativeModel } from "./talkativeModel.ts";

export type Person = { id: string; client: BackendClient; session: { access_token: string } };

/** A backend with the limits of the service's free plan, and people without an app around them. */
export async function startLimitedHost() {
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

  function connect(token: string) {
    const client = createClient(url, anonKey, { accessToken: async () => token });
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
  return { sql, addPeople, [Symbol.asyncDispose]: () => started.disposeAsync() };
}

export type LimitedHost = Awaited<ReturnType<typeof startLimitedHost>>;
