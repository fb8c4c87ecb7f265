import { randomUUID } from "node:crypto";
import { createClient } from "@supabase/supabase-js";
import { beforeAll, expect, test } from "vitest";
import { backend, serviceClient, sql, visitorClient } from "../testing/backend.ts";
import { watchBroadcasts } from "../testing/feed.ts";
import { tokenClient } from "../testing/tokenClient.ts";
import { createTokens } from "../tokens.ts";

// On the channel "test:<speaker>:<listener>" both may listen and the first may send.
beforeAll(async () => {
  await sql`
    create policy test_listen on realtime.messages for select to authenticated
      using (extension = 'broadcast' and realtime.topic() like 'test:%' || auth.uid() || '%');
    create policy test_send on realtime.messages for insert to authenticated
      with check (realtime.topic() like 'test:' || auth.uid() || ':%')`.simple();
});

const message = (event: string, payload: unknown = {}) => ({ type: "broadcast", event, payload }) as const;

test("a broadcast reaches the others in the room, and not its sender", async () => {
  const name = randomUUID();
  await using sender = await watchBroadcasts(visitorClient(), name);
  await using hearer = await watchBroadcasts(visitorClient(), name);
  await using elsewhere = await watchBroadcasts(visitorClient(), randomUUID());
  const bytes = Uint8Array.of(0, 255).buffer;

  expect(await sender.channel.send(message("caption", { text: "你好" }))).toBe("ok");
  await sender.channel.send(message("audio", bytes));

  expect(await hearer.received(2)).toEqual([
    { event: "caption", payload: { text: "你好" } },
    { event: "audio", payload: bytes },
  ]);
  expect([sender.events, elsewhere.events]).toEqual([[], []]);
});

test("row rules decide who listens and who sends on a private channel, over the socket and over HTTP", async () => {
  const [speaker, listener, stranger] = await Promise.all([tokenClient(), tokenClient(), tokenClient()]);
  const name = `test:${speaker.id}:${listener.id}`;
  await using speaking = await watchBroadcasts(speaker.client, name, { private: true });
  await using listening = await watchBroadcasts(listener.client, name, { private: true });
  await expect(watchBroadcasts(stranger.client, name, { private: true })).rejects.toThrow("Unauthorized");
  await using publicTwin = await watchBroadcasts(stranger.client, name);

  expect(await listening.channel.send(message("refused"))).toBe("error");
  await expect(listening.channel.httpSend("refused", {})).rejects.toThrow("Unauthorized");
  await publicTwin.channel.send(message("intruding"));
  await speaking.channel.send(message("from the speaker"));
  await serviceClient.channel(name, { config: { private: true } }).httpSend("from the server", { n: 1 });

  const fromServer = { event: "from the server", payload: { n: 1 } };
  expect(await listening.received(2)).toEqual([{ event: "from the speaker", payload: {} }, fromServer]);
  expect(await speaking.received(1)).toEqual([fromServer]);
  expect(publicTwin.events).toEqual([]);

  await listener.client.realtime.setAuth(backend.anonKey);
  await expect.poll(() => listening.statuses).toContain("CHANNEL_ERROR");
});

test("a forged token joins nothing", async () => {
  const forged = await (await createTokens("another secret")).sign({ role: "service_role" }, 600);
  const client = createClient(backend.url, backend.anonKey, { accessToken: async () => forged });
  await expect(watchBroadcasts(client, randomUUID())).rejects.toThrow("token is invalid");
});
