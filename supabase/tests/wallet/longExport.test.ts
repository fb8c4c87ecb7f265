/*
 * Exports a history one entry longer than a workbook may hold, on a host of its own, then uses the
 * reply's `X-Cut-At` header to fetch what was left out.
 */
import { readSheet } from "read-excel-file/node";
import { expect, onTestFinished, test } from "vitest";
import { signInFirstUser, startOwnHost } from "../../../local-backend/testing/ownHost.ts";

test("a workbook stops at the newest 5,000 entries, says so, and another one has the rest", {
  timeout: 60_000,
}, async () => {
  // Its own, because these ledger lines have no postings behind them.
  const host = await startOwnHost({}, { seeded: false });
  onTestFinished(host.stop);
  const { sql, url } = host;
  const { id, accessToken } = await signInFirstUser(host);
  // `n` counts back from the newest entry and is also its balance, so a balance tells which entry
  // a row holds. XML cannot carry the character `chr(1)`, which must come out as a space.
  await sql`
    insert into quon_wallet_ledger
      (id, user_id, posting_id, type, direction, amount, balance_after, note, idempotency_key, created_at)
    select gen_random_uuid(), ${id}, gen_random_uuid(), 'test', 'in', 1, n, 'a' || chr(1) || 'b', n,
      now() + interval '1 day' - n * interval '1 second'
    from generate_series(1, 5001) n`;
  await sql`analyze quon_wallet_ledger`;

  async function exportBefore(before?: string) {
    // Without `before`, `JSON.stringify` drops the key and the export starts at the newest entry.
    const reply = await fetch(`${url}/functions/v1/wallet-export-history`, {
      method: "POST",
      headers: { authorization: `Bearer ${accessToken}` },
      body: JSON.stringify({ wallet: "main", format: "xlsx", before }),
    });
    return { headers: reply.headers, rows: await readSheet(Buffer.from(await reply.arrayBuffer())) };
  }
  const { headers, rows } = await exportBefore();

  expect(headers.get("X-Cut-After")).toBe("5000");
  // The header, the entries and the closing notice.
  expect(rows).toHaveLength(1 + 5000 + 1);
  expect(rows.at(-2)?.slice(6, 8)).toEqual([5000, "a b"]);
  expect(rows.at(-1)?.[0]).toContain("Only the newest 5000 entries");

  const rest = await exportBefore(headers.get("X-Cut-At") ?? "");
  expect(rest.headers.get("X-Cut-After")).toBeNull();
  // The cut excludes entry 5000 itself, so nothing is repeated, and no notice follows.
  expect(rest.rows.map((row) => row[6])).toEqual(["balance_after", 5001]);
});
