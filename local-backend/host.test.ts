import { expect, test } from "vitest";
import { createStatelessClient } from "../supabase/functions/_shared/clients.ts";
import { connect } from "./database/openDatabase.ts";
import { startHost } from "./host.ts";
import { defaultSettings } from "./settings.ts";
import { throwawayFolder } from "./testing/throwawayFolder.ts";

test("a restart keeps keys, data and column rules, and an edited migration stops it", {
  timeout: 120_000,
}, async () => {
  await using folder = await throwawayFolder();
  const start = () =>
    startHost({ folder, appUrl: "http://localhost", settings: defaultSettings(), throwaway: true });

  const first = await start();
  await first.stop();

  const { address, stop } = await start();
  try {
    const visitor = createStatelessClient(address.url, first.address.anonKey);
    expect((await visitor.from("admin_config").select("key")).data).not.toHaveLength(0);
    expect((await visitor.from("number_auction_bids").select("bidder_id")).error?.code).toBe("42501");

    const sql = connect(address.databaseUrl, 1, "supabase_admin");
    await sql`update host.migrations set digest = 'another' where name like '%closed_by_default%'`;
    await sql.end();
  } finally {
    await stop();
  }
  await expect(start()).rejects.toThrow(/closed_by_default.*db:reset/s);
});
