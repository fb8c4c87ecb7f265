import { queryOptions } from "@tanstack/react-query";
import * as z from "zod/mini";
import { supabase } from "@/core/backend/client";
import { callMoneyAction } from "@/core/backend/moneyAction";
import { unwrap } from "@/core/backend/outcome";
import { reloadQueries } from "@/core/backend/queryClient";
import { defineDeed } from "@/core/deeds/defineDeed";

/** Null for an id without a row, and for a reader who is neither of its two parties. */
async function readTransfer(id: string) {
  // Anyone can type anything after a card's prefix.
  if (!z.guid().safeParse(id).success) return null;
  return unwrap(
    supabase
      .from("wallet_transfers")
      .select("id, amount, message, status, from_user_id, to_user_id, claimed_by, expires_at")
      .eq("id", id)
      .maybeSingle(),
  );
}

export const transferQuery = (id: string) =>
  queryOptions({ queryKey: ["transfer", id], queryFn: () => readTransfer(id) });

export type TransferRow = NonNullable<Awaited<ReturnType<typeof readTransfer>>>;

export const packetOpening = defineDeed("packet-opening", (transfer_id: string) => ({
  subject: transfer_id,
  // The amount is only for the reader.
  act: (_amount: number, idempotency_key) =>
    callMoneyAction("wallet-claim-redpacket", { transfer_id, idempotency_key }),
  follow: () => void reloadQueries(transferQuery(transfer_id).queryKey),
}));
