/*
 * Changes rows in the database and checks that subscribers of the client's realtime layer catch
 * up. `watch` joins a channel and reads the setting again on a row event as well as on every sync,
 * so a change missed while offline is made good by the next sync. The tests stop readers, drop the
 * connection, remove channels and take names again. They share one realtime client, so leftover
 * channels would upset the checks of `channelStates`; `onTestFinished` therefore leaves them.
 */
import "./device.ts";
import { randomUUID } from "node:crypto";
import { expect, onTestFinished, test, vi } from "vitest";
import * as z from "zod/mini";
import { queryClient } from "@/core/backend/queryClient";
import { adminConfigQuery } from "@/core/config/api";
import { realtime } from "@/core/realtime/client";
import { onBroadcast, onRows } from "@/core/realtime/feeds";
import { broadcast, subscribe } from "@/core/realtime/subscribe";
import { sql, visitorClient } from "../../../local-backend/testing/backend.ts";

/**
 * A random key keeps the rows and channels of the tests apart.
 */
async function newSetting(value: number) {
  const key = `test.${randomUUID()}`;
  await sql`insert into admin_config (key, category, value_type, value_num) values (${key}, 'test', 'number', ${value})`;
  return { key, set: (next: number) => sql`update admin_config set value_num = ${next} where key = ${key}` };
}

/** What `useAdminConfig` does with its hooks. */
function watch(key: string) {
  // The spy remembers what each read gave, so `stored` can look at the latest one. It gives
  // undefined before the first read.
  const read = vi.fn(() => queryClient.fetchQuery(adminConfigQuery([key])));
  const feeds = [onRows({ table: "admin_config", event: "*", filter: `key=eq.${key}` }, read)];
  const onLost = vi.fn();
  const stop = subscribe(`admin_config:${key}`, { feeds, onSync: read, onLost });
  onTestFinished(stop);
  return { stored: () => read.mock.results.at(-1)?.value, stop, onLost };
}

const channelStates = () => realtime.getChannels().map((channel) => channel.state);

test("a setting follows a change and a deletion, also after another reader has left", async () => {
  const { key, set } = await newSetting(800);
  const [leaving, staying] = [watch(key), watch(key)];
  await expect.poll(staying.stored).toEqual({ [key]: 800 });
  // Two readers of one key share one channel, hence a single state.
  expect(channelStates()).toEqual(["joined"]);

  // The shared channel has to outlive this, as the other reader still depends on it.
  leaving.stop();
  await set(0);
  await expect.poll(staying.stored).toEqual({ [key]: 0 });

  await sql`delete from admin_config where key = ${key}`;
  await expect.poll(staying.stored).toEqual({});

  staying.stop();
  // With the last reader gone the channel is removed too.
  await expect.poll(channelStates).toEqual([]);
});

test("a change made while the connection was down is read after the reconnect", async () => {
  const { key, set } = await newSetting(1);
  const { stored, onLost } = watch(key);
  await expect.poll(channelStates).toEqual(["joined"]);
  expect(onLost).not.toHaveBeenCalled();

  await realtime.disconnect();
  await expect.poll(channelStates).toEqual(["errored"]);
  expect(onLost).toHaveBeenCalled();
  // Written while no channel is joined, so no row event tells of it. The 2 is found by the read
  // that follows the rejoin.
  await set(2);
  realtime.connect();
  await expect.poll(stored).toEqual({ [key]: 2 });
});

test("a channel that was closed is joined again by itself", async () => {
  const { key, set } = await newSetting(1);
  const { stored } = watch(key);
  await expect.poll(channelStates).toEqual(["joined"]);

  // Removes the channels without calling `stop`, so the reader still wants its setting and has to
  // be joined again.
  for (const channel of realtime.getChannels()) await realtime.removeChannel(channel);
  await set(2);
  await expect.poll(stored).toEqual({ [key]: 2 });
});

test("a name works when it is taken again during its removal, or by a listener with other feeds", async () => {
  const { key, set } = await newSetting(1);
  const [onSync, onChange, onPing] = [vi.fn(), vi.fn(), vi.fn()];
  const feeds = [onRows({ table: "admin_config", event: "UPDATE", filter: `key=eq.${key}` }, onChange)];

  // As a strict-mode mount does it: join, leave and join again in one go.
  subscribe(key, { feeds, onSync })();
  const leave = subscribe(key, { feeds, onSync });
  await expect.poll(() => onSync).toHaveBeenCalledTimes(1);
  leave();
  // Lets the removal get under way before the name is taken again, unlike the pair above, which
  // leaves and joins without a pause.
  await Promise.resolve();
  onTestFinished(subscribe(key, { feeds, onSync }));
  await expect.poll(() => onSync).toHaveBeenCalledTimes(2);
  // This listener brings a feed that the channel did not have. The third `onSync` of the earlier
  // listener shows that the channel has synced anew, and the update below that its own feed still
  // works.
  onTestFinished(subscribe(key, { feeds: [onBroadcast("ping", z.object({ n: z.number() }), onPing)] }));
  await expect.poll(() => onSync).toHaveBeenCalledTimes(3);

  await set(2);
  await expect.poll(() => onChange).toHaveBeenCalledTimes(1);

  const peer = visitorClient();
  onTestFinished(async () => void (await peer.removeAllChannels()));
  // The peer answers "hello" with two pings. The first has a string for `n` and fails the schema,
  // so `onPing` must be called with the second alone.
  const channel = peer.channel(key).on("broadcast", { event: "hello" }, async () => {
    await channel.send({ type: "broadcast", event: "ping", payload: { n: "malformed" } });
    await channel.send({ type: "broadcast", event: "ping", payload: { n: 1 } });
  });
  // The peer has to be listening before "hello" goes out, since a broadcast is not kept for those
  // who join later.
  await new Promise((joined) => channel.subscribe(joined));
  expect(await broadcast(key, "hello", {})).toBe(true);
  await expect.poll(() => onPing.mock.calls).toEqual([[{ n: 1 }]]);
});
