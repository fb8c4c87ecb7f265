import { infiniteQueryOptions, queryOptions } from "@tanstack/react-query";
import * as z from "zod/mini";
import { fetchFunction } from "@/core/backend/callApi";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { readPerson } from "@/core/identity/people";
import { ledgerRowSchema, type WalletLedgerRow } from "./ledgerRow";

const WALLET_HISTORY_VIEWS = {
  main: "v_quon_ledger_enriched",
  ai: "v_ai_ledger_enriched",
  unified: "v_wallet_history_unified",
} as const;

export type HistoryWallet = keyof typeof WALLET_HISTORY_VIEWS;
export type ExportFormat = "csv" | "xlsx";

export interface HistorySelection {
  wallet: HistoryWallet;
  pageSize: number;
  /** The kinds to keep; none keeps all. */
  types: string[];
}

/** `before` is a row's `created_at` exactly as it came: a `Date` would drop the microseconds that order rows. */
async function readHistoryPage(
  { wallet, pageSize, types }: HistorySelection,
  before: string,
): Promise<WalletLedgerRow[]> {
  let query = supabase.from(WALLET_HISTORY_VIEWS[wallet]).select();
  if (types.length > 0) query = query.in("change_kind", types);
  if (before) query = query.lt("created_at", before);
  const rows = await unwrap(query.order("created_at", { ascending: false }).limit(pageSize));
  return z.array(ledgerRowSchema).parse(rows);
}

export function historyQuery(userId: string | undefined, selection: HistorySelection) {
  return infiniteQueryOptions({
    queryKey: ["wallet-history", userId, selection],
    queryFn: async ({ pageParam }) => (userId ? readHistoryPage(selection, pageParam) : []),
    initialPageParam: "",
    getNextPageParam: (page) => (page.length === selection.pageSize ? page.at(-1)?.created_at : undefined),
    gcTime: 0,
  });
}

/** Null where the other one cannot be seen any more. */
async function readOtherParty(transferId: string, userId: string | null) {
  const transfer = await unwrap(
    supabase.from("wallet_transfers").select("from_user_id, to_user_id").eq("id", transferId).maybeSingle(),
  );
  if (!transfer) return null;
  const isPayer = transfer.from_user_id === userId;
  const person = await readPerson(isPayer ? transfer.to_user_id : transfer.from_user_id);
  return person && { isPayer, person };
}

/** Who was paid with a transfer or a red packet, or else who paid. */
export const otherPartyQuery = (transferId: string, userId: string | null) =>
  queryOptions({
    queryKey: ["transfer-party", userId, transferId],
    queryFn: () => readOtherParty(transferId, userId),
  });

/** `cut` tells of a file that does not hold all entries: their number, and where the next file begins. */
export async function fetchHistoryFile(wallet: HistoryWallet, format: ExportFormat, before?: string) {
  const response = await unwrap(fetchFunction("wallet-export-history", { body: { wallet, format, before } }));
  const [after, at] = ["X-Cut-After", "X-Cut-At"].map((name) => response.headers.get(name));
  return { file: await response.blob(), cut: after && at ? { after, at } : null };
}
