/*
 * Turns the unified wallet history into a ledger in two forms, a section to read and a sheet.
 * compose reads the newest entries, maps each to a row of cells and hands the same columns and
 * rows to both forms. A remark goes with them when the list was cut or is empty.
 */
import { LEDGER_KIND_LABELS } from "../../../_shared/catalogues/ledgerKinds.ts";
import { type DocumentKind, minuteOf, TIME_COLUMN } from "../content.ts";

/** A statement is for reading; the wallet's export reaches much further back. */
const MAX_ENTRIES = 500;

const texts = {
  entries: { en: "Entries, newest first", zh: "明细（由新到旧）" },
  none: { en: "There are no entries yet.", zh: "暂无交易记录。" },
  cut: {
    en: `Only the newest ${MAX_ENTRIES} entries are listed. Export the wallet's history to get more.`,
    zh: `仅列出最近 ${MAX_ENTRIES} 条记录，更多记录请在钱包明细中导出。`,
  },
  main: { en: "Main", zh: "主钱包" },
  ai: { en: "AI", zh: "AI 钱包" },
};

const COLUMNS = [
  { title: TIME_COLUMN, width: 18 },
  { title: { en: "Wallet", zh: "钱包" }, width: 11 },
  { title: { en: "Type", zh: "类型" }, width: 19 },
  { title: { en: "Amount", zh: "金额" }, width: 14 },
  { title: { en: "Currency", zh: "币种" }, width: 13 },
  { title: { en: "Balance", zh: "余额" }, width: 14 },
  { title: { en: "To / from", zh: "对方" }, width: 24 },
  { title: { en: "Note", zh: "备注" }, width: 22 },
];

export const walletLedger: DocumentKind = {
  title: { en: "Wallet ledger", zh: "钱包账单" },
  async compose({ client, t }) {
    const { data } = await client
      .from("v_wallet_history_unified")
      .select(
        "created_at, wallet, change_kind, direction, amount, currency, balance_after, counterparty, note",
      )
      .order("created_at", { ascending: false })
      .limit(MAX_ENTRIES + 1)
      .throwOnError();

    // Only their position ties these cells to COLUMNS, so a change of order must be made in both.
    // An amount of 12.5 with the direction "out" becomes -12.5; with any other direction it keeps
    // its sign.
    const rows = data.slice(0, MAX_ENTRIES).map((entry) => {
      // A kind without a label is shown by its raw value.
      const kind = LEDGER_KIND_LABELS[entry.change_kind ?? ""];
      return [
        entry.created_at && minuteOf(entry.created_at),
        t(entry.wallet === "ai" ? texts.ai : texts.main),
        kind ? t(kind) : entry.change_kind,
        Number(entry.amount) * (entry.direction === "out" ? -1 : 1),
        entry.currency,
        entry.balance_after,
        entry.counterparty,
        entry.note,
      ];
    });
    const columns = COLUMNS.map(({ title, width }) => ({ title: t(title), width }));
    // The one entry read beyond the limit is never listed, but tells that there are more: 501
    // entries give the remark about the cut, exactly 500 give none.
    const remarks = data.length > MAX_ENTRIES ? [t(texts.cut)] : rows.length === 0 ? [t(texts.none)] : [];

    // In the sheet the remark becomes a last row with a single cell.
    return {
      sections: [{ heading: t(texts.entries), paragraphs: remarks, table: { columns, rows } }],
      sheet: { columns, rows: [...rows, ...remarks.map((remark) => [remark])] },
    };
  },
};
