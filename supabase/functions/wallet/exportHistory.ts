import { z } from "zod";
import type { Tables } from "../../database.types.ts";
import { toCsv } from "../_shared/catalogues/csv.ts";
import type { BackendClient } from "../_shared/clients.ts";
import { Refusal } from "../_shared/Refusal.ts";
import { userFunction } from "../_shared/serverFunction.ts";
import type { Sheet } from "./xlsx.ts";

type Entry = Tables<"v_wallet_history_unified">;

/** What fits well into a hosted function's 2 s of CPU and 256 MB. */
const MAX_ENTRIES = { csv: 10_000, xlsx: 5000 };

const cutRemark = (count: number) =>
  `Only the newest ${count} entries are listed. 仅列出最近 ${count} 条记录。`;

const COLUMNS: { title: keyof Entry; width: number }[] = [
  { title: "created_at", width: 34 },
  { title: "wallet", width: 8 },
  { title: "change_kind", width: 18 },
  { title: "direction", width: 10 },
  { title: "amount", width: 12 },
  { title: "currency", width: 10 },
  { title: "balance_after", width: 14 },
  { title: "note", width: 40 },
  { title: "counterparty", width: 30 },
  { title: "intent_code", width: 20 },
  { title: "fiat_amount", width: 12 },
  { title: "fiat_currency", width: 14 },
  { title: "ledger_id", width: 38 },
];

/** Newest first, and more than `limit` only if there are more. The REST interface caps each answer. */
async function readHistory(client: BackendClient, wallets: string[], before: string, limit: number) {
  const entries: Entry[] = [];
  while (entries.length <= limit) {
    const { data, error } = await client
      .from("v_wallet_history_unified")
      .select("*, counterparty")
      .in("wallet", wallets)
      .lt("created_at", entries.at(-1)?.created_at ?? before)
      .order("created_at", { ascending: false })
      .limit(1000);
    if (error) throw error;
    if (data.length === 0) break;
    entries.push(...data);
  }
  return entries;
}

export const exportHistory = userFunction({
  name: "wallet-export-history",
  input: z.object({
    wallet: z.enum(["main", "ai", "unified"]),
    format: z.enum(["csv", "xlsx"]),
    /** Where an earlier file ended. */
    before: z.iso.datetime({ offset: true }).optional(),
  }),
  async handle({ input: { wallet, format, before = "infinity" }, user, sql, asCaller }) {
    const [{ admitted }] = await sql<[{ admitted: boolean }]>`
      select private.admit_wallet_export(${user.id}, ${wallet}, ${format}) as admitted`;
    if (!admitted) throw new Refusal("RATE_LIMITED", "Daily export quota reached (10/24h)");

    const limit = MAX_ENTRIES[format];
    const wallets = wallet === "unified" ? ["main", "ai"] : [wallet];
    const entries = await readHistory(asCaller(), wallets, before, limit);
    const isCut = entries.length > limit;
    const rows = entries.slice(0, limit).map((entry) => COLUMNS.map(({ title }) => entry[title]));
    const sheet: Sheet = { columns: COLUMNS, rows: isCut ? [...rows, [cutRemark(limit)]] : rows };
    const file =
      format === "csv"
        ? toCsv([COLUMNS.map(({ title }) => title), ...sheet.rows])
        : (await import("./xlsx.ts")).toXlsx(sheet);

    const fileName = `wallet-${wallet}-${new Date().toISOString().slice(0, 10)}.${format}`;
    return new Response(file, {
      headers: {
        "Content-Disposition": `attachment; filename="${fileName}"`,
        ...(isCut && { "X-Cut-After": String(limit), "X-Cut-At": String(entries[limit - 1]?.created_at) }),
      },
    });
  },
});
