/*
 * Starts a host on an empty folder, sets column grants through a direct database connection, then
 * starts a second host on the same folder and checks through the client library that those grants
 * still hold.
 */
import { createClient } from "@supabase/supabase-js";
import { expect, onTestFinished, test } from "vitest";
import { connect } from "../database/openDatabase.ts";
import { startHost } from "../host.ts";
import { defaultSettings } from "../settings.ts";
import { throwawayFolder } from "../testing/throwawayFolder.ts";

test("a column that a role may not read or write stays so after a restart", {
  timeout: 120_000,
}, async () => {
  const folder = await throwawayFolder();
  onTestFinished(() => folder[Symbol.asyncDispose]());
  async function start() {
    const host = await startHost({
      folder,
      appUrl: "http://localhost",
      settings: defaultSettings(),
      throwaway: true,
    });
    onTestFinished(host.stop);
    return host;
  }

  const first = await start();
  const owner = connect(first.address.databaseUrl, 1);
  await owner.unsafe(`
    create table test_cards (id int, label text, pin text);
    insert into test_cards values (1, 'old', '1234');
    grant select (id, label), update (label) on test_cards to anon`);
  await owner.end();
  // The first host has to be down before the second opens the same folder.
  await first.stop();

  const { address } = await start();
  const cards = createClient(address.url, address.anonKey).from("test_cards");
  // The filter reads `id` and the answer reads `label`, so this passes only if the select grant
  // survived along with the update grant.
  expect((await cards.update({ label: "new" }).eq("id", 1).select("label")).data).toEqual([{ label: "new" }]);
  for (const request of [cards.select("pin"), cards.select("*"), cards.update({ pin: "0000" }).eq("id", 1)]) {
    // 42501 is PostgreSQL's code for insufficient privilege.
    expect((await request).error?.code).toBe("42501");
  }
});
