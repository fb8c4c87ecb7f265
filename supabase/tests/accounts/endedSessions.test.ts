import { createClient } from "@supabase/supabase-js";
import { expect, test } from "vitest";
import { backend, sql, visitorClient } from "../../../local-backend/testing/backend.ts";
import {
  addMessage,
  createDirectChat,
  newsChannelOf,
} from "../../../local-backend/testing/features/chats.ts";
import { watchBroadcasts, watchTable } from "../../../local-backend/testing/feed.ts";
import { createUser } from "../../../local-backend/testing/users.ts";
import type { BackendClient } from "../../functions/_shared/clients.ts";

const LICENCE = new Blob(["%PDF-1.4"], { type: "application/pdf" });

test("the token of an ended session opens nothing, and the user's other device notices nothing", async () => {
  const [user, peer] = await Promise.all([createUser(), createUser()]);
  const chatId = await createDirectChat(user, peer);
  const words = crypto.randomUUID();
  await addMessage(chatId, peer, words);
  const licence = `${user.id}/licence.pdf`;
  await user.client.storage.from("kyc-documents").upload(licence, LICENCE);

  const device = visitorClient();
  const { data: own } = await device.auth.signInWithPassword(user);
  if (!own.session) throw new Error("The user could not sign in");
  const token = user.session.access_token;
  const withToken = (): BackendClient =>
    createClient(backend.url, backend.anonKey, { accessToken: async () => token });
  const thief = withToken();

  async function refusals(client: BackendClient) {
    const documents = client.storage.from("kyc-documents");
    const outcomes = await Promise.all([
      client.from("chat_messages").select().eq("content", words).single(),
      client.rpc("settle_deed", { p_key: crypto.randomUUID() }),
      client.functions.invoke("check-verification-status", { body: {} }),
      documents.upload(`${user.id}/${crypto.randomUUID()}.pdf`, LICENCE),
      documents.download(licence),
      documents.createSignedUrl(licence, 60),
    ]);
    return outcomes.flatMap(({ error }) => error?.message ?? []);
  }
  const listen = (client: BackendClient, session: { access_token: string }) =>
    watchBroadcasts(client, newsChannelOf({ session }), { private: true });

  await using rows = await watchTable(device, "conversations");
  await using stolenRows = await watchTable(thief, "conversations");
  await using news = await listen(device, own.session);
  await using stolenNews = await listen(thief, user.session);
  expect(await refusals(thief)).toEqual([]);

  await device.auth.signOut({ scope: "others" });

  await sql`insert into conversations (user_id, type, title) values (${user.id}, 'voice_chat', 'Later')`;
  await addMessage(chatId, peer, "Are they gone?");
  await Promise.all([rows.received(1), news.received(1)]);
  expect([...stolenRows.events, ...stolenNews.events]).toEqual([]);
  expect(await refusals(thief)).toEqual([
    "session_ended",
    "session_ended",
    "Edge Function returned a non-2xx status code",
    "new row violates row-level security policy",
    "Object not found",
    "Object not found",
  ]);
  for (const session of [user.session, own.session])
    await expect(listen(withToken(), session)).rejects.toThrow("Unauthorized");
  expect((await user.client.auth.updateUser({ password: crypto.randomUUID() })).error).not.toBeNull();
  expect((await user.client.auth.refreshSession()).error).not.toBeNull();

  expect(await refusals(device)).toEqual([]);
});

test("whatever is reached past the REST service asks whether the session lives", async () => {
  const open = await sql<{ name: string }[]>`
    select source::text as name
    from (
      select format('%I.%I', schemaname, tablename)::regclass from pg_publication_tables
      where pubname = 'supabase_realtime' and tablename !~ '^test_'
      union all values ('storage.objects'::regclass), ('realtime.messages')
    ) as reached (source)
    where not exists (
      select from pg_policy
      where polrelid = source and not polpermissive and polcmd = '*'
        and pg_get_expr(polqual, polrelid) = '( SELECT private.has_live_session() AS has_live_session)'
    )`;
  expect(
    open.map(({ name }) => name),
    "add: call private.guard_table('public.<table>')",
  ).toEqual([]);
});
