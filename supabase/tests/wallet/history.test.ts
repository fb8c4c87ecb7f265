/*
 * Checks that a wallet's history reaches its owner whole, newest first, through the database views
 * and the `wallet-export-history` function. Most tests make entries by moving Quon through the
 * `private` SQL functions, then read them back as the signed-in user. The last one instead fills
 * the ledger tables directly, inside a transaction that is rolled back, and looks at the query
 * plans. Assertions that pick a row by its index rely on the newest entry coming right after the
 * header.
 */
import { randomUUID } from "node:crypto";
import { readSheet } from "read-excel-file/node";
import { expect, test } from "vitest";
import { becomeCaller } from "../../../local-backend/database/asCaller.ts";
import { inRolledBackTransaction, sql } from "../../../local-backend/testing/backend.ts";
import { makePlatformAdmin } from "../../../local-backend/testing/features/admins.ts";
import { createUserWithQuon, signContract } from "../../../local-backend/testing/features/money.ts";
import { postToFunction } from "../../../local-backend/testing/functions.ts";
import { createUser, type TestUser } from "../../../local-backend/testing/users.ts";

const VIEWS = ["v_wallet_history_unified", "v_quon_ledger_enriched", "v_ai_ledger_enriched"] as const;

/** 45 entries, all but the first made by one statement while the user's clock stands in the future. */
async function createUserWithHistory(note: string) {
  // The opening credit is one entry, and each of the 22 top-ups makes two, one out of the main
  // wallet and one into the AI wallet: 1 + 2 × 22 = 45. The balances end at 100 - 22 = 78 and 22.
  const user = await createUserWithQuon(100);
  await signContract(user);
  // `now()` stands still within a statement, yet the entries need times of their own: pages are
  // cut by `created_at` alone, and an equal time across a page's end would lose an entry.
  await sql`update private.money_accounts set last_entry_at = now() + interval '1 hour' where owner_id = ${user.id}`;
  await sql`select private.top_up_ai_wallet(gen_random_uuid()::text, ${user.id}, 1, ${note}) from generate_series(1, 22)`;
  return user;
}

const requestExport = (user: TestUser, wallet: string, format: string) =>
  postToFunction(user, "wallet-export-history", { wallet, format });

test("paging by time loses and repeats nothing, and shows even an administrator only their own entries", async () => {
  const user = await createUserWithHistory("Top-up");
  await makePlatformAdmin(user);

  const ids: unknown[] = [];
  // "infinity" is later than any other timestamp, so the first page starts at the newest entry.
  // Six pages of 7 and one of 3 follow, then an empty one leaves the cursor undefined and ends the
  // loop.
  for (let cursor: string | null | undefined = "infinity"; cursor; ) {
    const page = user.client
      .from("v_wallet_history_unified")
      .select()
      .order("created_at", { ascending: false });
    const { data } = await page.lt("created_at", cursor).limit(7).throwOnError();
    ids.push(...data.map((row) => row.ledger_id));
    cursor = data.at(-1)?.created_at;
  }
  expect([ids.length, new Set(ids).size]).toEqual([45, 45]);
});

test("both exports hold the whole history, and a note cannot act as a formula", async () => {
  const note = '=HYPERLINK("http://evil.example"), <红包> &';
  const user = await createUserWithHistory(note);

  const csv = (await (await requestExport(user, "unified", "csv")).text()).trimEnd().split("\n");
  expect(csv).toHaveLength(1 + 45);
  // The leading apostrophe makes a spreadsheet read the cell as text; the doubled quotes are
  // ordinary CSV escaping.
  expect(csv[1]).toContain(`ai,transfer_in,in,1,Quon,22,"'=HYPERLINK(""http://evil.example""), <红包> &",`);

  const xlsx = await readSheet(Buffer.from(await (await requestExport(user, "main", "xlsx")).arrayBuffer()));
  expect(xlsx).toHaveLength(1 + 23);
  // A workbook cell states its own type, so here the note stays exactly as written.
  expect(xlsx[1]?.slice(1, 8)).toEqual(["main", "transfer_to_ai", "out", 1, "Quon", 78, note]);
});

test("an export names whom each payment went to, and whom it came from", async () => {
  const [aisha, ben] = await Promise.all([createUserWithQuon(20), createUser({ displayName: "Ben" })]);
  // One after another, since the order of the rows is asserted below.
  for (const [kind, from, to, amount] of [
    ["transfer", aisha, ben, 5],
    ["redpacket", aisha, ben, 6],
    ["direct", ben, aisha, 1],
  ] as const) {
    await sql`select private.send_quon(gen_random_uuid()::text, ${kind}, ${from.id}, ${to.id}, ${amount}, null)`;
  }
  const rows = await readSheet(Buffer.from(await (await requestExport(aisha, "main", "xlsx")).arrayBuffer()));
  const column = rows[0]?.indexOf("counterparty") ?? -1;
  const name = `Ben · ${ben.zumiNumber}`;
  expect(rows.slice(1).map((row) => [row[4], row[column]])).toEqual([
    [1, name],
    [6, name],
    [5, name],
    [20, null],
  ]);
});

test("the eleventh export in 24 hours is refused", async () => {
  const user = await createUser();
  const replies = await Promise.all(Array.from({ length: 11 }, () => requestExport(user, "main", "csv")));
  // Which of the simultaneous requests is refused is left to chance, hence the sorting.
  expect(replies.map(({ status }) => status).sort()).toEqual([...Array(10).fill(200), 429]);

  await sql`update private.wallet_exports set created_at = created_at - interval '24 hours' where user_id = ${user.id}`;
  expect((await requestExport(user, "ai", "xlsx")).status).toBe(200);
});

test("one long history among many short ones is read a page at a time, under the row rules", async () => {
  const userId = randomUUID();
  await inRolledBackTransaction(async (tx) => {
    for (const ledger of ["quon_wallet_ledger", "ai_execution_wallet_ledger"]) {
      // Every fifth row is the user's, 2,000 in each ledger, and the others belong to a different
      // user each.
      await tx`
        insert into ${tx(ledger)} (id, user_id, posting_id, type, direction, amount, balance_after, idempotency_key, created_at)
        select gen_random_uuid(), case when n % 5 = 0 then ${userId}::uuid else gen_random_uuid() end,
          gen_random_uuid(), 'test', 'in', 1, n, n, now() - n * interval '1 second'
        from generate_series(1, 10000) n`;
      await tx`analyze ${tx(ledger)}`;
    }
    // Only after the inserts, so that the plans below are made under the user's own row rules.
    await becomeCaller(tx, { role: "authenticated", sub: userId });

    for (const view of VIEWS) {
      const plan = await tx`
        explain (analyze, costs off, timing off)
        select * from ${tx(view)} where created_at < now() - interval '1 hour' order by created_at desc limit 20`.values();
      const ledgerScans = plan.flat().filter((line) => /Scan.* on \w+_wallet_ledger/.test(line));
      const rowsRead = ledgerScans.map((line) => Number(line.match(/rows=(\d+)/)?.[1]));
      expect(ledgerScans.join("\n")).toContain("Index Scan Backward");
      // A page of 20 and at most one row more. The check above also fails if no ledger scan was
      // found, when this maximum would prove nothing.
      expect(Math.max(...rowsRead), plan.join("\n")).toBeLessThanOrEqual(21);
    }
  });
});
