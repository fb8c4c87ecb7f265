import { queryOptions } from "@tanstack/react-query";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";

export const PUBLIC_LEDGER_PAGE_SIZE = 50;

/** The pool's own columns, and one entry. The only row of an empty pool has null for every entry column. */
export type PublicPoolLedgerRow = Awaited<ReturnType<typeof readPoolLedger>>[number];

function readPoolLedger(zumiNumber: string, pageIndex: number) {
  return unwrap(
    supabase.rpc("public_pool_ledger", {
      _zumi_number: zumiNumber,
      _limit: PUBLIC_LEDGER_PAGE_SIZE,
      _offset: pageIndex * PUBLIC_LEDGER_PAGE_SIZE,
    }),
  );
}

export const poolLedgerQuery = (zumiNumber: string, pageIndex: number) =>
  queryOptions({
    queryKey: ["public-pool-ledger", zumiNumber, pageIndex],
    queryFn: () => readPoolLedger(zumiNumber, pageIndex),
    gcTime: 0,
  });
