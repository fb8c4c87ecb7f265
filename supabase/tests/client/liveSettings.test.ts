import "./device.ts";
import { randomUUID } from "node:crypto";
import { expect, onTestFinished, test, vi } from "vitest";
import * as z from "zod/mini";
import { type ConfigSnapshot, recentConfigValue, watchAdminConfig } from "@/core/config/adminConfig";
import { realtime } from "@/core/realtime/client";
import { onBroadcast, onRows } from "@/core/realtime/feeds";
import { broadcast, subscribe } from "@/core/realtime/subscribe";
import { sql, visitorClient } from "../../../local-backend/testing/backend.ts";

async function newSetting(value: number) {
  const key = `test.${randomUUID()}`;
  await sql`insert into admin_config (key, category, value_type, value_num) values (${key}, 'test', 'number', ${value})`;
  return { key, set: (next: number) => sql`update admin_config set value_num = ${next} where key = ${key}` };
}

function watch(keys: string | string[]) {
  let latest: ConfigSnapshot | undefined;
  const stop = watchAdminConfig(keys, (snapshot) => {
    latest = snapshot;
  });
  onTestFinished(stop);
  return { stored: () => latest?.stored, error: () => latest?.error, stop };
}

const channelStates = () => realtime.getChannels().map((channel) => channel.state);

test("a setting follows a change and a deletion, also after another reader has left", async () => {
  const { key, set } = await newSetting(800);
  const [leaving, staying, batch] = [watch(key), watch(key), watch([key, "test.missing"])];
  await expect.poll(staying.stored).toEqual({ [key]: 800 });
  await expect.poll(channelStates).toEqual(["joined", "joined"]);

  leaving.stop();
  await set(0);
  await expect.poll(staying.stored).toEqual({ [key]: 0 });
  await expect.poll(batch.stored).toEqual({ [key]: 0, "test.missing": null });

  await sql`delete from admin_config where key = ${key}`;
  await expect.poll(staying.stored).toEqual({ [key]: null });
  expect(recentConfigValue(key)).toBeNull();

  staying.stop();
  batch.stop();
  await expect.poll(channelStates).toEqual([]);
});

test("a change made while the connection was down is read after the reconnect", async () => {
  const { key, set } = await newSetting(1);
  const { stored } = watch(key);
  await expect.poll(channelStates).toEqual(["joined"]);

  await realtime.disconnect();
  await expect.poll(channelStates).toEqual(["errored"]);
  await set(2);
  realtime.connect();
  await expect.poll(stored).toEqual({ [key]: 2 });
});

test("a read that fails after a reconnect keeps the known value", async () => {
  const { key } = await newSetting(1);
  const { stored, error } = watch(key);
  await expect.poll(stored).toEqual({ [key]: 1 });
  await expect.poll(channelStates).toEqual(["joined"]);

  await realtime.disconnect();
  await expect.poll(channelStates).toEqual(["errored"]);
  const refusing = vi
    .spyOn(globalThis, "fetch")
    .mockImplementation(async () => Response.json({ message: "down" }, { status: 500 }));
  onTestFinished(() => refusing.mockRestore());
  realtime.connect();
  await expect.poll(error).toBe("down");
  expect(stored()).toEqual({ [key]: 1 });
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
  await Promise.resolve();
  onTestFinished(subscribe(key, { feeds, onSync }));
  await expect.poll(() => onSync).toHaveBeenCalledTimes(2);
  onTestFinished(subscribe(key, { feeds: [onBroadcast("ping", z.object({ n: z.number() }), onPing)] }));
  await expect.poll(() => onSync).toHaveBeenCalledTimes(3);

  await set(2);
  await expect.poll(() => onChange).toHaveBeenCalledTimes(1);

  const peer = visitorClient();
  onTestFinished(async () => void (await peer.removeAllChannels()));
  const channel = peer.channel(key).on("broadcast", { event: "hello" }, async () => {
    await channel.send({ type: "broadcast", event: "ping", payload: { n: "malformed" } });
    await channel.send({ type: "broadcast", event: "ping", payload: { n: 1 } });
  });
  await new Promise((joined) => channel.subscribe(joined));
  expect(await broadcast(key, "hello", {})).toBe(true);
  await expect.poll(() => onPing.mock.calls).toEqual([[{ n: 1 }]]);
});
